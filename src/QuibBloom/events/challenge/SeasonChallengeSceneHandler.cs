namespace QuibBloom;

/// <summary>Not available yet: the season challenge's map. Only its parameter exists.</summary>
public sealed class SeasonChallengeSceneHandler
{
    /// <summary>How the level that the player comes from ended.</summary>
    public enum ClearState
    {
        None,
        Clear,
        Next,
        Fail,
    }

    public sealed class Param
    {
        public ClearState state;
    }
}

namespace QuibBloom;

/// <summary>What a booster tutorial needs to hear of the level being played.</summary>
public interface IMoveCounter
{
    /// <summary>Raised with the moves that are left, after each move.</summary>
    event Action<int>? OnRemainCount;
}

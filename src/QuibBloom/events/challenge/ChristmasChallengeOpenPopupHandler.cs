namespace QuibBloom;

/// <summary>Not available yet: the popup that invites to the season challenge. Only its result exists.</summary>
public sealed class ChristmasChallengeOpenPopupHandler
{
    public enum Result
    {
        Go,
        Close,
    }
}

namespace QuibBloom;

/// <summary>Not available yet: a full-screen advert between two screens.</summary>
public abstract class Interstitial
{
    public enum Result
    {
        CLICKED,
        CLOSED,
        SHOW_FAILED,
        NOT_POSSIBLE_TO_SHOW,
        NOT_LOADED,
    }
}

namespace QuibBloom;

/// <summary>Not available yet: a rewarded video.</summary>
public abstract class Video
{
    public enum Result
    {
        COMPLETE_SHOW,
        USER_CANCELED,
        SHOW_FAILED,
        NOT_POSSIBLE_TO_SHOW,
        LOAD_TIMEOUT,
    }
}

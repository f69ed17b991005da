namespace QuibBloom;

/// <summary>A source of rewarded videos. The ad manager holds one and knows nothing else of it.</summary>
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

    /// <summary>False while the source needs a connection that the device does not have.</summary>
    public abstract bool IsReachable { get; }

    public abstract bool IsLoaded { get; }

    /// <summary>Shows one video above the screen lock and reports, exactly once, how it ended.</summary>
    public abstract void Show(string zone, Action<Result> onClosed);
}

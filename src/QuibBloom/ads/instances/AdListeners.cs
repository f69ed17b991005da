namespace Zintra.Promotion;

/// <summary>Through these an adapter reports to whoever asked it to load or show. It calls the callbacks that are set.</summary>
public abstract class AdListener
{
    public Action<bool>? OnAdLoad;
    public Action? OnAdShown;
}

public sealed class AdManagerCallbackListener : AdListener
{
    public Action<bool>? OnAdClosed;
    public Action<bool>? OnRewarded;
}

public sealed class AdManagerInterstitialCallbackListener : AdListener
{
    public Action<Interstitial.Result>? OnAdClosed;
}

public sealed class AdManagerVideoCallbackListener : AdListener
{
    public Action<bool>? OnAdClosed;
    public Action<Video.Result>? OnRewarded;

    /// <summary>The video has been watched to its end, and still lies over the game.</summary>
    public Action? OnEarned;
}

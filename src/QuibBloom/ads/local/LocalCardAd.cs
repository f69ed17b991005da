namespace QuibBloom;

/// <summary>One showing of the video card or of the short one.</summary>
sealed class LocalCardAd(bool isVideo) : IFullScreenAd
{
    SceneObject? card;

    public event Action? Opened;

    public event Action? Closed;

    public event Action? ImpressionRecorded;

    public event Action<string>? Failed { add { } remove { } }

    public event Action<AdValue>? Paid { add { } remove { } }

    public AdResponse Response => LocalAdNetwork.Response;

    public bool CanShow => card == null;

    public bool IsOnScreen => card is { IsDestroyed: false };

    public void Show(Action onRewarded)
    {
        Component play = isVideo ? new VideoCard(onRewarded, Close) : new InterstitialCard(Close);
        card = World.Keep(new SceneObject(play.GetType().Name) { Order = Layer.SystemDialogs, Components = { play } });
        Opened?.Invoke();
        ImpressionRecorded?.Invoke();
    }

    public void Destroy() => card?.Destroy();

    void Close()
    {
        // The game was never in the background, so the mark would swallow the player's next real return.
        Platform.SetRecoverPoint("");
        Closed?.Invoke();
    }
}

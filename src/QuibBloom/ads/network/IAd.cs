namespace QuibBloom;

public interface IAd
{
    event Action? Opened;

    event Action? Closed;

    event Action<AdValue>? Paid;

    AdResponse Response { get; }

    /// <summary>After this it raises no more events.</summary>
    void Destroy();
}

/// <summary>Its <see cref="IAd.Opened"/> and <see cref="IAd.Closed"/> tell of the page that a tap on it leads to.</summary>
public interface IBannerView : IAd
{
    event Action? Loaded;

    event Action<string>? LoadFailed;

    void Load(AdRequest request);

    void Show();

    void Hide();
}

/// <summary>An interstitial or a rewarded video that has been loaded. It shows once.</summary>
public interface IFullScreenAd : IAd
{
    event Action<string>? Failed;

    event Action? ImpressionRecorded;

    bool CanShow { get; }

    bool IsOnScreen { get; }

    /// <param name="onRewarded">A video has been watched far enough; this comes before its close.</param>
    void Show(Action onRewarded);
}

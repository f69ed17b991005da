namespace QuibBloom;

/// <summary>An ad network's SDK, as far as the adapters use it. Callbacks and events may come on any thread.</summary>
public interface IAdNetwork
{
    bool IsReachable { get; }

    /// <param name="onReady">Gets whether each mediated network is ready, by its name.</param>
    void Initialize(Action<IReadOnlyDictionary<string, bool>> onReady);

    void SetPauseAppInBackground(bool pauses);

    void SetSound(float volume, bool isMuted);

    /// <summary>The height in pixels that a phone gives a banner of that size.</summary>
    int MeasureBanner(BannerSize size);

    IBannerView CreateBanner(string unitId, BannerSize size, bool isAtBottom);

    /// <param name="onLoaded">Gets the advert, or else the error's text.</param>
    void LoadFullScreen(AdManager.AdType type, string unitId, AdRequest request, Action<IFullScreenAd?, string?> onLoaded);
}

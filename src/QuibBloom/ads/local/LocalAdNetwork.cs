namespace QuibBloom;

/// <summary>A desktop's ad network. Its adverts are the game's own cards: always there, earning nothing.</summary>
public sealed class LocalAdNetwork : IAdNetwork
{
    internal static readonly AdResponse Response = new("local", "");

    static bool isSilent;

    public bool IsReachable => true;

    public void Initialize(Action<IReadOnlyDictionary<string, bool>> onReady) =>
        onReady(new Dictionary<string, bool> { [Response.AdapterName] = true });

    /// <summary>A minimised game stands still anyway, and its cards with it.</summary>
    public void SetPauseAppInBackground(bool pauses)
    {
    }

    public void SetSound(float volume, bool isMuted) => isSilent = isMuted || volume == 0;

    public int MeasureBanner(BannerSize size) => (int)(View.Footer.Height * View.PixelsPerUnit);

    public IBannerView CreateBanner(string unitId, BannerSize size, bool isAtBottom) => new LocalBanner(isAtBottom);

    public void LoadFullScreen(
        AdManager.AdType type, string unitId, AdRequest request, Action<IFullScreenAd?, string?> onLoaded) =>
        onLoaded(new LocalCardAd(isVideo: type == AdManager.AdType.VIDEO), null);

    internal static void Play(string sound)
    {
        if (!isSilent)
        {
            ZNSoundHelper.Play(sound);
        }
    }
}

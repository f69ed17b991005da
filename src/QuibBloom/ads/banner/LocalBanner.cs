namespace QuibBloom;

/// <summary>Holds the window's footer from its making to its end, so that showing and hiding it moves nothing.</summary>
sealed class LocalBanner : IBannerView
{
    readonly TipBanner strip = World.Keep(new TipBanner());

    public LocalBanner(bool isAtBottom)
    {
        View.IsFooterOnTop = !isAtBottom;
        View.HasFooter = true;
    }

    public event Action? Loaded;

    public event Action<string>? LoadFailed { add { } remove { } }

    public event Action? Opened { add { } remove { } }

    public event Action? Closed { add { } remove { } }

    public event Action<AdValue>? Paid { add { } remove { } }

    public AdResponse Response => LocalAdNetwork.Response;

    public void Load(AdRequest request) => Loaded?.Invoke();

    public void Show() => strip.ShowsTips = true;

    public void Hide() => strip.ShowsTips = false;

    public void Destroy()
    {
        strip.Destroy();
        View.HasFooter = false;
    }
}

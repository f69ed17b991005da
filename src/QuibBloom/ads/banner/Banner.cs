/*
 * Gives the game one interface to the banners of different networks. A network adds its factory to
 * CreateInstance; Create calls it, and the caller then drives the banner through the abstract
 * methods. The public state properties pass to protected Impl methods, so each network supplies
 * its own answers. A factory has to be registered before Create is called, or the result is null.
 */
using Zintra.Promotion;

namespace Zintra.Promotion;

/// <summary>A strip at the screen's edge, of whichever network has registered a factory.</summary>
public abstract class Banner
{
    public readonly AdManager.AdType AdType = AdManager.AdType.BANNER;
    public readonly AdManagerCallbackListener admanagerCallback = new();

    public delegate Banner? Factory(string stype, bool bannerOnBottom, string key1, AdSize bannerSize);

    public static event Factory? CreateInstance;

    /// <summary>As its creator asked. The game's one banner is placed by <see cref="AdManager"/>.</summary>
    public bool bannerOnBottom { get; private set; } = true;

    public bool IsVisible => IsVisibleImpl();
    public bool IsLoadable => IsLoadableImpl();
    public bool IsLoaded => IsLoadedImpl();
    public bool IsHidden => IsHiddenImpl();

    public static Banner? Create(string stype, string key1, AdSize bannerSize, bool bannerOnBottom)
    {
        Debugger.Assert(stype != null, "Banner.Create Fail : stype is null");
        Debugger.Assert(key1 != null, "Banner.Create Fail : key1 is null");
        // With several factories registered, all of them run and the last one's result is kept, as
        // with any multicast delegate.
        var banner = CreateInstance?.Invoke(stype!, bannerOnBottom, key1!, bannerSize);
        Debugger.Assert(banner != null, $"Banner.Create Fail : UnknownType {stype}");
        if (banner != null)
        {
            // The factory gets the place as an argument too; without this line the base property
            // would stay true for a banner at the top.
            banner.bannerOnBottom = bannerOnBottom;
            Debugger.Verbose($"{banner.GetType().Name}] Banner.Create");
        }

        return banner;
    }

    public abstract void Reload();

    public abstract void Initialize();

    public abstract void Load(Action<bool>? callback);

    public abstract int GetBannerHeightInPixel();

    public abstract void Show();

    public abstract void Destroy();

    public abstract void Hide();

    protected abstract bool IsVisibleImpl();

    protected abstract bool IsLoadableImpl();

    protected abstract bool IsLoadedImpl();

    protected abstract bool IsHiddenImpl();
}

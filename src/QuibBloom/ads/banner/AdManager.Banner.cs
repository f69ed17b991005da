/*
 * Drives the banner for the ad manager: loads it, shows and hides it, and shades the strip behind
 * it. StartBanner shows the banner once its load succeeds, and ShowBanner shows only one that is
 * already loaded. OnGUI compares the banner's state with the view on each call and keeps one
 * shared backdrop box in step with it.
 */
using Zintra.Promotion;

namespace QuibBloom;

public sealed partial class AdManager : IOnGUIListener
{
    const float BackdropAlpha = 0.7f;

    /// <summary>False puts the banner at the window's top.</summary>
    const bool IsBannerAtBottom = true;

    static Box? bannerBg;

    public static int GetBannerHeightInPixel()
    {
        Debugger.Assert(mediationHelper != null, "AdManager.GetBannerHeightInPixel mediationHelper is null");
        // A missing Config falls back to the default size, a missing helper to a height of 0.
        return mediationHelper?.GetBannerHeightInPixel(Config?.bannerSize ?? default) ?? 0;
    }

    public void ShowBanner()
    {
        Debugger.Assert(BannerInst != null, "AdManager.ShowBanner : Banner Instance is null");
        if (BannerInst is { IsLoaded: true })
        {
            BannerInst.Show();
        }
        else
        {
            Debugger.Verbose("AdManager.ShowBanner : The banner hasn't loaded yet!");
        }
    }

    public void HideBanner()
    {
        if (BannerInst == null)
        {
            Debugger.Verbose("AdManager.HideBanner : Banner Instance is null");
        }

        // The missing banner was only logged above; the null check here is what makes the call
        // harmless.
        BannerInst?.Hide();
    }

    public void BannerReload()
    {
        if (Running)
        {
            BannerInst?.Reload();
        }
        else
        {
            Debugger.Verbose("AdManager.BannerReload Running is false");
        }
    }

    /// <summary>Shades the strip that a network's banner lies on. One that has the footer to itself needs no shade.</summary>
    public void OnGUI()
    {
        var isShaded = Running && BannerInst is { IsVisible: true } && !View.HasFooter;
        if (isShaded)
        {
            // Built on first need and then reused, so its height is measured only once. Pixels
            // become world units: 60 pixels at 100 per unit make 0.6.
            bannerBg ??= World.Keep(new Box(new(0, GetBannerHeightInPixel() / View.PixelsPerUnit), Color.Black)
            {
                // The pivot lies on the lower edge, so setting Y to the window's bottom makes the
                // box grow upwards from there.
                Pivot = new(0.5f, 0),
                Alpha = BackdropAlpha,
                Order = Layer.Footer,
                Wide = true,
            });
            // Set on each shaded pass, because the window may have been resized since the last
            // one.
            bannerBg.Size = bannerBg.Size with { X = View.Window.Width };
            bannerBg.Y = View.Window.Bottom;
        }

        // Also runs when no shade is wanted, which hides the box again. Before the first one is
        // built it does nothing.
        bannerBg?.Active = isShaded;
    }

    static void StartBanner(Banner banner)
    {
        banner.Initialize();
        if (!banner.IsLoadable)
        {
            return;
        }

        banner.Load(success =>
        {
            Debugger.Verbose($"AdManager.Run banner loaded : {success}");
            // Checked again because the answer may come much later. A banner that was hidden
            // meanwhile must not pop up.
            if (success && banner is { IsLoaded: true, IsHidden: false })
            {
                banner.Show();
            }
        });
    }
}

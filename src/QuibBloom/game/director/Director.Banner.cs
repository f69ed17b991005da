namespace QuibBloom;

public sealed partial class Director
{
    /// <summary>A screen wider than this, for its height, has no room under the playfield.</summary>
    const float WidestWithBanner = 0.62f;

    public static void BannerCreate()
    {
        var hasRoom = (float)View.PixelWidth / View.PixelHeight <= WidestWithBanner;
        AdManager.Instance.Run(hasRoom ? AdManagerMode.All : AdManagerMode.Interstitial | AdManagerMode.Video);
        SpriteBannerAnchor.IsBannerActive = hasRoom && AdManager.Instance.Running;
    }

    public static void BannerDestroy()
    {
        if (AdManager.Instance.Running)
        {
            AdManager.Instance.Stop();
        }

        SpriteBannerAnchor.IsBannerActive = false;
    }

    public static void HideBanner()
    {
        if (AdManager.Instance is { Running: true, BannerInst.IsVisible: true } ads)
        {
            ads.HideBanner();
        }
    }

    /// <summary>Runs the adverts, or stops them for a player who has paid.</summary>
    public static void ApplyBanner()
    {
        if (Brimwell.IsRich || Wallet.GetItemCount(ItemId.AdFree) > 0)
        {
            BannerDestroy();
        }
        else if (!AdManager.Instance.Running)
        {
            BannerCreate();
        }
    }
}

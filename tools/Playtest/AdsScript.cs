/*
 * Plays one run in which each stage needs the one before: terms, banner, a won level with its
 * interstitial, a wider window, and a purchase that ends the adverts. Player does the taps and
 * waits, while the state of AdManager and View is checked in between.
 */
namespace Playtest;

/// <summary>A new player meets banner and interstitial, and buys them away.</summary>
static class AdsScript
{
    static bool HasBanner => View.HasFooter && AdManager.Instance.BannerInst is { IsVisible: true };

    public static async Task Play(Player player)
    {
        await Scripts.AgreeToTerms(player);
        await player.UntilAiming();
        Scripts.Expect(HasBanner, "the banner shows");

        // A new player would be spared for some minutes yet.
        AdManager.Instance.SkipInterstitial(0);
        // The win below must bring an interstitial, so no zone may hold it back by its interval.
        AdManager.Config!.zoneList!.ForEach(zone => zone.Interval = 0);
        await player.PlayLevel(well: true);
        await Frame.Until(() => World.Find<InterstitialCard>() != null).WaitAsync(TimeSpan.FromMinutes(2));
        await player.Picture("interstitial", after: 1);
        await player.Tap("Go on");
        await player.Tap("Close");
        await player.See("WorldScene");
        Scripts.Expect(AdManager.Instance.ImpressionCount == 1 && !ScreenLock.IsLock, "the interstitial has ended once");

        // Kept so that the shop and its pictures come in the size the run began with.
        var (width, height) = (View.PixelWidth, View.PixelHeight);
        await player.Resize(1280, 720);
        Scripts.Expect(HasBanner && View.Footer.Width == View.Window.Width, "the banner spans a widened window");
        await player.Resize(width, height);

        await player.Tap("Coins");
        await player.Tap("Buy coin1");
        await player.Tap("Buy");
        await player.Picture("bought", after: 2);
        await player.Tap("Close");
        await player.See("WorldScene");
        await player.Picture("without-banner");
        Scripts.Expect(!View.HasFooter && !AdManager.Instance.Running, "the purchase has ended the adverts");
    }
}

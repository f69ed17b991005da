/*
 * Opens at most one popup after a level is won. DueOffers yields the openers by priority and Open
 * runs just the first. The iterator is lazy, so conditions below the first due offer are not even
 * checked, and the order of the blocks is the priority.
 */
namespace QuibBloom;

/// <summary>The one offer that may follow a won level: the first that is due, in a fixed order.</summary>
public static class ClearOffers
{
    const int FirstBeginnerLevel = 15;

    /// <summary>
    /// With nothing due, FirstOrDefault gives null and no popup opens.
    /// </summary>
    public static void Open(Data.Level level, bool hasStartedSale) => DueOffers(level, hasStartedSale).FirstOrDefault()?.Invoke();

    static IEnumerable<Action> DueOffers(Data.Level level, bool hasStartedSale)
    {
        if (DailySpin.IsNew)
        {
            yield return () => SpinOpenedPopupHandler.Show();
        }

        if (hasStartedSale)
        {
            yield return () => EpisodeClearBundlePopupHandler.Show(new() { enablePangEffect = true });
        }

        // Looks one level ahead: a levelNumber of 14 is the first to pass.
        if (level.levelNumber + 1 >= FirstBeginnerLevel && BeginnerBundle.Instance.IsAvailable()
            && !BeginnerBundle.Instance.HadSeenPopup)
        {
            yield return Bundle("beginners");
        }

        if (SpecialBundle.Instance.IsPopupTiming)
        {
            yield return Bundle("special");
        }

        if (LimitedBundle.Instance.IsPopupTiming)
        {
            yield return Bundle("limited");
        }

        if (BlackFridayBundle.Instance.IsAvailable() && !BlackFridayBundle.Instance.HadSeenPopup)
        {
            yield return () => BlackFridayBundlePopupHandler.Show();
        }

        if (ChristmasBundle.IsAvailable() && !ChristmasBundle.HasShownPopup)
        {
            yield return () => ChristmasBundlePopupHandler.Show();
        }
    }

    /// <summary>
    /// The shop item is looked up when the offer is opened, not when it is yielded.
    /// </summary>
    static Action Bundle(string shopItemId) => () => BundlePopupHandler.Show(BundlePopupInfoList.Instance[shopItemId]);
}

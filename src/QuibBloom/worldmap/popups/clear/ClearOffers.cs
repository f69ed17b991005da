/*
 * Picks the single offer that opens after a won level. StartSale comes first and its result is
 * handed to Open, since a sale that has just begun can no longer be told from an older one by
 * IsOnSale. Open runs the first action that DueOffers yields, so the order of the checks there is
 * the order of precedence.
 */
namespace QuibBloom;

/// <summary>The one offer that may follow a won level: the first that is due, in a fixed order.</summary>
public static class ClearOffers
{
    const int FirstBeginnerLevel = 15;

    /// <summary>
    /// The wheel outranks the episode's sale, so StartSale begins none while this holds.
    /// </summary>
    static bool IsWheelDue => !DailySpin.ShownUnlockPopup && DailySpin.IsAvailable();

    /// <summary>An episode's sale begins with the win, also for a player who never sees its offer.</summary>
    /// <returns>Whether this win has begun one.</returns>
    public static bool StartSale(Data.Level level)
    {
        var isDue = !IsWheelDue && EpisodeClearBundle.IsAvailable(level.levelNumber) && LevelTool.IsLastLevelInPack(level)
            && !EpisodeClearBundle.IsOnSale();
        // A sale that is still on keeps its episode and its end; finishing another episode
        // meanwhile does not replace them.
        if (isDue)
        {
            EpisodeClearBundle.CurrentEpisodeIndex = LevelTool.GetPack(level).index;
            // This is the end of the sale, not its beginning.
            EpisodeClearBundle.LastSetBuyableDate = OfferClock.Now + EpisodeClearBundle.SaleTime;
        }

        return isDue;
    }

    /// <summary>
    /// The sequence is lazy: checks after the first due offer do not run, and when none is due
    /// nothing opens.
    /// </summary>
    public static void Open(Data.Level level, bool hasStartedSale) => DueOffers(level, hasStartedSale).FirstOrDefault()?.Invoke();

    static IEnumerable<Action> DueOffers(Data.Level level, bool hasStartedSale)
    {
        if (IsWheelDue)
        {
            yield return () => SpinOpenedPopupHandler.Show();
        }

        if (hasStartedSale)
        {
            yield return () => EpisodeClearBundlePopupHandler.Show(new() { enablePangEffect = true });
        }

        // Winning level 14 is enough, as 14 + 1 reaches 15; level 13 is not.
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

    static Action Bundle(string shopItemId) => () => BundlePopupHandler.Show(BundlePopupInfoList.Instance[shopItemId]);
}

/*
 * Decides whether one of the two bundles may be offered now, and which. IsAvailable combines the
 * level gate of OfferClock with two waits, counted from the stored dates of the last purchase and
 * the last refusal. Callers must keep those dates and the timing flag current through the
 * properties, whose setters save at once.
 */
namespace QuibBloom;

/// <summary>The two bundles that are offered by turns to a player who is about to give a level up.</summary>
public sealed class DontGiveUp : Singleton<DontGiveUp>
{
    public const string PURCHASE_KEY = "DGU_LAST_PURCHASE";
    public const string CLOSE_KEY = "DGU_LAST_CLOSE";
    public const string SECOND_BUNDLE_TIMING_KEY = "DGU_SECOND_TIMING";

    public const string FirstBundle = "dontgiveup1";
    public const string SecondBundle = "dontgiveup2";

    const int MinutesAfterPurchase = 360;
    const int MinutesAfterRefusal = 15;

    public DateTime LastPurchaseSuccessDate
    {
        get => StoredDate.Read(PURCHASE_KEY);
        set => WriteAndSave(PURCHASE_KEY, value);
    }

    public DateTime LastCloseDate
    {
        get => StoredDate.Read(CLOSE_KEY);
        set => WriteAndSave(CLOSE_KEY, value);
    }

    public bool IsSecondBundleTiming
    {
        get => Preferences.GetInt(SECOND_BUNDLE_TIMING_KEY) == 1;
        set => PreferenceUtil.SetAndSave(SECOND_BUNDLE_TIMING_KEY, value ? 1 : 0);
    }

    /// <param name="shopItemId">The bundle to offer; empty when there is none.</param>
    public bool IsAvailable(out string shopItemId)
    {
        // Both waits must be over. After a purchase 100 minutes ago and a refusal 20 minutes ago
        // nothing is due, since 100 is below 360.
        var isDue = OfferClock.HaveOffersBegun
            && OfferClock.HavePassed(MinutesAfterPurchase, LastPurchaseSuccessDate)
            && OfferClock.HavePassed(MinutesAfterRefusal, LastCloseDate);
        // The flag is only read here, so the same bundle comes back until a caller sets
        // IsSecondBundleTiming.
        shopItemId = !isDue ? "" : IsSecondBundleTiming ? SecondBundle : FirstBundle;
        return isDue;
    }

    static void WriteAndSave(string key, DateTime date)
    {
        StoredDate.Write(key, date);
        Preferences.Save();
    }
}

/*
 * Keeps the player's purchase and ad totals in Preferences, with no copy in memory. Each getter
 * reads its key, and each setter writes and saves through PreferenceUtil. A setter replaces the
 * total, so a caller that counts must add to the old value itself.
 */
namespace Zintra;

// What this player has brought in, by purchases and by ads. The store and the ads count; analytics reads.
public static partial class Platform
{
    /// <summary>
    /// These strings name the stored values. Changing one leaves the totals of existing installs
    /// behind under the old key.
    /// </summary>
    public const string TOTAL_PURCHASE_COUNT_KEY = "total_purchase_count";
    public const string TOTAL_PURCHASE_AMOUNT_KEY = "total_purchase_amount";
    public const string LTV_KEY = "ltv";
    public const string IAA_REWARD_IMP_KEY = "iaa_reward_imp";
    public const string IAA_REVENUE_KEY = "iaa_revenue";
    public const string IAA_REWARD_REVENUE_KEY = "iaa_reward_revenue";

    /// <summary>
    /// With 3 stored, TotalPurchaseCount += 1 reads 3 and saves 4.
    /// </summary>
    public static int TotalPurchaseCount
    {
        get => Preferences.GetInt(TOTAL_PURCHASE_COUNT_KEY);
        set => PreferenceUtil.SetAndSave(TOTAL_PURCHASE_COUNT_KEY, value);
    }

    public static int TotalPurchaseAmount
    {
        get => Preferences.GetInt(TOTAL_PURCHASE_AMOUNT_KEY);
        set => PreferenceUtil.SetAndSave(TOTAL_PURCHASE_AMOUNT_KEY, value);
    }

    public static float LTV
    {
        get => Preferences.GetFloat(LTV_KEY);
        set => PreferenceUtil.SetAndSave(LTV_KEY, value);
    }

    public static int IAARewardImp
    {
        get => Preferences.GetInt(IAA_REWARD_IMP_KEY);
        set => PreferenceUtil.SetAndSave(IAA_REWARD_IMP_KEY, value);
    }

    public static float IAARevenue
    {
        get => Preferences.GetFloat(IAA_REVENUE_KEY);
        set => PreferenceUtil.SetAndSave(IAA_REVENUE_KEY, value);
    }

    /// <summary>
    /// Stored apart from IAARevenue: setting one does not change the other.
    /// </summary>
    public static float IAARewardRevenue
    {
        get => Preferences.GetFloat(IAA_REWARD_REVENUE_KEY);
        set => PreferenceUtil.SetAndSave(IAA_REWARD_REVENUE_KEY, value);
    }
}

using static System.FormattableString;

namespace QuibBloom;

/// <summary>When the wheel may be turned, once a day, and what its slots pay.</summary>
public static class DailySpin
{
    public const string ShownUnlockPopupKey = "DailySpinUnlockShown";

    const string RewardDateKey = "DailySpinRewardDate";
    const int FirstLevel = 15;

    public static bool ShownUnlockPopup
    {
        get => Flag.IsSet(ShownUnlockPopupKey);
        set => Flag.Write(ShownUnlockPopupKey, value);
    }

    /// <summary>The map offers the wheel only once a run; its badge stays.</summary>
    public static bool DisablePopupThisSession { get; set; }

    static string Today => Invariant($"{OfferClock.Today:yyyy-MM-dd}");

    public static bool IsAvailableToday() =>
        ShownUnlockPopup && Preferences.GetString(RewardDateKey, "NONE") != Today && IsAvailable();

    public static bool IsPopupTiming() => IsAvailableToday() && !DisablePopupThisSession;

    public static bool IsAvailable() => Director.GetNextLevelNum() + 1 >= FirstLevel && DailyReward.IsExpired;

    public static void SetDailySpinRewardDate() => PreferenceUtil.SetAndSave(RewardDateKey, Today);

    /// <summary>Pays a slot. Only the free spin uses up a day: a bonus spin after midnight leaves the new one.</summary>
    public static void Pay(DailySpinInfo slot, bool isBonus)
    {
        foreach (var (itemId, count) in slot.Contents)
        {
            var status = isBonus && itemId != ItemId.InfiniteMinutes ? BrimwellStatus.EARN_AD : BrimwellStatus.EARN;
            Payout.Pay(itemId, count, "dailyspin");
            BrimwellLogger.InventoryLog(status, "daily_spin", itemId, count);
        }

        if (!isBonus)
        {
            SetDailySpinRewardDate();
        }
    }
}

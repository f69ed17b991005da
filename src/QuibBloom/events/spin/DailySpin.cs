using static System.FormattableString;

namespace QuibBloom;

/// <summary>When the wheel may be turned, once a day, and what its slots pay.</summary>
public static class DailySpin
{
    public const string ShownUnlockPopupKey = "DailySpinUnlockShown";

    const string RewardDateKey = "DailySpinRewardDate";
    const string ClosedDateKey = "DailySpinClosedDate";
    const int FirstLevel = 15;

    public static bool ShownUnlockPopup
    {
        get => Flag.IsSet(ShownUnlockPopupKey);
        set => Flag.Write(ShownUnlockPopupKey, value);
    }

    /// <summary>The player has closed the wheel today, so the map offers it no more. Its badge stays.</summary>
    public static bool DisablePopupThisSession
    {
        get => Preferences.GetString(ClosedDateKey) == Format(OfferClock.Today);
        set => Preferences.SetString(ClosedDateKey, value ? Format(OfferClock.Today) : "");
    }

    /// <summary>The wheel has opened, and the player has not been told yet.</summary>
    public static bool IsNew => !ShownUnlockPopup && IsAvailable();

    public static bool IsAvailableToday() =>
        ShownUnlockPopup && Preferences.GetString(RewardDateKey, "NONE") != Format(OfferClock.Today) && IsAvailable();

    public static bool IsPopupTiming() => IsAvailableToday() && !DisablePopupThisSession;

    public static bool IsAvailable() => LevelTool.HasReached(FirstLevel) && DailyReward.IsExpired;

    public static void SetDailySpinRewardDate(DateTime day) => PreferenceUtil.SetAndSave(RewardDateKey, Format(day));

    /// <summary>
    /// Pays a slot, and uses up the day whose free spin it was. Midnight may have passed while the wheel ran out.
    /// </summary>
    /// <param name="day">Null for a bonus spin.</param>
    public static void Pay(DailySpinInfo slot, DateTime? day)
    {
        foreach (var (itemId, count) in slot.Contents)
        {
            var status = day == null && itemId != ItemId.InfiniteMinutes ? BrimwellStatus.EARN_AD : BrimwellStatus.EARN;
            Payout.Pay(itemId, count, "dailyspin");
            BrimwellLogger.InventoryLog(status, "daily_spin", itemId, count);
        }

        if (day is { } used)
        {
            SetDailySpinRewardDate(used);
        }
    }

    static string Format(DateTime day) => Invariant($"{day:yyyy-MM-dd}");
}

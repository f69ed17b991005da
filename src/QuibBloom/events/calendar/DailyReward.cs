using static System.FormattableString;

namespace QuibBloom;

/// <summary>The gifts of the player's first seven days. Once they are over, the quest and the wheel take their place.</summary>
public static class DailyReward
{
    public const int MaxDay = 7;
    public const string LastGotDayKey = "DailyRewardLastGotDay";
    public const string LastGotDateKey = "DailyRewardLastGotDate";

    const string PendingDayKey = "DailyRewardPendingDay";
    const int NoDay = -1;

    // Its box pays it, and may still be open.
    static bool hasTakenInThisRun;

    public enum State
    {
        Unset,
        Got,
        Missable,
    }

    public static DateTime Today => OfferClock.Today.Date;

    public static DateTime LastGotDate
    {
        get
        {
            // A clock that goes back over midnight brings tomorrow's date a second time, but not its gift.
            var date = CommonTool.Str2Date(Preferences.GetString(LastGotDateKey, "")).Date;
            return date == Today.AddDays(1) ? date : StoredDate.Read(LastGotDateKey).Date;
        }
        set
        {
            StoredDate.Write(LastGotDateKey, value);
            AccountMarks.Store();
        }
    }

    /// <summary>0 after a start or restart, -1 before the first.</summary>
    public static int LastGotDay
    {
        get => Preferences.GetInt(LastGotDayKey, NoDay);
        set
        {
            Preferences.SetInt(LastGotDayKey, value);
            AccountMarks.Store();
        }
    }

    /// <summary>The last day that an old save, which had a key for each day, marks as taken; -1 for none.</summary>
    public static int OldGotDay =>
        Enumerable.Range(1, MaxDay).LastOrDefault(day => Preferences.GetString(OldKey(day), "NONE") == "REWARD", NoDay);

    public static bool HasGotAllReward => LastGotDay >= MaxDay;

    public static bool IsNotStarted => LastGotDay < 0;

    public static bool IsValid => !IsNotStarted && !HasGotAllReward;

    public static bool HasGotToday => IsValid && LastGotDate >= Today;

    public static int RewardDayOfToday => IsValid ? LastGotDay + 1 : NoDay;

    /// <summary>The last gift is older than yesterday's.</summary>
    public static bool MissContinue => IsValid && LastGotDay != 0 && LastGotDate < Today.AddDays(-1);

    public static bool IsPopupTiming => !HasGotAllReward && !HasGotToday;

    public static bool IsExpired => Today > LastGotDate && (HasGotAllReward || OldGotDay >= MaxDay);

    /// <summary>The gift that is owed travels too: it is paid on whichever device comes first.</summary>
    internal static IEnumerable<AccountMark> Marks { get; } =
    [
        new(LastGotDayKey, () => Math.Max(LastGotDay, 0), day => Preferences.SetInt(LastGotDayKey, day)),
        new(LastGotDateKey, () => DateOnly.FromDateTime(LastGotDate).DayNumber, WriteLastGotDate),
        new(PendingDayKey, () => Preferences.GetInt(PendingDayKey), WritePendingDay),
    ];

    static DailyRewardInfo? Pending =>
        Preferences.HasKey(PendingDayKey) ? DailyRewardSetting.Instance[Preferences.GetInt(PendingDayKey)] : null;

    public static void DeleteOldGotDay()
    {
        for (var day = 1; day <= MaxDay; day++)
        {
            Preferences.DeleteKey(OldKey(day));
        }
    }

    public static void ResetAndStart()
    {
        LastGotDay = 0;
        LastGotDate = default;
    }

    /// <summary>Carries an old save over, as if its last gift had been yesterday's.</summary>
    public static void RevivePastRewardState()
    {
        if (OldGotDay is not NoDay and var day)
        {
            LastGotDay = day;
            LastGotDate = Today.AddDays(-1);
            DeleteOldGotDay();
        }
    }

    /// <summary>Moves on by a day, whose gift is owed from now until it is paid.</summary>
    public static void TakeToday()
    {
        PayPending();
        hasTakenInThisRun = true;
        LastGotDay = RewardDayOfToday;
        LastGotDate = Today;
        Preferences.SetInt(PendingDayKey, LastGotDay);
        AccountMarks.Store();
        Preferences.Save();

        // It names the days that are left, and none comes after the last.
        QuibBloomAlarm.RegisterAlarm();
    }

    /// <summary>Every start asks, since the game may have ended on the open box.</summary>
    public static void PayLeftOver()
    {
        if (!hasTakenInThisRun)
        {
            PayPending();
        }
    }

    /// <summary>Pays the gift that is owed, if any.</summary>
    public static void PayPending()
    {
        if (Pending is { } gift)
        {
            Payout.Pay(gift.itemId, gift.count);
            MarkPaid();
            Log(gift);
        }
    }

    /// <summary>For whoever pays the gift that is owed, in the same frame.</summary>
    public static void MarkPaid()
    {
        Preferences.DeleteKey(PendingDayKey);
        AccountMarks.Store();
    }

    /// <summary>After the payment, since the record carries the new holding.</summary>
    public static void Log(DailyRewardInfo gift) =>
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "daily_reward", gift.itemId, gift.count);

    /// <summary>
    /// For a save that an earlier version has put online, which says nothing of the calendar. Whoever has come as far as the
    /// quest was through with it before this device began one.
    /// </summary>
    internal static void PassOverForVeteran()
    {
        if (LastGotDay <= 1 && LevelTool.HasCleared(DailyQuestEvent.UnlockLevel))
        {
            LastGotDay = MaxDay;
            LastGotDate = Today.AddDays(-1);
        }
    }

    static void WriteLastGotDate(int dayNumber)
    {
        var date = DateOnly.FromDayNumber(Math.Min(dayNumber, DateOnly.MaxValue.DayNumber));
        StoredDate.Write(LastGotDateKey, date.ToDateTime(default));
    }

    static void WritePendingDay(int day)
    {
        if (day > 0)
        {
            Preferences.SetInt(PendingDayKey, day);
        }
        else
        {
            Preferences.DeleteKey(PendingDayKey);
        }
    }

    static string OldKey(int day) => Invariant($"REWARD_{day - 1:D}");
}

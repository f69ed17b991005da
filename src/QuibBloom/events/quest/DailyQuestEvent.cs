using static System.FormattableString;

namespace QuibBloom;

/// <summary>A quest for each weekday, fed by first clears. Every day has keys of its own, so nothing carries over.</summary>
public static class DailyQuestEvent
{
    public const string ShownTutorialKey = "DailyQuestTutorialShown";

    internal const int UnlockLevel = 46;

    public enum Mission
    {
        BabyQuib,
        RedBubble,
        WinAtFirstTry,
        RemainMove,
        Carrot,
        ThreeStar,
        ComboItem,
    }

    public static string MissionCountTodayKey => Invariant($"DailyQuestMissionCount_{OfferClock.Today:yyyy-MM-dd}");

    public static string ShownPopupTodayKey => Invariant($"DailyQuestPopupShown_{OfferClock.Today:yyyy-MM-dd}");

    public static string ShownClearPopupTodayKey => Invariant($"DailyQuestClearPopupShown_{OfferClock.Today:yyyy-MM-dd}");

    public static string GotRewardTodayKey => GotRewardKey(OfferClock.Today);

    /// <summary>Null when the table has no row for today.</summary>
    public static DailyQuest? TodayQuest => DailyQuestList.Instance.GetToday();

    public static int MissionCount
    {
        get => Preferences.GetInt(MissionCountTodayKey);
        set => Preferences.SetInt(MissionCountTodayKey, value.Clamp(0, Target));
    }

    public static int RemainCount => Target - MissionCount;

    public static bool HasShownTutorial
    {
        get => Flag.IsSet(ShownTutorialKey);
        set => Flag.Write(ShownTutorialKey, value);
    }

    public static bool HasShownPopupToday
    {
        get => Flag.IsSet(ShownPopupTodayKey);
        set => Flag.Write(ShownPopupTodayKey, value);
    }

    public static bool HasShownClearPopupToday
    {
        get => Flag.IsSet(ShownClearPopupTodayKey);
        set => Flag.Write(ShownClearPopupTodayKey, value);
    }

    public static bool HasGotRewardToday
    {
        get => Flag.IsSet(GotRewardTodayKey);
        set => Flag.Write(GotRewardTodayKey, value);
    }

    static int Target => TodayQuest?.missionCount ?? 0;

    /// <summary>Only new levels count, so whoever has none left is asked for nothing, but keeps what is achieved.</summary>
    public static bool IsAvailable() =>
        DailyReward.IsExpired && LevelTool.HasCleared(UnlockLevel) && TodayQuest != null
        && (!LevelTool.AllLevelsAreCleared || DidAchieveMission());

    public static bool IsTutorialTiming() => IsAvailable() && !HasShownTutorial;

    public static bool IsPopupTiming() => IsAvailable() && !DidAchieveMission() && !HasShownPopupToday;

    public static bool IsClearPopupTiming() =>
        IsAvailable() && DidAchieveMission() && !HasGotRewardToday && !HasShownClearPopupToday;

    public static bool DidAchieveMission() => MissionCount >= Target;

    public static bool IsGoing() => HasShownTutorial && IsAvailable() && !DidAchieveMission();

    public static TimeSpan GetRemainTime() => OfferClock.Today.AddDays(1) - OfferClock.Now;

    public static void RenewMissionCount(Param param)
    {
        if (!IsAvailable() || DidAchieveMission())
        {
            return;
        }

        var gain = param.GetCount(TodayQuest!.mission);
        MissionCount += gain;
        DailyQuestBadge.ReservedCount += gain;
        if (DidAchieveMission())
        {
            DailyQuestNotification.UnRegister();
        }
    }

    /// <summary>Pays an achieved quest. It names its day, since midnight may have passed while the popup stood open.</summary>
    /// <returns>False when that day's reward was taken before.</returns>
    public static bool Claim(DailyQuest quest, DateTime day)
    {
        if (Flag.IsSet(GotRewardKey(day)))
        {
            return false;
        }

        Flag.Write(GotRewardKey(day), true);
        Payout.Pay(quest.rewardItem, quest.rewardCount);
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "EVENT_COLLECTION", quest.rewardItem, quest.rewardCount);
        return true;
    }

    static string GotRewardKey(DateTime day) => Invariant($"DailyQuestGotReward_{day:yyyy-MM-dd}");

    /// <summary>What one cleared level did for each kind of mission.</summary>
    public sealed class Param
    {
        public (Mission mission, int count)[] gain = [];

        public int GetCount(Mission mission)
        {
            Debugger.Assert(gain.Length > 0, "A cleared level reports no gains to the daily quest.");
            return Array.Find(gain, pair => pair.mission == mission).count;
        }
    }
}

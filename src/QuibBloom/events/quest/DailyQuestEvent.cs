namespace QuibBloom;

/// <summary>Not available yet: the daily quest. It never unlocks and counts nothing.</summary>
public static class DailyQuestEvent
{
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

    public static bool IsAvailable => false;

    public static bool HasShownTutorial => false;

    public static bool HasGotRewardToday => false;

    public static bool IsClearPopupTiming => false;

    public static DailyQuest? TodayQuest { get; set; }

    public static int MissionCount { get; set; }

    public static bool IsGoing() => false;

    public static TimeSpan GetRemainTime() => TimeSpan.Zero;

    public static void RenewMissionCount(Param param)
    {
    }

    /// <summary>What one cleared level did for each kind of mission.</summary>
    public sealed class Param
    {
        public (Mission mission, int count)[] gain = [];
    }
}

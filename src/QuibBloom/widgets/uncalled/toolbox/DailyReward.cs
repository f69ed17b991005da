using System.Globalization;

namespace Zintra;

/// <summary>Counts the days of a reward for coming back. The game's own calendar does not use it.</summary>
public static class DailyReward
{
    const string DayKey = "ZintraDailyReward";
    const string TimeKey = "ZintraDailyRewardDateTime";
    const string TimeFormat = "yyyy/MM/dd HH:mm:ss";
    const int NoDay = -1;

    public static bool isRepeatDailyReward;

    /// <summary>When false, a day that is missed is lost.</summary>
    public static bool isProgressive;

    public static TimeType timeType;
    public static int limit = 7;

    public enum TimeType
    {
        HOUR_24,
        DAY_1,
    }

    static DateTime? LastReward =>
        DateTime.TryParseExact(Preferences.GetString(TimeKey), TimeFormat, CultureInfo.InvariantCulture, default, out var time)
            ? time
            : null;

    static IEnumerable<int> Days => Enumerable.Range(1, limit);

    public static bool IsRewardDay() => LastReward is not { } last
        || (timeType == TimeType.HOUR_24 ? WallClock.Now - last > TimeSpan.FromDays(1) : last.Date != WallClock.Now.Date);

    /// <summary>From 1; -1 when all days are over and they do not repeat.</summary>
    public static int GetRewardDay()
    {
        Debugger.Assert(IsRewardDay(), "DailyReward.GetRewardDay : IsRewardDay false");
        var day = isProgressive ? Days.FirstOrDefault(each => !HasRecivedReward(each), limit + 1)
            : LastReward is { } last ? Days.LastOrDefault(HasRecivedReward, NoDay) + (WallClock.Now - last).Days
            : 1;
        if (day <= limit)
        {
            return day;
        }

        if (!isRepeatDailyReward)
        {
            return NoDay;
        }

        // The old time goes too, or asking again before the reward is marked would count from a day that is no more.
        Preferences.DeleteKey(TimeKey);
        ResetRewardDays();
        return 1;
    }

    public static void MarkTodayReward()
    {
        Preferences.SetInt(DayKey + GetRewardDay(), 1);
        Preferences.SetString(TimeKey, WallClock.Now.ToString(TimeFormat, CultureInfo.InvariantCulture));
        Preferences.Save();
    }

    public static bool HasRecivedReward(int rewardDay) => Preferences.GetInt(DayKey + rewardDay) > 0;

    public static void ResetRewardDays()
    {
        foreach (var day in Days)
        {
            Preferences.SetInt(DayKey + day, 0);
        }

        Preferences.Save();
    }
}

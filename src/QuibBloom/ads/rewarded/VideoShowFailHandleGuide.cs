/*
 * Keeps failure counts in memory for the run, and the time of the last compensation in the
 * preferences. RecordVideoShowResult feeds the counts, IsVideoButtonEnabled reads them for one
 * zone, and IsRewardNeed reads the latest failure's count. RewardVideoAd asks IsRewardNeed during
 * play and calls RecordAfterFailRewardGranted whenever it compensates, which uses up that day.
 */
using Zintra.Promotion;

namespace QuibBloom;

/// <summary>Counts failed videos by zone, and says when repeated failures are made up for: once a day at most.</summary>
public static class VideoShowFailHandleGuide
{
    public const int MaxFailCountOnThisTry = 2;
    public const string LastTimeRewardGrantedKey = "PromotionGuidelines_VideoShowFailHandleGuide_LastTimeRewardGranted";

    static readonly Dictionary<string, int> FailCountWithZone = [];
    static readonly DateTimePreference TimeRewardGranted = new(LastTimeRewardGrantedKey, DateTime.MinValue);

    /// <summary>
    /// The count of the zone that failed last, not a total: if A fails twice and then B once, this
    /// is 1 while A stays at 2.
    /// </summary>
    static int lastZoneFailCount;

    public static DateTime Now => ContinueVideoGuide.Now;

    public static DateTime LastTimeRewardGranted => TimeRewardGranted.Get();

    public static void RecordVideoShowResult(Video.Result result, string zone)
    {
        // A completed video clears the counts of all zones. A cancelled one neither adds to them
        // nor clears them.
        if (result == Video.Result.COMPLETE_SHOW)
        {
            ResetFailCount();
        }
        else if (result != Video.Result.USER_CANCELED)
        {
            AddFailCount(zone);
            AnalyticsHelper.LogEvent("VideoShowFail", zone, lastZoneFailCount);
        }
    }

    public static void ResetFailCount()
    {
        FailCountWithZone.Clear();
        lastZoneFailCount = 0;
    }

    public static void AddFailCount(string zone) => FailCountWithZone[zone] = lastZoneFailCount = GetFailCount(zone) + 1;

    public static int GetFailCount(string zone) => FailCountWithZone.GetValueOrDefault(zone);

    public static bool IsVideoButtonEnabled(string zone) => GetFailCount(zone) < MaxFailCountOnThisTry;

    /// <summary>
    /// Calendar dates are compared, not 24 hours: a grant at 23:50 allows another at 00:10. With no
    /// grant stored, the date is that of DateTime.MinValue, so the first one may go ahead.
    /// </summary>
    public static bool IsRewardNeed() => lastZoneFailCount >= MaxFailCountOnThisTry && LastTimeRewardGranted.Date != Now.Date;

    public static void RecordAfterFailRewardGranted()
    {
        TimeRewardGranted.Set(Now);
        Preferences.Save();
    }
}

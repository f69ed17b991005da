/*
 * Accepts the game's analytics calls and drops them: the logging methods return false and
 * SetUserProperty does nothing. The overload of LogEvent without a mask passes through the one
 * with a mask, as does LogAccountDeleteSucceed, while the other methods answer by themselves.
 */
namespace QuibBloom;

/// <summary>Not available yet: analytics events. No sender exists, so every event is refused.</summary>
public static class AnalyticsHelper
{
    /// <summary>
    /// The default mask is 1 + 2 + 4 = 7, so an event meant for APPSFLYER has to name it in the
    /// other overload.
    /// </summary>
    public static bool LogEvent(string eventName, params object?[] values) =>
        LogEvent(eventName, ANALYTICS_TYPE.VARROW | ANALYTICS_TYPE.FACEBOOK | ANALYTICS_TYPE.FIREBASE, values);

    public static bool LogEvent(string eventName, ANALYTICS_TYPE analyticsType, params object?[] values) => false;

    public static void SetUserProperty(string name, string value)
    {
    }

    public static bool LogAccountDeleteFailed(string? reason) => false;

    public static bool LogAccountDeleteSucceed() => LogEvent("account_deletion", ANALYTICS_TYPE.FIREBASE, "success", "", "", "");

    public static bool StartStageEvent(string stage, int level = int.MaxValue) => false;

    public static bool EndStageEvent(int state, int starCount, float narrowness, int level = int.MaxValue) => false;

    public static bool LogItemUse(string item, int count, int total, string where, float unitPrice) => false;

    public static bool LogItemBuy(string item, int count, int total, string where, float unitPrice) => false;

    public static bool LogItemEarn(string item, int count, int total, string where, float unitPrice) => false;
}

/// <summary>The senders that an event goes to.</summary>
[Flags]
public enum ANALYTICS_TYPE
{
    /// <summary>
    /// Each sender has a bit of its own, so that masks combine with |. ALL is written out as 1 + 2
    /// + 4 + 8 = 15 and has to grow with any new bit.
    /// </summary>
    NONE = 0,
    VARROW = 1,
    FACEBOOK = 2,
    FIREBASE = 4,
    APPSFLYER = 8,
    ALL = 15,
}

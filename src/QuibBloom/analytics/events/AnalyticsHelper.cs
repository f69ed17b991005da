namespace QorvPlatform.AnalyticsBase;

/// <summary>
/// Where the whole game reports what the player does. Nothing here throws or waits; false means that the event was refused.
/// Events may be logged on any thread, everything else belongs to the main one.
/// </summary>
public static class AnalyticsHelper
{
    const int ReasonPartLength = 64;
    const int ReasonParts = 3;

    static readonly AnalyticsManager manager;

    // Not a field initializer, which may run later: the manager has to hear of pauses from the first use of any member.
    static AnalyticsHelper() => manager = new();

    public static int SenderCount => AnalyticsManager.Senders.Count;

    static IEnumerable<IAnalyticsRequestableSender> Batching => AnalyticsManager.Senders.OfType<IAnalyticsRequestableSender>();

    /// <summary>Load phase: before the first scene.</summary>
    public static void BindEvents() => manager.BindEvents();

    /// <returns>False when there is a sender of that type already.</returns>
    public static bool AddSender(IAnalyticsSender sender) => AnalyticsManager.AddSender(sender);

    public static bool RemoveSender(IAnalyticsSender sender) => AnalyticsManager.RemoveSender(sender);

    public static void SetLogInterval(int millisecond)
    {
        foreach (var sender in Batching)
        {
            sender.Interval = millisecond;
        }
    }

    public static void SetLogCountAtOnce(int count)
    {
        foreach (var sender in Batching)
        {
            sender.RequestCountAtOnce = count;
        }
    }

    public static string GetUserProperty(string key, ANALYTICS_TYPE analyticsType) => manager.GetUserProperty(key, analyticsType);

    public static void SetUserProperty(string key, string? value) => manager.SetUserProperty(key, value);

    public static bool LogEvent(string eventName, params object?[] ps) =>
        LogEvent(eventName, Constants.DEFAULT_ANALYTICS_TYPE, ps);

    /// <summary>Without it, a first value written as 0 would be taken for the mask of no sender.</summary>
    public static bool LogEvent(string eventName, int first, params object?[]? others) =>
        LogEvent(eventName, Constants.DEFAULT_ANALYTICS_TYPE, [first, .. others ?? [null]]);

    public static bool LogEvent(string eventName, ANALYTICS_TYPE analyticsType, params object?[] ps) =>
        LogEvent(eventName, analyticsType, new EventParameters().SetValues(ps));

    public static bool LogEvent(string eventName, ANALYTICS_TYPE analyticsType, IReadOnlyDictionary<string, string> ps) =>
        LogEvent(eventName, analyticsType, ps == null ? null : EventParameters.CreateFromStringDict(ps));

    public static bool LogEvent(string eventName, ANALYTICS_TYPE analyticsType, EventParameters? eventParameters) =>
        manager.LogEvent(eventName, analyticsType, eventParameters);

    public static bool LogItemUse(string item, int count, int total, string where, float unitPrice)
    {
        LogCurrency(Constants.FirRecommendEvents.SPEND_VIRTUAL_CURRENCY, item, count);
        return LogEvent(Constants.IAP_Events.USE, item, count, total, Profile.LastStageName, where, unitPrice);
    }

    public static bool LogItemEarn(string item, int count, int total, string where, float unitPrice)
    {
        LogCurrency(Constants.FirRecommendEvents.EARN_VIRTUAL_CURRENCY, item, count);
        return LogEvent(Constants.IAP_Events.EARN, item, count, total, Profile.LastStageName, where, unitPrice);
    }

    public static bool LogItemBuy(string item, int count, int total, string where, float unitPrice) =>
        LogEvent(Constants.IAP_Events.BUY, item, count, total, Profile.LastStageName, where, unitPrice);

    public static bool StartStageEvent(string stage, int level = AnalyticsManager.NoLevel) =>
        manager.StartStageEvent(stage, level);

    /// <param name="state">Anything but 0 for a clear.</param>
    /// <param name="starCount">Not logged: the clear log carries it.</param>
    /// <param name="narrowness">Likewise.</param>
    public static bool EndStageEvent(int state, int starCount, float narrowness, int level = AnalyticsManager.NoLevel) =>
        manager.EndStageEvent(state != 0, level);

    public static bool LogAccountDeleteSucceed() => LogAccountDeletion("success", "");

    public static bool LogAccountDeleteFailed(string? reason) => LogAccountDeletion("fail", reason ?? "");

    /// <inheritdoc cref="FirebaseInitializer.SplitStrByPartLen"/>
    public static string[] SplitStrByPartLen(string str, int partLen) => FirebaseInitializer.SplitStrByPartLen(str, partLen);

    static void LogCurrency(string eventName, string item, int count) => LogEvent(
        eventName, ANALYTICS_TYPE.FIREBASE, new EventParameters().Add("virtual_currency_name", item).Add("value", count));

    static bool LogAccountDeletion(string outcome, string reason)
    {
        var parts = SplitStrByPartLen(reason, ReasonPartLength).Concat(Enumerable.Repeat("", ReasonParts)).Take(ReasonParts);
        return LogEvent(Constants.ACCOUNT_DELETION, ANALYTICS_TYPE.FIREBASE, [outcome, .. parts]);
    }
}

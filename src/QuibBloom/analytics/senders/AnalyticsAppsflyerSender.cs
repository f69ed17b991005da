/*
 * Queues each event as an action and empties the queue in order as soon as AppsFlyerManager is
 * initialized. Nothing watches for that moment: only another SendLog call empties the queue. User
 * properties are kept here and added to the parameters of each event.
 */
namespace QorvPlatform.AnalyticsAppsflyer;

/// <summary>Hands events to the attribution service. Those that come before it has started go out with the next one.</summary>
public sealed class AnalyticsAppsflyerSender : IAnalyticsSender
{
    /// <summary>
    /// Static, so that waiting events are shared by all instances of the sender.
    /// </summary>
    static readonly Queue<Action> BeforeSendLog = [];

    readonly OrderedDictionary<string, string> userProperty = [];

    public ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.APPSFLYER;

    public string GetUserProperty(string key) => userProperty.GetValueOrDefault(key, "");

    public void SetUserProperty(string key, string value) => userProperty[key] = value;

    public EventParameters MakeParamsFromValues(object?[] paramValues) => EventParameters.CreateDictFromValues(paramValues);

    public void SendLog(string eventName, EventParameters eventParameters)
    {
        eventParameters.AddUserProperties(userProperty);
        SendLogInternal(eventName, eventParameters.ToStringDictionary());
    }

    static void SendLogInternal(string eventName, OrderedDictionary<string, string> data)
    {
        // Queued even when the service is ready, so that older events go first: after three early
        // events, the fourth call sends four.
        BeforeSendLog.Enqueue(() =>
        {
            AppsFlyerManager.Sdk.SendEvent(eventName, data);
            Debugger.Verbose(
                $"AnalyticsAppsflyerSender.SendLogInternal::eventName:{eventName}, data:{SimpleJsonConverter.Serialize(data)}");
        });
        // An action leaves the queue before it runs, so one that throws is not tried again.
        while (AppsFlyerManager.Instance is { IsInitialized: true } && BeforeSendLog.TryDequeue(out var send))
        {
            send();
        }
    }
}

/*
 * Stands in for a real analytics sender by keeping user properties in memory and writing each
 * event, with those properties merged in, to the engine log.
 */
namespace QorvPlatform.AnalyticsBase;

/// <summary>For a developer to add: prints every event, whatever its mask, and sends nothing.</summary>
public sealed class AnalyticsMockSender : IAnalyticsSender
{
    readonly OrderedDictionary<string, string> userProperties = [];

    public ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.NONE;

    /// <summary>
    /// A property that was never set reads as an empty string, not as null.
    /// </summary>
    public string GetUserProperty(string key) => userProperties.GetValueOrDefault(key, "");

    public void SetUserProperty(string key, string value) => userProperties[key] = value;

    public EventParameters MakeParamsFromValues(object?[] paramValues) => EventParameters.CreateDictFromValues(paramValues);

    public void SendLog(string eventName, EventParameters eventParameters)
    {
        // Has to come before ToJson, or the printed data would lack the user properties.
        eventParameters.AddUserProperties(userProperties);
        var shown = AnalyticsUtils.ForDebugLog(eventName, eventParameters.ToJson());
        EngineLog.Info($"AnalyticsMockSender.SendLog::eventName:{eventName}, data:{shown}");
    }
}

namespace Tests;

/// <summary>Hears the analytics events of a run from the moment it is made. Of type NONE, it hears those of every mask.</summary>
sealed class EventSpy : IAnalyticsSender
{
    readonly Dictionary<string, string> properties = [];

    public EventSpy(ANALYTICS_TYPE type = ANALYTICS_TYPE.NONE)
    {
        AnalyticsType = type;
        AnalyticsHelper.RemoveSender(this);
        AnalyticsHelper.AddSender(this);
    }

    public ANALYTICS_TYPE AnalyticsType { get; }

    public List<(string Name, OrderedDictionary<string, string> Fields)> Events { get; } = [];

    /// <summary>The events of a name, each as its values joined by commas.</summary>
    public List<string> Of(string name) => [.. Events.Where(e => e.Name == name).Select(e => string.Join(',', e.Fields.Values))];

    /// <summary>All events since the last call, each as "name:value,value".</summary>
    public List<string> Take()
    {
        List<string> lines = [.. Events.Select(e => $"{e.Name}:{string.Join(',', e.Fields.Values)}")];
        Events.Clear();
        return lines;
    }

    public string GetUserProperty(string key) => properties.GetValueOrDefault(key, "");

    public void SetUserProperty(string key, string value) => properties[key] = value;

    public EventParameters MakeParamsFromValues(object?[] paramValues) => EventParameters.CreateDictFromValues(paramValues);

    public void SendLog(string eventName, EventParameters eventParameters) =>
        Events.Add((eventName, eventParameters.ToStringDictionary()));
}

namespace QorvPlatform.AnalyticsBase;

/// <summary>The way to one analytics service. Events reach it on the main thread, checked and built for it alone.</summary>
public interface IAnalyticsSender
{
    ANALYTICS_TYPE AnalyticsType { get; }

    string GetUserProperty(string key);

    void SetUserProperty(string key, string value);

    /// <summary>Names an event's positional values.</summary>
    EventParameters MakeParamsFromValues(object?[] paramValues);

    void SendLog(string eventName, EventParameters eventParameters);
}

/// <summary>A sender that works in passes.</summary>
public interface IAnalyticsRequestableSender
{
    /// <summary>Milliseconds between two passes.</summary>
    int Interval { set; }

    /// <summary>The most requests that may be under way at once.</summary>
    int RequestCountAtOnce { set; }
}

/// <summary>Makes senders of one type count as the same, so that no service hears an event twice.</summary>
public sealed class AnalyticsSenderComparer : IEqualityComparer<IAnalyticsSender>
{
    public bool Equals(IAnalyticsSender? x, IAnalyticsSender? y) => x?.AnalyticsType == y?.AnalyticsType;

    public int GetHashCode(IAnalyticsSender obj) => 0;
}

/// <summary>A sender cannot be used.</summary>
public sealed class InvalidAnalyticsSenderException : Exception
{
    public InvalidAnalyticsSenderException()
    {
    }

    public InvalidAnalyticsSenderException(string message) : base(message)
    {
    }

    public InvalidAnalyticsSenderException(string message, Exception inner) : base(message, inner)
    {
    }
}

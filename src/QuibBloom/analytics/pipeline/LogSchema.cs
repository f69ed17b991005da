namespace QorvPlatform.AnalyticsVarrow;

public enum LogState
{
    PENDING,
    SENDING,

    /// <summary>The last try failed; there will be another.</summary>
    FAILURE,
}

/// <summary>One event on its way to the collector.</summary>
/// <param name="TimeStamp">The device's UTC when it was logged.</param>
/// <param name="Log">The fields of its request, already escaped; null when the stored ones cannot be read.</param>
/// <param name="TryCount">The tries that have failed.</param>
public sealed record LogSchema(
    Guid LogSchemaId,
    DateTime TimeStamp,
    string EventName,
    OrderedDictionary<string, string>? Log,
    LogState State = LogState.PENDING,
    int TryCount = 0);

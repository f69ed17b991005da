namespace QorvModule.TimeUtility;

public enum TimerEventType
{
    TimerAdded,
    TimerRunning,
    TimerEnd,
}

/// <summary>Somebody who wants to hear of one kind of event of a timer, with its start and its end.</summary>
public sealed class TimerListener(int key, TimerEventType eventType, Action<DateTime, DateTime> callback)
{
    public readonly int key = key;
    public readonly TimerEventType eventType = eventType;

    /// <summary>The end of this run of the timer has been announced.</summary>
    public bool isEventInvoked;

    /// <summary>A listener that throws is logged, and neither silences the others nor loses the timer.</summary>
    internal void Notify(DateTime start, DateTime end) => EngineLog.Guard(() => callback(start, end));
}

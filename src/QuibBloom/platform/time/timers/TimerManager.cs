/*
 * Starts, extends, checks and removes timers in the data source, taking the present from
 * ServerTime. Both ways of adding a timer end in Set, which tells the listeners first and saves
 * second. The first Initialize starts the loop that announces running and ended timers; until
 * then, anything that reaches Source throws.
 */
namespace QorvModule.TimeUtility;

/// <summary>Countdowns on the server clock. It stores nothing itself: <see cref="Initialize"/> says who does.</summary>
public sealed partial class TimerManager : Singleton<TimerManager>
{
    ITimerDataSource? dataSource;

    static DateTime Now => ServerTime.Instance.GetServerTime();

    ITimerDataSource Source => dataSource ?? throw new InvalidOperationException("TimerManager.Initialize must come first.");

    /// <summary>A later call changes the source and starts no second loop.</summary>
    public void Initialize(ITimerDataSource source)
    {
        var isFirst = dataSource == null;
        dataSource = source;
        if (isFirst)
        {
            Loop().Forget();
        }
    }

    /// <summary>Clears a timer that is not running.</summary>
    public bool IsRunning(TimerType type)
    {
        if (!Source.GetTimer(type, out var start, out var end))
        {
            return false;
        }

        var isRunning = IsWithin(Now, start, end);
        if (!isRunning)
        {
            Source.ClearTimer(type);
        }

        return isRunning;
    }

    public void AddTimer(TimerType type, double min) => AddTimerSecond(type, min * TimeSpan.SecondsPerMinute);

    /// <summary>Lengthens a running timer, and starts any other from now.</summary>
    public void AddTimerSecond(TimerType type, double seconds)
    {
        var now = Now;
        // A timer with 60 seconds left and 30 added keeps its start and ends in 90; an absent or
        // ended one starts now and ends in 30.
        if (!Source.GetTimer(type, out var start, out var end) || !IsWithin(now, start, end))
        {
            start = end = now;
        }

        Set(type, start, end.AddSeconds(seconds));
    }

    public void AddTimer(TimerType type, DateTime endTime)
    {
        // Unlike AddTimerSecond, this keeps the start of a stored timer even when that timer has
        // ended.
        if (!Source.GetTimer(type, out var start, out var end))
        {
            start = Now;
        }
        else if (endTime == end)
        {
            // The same end is not a new run, so nothing is announced or saved.
            return;
        }
        else if (endTime < end)
        {
            // An earlier end is only warned about and still replaces the later one.
            EngineLog.Warning(
                $"AddTimer {type} savedTime({end.ToExactString()}) is longer than passedTime({endTime.ToExactString()})");
        }

        Set(type, start, endTime);
    }

    public void RemoveTimer(TimerType type) => Source.ClearTimer(type);

    public DateTime GetEndTime(TimerType type)
    {
        Source.GetTimer(type, out _, out var end);
        return end;
    }

    /// <summary>
    /// Both bounds count as running, which fits the strict end &lt; now that the loop uses for the
    /// end event.
    /// </summary>
    static bool IsWithin(DateTime now, DateTime start, DateTime end) => start <= now && now <= end;

    void Set(TimerType type, DateTime start, DateTime end)
    {
        AnnounceNewRun(type, start, end);
        Source.SaveTimer(type, start, end);
    }
}

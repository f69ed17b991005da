/*
 * Supplies the time that timers run on, the timer itself and the contracts of its listeners.
 * DateTimeWrapper turns the server's UTC time into local time, and Timer measures its start and
 * end against that.
 */
namespace QorvPlatform.Tessar.Ui;

/// <summary>The server's clock, with the developer's jump.</summary>
public static class DateTimeWrapper
{
    public static DateTime NowUtc => ServerTime.Instance.GetServerTime();

    public static DateTime Now => ToLocal(NowUtc);

    public static DateTime Today => Now.Date;

    public static DateTime Tomorrow => Today.AddDays(1);

    /// <summary>
    /// Can differ from Today: at 23:00 UTC, a zone two hours ahead is already on the next date.
    /// </summary>
    public static DateTime TodayUtc => NowUtc.Date;

    public static DateTime TomorrowUtc => TodayUtc.AddDays(1);

    /// <summary>A date that does not say what it is counts as UTC.</summary>
    public static DateTime ToLocal(DateTime date) => TimeZoneInfo.ConvertTimeFromUtc(
        date.Kind == DateTimeKind.Local ? date.ToUniversalTime() : date, Time.Clock.LocalTimeZone);
}

public sealed class Timer(DateTime startTime, DateTime destTime)
{
    public Timer(DateTime dest) : this(GetCurrentTime(), dest)
    {
    }

    public DateTime StartTime { get; private set; } = startTime;

    public DateTime DestTime { get; private set; } = destTime;

    /// <summary>
    /// A clock that stands before the start counts as done too. From 10:00 to 10:30, 09:59 is done
    /// but 10:30:00 exactly is not.
    /// </summary>
    public bool IsDone => GetCurrentTime() < StartTime || GetCurrentTime() > DestTime;

    /// <summary>
    /// Negative once the end has passed.
    /// </summary>
    public TimeSpan Span => DestTime - GetCurrentTime();

    public static DateTime GetCurrentTime() => DateTimeWrapper.Now;

    public void Update(DateTime dest)
    {
        StartTime = GetCurrentTime();
        DestTime = dest;
    }
}

/// <summary>A timer as it is stored.</summary>
public sealed record SerializedTimer(string? startTimeString, string? destTimeString);

public interface ITimerListener;

public interface ITimerAddListener : ITimerListener
{
    /// <summary>
    /// Called at each SetTimer, restarts included, before the timer is stored.
    /// </summary>
    void OnTimerAdded(string timerKey, Timer timer);
}

public interface ITimerRunningListener : ITimerListener
{
    void OnTimerRunning(string timerKey, Timer timer);
}

public interface ITimerEndListener : ITimerListener
{
    /// <summary>
    /// SetTimer puts this back to false whenever the timer starts again.
    /// </summary>
    bool IsEventInvoked { get; set; }

    void OnTimerEnd(string timerKey, Timer timer);
}

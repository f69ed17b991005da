/*
 * Writes the time that a timer has left. ToString asks GetTimeFormat for a pattern, which passes
 * the span to the method for its TimerFormat, and applies that pattern in the invariant culture.
 */
using System.Globalization;

namespace QorvPlatform.Tessar.Ui;

public enum TimerFormat
{
    Default,
    Event,
    Bundle,
    Reward,
    Heart,
}

public static partial class LocalTimerManager
{
    const string ClockPattern = @"hh\:mm\:ss";

    public static string ToString(TimeSpan span, TimerFormat format) =>
        span.ToString(GetTimeFormat(span, format), CultureInfo.InvariantCulture);

    /// <summary>
    /// With 1 day, 2 hours, 3 minutes and 4 seconds left, Default gives "1D 02:03:04"; without the
    /// day it gives "02:03:04".
    /// </summary>
    public static string GetTimeFormat(TimeSpan span, TimerFormat format = TimerFormat.Default) => format switch
    {
        TimerFormat.Event or TimerFormat.Bundle => GetEventTimeFormat(span),
        TimerFormat.Reward => GetRewardTimeFormat(span),
        TimerFormat.Heart => GetHeartTimeFormat(span),
        _ => span.Days > 0 ? @"d'D 'hh\:mm\:ss" : ClockPattern,
    };

    /// <summary>
    /// The same span gives "1D 02h" here, and 23:59:59 still shows as a clock.
    /// </summary>
    public static string GetEventTimeFormat(TimeSpan span) => span.Days < 1 ? ClockPattern : "d'D 'hh'h'";

    /// <summary>Empty under a minute, which writes the span in its constant form.</summary>
    public static string GetRewardTimeFormat(TimeSpan span) =>
        (span.Days <= 0 ? "" : span is { Hours: 0, Minutes: 0 } ? "d' Days'" : "d'd '")
        + (span.Hours > 0 ? "h'h '" : "")
        + (span is { Days: 0, Minutes: > 0 } ? "mm'm'" : "");

    /// <summary>
    /// Four minutes and five seconds give "04:05"; an hour more gives "01:04:05" through the
    /// default format.
    /// </summary>
    public static string GetHeartTimeFormat(TimeSpan span) => span.Hours <= 0 ? @"mm\:ss" : GetTimeFormat(span);
}

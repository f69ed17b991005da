using System.Globalization;

namespace QorvModule;

/// <summary>Short texts for spans of time.</summary>
public static class TimeSpanExtension
{
    public static string ToPrettyString(this TimeSpan timeSpan) => timeSpan.TotalDays > 1
        ? FormattableString.Invariant($"{timeSpan.Days} days")
        : timeSpan.ToClockText();

    /// <summary>Hours, however many, minutes and seconds.</summary>
    public static string ToClockText(this TimeSpan span) =>
        FormattableString.Invariant($"{(int)span.TotalHours:00}:{span.Minutes:00}:{span.Seconds:00}");

    /// <summary>From one day on it counts the begun days, so a day and three hours are two.</summary>
    public static string ToRemainTimeText(this TimeSpan remainTime, string localizedDayFormat, string? localizedEndTimeText) =>
        remainTime switch
        {
            { Days: > 0 } => string.Format(CultureInfo.InvariantCulture, localizedDayFormat, remainTime.Days + 1),
            { Ticks: <= 0 } when !string.IsNullOrWhiteSpace(localizedEndTimeText) => localizedEndTimeText,
            _ => FormattableString.Invariant($"{remainTime.Hours:00}:{remainTime.Minutes:00}:{remainTime.Seconds:00}"),
        };
}

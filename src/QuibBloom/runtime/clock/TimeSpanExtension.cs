using System.Globalization;

namespace QorvModule;

/// <summary>Short texts for spans of time.</summary>
public static class TimeSpanExtension
{
    public static string ToPrettyString(this TimeSpan timeSpan) => timeSpan.TotalDays > 1
        ? FormattableString.Invariant($"{timeSpan.Days} days")
        : FormattableString.Invariant($"{(int)timeSpan.TotalHours:D2}:{timeSpan.Minutes:D2}:{timeSpan.Seconds:D2}");

    /// <summary>From one day on it counts the begun days, so a day and three hours are two.</summary>
    public static string ToRemainTimeText(this TimeSpan remainTime, string localizedDayFormat, string? localizedEndTimeText) =>
        remainTime switch
        {
            { Days: > 0 } => string.Format(CultureInfo.InvariantCulture, localizedDayFormat, remainTime.Days + 1),
            { Ticks: <= 0 } when !string.IsNullOrWhiteSpace(localizedEndTimeText) => localizedEndTimeText,
            _ => FormattableString.Invariant($"{remainTime.Hours:00}:{remainTime.Minutes:00}:{remainTime.Seconds:00}"),
        };
}

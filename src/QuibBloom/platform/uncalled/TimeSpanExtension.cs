using System.Globalization;

namespace QorvModule.TimeUtility;

/// <summary>What a named timer shows as the time that remains.</summary>
public static class TimeSpanExtension
{
    /// <summary>From one day on it counts the begun days, so a day and three hours are two.</summary>
    public static string ToRemainTimeText(this TimeSpan remainTime, string localizedDayFormat, string? localizedEndTimeText) =>
        remainTime switch
        {
            { Days: > 0 } => string.Format(CultureInfo.InvariantCulture, localizedDayFormat, remainTime.Days + 1),
            { Ticks: <= 0 } when !string.IsNullOrWhiteSpace(localizedEndTimeText) => localizedEndTimeText,
            _ => FormattableString.Invariant($"{remainTime.Hours:00}:{remainTime.Minutes:00}:{remainTime.Seconds:00}"),
        };
}

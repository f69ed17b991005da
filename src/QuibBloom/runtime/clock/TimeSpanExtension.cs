namespace QorvModule.Utility;

/// <summary>Short texts for spans of time.</summary>
public static class TimeSpanExtension
{
    public static string ToPrettyString(this TimeSpan timeSpan) => timeSpan.TotalDays > 1
        ? FormattableString.Invariant($"{timeSpan.Days} days")
        : timeSpan.ToClockText();

    /// <summary>Hours, however many, minutes and seconds.</summary>
    public static string ToClockText(this TimeSpan span) =>
        FormattableString.Invariant($"{(int)span.TotalHours:00}:{span.Minutes:00}:{span.Seconds:00}");
}

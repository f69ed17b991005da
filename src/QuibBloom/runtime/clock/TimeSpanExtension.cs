namespace QorvModule;

/// <summary>Short texts for spans of time.</summary>
public static class TimeSpanExtension
{
    public static string ToPrettyString(this TimeSpan timeSpan) => timeSpan.TotalDays > 1
        ? FormattableString.Invariant($"{timeSpan.Days} days")
        : FormattableString.Invariant($"{(int)timeSpan.TotalHours:D2}:{timeSpan.Minutes:D2}:{timeSpan.Seconds:D2}");
}

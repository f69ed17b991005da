namespace QorvModule;

/// <summary>The windows of seasons and sales.</summary>
public static class DateTimeExt
{
    /// <summary>The first and the last moment both belong to the window.</summary>
    public static bool IsIn(this DateTime date, DateTime from, DateTime to) => ComparableExtension.IsIn(date, from, to);
}

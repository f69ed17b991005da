namespace QorvModule.TimeUtility;

/// <summary>Moments as servers send them: in milliseconds since 1970.</summary>
public static class DateTimeExtension
{
    public static DateTime ToDateTime(this long timestamp) => DateTime.UnixEpoch + TimeSpan.FromMilliseconds(timestamp);

    public static long ToTimestamp(this DateTime time) => (time - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;
}

using static QorvPlatform.PreferenceUtil;

namespace QorvModule;

/// <summary>The forms in which dates are stored and sent; they read back the same under every calendar and culture.</summary>
public static class DateTimeExtension
{
    public static string ToExactString(this DateTime date) => SafeConvertUtil.DateTimeToString(date, DateTimeFormat);

    public static DateTime ToExactDateTime(this string str) => SafeConvertUtil.StringToDateTime(str, DateTimeFormat);

    public static DateTime ToExactDateTimeOrDefault(this string? str) =>
        SafeConvertUtil.TryStringToDateTime(str, DateTimeFormat, out var date) ? date : default;

    /// <param name="timestamp">Milliseconds since 1970, as servers count them.</param>
    public static DateTime ToDateTime(this long timestamp) => DateTime.UnixEpoch + TimeSpan.FromMilliseconds(timestamp);

    public static long ToTimestamp(this DateTime time) => (time - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;
}

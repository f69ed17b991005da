using static QorvPlatform.PreferenceUtil;

namespace QorvModule;

/// <summary>The one text form of stored dates; it reads back the same under every calendar and culture.</summary>
public static class DateTimeExtension
{
    public static string ToExactString(this DateTime date) => SafeConvertUtil.DateTimeToString(date, DateTimeFormat);

    public static DateTime ToExactDateTime(this string str) => SafeConvertUtil.StringToDateTime(str, DateTimeFormat);

    public static DateTime ToExactDateTimeOrDefault(this string? str) =>
        SafeConvertUtil.TryStringToDateTime(str, DateTimeFormat, out var date) ? date : default;
}

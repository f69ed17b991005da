using static QorvPlatform.Core.PreferenceUtil;

namespace QorvModule.Utility;

/// <summary>The forms in which dates are stored; they read back the same under every calendar and culture.</summary>
public static class DateTimeExtension
{
    public static string ToExactString(this DateTime date) => SafeConvertUtil.DateTimeToString(date, DateTimeFormat);

    public static DateTime ToExactDateTime(this string str) => SafeConvertUtil.StringToDateTime(str, DateTimeFormat);

    public static DateTime ToExactDateTimeOrDefault(this string? str) =>
        SafeConvertUtil.TryStringToDateTime(str, DateTimeFormat, out var date) ? date : default;
}

using System.Globalization;

namespace QorvModule;

/// <summary>The one text form of stored dates; it reads back the same under every calendar and culture.</summary>
public static class DateTimeExtension
{
    public const string ExactFormat = "yyyy-MM-dd HH:mm:ss";

    public static string ToExactString(this DateTime date) => date.ToString(ExactFormat, CultureInfo.InvariantCulture);

    public static DateTime ToExactDateTime(this string str) =>
        DateTime.ParseExact(str, ExactFormat, CultureInfo.InvariantCulture);

    public static DateTime ToExactDateTimeOrDefault(this string? str) =>
        DateTime.TryParseExact(str, ExactFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? date
            : default;
}

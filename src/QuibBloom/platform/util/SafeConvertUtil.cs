using System.Globalization;

namespace QorvPlatform.Core;

/// <summary>Dates to text and back, the same under every language and calendar.</summary>
public static class SafeConvertUtil
{
    public static string DateTimeToString(DateTime dateTime, string format) =>
        dateTime.ToString(format, CultureInfo.InvariantCulture);

    /// <exception cref="FormatException">The text does not have exactly this pattern.</exception>
    public static DateTime StringToDateTime(string dateTimeStr, string format) =>
        DateTime.ParseExact(dateTimeStr, format, CultureInfo.InvariantCulture);

    public static bool TryStringToDateTime(string? dateTimeStr, string format, out DateTime dateTime) =>
        DateTime.TryParseExact(dateTimeStr, format, CultureInfo.InvariantCulture, DateTimeStyles.None, out dateTime);
}

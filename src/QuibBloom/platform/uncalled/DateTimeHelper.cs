/*
 * Puts time differences into words by picking the first range that fits the size of the
 * difference; the sign only chooses between past and future wording. GetFriendlyRelativeTime
 * compares with UTC, while ToRelativeDate compares with local time and writes shorter forms.
 * Months count as 30 days and years as 365. StartOfWeek stands apart and does plain date
 * arithmetic.
 */
namespace Zintra;

/// <summary>How long ago or how far ahead something is, in English words and by the device's clock.</summary>
public static class DateTimeHelper
{
    public const int SECOND = 1;
    public const int MINUTE = 60 * SECOND;
    public const int HOUR = 60 * MINUTE;
    public const int DAY = 24 * HOUR;
    public const int MONTH = DaysPerMonth * DAY;

    const int DaysPerMonth = 30;
    const int DaysPerYear = 365;

    /// <param name="dateTime">Taken as UTC.</param>
    public static string GetFriendlyRelativeTime(DateTime dateTime)
    {
        var since = WallClock.UtcNow - dateTime;
        var isPast = since > TimeSpan.Zero;
        var span = since.Duration();
        // Arms are tried from the top, so each needs only its upper bound. 100 seconds ago gives
        // "A Minute Ago"; 30 hours ago gives "Yesterday", which means 24 to 48 hours and not the
        // calendar day.
        return span.TotalSeconds switch
        {
            0 => "Right Now!",
            < MINUTE when isPast => Say(span.Seconds == 1 ? "One Second" : $"{span.Seconds} Seconds"),
            < MINUTE => span.Seconds == 1 ? "in one second" : $"in {span.Seconds} seconds",
            < 2 * MINUTE => Say("A Minute"),
            < 45 * MINUTE => Say($"{span.Minutes} Minutes"),
            < 90 * MINUTE => Say("An Hour"),
            < DAY => Say($"{span.Hours} Hours"),
            < 2 * DAY => isPast ? "Yesterday" : "Tomorrow",
            < MONTH => Say($"{span.Days} Days"),
            < 12 * MONTH => Say(Count(span.Days / DaysPerMonth, "Month")),
            _ => Say(Count(span.Days / DaysPerYear, "Year")),
        };

        string Say(string amount) => isPast ? $"{amount} Ago" : $"In {amount}";

        // From 360 to 364 days the division by 365 gives 0, which must also read as one year.
        static string Count(int count, string unit) => count < 2 ? $"One {unit}" : $"{count} {unit}s";
    }

    /// <param name="input">A local time.</param>
    public static string ToRelativeDate(DateTime input) => ToRelativeDate(WallClock.Now - input);

    /// <param name="oSpan">Negative for what is still to come.</param>
    public static string ToRelativeDate(TimeSpan oSpan)
    {
        var span = oSpan.Duration();
        // Minutes and hours are rounded, so 100 minutes reads "2 Hrs"; days and longer units are
        // cut, so 89 days reads "2 Months".
        var amount = span.TotalSeconds switch
        {
            < 45 * SECOND => "Seconds",
            < 90 * SECOND => "1 Min",
            < 45 * MINUTE => $"{Math.Round(span.TotalMinutes)} Min",
            < 90 * MINUTE => "1 Hr",
            < DAY => $"{Math.Round(span.TotalHours)} Hrs",
            < 2 * DAY => "1 Day",
            < MONTH => $"{span.Days} Days",
            < 2 * MONTH => "a Month",
            < DaysPerYear * DAY => $"{span.Days / DaysPerMonth} Months",
            < 2 * DaysPerYear * DAY => "a Year",
            _ => $"{span.Days / DaysPerYear} Years",
        };
        return oSpan < TimeSpan.Zero ? $"{amount} from Now" : amount;
    }

    /// <summary>
    /// Adding 7 keeps the remainder from going negative: Sunday (0) with a Monday start (1) goes
    /// back 6 days.
    /// </summary>
    public static DateTime StartOfWeek(DateTime dt, DayOfWeek startOfWeek) =>
        dt.Date.AddDays(-((dt.DayOfWeek - startOfWeek + 7) % 7));
}

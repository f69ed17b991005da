namespace QorvModule;

/// <summary>
/// Dates that outlast a clock that is set, by hand, by a time zone or at the end of summer time. One that lies farther ahead
/// than it can was stored before the clock went back, and is brought as near as that: a moment in the past becomes now.
/// </summary>
public static class StoredDate
{
    static DateTime Now => DeviceTimeController.Instance.Now;

    /// <param name="farthest">The whole length, for the end of a wait or a sale; nothing for a moment that has been.</param>
    public static DateTime Read(string key, TimeSpan farthest = default)
    {
        var stored = ReadAsWritten(key);
        var date = Limit(stored, Now, farthest);
        if (date != stored)
        {
            Write(key, date);
        }

        return date;
    }

    /// <summary>For the end of a window of any length. What is left of it is kept, and each minute runs only once.</summary>
    /// <param name="seenKey">Keeps the latest moment at which the window was seen to run; at first its beginning.</param>
    public static DateTime ReadEnd(string key, string seenKey)
    {
        var end = ReadAsWritten(key);
        var seen = ReadAsWritten(seenKey);
        var now = Now;
        var hasGoneBack = seen > now;
        if (hasGoneBack)
        {
            end = end > seen ? Limit(end, now, end - seen) : default;
            Write(key, end);
        }

        if (hasGoneBack || (end > now && now - seen >= TimeSpan.FromSeconds(1)))
        {
            Write(seenKey, now);
        }

        return end;
    }

    public static void Write(string key, DateTime date) => Preferences.SetString(key, CommonTool.Date2Str(date));

    /// <summary>The same rule for a date that is kept in memory only.</summary>
    public static DateTime Limit(DateTime date, DateTime now, TimeSpan farthest = default) =>
        date - now > farthest ? now + farthest : date;

    static DateTime ReadAsWritten(string key) => CommonTool.Str2Date(Preferences.GetString(key, ""));
}

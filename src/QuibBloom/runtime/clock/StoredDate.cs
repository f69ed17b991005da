namespace QorvModule;

/// <summary>
/// Dates that outlast a clock that is set, by hand, by a time zone or at the end of summer time. One that lies farther ahead
/// than it can was stored before the clock went back, and is brought as near as that: a moment in the past becomes now. It
/// holds again when the clock returns: it had been right, and wrong only for a while. What was given to the player by the
/// minute is a <see cref="StoredWindow"/>.
/// </summary>
public static class StoredDate
{
    const string BeforeSuffix = "Before";

    static DateTime Now => DeviceTimeController.Instance.Now;

    /// <param name="farthest">The whole length, for the end of a wait; nothing for a moment that has been.</param>
    public static DateTime Read(string key, TimeSpan farthest = default)
    {
        var stored = ReadAsWritten(key);
        var now = Now;
        if (ReadAsWritten(key + BeforeSuffix) is var before && before != default && before <= now)
        {
            Write(key, before);
            return before;
        }

        var date = Limit(stored, now, farthest);
        if (date != stored)
        {
            Write(key, date);

            // A wait is better over too early than begun again.
            if (farthest == default)
            {
                Preferences.SetString(key + BeforeSuffix, CommonTool.Date2Str(before > stored ? before : stored));
            }
        }

        return date;
    }

    public static void Write(string key, DateTime date)
    {
        Preferences.SetString(key, CommonTool.Date2Str(date));
        Preferences.DeleteKey(key + BeforeSuffix);
    }

    /// <summary>The same rule for a date that is kept in memory only.</summary>
    public static DateTime Limit(DateTime date, DateTime now, TimeSpan farthest = default) =>
        date - now > farthest ? now + farthest : date;

    internal static DateTime ReadAsWritten(string key) => CommonTool.Str2Date(Preferences.GetString(key, ""));
}

namespace QorvModule;

/// <summary>
/// A stretch of time that the player was given, such as infinite lives. Each of its minutes runs once, whether the clock shows
/// summer time, another country's or a wrong date: <see cref="WindowDates"/> tells how. Its end is kept in local time, which
/// older versions read, with the zone of that time beside it.
/// </summary>
/// <param name="seenKey">Keeps the latest moment at which the window was seen to run; at first its beginning.</param>
/// <param name="longest">What no window of this kind can exceed.</param>
public sealed class StoredWindow(string endKey, string seenKey, TimeSpan longest)
{
    // From UTC to the farthest time zone.
    const int MostMinutes = 14 * 60;

    readonly string zoneKey = endKey + "Zone";
    readonly string fallKey = endKey + "Fall";
    readonly string endAtFallKey = endKey + "AtFall";
    readonly string leapKey = endKey + "Leap";

    /// <summary>In local time; in the past once it is over.</summary>
    public DateTime End
    {
        get
        {
            Follow();
            return StoredDate.ReadAsWritten(endKey);
        }
        set
        {
            Follow();
            Stored = Stored.EndingAt(value, Now);
        }
    }

    /// <summary>Follows the clock while the window runs.</summary>
    public DateTime Seen
    {
        get
        {
            Follow();
            return StoredDate.Read(seenKey);
        }
        set
        {
            Follow();
            StoredDate.Write(seenKey, value);
        }
    }

    static DateTime Now => DeviceTimeController.Instance.Now;

    WindowDates Stored
    {
        get => new(
            StoredDate.ReadAsWritten(endKey),
            StoredDate.ReadAsWritten(seenKey),
            StoredDate.ReadAsWritten(fallKey),
            StoredDate.ReadAsWritten(endAtFallKey),
            StoredDate.ReadAsWritten(leapKey));
        set
        {
            StoredDate.Write(endKey, value.End);
            StoredDate.Write(seenKey, value.Seen);
            WriteOrDelete(fallKey, value.Fall);
            WriteOrDelete(endAtFallKey, value.EndAtFall);
            WriteOrDelete(leapKey, value.Leap);
        }
    }

    static void WriteOrDelete(string key, DateTime date)
    {
        if (date == default)
        {
            Preferences.DeleteKey(key);
        }
        else
        {
            StoredDate.Write(key, date);
        }
    }

    void Follow()
    {
        var now = Now;
        var before = Stored;
        var dates = before.Shifted(TakeZoneChange());
        dates = dates.After(now - dates.Seen);
        dates = dates with { End = StoredDate.Limit(dates.End, now, longest) };
        if (dates != before)
        {
            Stored = dates;
        }
    }

    TimeSpan TakeZoneChange()
    {
        var zone = (int)Time.Clock.GetLocalNow().Offset.TotalMinutes;
        var before = Preferences.GetInt(zoneKey, zone).Clamp(-MostMinutes, MostMinutes);
        Preferences.SetInt(zoneKey, zone);
        return TimeSpan.FromMinutes(zone - before);
    }
}

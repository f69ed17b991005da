namespace QorvModule;

/// <summary>
/// A stretch of time that the player was given, such as infinite lives. Each of its minutes runs once, whether the clock shows
/// summer time, another country's or a wrong date. Its end is kept in local time, which older versions read; beside it lie the
/// zone of that time and, while the clock stands behind what it has shown before, the date that it fell from. The date from which
/// it last leapt ahead is kept too: that may have been a night, or a mistake that is put right.
/// </summary>
/// <param name="seenKey">Keeps the latest moment at which the window was seen to run; at first its beginning.</param>
/// <param name="longest">What no window of this kind can exceed.</param>
public sealed class StoredWindow(string endKey, string seenKey, TimeSpan longest)
{
    // From UTC to the farthest time zone.
    const int MostMinutes = 14 * 60;

    // A clock that is put right may still stand a little before the date that it fell from.
    static readonly TimeSpan Tolerance = TimeSpan.FromHours(1);

    readonly string zoneKey = endKey + "Zone";
    readonly string fallKey = endKey + "Fall";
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
            StoredDate.Write(endKey, value);
            StoredDate.Write(seenKey, Now);
            Preferences.DeleteKey(leapKey);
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

    void Follow()
    {
        MoveToZone((int)Time.Clock.GetLocalNow().Offset.TotalMinutes);
        var now = Now;
        var end = StoredDate.ReadAsWritten(endKey);
        var seen = StoredDate.ReadAsWritten(seenKey);
        var fall = StoredDate.ReadAsWritten(fallKey);
        var step = now - seen;
        if (step < TimeSpan.Zero && (now - StoredDate.ReadAsWritten(leapKey)).IsIn(TimeSpan.Zero, Tolerance))
        {
            // It has only been ahead for a while, and the end is still where it was.
            Preferences.DeleteKey(leapKey);
        }
        else if (step < TimeSpan.Zero)
        {
            end = end > seen ? end + step : default;
            StoredDate.Write(fallKey, seen > fall ? seen : fall);
        }
        else if (fall != default && now >= fall - Tolerance)
        {
            // Since the fall there has passed what the clock shows now, and not the years that it was behind.
            end += step - (now - fall).Clamp(TimeSpan.Zero, step);
            Preferences.DeleteKey(fallKey);
        }
        else if (end <= now || (step < TimeSpan.FromSeconds(1) && end - now <= longest))
        {
            return;
        }
        else if (step > Tolerance)
        {
            StoredDate.Write(leapKey, seen);
        }

        StoredDate.Write(endKey, StoredDate.Limit(end, now, longest));
        StoredDate.Write(seenKey, now);
    }

    void MoveToZone(int zone)
    {
        var change = zone - Preferences.GetInt(zoneKey, zone).Clamp(-MostMinutes, MostMinutes);
        Preferences.SetInt(zoneKey, zone);
        foreach (var key in change == 0 ? [] : new[] { endKey, seenKey, fallKey, leapKey })
        {
            if (StoredDate.ReadAsWritten(key) is { Year: > 1 and < 9999 } date)
            {
                StoredDate.Write(key, date.AddMinutes(change));
            }
        }
    }
}

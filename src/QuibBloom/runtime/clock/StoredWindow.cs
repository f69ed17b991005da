namespace QorvModule;

/// <summary>
/// A stretch of time that the player was given, such as infinite lives. Each of its minutes runs once, whether the clock shows
/// summer time, another country's or a wrong date. Its end is kept in local time, which older versions read; beside it lie the
/// zone of that time and, while the clock stands behind what it has shown before, the date that it fell from and the end that the
/// window had there. The date from which it last leapt ahead is kept too: that may have been a night, or a mistake that is put
/// right.
/// </summary>
/// <param name="seenKey">Keeps the latest moment at which the window was seen to run; at first its beginning.</param>
/// <param name="longest">What no window of this kind can exceed.</param>
public sealed class StoredWindow(string endKey, string seenKey, TimeSpan longest)
{
    // From UTC to the farthest time zone.
    const int MostMinutes = 14 * 60;

    // A clock that is put right may still stand a little before the date that it fell from.
    static readonly TimeSpan Tolerance = TimeSpan.FromHours(1);

    // A running game sees no clock move on by as much unless it is set.
    static readonly TimeSpan Jump = TimeSpan.FromMinutes(1);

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
            var now = Now;
            var before = StoredDate.ReadAsWritten(endKey);
            Move(endAtFallKey, value - (before > now ? before : now));
            StoredDate.Write(endKey, value);
            StoredDate.Write(seenKey, now);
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
            if (seen > fall)
            {
                StoredDate.Write(fallKey, seen);
                StoredDate.Write(endAtFallKey, end > seen ? end : seen);
            }

            end = end > seen ? end + step : default;
        }
        else if (fall != default && (now >= fall || (now >= fall - Tolerance && step > Jump)))
        {
            // What has passed since the fall shows on this clock or on the one that was behind. The years between have not.
            var endThere = StoredDate.ReadAsWritten(endAtFallKey);
            end = end + step < endThere ? end + step : endThere;
            Preferences.DeleteKey(fallKey);
            Preferences.DeleteKey(endAtFallKey);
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
        foreach (var key in change == 0 ? [] : new[] { endKey, seenKey, fallKey, endAtFallKey, leapKey })
        {
            Move(key, TimeSpan.FromMinutes(change));
        }
    }

    static void Move(string key, TimeSpan by)
    {
        if (StoredDate.ReadAsWritten(key) is { Year: > 1 and < 9999 } date)
        {
            StoredDate.Write(key, date + by);
        }
    }
}

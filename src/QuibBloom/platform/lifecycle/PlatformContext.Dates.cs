/*
 * Loads the two dates at start-up and carries them over from an older storage format. LoadDates
 * first has MigrationDateTime rewrite old values, if needed, then marks the migration complete and
 * reads both through ReadDate. Initialize must set isFirstRun before that, since IsNeedMigration
 * depends on it.
 */
using System.Globalization;

namespace QorvPlatform;

// The install and last-played dates, both UTC.
public sealed partial class PlatformContext
{
    const string MigrationKey = "PC_DATETIME_COMPLETED_MIGRATION";

    public static bool IsCompletedMigration
    {
        get => PreferenceUtil.GetBool(MigrationKey);
        set
        {
            PreferenceUtil.SetBool(MigrationKey, value);
            Preferences.Save();
        }
    }

    public bool IsNeedMigration => !isFirstRun && !IsCompletedMigration;

    /// <summary>Rewrites a date that an older version stored in the device's culture.</summary>
    public void MigrationDateTime(string key)
    {
        Debugger.Verbose($"MigrationDateTime::{key}");
        if (!Preferences.HasKey(key))
        {
            Debugger.Verbose($"MigrationDateTime::{key} not found");
            return;
        }

        // Our own form first: a Thai or Persian culture would take its year for one of their calendar.
        if (PreferenceUtil.TryGetDateTime(key, out var date)
            || DateTime.TryParse(Preferences.GetString(key), CultureInfo.CurrentCulture, out date))
        {
            PreferenceUtil.SetDateTime(key, date);
            Preferences.Save();
            return;
        }

        Debugger.Warning($"MigrationDateTime::{key} migration parse fail");
        // With the key gone, ReadDate returns null and LoadDates falls back to now instead of
        // meeting the unreadable text again.
        Preferences.DeleteKey(key);
    }

    static DateTime SaveNow(string key)
    {
        var now = WallClock.UtcNow;
        PreferenceUtil.SetDateTime(key, now);
        Preferences.Save();
        return now;
    }

    static DateTime? ReadDate(string key)
    {
        if (!Preferences.HasKey(key))
        {
            return null;
        }

        if (PreferenceUtil.TryGetDateTime(key, out var date))
        {
            return date;
        }

        Debugger.Warning($"The stored date \"{key}\" is unreadable ({Preferences.GetString(key)}) and is reset to now");
        return SaveNow(key);
    }

    void LoadDates()
    {
        if (IsNeedMigration)
        {
            MigrationDateTime(LastPlayedKey);
            MigrationDateTime(InstalledKey);
        }

        // Set on a first run too, so that the next start does not migrate dates already in the
        // current form. It comes after the migration, so an interrupted one runs again.
        IsCompletedMigration = true;
        // A missing last-played date becomes now in memory only, and pause or quit stores it. A
        // missing install date is stored at once, or it would move with each start.
        lastPlayed = ReadDate(LastPlayedKey) ?? WallClock.UtcNow;
        installed = ReadDate(InstalledKey) ?? SaveNow(InstalledKey);
    }
}

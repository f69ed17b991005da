/*
 * Identifies this install and records its versions and its start time. The values are read from
 * the preferences on first use and then cached in static fields; a missing install version,
 * install time or UUID is created and stored by that first reading. CheckCurrentVersion compares
 * the previous run's version with the present one, announces a change and only then stores the new
 * version. The install time is held in UTC, and InstallTime converts it to and from local time.
 */
using System.Net;

namespace Zintra;

// This install: its identifiers, its versions, and when it began.
public static partial class Profile
{
    public const string INSTALL_PREFIX_KEY = "InstallPrefix";

    const string CurrentVersionKey = "CurrentVersion";
    const string InstallVersionKey = "InstallVersion";
    const string InstallTimeKey = "InstallTime";
    const string InstallTimeFormat = "yyyy-MM-dd HH:mm:ss 'GMT'";

    static string? uuid;
    static string? vid;
    static string? installVersion;
    static string? oldVersion;
    static DateTime? installTimeUtc;

    public static event Action? OnSetPrefix;

    public static string UUID => uuid ??= StoredOrFirst("UUID", DeviceIds.NewRandom);

    /// <summary>
    /// An empty result is cached too, since only null triggers another reading, so the warning
    /// appears once in a run.
    /// </summary>
    public static string VID => vid ??= ReadVendorIdentifier();

    public static string CurrentVersion => Application.Version;

    public static string InstallVersion
    {
        // The first reading fixes the version, so an install that is first read after an update
        // would record the updated version.
        get => installVersion ??= StoredOrFirst(InstallVersionKey, () => CurrentVersion);
        set => PreferenceUtil.SetAndSave(InstallVersionKey, installVersion = value);
    }

    /// <summary>The version of the previous run; the install version on the first.</summary>
    public static string OldVersion => oldVersion ??= Preferences.GetString(CurrentVersionKey, InstallVersion);

    public static bool IsVersionChanged => OldVersion != CurrentVersion;

    /// <summary>In local time, like the clocks that it is compared with. It is stored in UTC.</summary>
    public static DateTime InstallTime
    {
        get => TimeZoneInfo.ConvertTimeFromUtc(InstallTimeUtc, Time.Clock.LocalTimeZone);
        // A time of unspecified kind is taken to be in the zone of the game's clock: 09:00 at two
        // hours ahead of UTC is kept as 07:00 UTC.
        set => KeepInstallTime(
            value.Kind == DateTimeKind.Unspecified
                ? new DateTimeOffset(value, Time.Clock.LocalTimeZone.GetUtcOffset(value)).UtcDateTime
                : value.ToUniversalTime());
    }

    /// <summary>
    /// Both the stored form and the one for reports. Escaping turns spaces and colons into percent
    /// codes, which ReadInstallTime decodes before parsing.
    /// </summary>
    public static string InstallTimeStr =>
        Uri.EscapeDataString(SafeConvertUtil.DateTimeToString(InstallTimeUtc, InstallTimeFormat));

    /// <summary>
    /// Counts UTC midnights, not spans of 24 hours: an install at 23:50 UTC gives 1 ten minutes
    /// later.
    /// </summary>
    public static short DaysAfterInstall => (short)(WallClock.UtcNow - InstallTimeUtc.Date).Days;

    public static string Prefix { get; private set; } = "";

    /// <summary>Follows the prefix while the install version runs, and keeps its last value after an update.</summary>
    public static string InstallPrefix
    {
        get
        {
            // Reading the property therefore also writes to the preferences while both versions
            // are equal.
            if (CurrentVersion == InstallVersion)
            {
                PreferenceUtil.SetAndSave(INSTALL_PREFIX_KEY, Prefix);
            }

            return Preferences.GetString(INSTALL_PREFIX_KEY, Prefix);
        }
    }

    static DateTime InstallTimeUtc => installTimeUtc ??= ReadInstallTime() ?? KeepInstallTime(WallClock.UtcNow);

    public static string GetPrefix() => Prefix;

    public static void SetPrefix(string prefix)
    {
        Prefix = prefix;
        OnSetPrefix?.Invoke();
    }

    public static void CheckCurrentVersion()
    {
        // This reading also caches OldVersion, so IsVersionChanged keeps its answer for the rest
        // of the run.
        if (IsVersionChanged)
        {
            Debugger.Verbose($"Profile.OnAppVersionChanged {OldVersion} => {CurrentVersion}");
            Platform.BroadcastMessage("OnAppVersionChanged", new[] { OldVersion, CurrentVersion });
        }

        // Must come after the comparison above; written earlier, the version would be compared
        // with itself and no update would be noticed.
        Preferences.SetString(CurrentVersionKey, CurrentVersion);
    }

    static string StoredOrFirst(string key, Func<string> first)
    {
        if (!Preferences.HasKey(key))
        {
            PreferenceUtil.SetAndSave(key, first());
        }

        return Preferences.GetString(key);
    }

    static string ReadVendorIdentifier()
    {
        var id = NativeInterface.VendorIdentifier();
        if (string.IsNullOrEmpty(id))
        {
            Debugger.Warning("Profile.VID not found");
            return "";
        }

        return id;
    }

    static DateTime KeepInstallTime(DateTime utc)
    {
        // Set before the two lines below, because InstallTime and InstallTimeStr read
        // InstallTimeUtc, which would call back into this method while the field is null.
        installTimeUtc = utc;
        Debugger.Verbose($"Profile.InstallTime is set to {InstallTime}");
        PreferenceUtil.SetAndSave(InstallTimeKey, InstallTimeStr);
        return utc;
    }

    static DateTime? ReadInstallTime()
    {
        var text = WebUtility.UrlDecode(Preferences.GetString(InstallTimeKey));
        if (SafeConvertUtil.TryStringToDateTime(text, InstallTimeFormat, out var utc))
        {
            // The zone in the format is only literal text, so the kind has to be set by hand for
            // the later conversion from UTC.
            utc = DateTime.SpecifyKind(utc, DateTimeKind.Utc);
            var possible = StoredDate.Limit(utc, WallClock.UtcNow);
            // A time that the limit changed is stored again at once, so that later runs start from
            // the corrected value.
            return possible == utc ? utc : KeepInstallTime(possible);
        }

        // Empty text only means that nothing is stored yet. In both cases null makes
        // InstallTimeUtc fall back to the present time.
        if (text.Length > 0)
        {
            Debugger.Error($"Profile.InstallTime parse Error : {text}");
        }

        return null;
    }
}

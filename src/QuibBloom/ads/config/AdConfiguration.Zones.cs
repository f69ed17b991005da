/*
 * Loads the list of interstitial zones and looks up the one that fits a moment. UpdateZoneList
 * tries the copy in the preferences, falls back to the resource, and then lets the registered
 * ZoneUpdaters run. Both sources go through Parse, which turns malformed JSON into null. Loading
 * fills zoneList only with at least one zone, and a failed load keeps the list already held.
 */
using System.Text.Json;

namespace Zintra.Promotion;

public sealed partial class Configuration
{
    // The name of the resource and of its copy in the preferences.
    const string ZonesName = "InterstitialZone";

    public List<InterstitialZone>? zoneList;

    public static ZoneUpdaterList ZoneUpdaters { get; } = new();

    public static List<InterstitialZone>? LoadZoneListByJson(string? json)
    {
        if (string.IsNullOrEmpty(json))
        {
            Debugger.Assert(false, "Configuration.LoadZoneList zonelist is null or empty!!");
            return null;
        }

        var zones = Parse(json, LogFormatError);
        Debugger.Assert(zones is not [], "Configuration.LoadZoneList zone is null or empty!!");
        return zones is [] ? null : zones;
    }

    /// <summary>The stored copy serves until the game is updated, or until it can no longer be read.</summary>
    public void UpdateZoneList()
    {
        // The last test does work as well: it reads the stored copy into zoneList, and is reached
        // only if a copy exists and the version is unchanged.
        if (!Preferences.HasKey(ZonesName) || Profile.IsVersionChanged || !UpdateZoneListByPrefs())
        {
            UpdateZoneListByResource();
        }

        ZoneUpdaters.UpdateZones();
    }

    public void UpdateZoneListByResource()
    {
        if (Resources.LoadText(ZonesName) is not { } text)
        {
            Debugger.Assert(false, "Configuration.LoadZoneList zonelist is null !!");
        }
        else if (LoadZoneListByJson(text) is { } zones)
        {
            zoneList = zones;
            // The text is stored only once it has given zones. UpdateZoneList runs the updaters
            // after this, so their changes are not part of it.
            Preferences.SetString(ZonesName, text);
        }
        else
        {
            Debugger.Assert(false, "Configuration.LoadZoneList zonelist Load done and empty!!");
        }
    }

    public bool UpdateZoneListByPrefs()
    {
        var zones = Parse(Preferences.GetString(ZonesName, ""), error =>
            Debugger.Warning($"Promotion.UpdateZoneListByPrefs JsonSerializationException : {error.Message}"));
        var isUseful = zones is [_, ..];
        zoneList = isUseful ? zones : zoneList;
        return isUseful;
    }

    public InterstitialZone? GetZoneByCondition(string? zone, bool isEnter)
    {
        var when = isEnter ? InterstitialZone.WHEN.IN : InterstitialZone.WHEN.OUT;
        Debugger.Verbose($"Configuration.GetZoneByCondition {zone}, {when}");
        // The first matching row wins, so the list's order decides between rows with the same name
        // and moment.
        return zoneList?.Find(row => row.IsStatusMatch(zone, when));
    }

    public bool IsMatchCondition(string zoneName, bool isEnter) => GetZoneByCondition(zoneName, isEnter) != null;

    static List<InterstitialZone>? Parse(string json, Action<JsonException> onError)
    {
        try
        {
            // Null entries are dropped, so [null, zone] gives a list of one; a null result gives
            // an empty list.
            return [.. (SimpleJsonConverter.Deserialize<InterstitialZone?[]>(json) ?? []).OfType<InterstitialZone>()];
        }
        catch (JsonException error)
        {
            onError(error);
            return null;
        }
    }
}

/*
 * Reads the ad configuration from JSON and answers questions about its ad units. GetConfig takes
 * the text from ResourceJson, has LoadFromJson build the object through Read, and then loads the
 * interstitial zones. LoadFromJson alone leaves the zones out, so Validate reports an error on its
 * result until zones have been loaded.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Zintra.Promotion;

/// <summary>The ad units, from the resource "adconfig." and the store's label.</summary>
public sealed partial class Configuration
{
    public string? mediation = "";
    public string? mediationKey = "";
    public AdSize bannerSize;
    public List<Order> order = [];

    public static string? ResourceJson
    {
        get
        {
            var name = "adconfig." + PlatformContext.storeType.ToLabel();
            var text = Resources.LoadText(name);
            if (text == null)
            {
                Debugger.Error($"adconfig not found - {name}");
            }

            return text;
        }
    }

    public static Configuration? GetConfig()
    {
        var json = ResourceJson;
        Debugger.Verbose($"json: {json}");
        var config = LoadFromJson(json);
        if (config == null)
        {
            Debugger.Info("Configuration.GetConfig is null");
        }

        config?.UpdateZoneList();
        return config;
    }

    /// <summary>A text that is malformed gives what was read before the fault; one that makes no sense gives null.</summary>
    public static Configuration? LoadFromJson(string? json)
    {
        if (string.IsNullOrEmpty(json))
        {
            return null;
        }

        var config = new Configuration();
        try
        {
            // Parse may itself throw JsonException, and the configuration then comes back with its
            // defaults. "mediation" need only be present; its value may be null.
            if (JsonNode.Parse(json) is not JsonObject root || root["order"] is not JsonArray || !root.ContainsKey("mediation"))
            {
                return null;
            }

            config.Read(root);
        }
        catch (JsonException error)
        {
            LogFormatError(error);
        }
        catch (Exception error) when (error is ArgumentException or InvalidOperationException)
        {
            // An adType or bannerSize that is no enum name ends here, as does a unit that is not a
            // JSON object, such as a number.
            Debugger.Error($"AdManager.LoadFromJson {error.Message}");
            return null;
        }

        Debugger.Verbose($"Configuration.LoadFromJson Mediation:{config.mediation}, Order Count:{config.order.Count}, ");
        return config;
    }

    /// <summary>
    /// Gives null, not an empty list, when nothing matches; without a network filter it goes by
    /// type alone.
    /// </summary>
    public List<Order>? GetOrdersByFilter(AdManager.AdType typeFilter, string? networkFilter = null) =>
        order.FindAll(one => one.adType == typeFilter && (string.IsNullOrEmpty(networkFilter) || one.adNetwork == networkFilter))
            is [_, ..] found ? found : null;

    public string Validate()
    {
        if (zoneList == null || order == null)
        {
            return zoneList == null ? "Error: zoneList is null" : "Error: order is null";
        }

        // Only the mediation is put in lower case: "AdMob" there fits an order for "admob", but an
        // order for "AdMob" is reported as stray.
        var stray = order.Find(one => one.adType != AdManager.AdType.NONE && one.adNetwork != mediation?.ToLowerInvariant());
        return stray == null
            ? "success"
            : $"Error: Order AdType:{stray.adType}, Network:{stray.adNetwork}, Mediation:{mediation} "
                + "order's network must be equal to mediation!";
    }

    public bool GetVersionChanged() => Preferences.GetString("CurrentVersion", "1.0.0") != NativeInterface.GetBundleVersion();

    /// <summary>
    /// JsonException counts lines and bytes from zero, so one is added; the column is in bytes, not
    /// characters. For a fault in a placementID the position is within that value's own text.
    /// </summary>
    static void LogFormatError(JsonException error) => Debugger.Error(
        $"AdManager.LoadFromJson JsonSerializationException : {error.Message} "
        + $"on Line:{error.LineNumber + 1}  Col:{error.BytePositionInLine + 1}");

    /// <summary>
    /// Gives null for a number or an object, where the cast alone would throw.
    /// </summary>
    static string? TextOf(JsonNode? node) => node?.GetValueKind() == JsonValueKind.String ? (string?)node : null;

    void Read(JsonObject root)
    {
        foreach (var unit in root["order"]!.AsArray())
        {
            // ToString gives an array's JSON or a string's bare content, so the ids may be an
            // array or a string that holds one. Malformed ids stop the loop: if they are in the
            // third unit, two orders stay and mediation keeps its default.
            var placements = unit?["placementID"] is { } ids ? JsonSerializer.Deserialize<string[]>(ids.ToString()) : null;
            order.Add(new Order(Member("adNetwork"), Member("adType"), placements, Member("primaryKey")));

            string? Member(string name) => unit?[name]?.ToString();
        }

        Debugger.Assert(root.ContainsKey("networks"), "AdManager.LoadFromJson adconfig should have 'networks' colume");
        mediation = TextOf(root["mediation"]);
        if (root["bannerSize"] is { } size)
        {
            bannerSize = Enum.Parse<AdSize>(size.ToString());
        }

        if (root.ContainsKey("mediationKey"))
        {
            mediationKey = TextOf(root["mediationKey"]);
        }
    }
}

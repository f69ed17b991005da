using System.Text.Json;
using System.Text.Json.Serialization;

namespace QorvPlatform;

// What this build is: its store, its publisher and the ids of its SDKs.
public sealed partial class PlatformContext
{
    const string ConfigurationName = "qorvplatform.configuration";

    static ConfigurationTable? configurationTable;

    [JsonConverter(typeof(JsonStringEnumConverter<StoreType>))]
    public enum StoreType
    {
        None,
        AppleStore,
        GoogleStore,
        AmazonStore,
        MacAppStore,
        WindowsStore,
        WindowsStandAlone,
        LinuxStandAlone,
    }

    /// <summary>Read once. An unreadable text gives an empty table for the run.</summary>
    public static ConfigurationTable ConfigurationTable => configurationTable ??= LoadConfiguration();

    public static StoreType storeType => ConfigurationTable.storeType;

    public static string AppID => (ConfigurationTable.bundle ?? "").Split('.')[^1];

    static ConfigurationTable LoadConfiguration()
    {
        try
        {
            var text = Resources.LoadText(ConfigurationName) ?? throw new FileNotFoundException($"{ConfigurationName} not found");
            var table = SimpleJsonConverter.Deserialize<ConfigurationTable>(text)
                ?? throw new JsonException($"{ConfigurationName} is empty");

            // One set of assets serves both desktops.
            if (table.storeType == StoreType.LinuxStandAlone && ApplicationUtil.IsRuntimeWindows)
            {
                table.storeType = StoreType.WindowsStandAlone;
            }

            return table;
        }
        catch (Exception error)
        {
            EngineLog.Warning($"PlatformContext.ConfigurationTable::exception: {error.Message}");
            return new ConfigurationTable();
        }
    }
}

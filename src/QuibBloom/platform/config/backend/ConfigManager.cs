/*
 * Loads the back-end configuration on demand, keeps it once read, and answers for the target
 * environment or a given one. ServiceConfig fetches its section here and listens to
 * OnChangeTargetEnvironment to replace what it has kept.
 */
namespace QorvPlatform.TovarnConfig;

/// <summary>Hands each back-end service its section of "tovarn.configuration". Never throws.</summary>
public static class ConfigManager
{
    const string ResourceName = "tovarn.configuration";

    static Config? config;
    /// <summary>
    /// Null until someone sets TargetEnvironment. From then on it outranks the TargetEnv of the
    /// text.
    /// </summary>
    static Environment? chosenEnvironment;
    /// <summary>
    /// Never reset: later attempts still run, but fail silently.
    /// </summary>
    static bool failureLogged;

    public static event Action<Environment>? OnChangeTargetEnvironment;

    /// <summary>Nothing while the text cannot be read; every access tries again.</summary>
    public static Config? Config => config ??= Load();

    public static Environment TargetEnvironment
    {
        // Without a choice, only the exact text "production" gives Production. A missing
        // configuration therefore means Staging.
        get => chosenEnvironment ?? EnvironmentsString.ToEnv(Config?.TargetEnv);
        set
        {
            // Stored before the event, so handlers that read TargetEnvironment see the new value.
            // The event is raised even when the value is unchanged.
            chosenEnvironment = value;
            OnChangeTargetEnvironment?.Invoke(value);
        }
    }

    public static string[]? TargetServices => Config?.GetConfigKeys(TargetEnvironment);

    public static T? GetConfig<T>(string key) => GetConfig<T>(TargetEnvironment, key);

    /// <summary>
    /// Without a configuration the answer is the type's default, and Load has done the logging.
    /// </summary>
    public static T? GetConfig<T>(Environment env, string key) => Config is { } loaded ? loaded.GetConfig<T>(env, key) : default;

    static Config? Load()
    {
        try
        {
            var json = Resources.LoadText(ResourceName)
                ?? throw new FileNotFoundException($"tovarn.configuration not found - {ResourceName}");
            return JsonConverter.Deserialize<Config>(json) ?? throw new InvalidDataException("The text is empty");
        }
        catch (Exception error)
        {
            // Every service asks, and one line says it all.
            if (!failureLogged)
            {
                failureLogged = true;
                Debugger.Error($"load tovarn.configuration fail: {error.Message}");
            }

            return null;
        }
    }
}

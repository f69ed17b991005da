/*
 * Holds one JSON object per environment, each mapping service keys to their sections. GetConfig
 * and GetConfigKeys both go through GetEnvironmentConfig, which picks the environment, and both
 * turn exceptions into a log line and an empty result.
 */
using System.Text.Json;

namespace QorvPlatform.TovarnConfig;

/// <summary>The parsed back-end configuration. A section that cannot be read is logged and comes back as nothing.</summary>
public sealed class Config
{
    public string? TargetEnv;
    /// <summary>
    /// Keyed by the names from EnvironmentsString. The values stay unparsed until a service asks.
    /// </summary>
    public Dictionary<string, JsonElement> configs = [];

    /// <summary>Parses the section anew, so that no two services share a record.</summary>
    public T? GetConfig<T>(Environment env, string key)
    {
        try
        {
            // No log line is needed here, because GetEnvironmentConfig has already written one.
            if (GetEnvironmentConfig(env) is not { } services)
            {
                return default;
            }

            if (services.TryGetValue(key, out var section))
            {
                return JsonConverter.Deserialize<T>(section.GetRawText());
            }

            Debugger.Error($"------- not contains config key : {key}");
        }
        catch (Exception error)
        {
            Debugger.Error($"fail load config // env : {EnvironmentsString.From(env)}, key : {key}\n{error}");
        }

        return default;
    }

    public string[]? GetConfigKeys(Environment env)
    {
        try
        {
            // The ordered dictionary keeps the keys in the order of the text.
            return GetEnvironmentConfig(env)?.Keys.ToArray();
        }
        catch (Exception)
        {
            Debugger.Error($"fail load config // env : {EnvironmentsString.From(env)}");
            return null;
        }
    }

    /// <summary>
    /// A missing environment logs both messages below, and a JSON null only the second. A section
    /// that is not an object throws, which both callers in this class catch.
    /// </summary>
    internal OrderedDictionary<string, JsonElement>? GetEnvironmentConfig(Environment env)
    {
        var name = EnvironmentsString.From(env);
        if (!configs.TryGetValue(name, out var section))
        {
            Debugger.Error($"------- not contains env key : {name}");
        }
        else if (section.Deserialize<OrderedDictionary<string, JsonElement>>() is { } services)
        {
            return services;
        }

        Debugger.Error($"------- envConfig is null {name}");
        return null;
    }
}

/*
 * Caches the configuration section holding the leaderboard service's url and timeout: the first
 * read loads it, and once AfterAssembliesLoaded has subscribed, a change of target environment
 * replaces it.
 */
using QorvPlatform.TovarnConfig;
using Environment = QorvPlatform.TovarnConfig.Environment;

namespace QorvPlatform.Strevik;

/// <summary>The leaderboard service's section of the back-end configuration.</summary>
public sealed class StrevikConfig
{
    const int DefaultTimeOutSec = 15;

    static StrevikConfig? config;

    public string? url;
    public int timeOutSec = DefaultTimeOutSec;

    /// <summary>
    /// A missing section leaves the cache null, so the next read asks ConfigManager again.
    /// </summary>
    public static StrevikConfig? Config => config ?? UpdateConfig();

    public static string? Url => Config?.url;

    public static int TimeOutSec => Config?.timeOutSec ?? DefaultTimeOutSec;

    public static void AfterAssembliesLoaded() => ConfigManager.OnChangeTargetEnvironment += OnChangeTargetEnvironment;

    static StrevikConfig? UpdateConfig() => config = ConfigManager.GetConfig<StrevikConfig>(ConfigKey.Strevik);

    static void OnChangeTargetEnvironment(Environment environment) =>
        config = ConfigManager.GetConfig<StrevikConfig>(environment, ConfigKey.Strevik);
}

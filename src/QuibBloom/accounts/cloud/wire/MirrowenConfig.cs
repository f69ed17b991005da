/*
 * Caches the cloud save's settings and serves them through static properties. The first read loads
 * them, and once AfterAssembliesLoaded has subscribed, a change of environment replaces them.
 */
using QorvPlatform.TovarnConfig;
using Environment = QorvPlatform.TovarnConfig.Environment;

namespace QuibBloom;

/// <summary>The cloud save's section of the back-end configuration.</summary>
public sealed class MirrowenConfig
{
    const int DefaultTimeOutSec = 15;

    static MirrowenConfig? config;

    public string? url;
    public int timeOutSec = DefaultTimeOutSec;

    /// <summary>Also saves for players without a social login.</summary>
    public bool useAnonymousSync;

    /// <summary>
    /// As long as the load yields null, nothing is cached and each read asks ConfigManager again.
    /// </summary>
    public static MirrowenConfig? Config => config ?? UpdateConfig();

    public static string? Url => Config?.url;

    /// <summary>
    /// The 15 seconds apply both without a configuration and when the section leaves the field
    /// unset.
    /// </summary>
    public static int TimeOutSec => Config?.timeOutSec ?? DefaultTimeOutSec;

    public static bool UseAnonymousSync => Config is { useAnonymousSync: true };

    public static MirrowenConfig? UpdateConfig() => config = ConfigManager.GetConfig<MirrowenConfig>(ConfigKey.Mirrowen);

    public static void AfterAssembliesLoaded() => ConfigManager.OnChangeTargetEnvironment += OnChangeTargetEnvironment;

    public static void OnChangeTargetEnvironment(Environment env) =>
        config = ConfigManager.GetConfig<MirrowenConfig>(env, ConfigKey.Mirrowen);
}

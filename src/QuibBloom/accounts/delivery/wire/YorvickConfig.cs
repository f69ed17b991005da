/*
 * Caches the item delivery's configuration section, loading it on demand and replacing it when the
 * target environment changes, provided that AfterAssembliesLoaded has subscribed to that event.
 */
using QorvPlatform.TovarnConfig;
using Environment = QorvPlatform.TovarnConfig.Environment;

namespace QuibBloom;

/// <summary>The item delivery's section of the back-end configuration.</summary>
public sealed class YorvickConfig
{
    const int DefaultTimeOutSec = 15;

    static YorvickConfig? _config;

    public string? url;
    public int timeOutSec = DefaultTimeOutSec;

    /// <summary>
    /// A missing section is not remembered: while _config is null, each read asks ConfigManager
    /// again.
    /// </summary>
    public static YorvickConfig? Config => _config ?? UpdateConfig();

    public static string? Url => Config?.url;

    public static int TimeOutSec => Config?.timeOutSec ?? DefaultTimeOutSec;

    public static YorvickConfig? UpdateConfig() => _config = ConfigManager.GetConfig<YorvickConfig>(ConfigKey.Yorvick);

    public static void AfterAssembliesLoaded() => ConfigManager.OnChangeTargetEnvironment += OnChangeTargetEnvironment;

    public static void OnChangeTargetEnvironment(Environment env) =>
        _config = ConfigManager.GetConfig<YorvickConfig>(env, ConfigKey.Yorvick);
}

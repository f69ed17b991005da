using QorvPlatform.TovarnConfig;

namespace QorvPlatform.Tessar;

/// <summary>The teams' section of the back-end configuration.</summary>
public sealed class TessarConfig
{
    public const int DefaultTimeOutSecond = 3;

    static TessarConfig? config;

    public string? tessarUrl;
    public string? chatUrl;
    public int timeOutSec = DefaultTimeOutSecond;

    public static string? TessarUrl => Config?.tessarUrl;

    public static string? ChatUrl => Config?.chatUrl;

    public static int TimeOutSecond => Config?.timeOutSec ?? DefaultTimeOutSecond;

    static TessarConfig? Config => config ?? UpdateConfig();

    /// <summary>Load phase: after the assemblies are loaded.</summary>
    public static void AfterAssembliesLoaded() => ConfigManager.OnChangeTargetEnvironment += OnChangeTargetEnvironment;

    static TessarConfig? UpdateConfig() => config = ConfigManager.GetConfig<TessarConfig>(ConfigKey.Tessar);

    static void OnChangeTargetEnvironment(TovarnConfig.Environment env) =>
        config = ConfigManager.GetConfig<TessarConfig>(env, ConfigKey.Tessar);
}

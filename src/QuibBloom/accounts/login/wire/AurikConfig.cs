using QorvPlatform.TovarnConfig;

namespace QuibBloom;

/// <summary>The account service's section of the back-end configuration.</summary>
public sealed class AurikConfig
{
    const int DefaultTimeOutSec = 15;

    static AurikConfig? config;

    public string? loginUrl;
    public string? socialUrl;
    public int timeOutSec = DefaultTimeOutSec;

    public static AurikConfig? Config => config ??= ConfigManager.GetConfig<AurikConfig>(ConfigKey.Aurik);

    public static string? LoginUrl => Config?.loginUrl;

    public static string? SocialUrl => Config?.socialUrl;

    public static int TimeOutSec => Config?.timeOutSec ?? DefaultTimeOutSec;

    /// <summary>False as the game ships: there are no accounts then.</summary>
    public static bool HasAddress => !string.IsNullOrWhiteSpace(LoginUrl);

    public static void AfterAssembliesLoaded() =>
        ConfigManager.OnChangeTargetEnvironment += env => config = ConfigManager.GetConfig<AurikConfig>(env, ConfigKey.Aurik);
}

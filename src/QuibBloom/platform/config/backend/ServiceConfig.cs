namespace QorvPlatform.TovarnConfig;

/// <summary>A service's section of the back-end configuration: kept once read, and following the target environment.</summary>
/// <typeparam name="T">The section's own class, whose public fields are read by name.</typeparam>
public abstract class ServiceConfig<T>(string key, int defaultTimeOutSec = 15) where T : ServiceConfig<T>, new()
{
    static readonly T Defaults = new();
    static T? config;

    public int timeOutSec = defaultTimeOutSec;

    readonly string key = key;

    /// <summary>Null while the section is missing; every access looks again.</summary>
    public static T? Config => config ?? UpdateConfig();

    public static int TimeOutSec => (Config ?? Defaults).timeOutSec;

    public static void AfterAssembliesLoaded() => ConfigManager.OnChangeTargetEnvironment += OnChangeTargetEnvironment;

    public static T? UpdateConfig() => config = ConfigManager.GetConfig<T>(Defaults.key);

    public static void OnChangeTargetEnvironment(Environment env) => config = ConfigManager.GetConfig<T>(env, Defaults.key);
}

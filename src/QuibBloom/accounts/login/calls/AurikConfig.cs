using QorvPlatform.TovarnConfig;

namespace QorvPlatform.Aurik;

/// <summary>Where the account service is.</summary>
public sealed class AurikConfig() : ServiceConfig<AurikConfig>(ConfigKey.Aurik)
{
    public string? loginUrl;
    public string? socialUrl;

    public static string? LoginUrl => Config?.loginUrl;

    public static string? SocialUrl => Config?.socialUrl;

    /// <summary>False as the game ships: there are no accounts then.</summary>
    public static bool HasAddress => !string.IsNullOrWhiteSpace(LoginUrl);
}

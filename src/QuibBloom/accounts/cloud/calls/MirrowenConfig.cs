using QorvPlatform.TovarnConfig;

namespace QorvPlatform.Mirrowen;

/// <summary>Where the cloud save is, and whom it serves.</summary>
public sealed class MirrowenConfig() : ServiceConfig<MirrowenConfig>(ConfigKey.Mirrowen)
{
    public string? url;

    /// <summary>Also saves for players without a social login.</summary>
    public bool useAnonymousSync;

    public static string? Url => Config?.url;

    public static bool UseAnonymousSync => Config is { useAnonymousSync: true };
}

/*
 * Gives Backend the service's root address from the configuration, or null without one.
 */
using QorvPlatform.TovarnConfig;

namespace QorvPlatform.Strevik;

/// <summary>Where the leaderboard service is.</summary>
public sealed class StrevikConfig() : ServiceConfig<StrevikConfig>(ConfigKey.Strevik)
{
    public string? url;

    public static string? Url => Config?.url;
}

/*
 * Exposes the item delivery's URL from its configuration section, or null without one.
 */
using QorvPlatform.TovarnConfig;

namespace QorvPlatform.Yorvick;

/// <summary>Where the item delivery is.</summary>
public sealed class YorvickConfig() : ServiceConfig<YorvickConfig>(ConfigKey.Yorvick)
{
    public string? url;

    public static string? Url => Config?.url;
}

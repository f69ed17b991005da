/*
 * Makes the configured addresses and the time-out readable as static values; both addresses are
 * null while there is no Config.
 */
using QorvPlatform.TovarnConfig;

namespace QorvPlatform.Tessar;

/// <summary>Where the team service and its chat are.</summary>
public sealed class TessarConfig() : ServiceConfig<TessarConfig>(ConfigKey.Tessar, DefaultTimeOutSecond)
{
    public const int DefaultTimeOutSecond = 3;

    public string? tessarUrl;
    public string? chatUrl;

    public static string? TessarUrl => Config?.tessarUrl;

    public static string? ChatUrl => Config?.chatUrl;

    public static int TimeOutSecond => TimeOutSec;
}

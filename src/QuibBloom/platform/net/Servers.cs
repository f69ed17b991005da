namespace QorvPlatform;

/// <summary>
/// Where the platform's own servers are, from the build switches. An address is null while its host is not set, which is how
/// the game ships; its client then stays silent. A host is a name, reached by HTTPS, or a whole origin ("http://127.0.0.1:80").
/// </summary>
public static class Servers
{
    public const string ControlCenterHostKey = "ControlCenterHost";
    public const string TimeHostKey = "TimeHost";
    public const string CloudTimeHostKey = "CloudTimeHost";
    public const string NtpHostKey = "NtpHost";
    public const string StoreUpdateHostKey = "StoreUpdateHost";
    public const string StoreUpdateTestHostKey = "StoreUpdateTestHost";

    /// <summary>The last part of the application's identifier, by which the servers know this game.</summary>
    public static string AppName => Application.Identifier.Split('.')[^1];

    public static string? Url(string hostKey, string path, string scheme = "https") =>
        Configuration.Get(hostKey, "")?.Trim().TrimEnd('/') switch
        {
            null or "" => null,
            var origin when origin.Contains("://") => origin + path,
            var host => $"{scheme}://{host}{path}",
        };

    /// <summary>The servers run on this machine, where no cable is needed to reach them.</summary>
    internal static bool AreLocal => Uri.TryCreate(Url(TimeHostKey, ""), UriKind.Absolute, out var address) && address.IsLoopback;

    /// <summary>Tests and tools stay on this machine, whatever the settings say.</summary>
    internal static bool MayReach(string host) =>
        !Application.IsHeadless
        || host == "localhost"
        || (System.Net.IPAddress.TryParse(host, out var address) && System.Net.IPAddress.IsLoopback(address));
}

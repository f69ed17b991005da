namespace QorvPlatform.DeepLink;

/// <summary>The link schemes by which our games open each other.</summary>
public static class DeepLinkConstant
{
    public static string CurrentAppUrl => field ??= GetAppUrl(Servers.AppName);

    public static string GetAppUrl(string appname) => $"{appname}-znedu://";
}

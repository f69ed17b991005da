namespace QorvPlatform.DeepLink;

/// <summary>Opens another of our games. A desktop opens web links only, and declines this with a warning.</summary>
public static class DeepLinkCaller
{
    public static void OpenApp(string appname, IReadOnlyDictionary<string, string>? args = null)
    {
        var url = DeepLinkConstant.GetAppUrl(appname) + (args is { Count: > 0 } ? $"?{Request.FormEncode(args)}" : "");
        Debugger.Verbose($"DeepLinkCaller.OpenApp {url}");
        NativeInterface.Implementation.OpenURL(url);
    }
}

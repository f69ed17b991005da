using System.Web;

namespace QorvPlatform.DeepLink;

/// <summary>Reads the link that the game was started with. Whatever it says comes from an unknown sender.</summary>
public static class DeepLinkReceiver
{
    public delegate void OnDeepLink(string host, IReadOnlyDictionary<string, string> queryParams);

    /// <returns>False when the game was not started with a link of its own scheme.</returns>
    public static bool CallIfActivated(OnDeepLink? onDeepLink)
    {
        var url = Application.LaunchUrl;
        var scheme = DeepLinkConstant.CurrentAppUrl[..^Uri.SchemeDelimiter.Length];
        if (!url.StartsWith(scheme, StringComparison.Ordinal) || !Uri.TryCreate(url, UriKind.Absolute, out var link))
        {
            return false;
        }

        var query = HttpUtility.ParseQueryString(link.Query);
        var names = query.AllKeys.OfType<string>().Where(name => name.Length > 0);
        Debugger.Verbose($"DeepLinkReceiver.OnDeepLinkActivated passed {url}");
        onDeepLink?.Invoke(link.Host, names.ToDictionary(name => name, name => query[name]!));
        return true;
    }
}

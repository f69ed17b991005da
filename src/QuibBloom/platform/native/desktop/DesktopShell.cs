using System.Diagnostics.CodeAnalysis;
using Process = System.Diagnostics.Process;
using Win32Exception = System.ComponentModel.Win32Exception;

namespace QorvPlatform;

/// <summary>
/// Hands links and notifications to the desktop's own programs. Links may come from a server, so every text travels as
/// one argument and no shell ever reads it.
/// </summary>
public static class DesktopShell
{
    /// <summary>The program and its arguments. In a headless run this is all that happens.</summary>
    public static event Action<string, string[]>? Starting;

    /// <summary>Not on Windows, whose service takes notifications from installed packages only.</summary>
    public static bool CanNotify => !ApplicationUtil.IsRuntimeWindows;

    public static bool IsWebLink(string? url, [NotNullWhen(true)] out Uri? link) =>
        Uri.TryCreate(url, UriKind.Absolute, out link) && link.Scheme is "http" or "https";

    public static void OpenLink(string url)
    {
        if (!IsWebLink(url, out var link))
        {
            Debugger.Warning("A link was not opened: only http and https addresses are");
        }
        else if (ApplicationUtil.IsRuntimeWindows)
        {
            Start("rundll32.exe", "url.dll,FileProtocolHandler", link.AbsoluteUri);
        }
        else
        {
            Start(ApplicationUtil.IsRuntimeOSX ? "open" : "xdg-open", link.AbsoluteUri);
        }
    }

    public static void Notify(string title, string message, bool withSound)
    {
        if (ApplicationUtil.IsRuntimeLinux)
        {
            var sound = $"--hint=boolean:suppress-sound:{(withSound ? "false" : "true")}";
            Start("notify-send", $"--app-name={Application.ProductName}", sound, "--", title, message);
        }
        else if (ApplicationUtil.IsRuntimeOSX)
        {
            const string script = "on run argv\ndisplay notification (item 2 of argv) with title (item 1 of argv)\nend run";
            Start("osascript", "-e", script, "--", title, message);
        }
    }

    static void Start(string program, params string[] arguments)
    {
        Starting?.Invoke(program, arguments);
        if (Application.IsHeadless)
        {
            return;
        }

        try
        {
            Process.Start(program, arguments).Dispose();
        }
        catch (Win32Exception error)
        {
            Debugger.Warning($"This desktop cannot start {program}: {error.Message}");
        }
    }
}

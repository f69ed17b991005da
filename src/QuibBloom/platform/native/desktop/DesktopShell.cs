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
        else if (OperatingSystem.IsWindows() && !Application.IsHeadless)
        {
            TrayNotice.Show(title, message, withSound);
        }
    }

    /// <summary>
    /// The program's full path, or null. Left to itself, .NET looks in the working directory first, and a file of that name
    /// may have been downloaded there.
    /// </summary>
    internal static string? Find(string program, string searchPath) => searchPath.Split(Path.PathSeparator)
        .Where(Path.IsPathFullyQualified)
        .Select(folder => Path.Combine(folder, program))
        .FirstOrDefault(File.Exists);

    static void Start(string program, params string[] arguments)
    {
        Starting?.Invoke(program, arguments);
        if (Application.IsHeadless)
        {
            return;
        }

        // Windows has its own programs in one folder, which need not come first in the path.
        var searchPath = OperatingSystem.IsWindows() ? Environment.SystemDirectory : Environment.GetEnvironmentVariable("PATH");
        try
        {
            var file = Find(program, searchPath ?? "") ?? throw new Win32Exception("it is not installed");
            Process.Start(file, arguments).Dispose();
        }
        catch (Win32Exception error)
        {
            Debugger.Warning($"This desktop cannot start {program}: {error.Message}");
        }
    }
}

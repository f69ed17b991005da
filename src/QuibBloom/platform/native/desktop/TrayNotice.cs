/*
 * Shows a Windows notification by adding an icon to the notification area through shell32 and
 * deleting it after Duration. Show fills one TrayIcon, hands it to the add call and keeps it for
 * the delayed delete. DesktopShell.Notify calls it only on Windows and outside headless runs.
 */
using System.Runtime.InteropServices;
using Process = System.Diagnostics.Process;

namespace QorvPlatform;

/// <summary>
/// A notification on Windows. Only installed packages may send one freely; any other program needs an icon beside the clock, so
/// the game has one for as long as the notification is to be seen.
/// </summary>
static class TrayNotice
{
    const int AddIcon = 0;
    const int DeleteIcon = 2;
    const int HasIcon = 0x02;
    const int HasTip = 0x04;
    const int HasText = 0x10;
    const int WithOwnLargeIcon = 0x24;
    const int WithoutSound = 0x10;
    const int ProgramIcon = 32512;

    static readonly TimeSpan Duration = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Raised before use, so the first icon gets Id 1 and notifications that overlap have different
    /// ids.
    /// </summary>
    static int count;

    public static void Show(string title, string message, bool withSound)
    {
        // A null name yields the handle of the running executable, and the icon is a numeric
        // resource id passed where a name pointer would go.
        var picture = LoadIconW(GetModuleHandleW(null), ProgramIcon);
        var icon = new TrayIcon
        {
            Size = Marshal.SizeOf<TrayIcon>(),
            Window = Process.GetCurrentProcess().MainWindowHandle,
            Id = ++count,
            Parts = HasIcon | HasTip | HasText,
            Picture = picture,
            Tip = Application.ProductName,
            Title = title,
            Text = message,
            Options = WithOwnLargeIcon | (withSound ? 0 : WithoutSound),
            LargePicture = picture,
        };
        if (Shell_NotifyIconW(AddIcon, icon))
        {
            // Window and Id identify the icon to delete, so the same struct is passed again.
            Task.Delay(Duration).ContinueWith(_ => Shell_NotifyIconW(DeleteIcon, icon));
        }
        else
        {
            Debugger.Warning($"Windows did not take the notification \"{title}\"");
        }
    }

    [DllImport("shell32", CharSet = CharSet.Unicode, ExactSpelling = true)]
    static extern bool Shell_NotifyIconW(int action, in TrayIcon icon);

    [DllImport("user32", ExactSpelling = true)]
    static extern nint LoadIconW(nint module, nint name);

    [DllImport("kernel32", CharSet = CharSet.Unicode, ExactSpelling = true)]
    static extern nint GetModuleHandleW(string? name);

    /// <summary>
    /// Field order, types and string lengths must match the native structure. Marshalling cuts
    /// longer strings: Title keeps at most 63 characters and Text 255.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, CharSet = CharSet.Unicode)]
    struct TrayIcon
    {
        public int Size;
        public nint Window;
        public int Id;
        public int Parts;
        public int Message;
        public nint Picture;
        [MarshalAs(UnmanagedType.ByValTStr, SizeConst = 128)]
        public string Tip;
        public int State;
        public int StateMask;
        [MarshalAs(UnmanagedType.ByValTStr, SizeConst = 256)]
        public string Text;
        public int Version;
        [MarshalAs(UnmanagedType.ByValTStr, SizeConst = 64)]
        public string Title;
        public int Options;
        public Guid Guid;
        public nint LargePicture;
    }
}

using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// X11 knows whether a window lies wholly behind others, but SDL does not ask it. Where a compositor draws the desktop it never
/// does, and the window counts as seen.
/// </summary>
sealed unsafe partial class X11Visibility : IDisposable
{
    const string Library = "libX11.so.6";
    const nint ChangeMask = 1 << 16;
    const int ChangeEvent = 15;
    const int FullyObscured = 2;

    readonly nint display;

    X11Visibility(nint display) => this.display = display;

    public bool IsCovered { get; private set; }

    /// <summary>Null when there is nothing to be learned.</summary>
    /// <param name="window">The window as X11 knows it; 0 elsewhere.</param>
    public static X11Visibility? Watch(nuint window)
    {
        // A connection of its own: SDL reads all that comes through the other.
        if (window == 0 || XOpenDisplay(0) is not (not 0 and var display))
        {
            return null;
        }

        _ = XSelectInput(display, window, ChangeMask);
        return new X11Visibility(display);
    }

    public void Read()
    {
        while (XPending(display) > 0)
        {
            Event next;
            _ = XNextEvent(display, &next);
            IsCovered = next.Kind == ChangeEvent ? next.State == FullyObscured : IsCovered;
        }
    }

    public void Dispose() => _ = XCloseDisplay(display);

    [LibraryImport(Library)]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport(Library)]
    private static partial int XSelectInput(nint display, nuint window, nint mask);

    [LibraryImport(Library)]
    private static partial int XPending(nint display);

    [LibraryImport(Library)]
    private static partial int XNextEvent(nint display, Event* next);

    [LibraryImport(Library)]
    private static partial int XCloseDisplay(nint display);

    /// <summary>Any event takes 24 long numbers; this is where a change of visibility has its state.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct Event
    {
        [FieldOffset(0)]
        public int Kind;

        [FieldOffset(40)]
        public int State;
    }
}

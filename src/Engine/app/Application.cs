namespace Engine;

/// <summary>The running program as the game sees it: who it is, where it may write, and whether the player is there.</summary>
public static class Application
{
    const double DoubleClickSeconds = 0.6;

    static double heldUntil;

    public static event Action<bool>? FocusChanged;

    /// <summary>True when the window is minimised, false when it comes back.</summary>
    public static event Action<bool>? PauseChanged;

    /// <summary>Raised several times a second while paused, when no frames run.</summary>
    public static event Action? Idling;

    /// <summary>
    /// The player closes the window. A listener that has something to ask first opens its question and answers true: the window
    /// stays. It answers false while that question stands, so closing once more ends the game. Nothing else that ends it asks.
    /// </summary>
    public static event Func<bool>? Closing;

    /// <summary>Raised once, just before <see cref="Quitting"/>.</summary>
    public static event Action? QuitRequested;

    /// <summary>Raised once; preferences are saved after it.</summary>
    public static event Action? Quitting;

    /// <summary>Raised once, after <see cref="Quitting"/>: the time to close what its listeners may still have used.</summary>
    public static event Action? Ended;

    public static string ProductName { get; set; } = "";
    public static string CompanyName { get; set; } = "";
    public static string Identifier { get; set; } = "";
    public static string Version { get; set; } = "";

    /// <summary>The folder for everything that is kept between runs.</summary>
    public static string DataPath { get; internal set; } = "";

    public static IReadOnlyList<string> Arguments { get; internal set; } = [];

    /// <summary>The link that the program was started with, or empty.</summary>
    public static string LaunchUrl => Arguments.FirstOrDefault(argument => argument.Contains("://")) ?? "";

    /// <summary>True in tests and tools: there is no window, and nothing may reach the desktop.</summary>
    public static bool IsHeadless { get; internal set; } = true;

    /// <summary>Whether the player is at the game is more than any of these three: ask <see cref="Presence"/>.</summary>
    public static bool IsFocused { get; private set; } = true;

    /// <summary>The window is minimised.</summary>
    public static bool IsPaused { get; private set; }

    /// <summary>Other windows lie over the whole of this one.</summary>
    public static bool IsCovered { get; private set; }

    public static bool IsQuitRequested { get; private set; }

    /// <summary>In pixels. The window takes this size after the next picture, however small it is.</summary>
    public static (int Width, int Height)? WantedWindowSize { get; set; }

    /// <summary>Keeps the screen saver away for as long as the player is here.</summary>
    public static bool KeepAwake { get; set; }

    /// <summary>The system's clipboard in a window, and a private one without.</summary>
    public static string Clipboard
    {
        get => SystemClipboard?.Read() ?? field;
        set
        {
            field = value;
            SystemClipboard?.Write(value);
        }
    } = "";

    internal static (Func<string> Read, Action<string> Write)? SystemClipboard { get; set; }

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => IsQuitRequested = true;

    /// <summary>For hosts, when the player closes the window. False when it stays open.</summary>
    internal static bool Close()
    {
        // Whoever clicks the X twice has not read the question yet.
        if (Time.RealSinceStart < heldUntil)
        {
            return false;
        }

        foreach (var listener in Delegate.EnumerateInvocationList(Closing))
        {
            var isHeld = false;
            EngineLog.Guard(() => isHeld = listener());
            if (isHeld)
            {
                heldUntil = Time.RealSinceStart + DoubleClickSeconds;
                return false;
            }
        }

        Quit();
        return true;
    }

    internal static void SetFocused(bool focused)
    {
        if (IsFocused != focused)
        {
            IsFocused = focused;
            if (!focused)
            {
                Input.Report(Input.Happening.Cancel);
            }

            EngineLog.Guard(FocusChanged, focused);
            Presence.Follow(isTouched: focused);
        }
    }

    internal static void SetPaused(bool paused)
    {
        if (IsPaused != paused)
        {
            IsPaused = paused;
            Audio.Hold(paused);
            EngineLog.Guard(PauseChanged, paused);
            Presence.Follow(isTouched: !paused);
        }
    }

    internal static void SetCovered(bool covered)
    {
        if (IsCovered != covered)
        {
            IsCovered = covered;
            Presence.Follow(isTouched: !covered);
        }
    }

    internal static void RaiseIdling() => EngineLog.Guard(Idling);

    internal static void RaiseQuitting()
    {
        EngineLog.Guard(QuitRequested);
        EngineLog.Guard(Quitting);
        EngineLog.Guard(Ended);
    }
}

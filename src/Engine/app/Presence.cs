namespace Engine;

/// <summary>
/// Whether the player is at the game. Whatever costs something, offers, reminds, keeps the screen awake or is drawn by the clock
/// asks here, and nowhere else.
/// </summary>
public static class Presence
{
    static int messages;
    static DateTimeOffset? leftAt;

    /// <summary>The player has come back: the window has the focus again after this long without it, by the clock.</summary>
    public static event Action<TimeSpan>? Returned;

    /// <summary>Some of the window can be seen: it is neither minimised nor wholly behind others.</summary>
    public static bool IsVisible => !Application.IsPaused && !Application.IsCovered;

    /// <summary>The window has the focus and can be seen. What waits for an answer may lie over the screens all the same.</summary>
    public static bool IsHere => Application.IsFocused && IsVisible;

    /// <summary>The player is here and looks at the game's own screens: no message of the system lies over them.</summary>
    public static bool IsUndisturbed => IsHere && messages == 0;

    /// <summary>Says that a message lies over the screens, until the result is disposed of.</summary>
    public static IDisposable Disturb() => new Disturbance();

    /// <summary>For whoever changes one of the window's states, after the change.</summary>
    internal static void Follow()
    {
        if (!IsHere)
        {
            leftAt ??= Time.Clock.GetUtcNow();
        }
        else if (leftAt is { } left)
        {
            leftAt = null;
            EngineLog.Guard(Returned, Time.Clock.GetUtcNow() - left);
        }
    }

    sealed class Disturbance : IDisposable
    {
        bool isOver;

        public Disturbance() => messages++;

        public void Dispose()
        {
            messages -= isOver ? 0 : 1;
            isOver = true;
        }
    }
}

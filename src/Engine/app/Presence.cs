namespace Engine;

/// <summary>
/// Whether the player is at the game. Whatever costs something, offers, reminds, keeps the screen awake or is drawn by the clock
/// asks here, and nowhere else.
/// </summary>
public static class Presence
{
    /// <summary>Whoever has touched neither mouse nor keys for this long has gone, whatever the window's state.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromMinutes(5);

    static int messages;
    static bool isIdle;
    static DateTimeOffset? touchedAt;
    static DateTimeOffset? leftAt;

    /// <summary>The player has gone, and <see cref="IsHere"/> is false from now on.</summary>
    public static event Action? Left;

    /// <summary>
    /// The player is here again, after this long by the clock: back at the window, back from a rest, or the machine has slept.
    /// </summary>
    public static event Action<TimeSpan>? Returned;

    /// <summary>Some of the window can be seen: it is neither minimised nor wholly behind others.</summary>
    public static bool IsVisible => !Application.IsPaused && !Application.IsCovered;

    /// <summary>
    /// The window has the focus and can be seen, and was touched within <see cref="Patience"/>. What waits for an answer may lie
    /// over the screens all the same.
    /// </summary>
    public static bool IsHere => Application.IsFocused && IsVisible && !isIdle;

    /// <summary>The player is here and looks at the game's own screens: no message of the system lies over them.</summary>
    public static bool IsUndisturbed => IsHere && messages == 0;

    /// <summary>Says that a message lies over the screens, until the result is disposed of.</summary>
    public static IDisposable Disturb() => new Disturbance();

    /// <summary>For each step, and after each change of the window's states.</summary>
    /// <param name="isTouched">The player has just done something.</param>
    internal static void Follow(bool isTouched = false)
    {
        // A clock that was set back would keep the player here for as long.
        var now = Time.Clock.GetUtcNow();
        var touched = isTouched || touchedAt is not { } before || before > now ? now : before;
        touchedAt = touched;
        isIdle = now - touched > Patience;
        if (!IsHere && leftAt == null)
        {
            leftAt = isIdle ? touched : now;
            EngineLog.Guard(Left);
        }
        else if (IsHere && leftAt is { } left)
        {
            leftAt = null;

            // The system reads it once a run, and a laptop may have crossed a border.
            TimeZoneInfo.ClearCachedData();
            EngineLog.Guard(Returned, now > left ? now - left : TimeSpan.Zero);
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

namespace Engine;

/// <summary>
/// Keys and typed text. They go to the one area that has the focus, and to the game when none has. Escape and a press elsewhere
/// end the focus; while something lies over its area, that hears nothing.
/// </summary>
public static class Keyboard
{
    static readonly HashSet<Key> held = [];
    static TouchArea? focusArea;

    /// <summary>Strokes that no focus has taken.</summary>
    public static event Action<KeyStroke>? Pressed;

    public static IKeyboardFocus? Focus => focusArea as IKeyboardFocus;

    static IKeyboardFocus? Listener => focusArea is { IsUncovered: true } ? Focus : null;

    /// <summary>While something has the focus only Shift, Control and Alt count, so that typing sets off no shortcuts.</summary>
    public static bool IsHeld(Key key) => held.Contains(key) && (key >= Key.Shift || Focus == null);

    public static void GiveFocus<T>(T area) where T : TouchArea, IKeyboardFocus
    {
        if (focusArea != area)
        {
            EndFocus();
            focusArea = area;
        }
    }

    public static void EndFocus()
    {
        var loser = Focus;
        focusArea = null;
        loser?.OnFocusLost();
    }

    internal static void ReportKey(Key key, bool isDown) => Input.Report(isDown ? () => Strike(key) : () => held.Remove(key));

    internal static void ReportText(string text) => Input.Report(() => Listener?.OnText(text));

    internal static void ReportComposition(string text) => Input.Report(() => Listener?.OnComposition(text));

    internal static void ReleaseAll() => held.Clear();

    /// <summary>False when the key is for the screens.</summary>
    internal static bool TakeEscape()
    {
        var isTaken = Listener != null;
        if (isTaken)
        {
            EndFocus();
        }

        return isTaken;
    }

    internal static void NotePress(TouchArea? area)
    {
        if (focusArea != null && area?.IsUnder(focusArea) != true)
        {
            EngineLog.Guard(EndFocus);
        }
    }

    internal static void DropDeadFocus()
    {
        if (focusArea is { ActiveInHierarchy: false } or { Interactable: false })
        {
            EngineLog.Guard(EndFocus);
        }
    }

    static void Strike(Key key)
    {
        held.Add(key);

        // Control with Alt is how some systems report the key that types @ and its like.
        var stroke = new KeyStroke(key, held.Contains(Key.Shift), held.Contains(Key.Control) && !held.Contains(Key.Alt));
        if (Focus == null)
        {
            EngineLog.Guard(Pressed, stroke);
        }
        else
        {
            Listener?.OnKey(stroke);
        }
    }
}

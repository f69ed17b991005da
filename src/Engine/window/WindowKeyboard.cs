/*
 * Passes SDL's key, text and composition events to Keyboard, and tells the window where text is
 * being typed. ReadEvents calls the static Read while it drains the queue; ShowFrame calls
 * FollowFocus after the steps, when the focus for this frame is settled. Between frames typist and
 * caret hold what the window was last told, so that it hears only of changes.
 */
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Joins the system's keys, input method and clipboard to the engine's.</summary>
sealed class WindowKeyboard
{
    readonly Window window;
    IKeyboardFocus? typist;
    Rect? caret;

    public WindowKeyboard(Window window)
    {
        this.window = window;
        Application.SystemClipboard = (() => SDL_GetClipboardText() ?? "", text => SDL_SetClipboardText(text));
    }

    public static void Read(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            // A key that KeyOf does not know fails the guard and is dropped, as no later case
            // takes it.
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP when KeyOf(happened.key.key) is { } key:
                Keyboard.ReportKey(key, happened.key.down);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Keyboard.ReportText(happened.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Keyboard.ReportComposition(happened.edit.GetText() ?? "");
                break;
        }
    }

    /// <summary>Asks the system for text only while a field wants it, since an input method swallows keys.</summary>
    public void FollowFocus()
    {
        var wanted = Keyboard.Focus?.Caret;
        // A focused field without a caret counts as no focus, which ends typing.
        var next = wanted == null ? null : Keyboard.Focus;
        if (typist != null && typist != next)
        {
            window.StopTyping();
            // Forgetting the caret makes the test below call TypeAt even if the new field's caret
            // is at the very same place.
            caret = null;
        }

        // This both starts typing and moves it along with the caret; an unchanged caret costs no
        // call.
        if (wanted is { } place && wanted != caret)
        {
            window.TypeAt(place);
        }

        typist = next;
        caret = wanted;
    }

    /// <summary>
    /// The ranges need Key to run in the same unbroken order as SDL's codes: SDLK_C lies 2 after
    /// SDLK_A and so gives Key.A + 2. On macOS the Command key acts as Control; elsewhere that key
    /// gives null.
    /// </summary>
    static Key? KeyOf(SDL_Keycode code) => code switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(code - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.D0 + (int)(code - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(code - SDL_Keycode.SDLK_F1),
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_LSHIFT or SDL_Keycode.SDLK_RSHIFT => Key.Shift,
        SDL_Keycode.SDLK_LALT or SDL_Keycode.SDLK_RALT => Key.Alt,
        SDL_Keycode.SDLK_LCTRL or SDL_Keycode.SDLK_RCTRL => Key.Control,
        SDL_Keycode.SDLK_LGUI or SDL_Keycode.SDLK_RGUI when OperatingSystem.IsMacOS() => Key.Control,
        _ => null,
    };
}

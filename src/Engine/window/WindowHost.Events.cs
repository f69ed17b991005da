/*
 * Drains SDL's event queue and turns it into calls on Application, Input and the keyboard. Loop
 * runs ReadEvents ahead of its ShowFrame, so the steps of that frame already know the input.
 * Pointer positions go through window.ToWorld before they are reported. The focus events feed
 * stuckButton, which is asked for an owed press at each left-button event and once more when the
 * queue is empty. isCovered outlives the call, because SDL reports changes and not states.
 */
using SDL;
using static SDL.SDL3;

namespace Engine;

// What the player does to the window and in it.
public sealed partial class WindowHost
{
    readonly StuckButton stuckButton = new();

    // SDL reports a finger as the mouse too, so there is one kind of pointer here.
    unsafe void ReadEvents()
    {
        SDL_Event next;
        while (SDL_PollEvent(&next))
        {
            switch (next.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    // A refused close brings the window forward; Loop itself ends on
                    // Application.IsQuitRequested, not here.
                    if (!Application.Close())
                    {
                        window.ShowOnTop();
                    }

                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                    FitWindow();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    stuckButton.OnFocusGained();
                    Application.SetFocused(true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    stuckButton.OnFocusLost();
                    Application.SetFocused(false);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                    Application.SetPaused(true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                    Application.SetPaused(false);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED:
                    isCovered = true;
                    break;
                // A pointer that enters has reached a part of the window that shows, so this ends
                // the covered state too.
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED or SDL_EventType.SDL_EVENT_WINDOW_MOUSE_ENTER:
                    isCovered = false;
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                    Input.Report(Input.Happening.Move, window.ToWorld(next.motion.x, next.motion.y));
                    break;
                // An owed press goes out first, so that a release comes after the press it ends.
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                    when next.button.button == SDL_BUTTON_LEFT:
                    ReportMissedPress(isOver: !next.button.down);
                    Input.Report(next.button.down ? Input.Happening.Press : Input.Happening.Release,
                        window.ToWorld(next.button.x, next.button.y));
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                    when next.button.button == SDL_BUTTON_RIGHT:
                    Input.Report(next.button.down ? Input.Happening.SecondaryPress : Input.Happening.SecondaryRelease,
                        window.ToWorld(next.button.x, next.button.y));
                    break;
                case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                    Input.TouchCount++;
                    break;
                case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                    // A finger may lift whose landing was not counted: from 0 the count stays 0
                    // instead of becoming -1.
                    Input.TouchCount = Math.Max(Input.TouchCount - 1, 0);
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                    // In a wheel event x and y are the amounts scrolled; the pointer's place is in
                    // mouse_x and mouse_y.
                    Input.Report(Input.Happening.Wheel, window.ToWorld(next.wheel.mouse_x, next.wheel.mouse_y), next.wheel.y);
                    break;
                // The repeat test covers both keys, so holding one goes back once. Repeats drop to
                // the default case, where KeyOf knows neither key.
                case SDL_EventType.SDL_EVENT_KEY_DOWN
                    when next.key.key is SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK && !next.key.repeat:
                    Input.Report(Input.Happening.Back);
                    break;
                default:
                    WindowKeyboard.Read(next);
                    break;
            }
        }

        ReportMissedPress(isOver: false);
        visibility?.Read();
        // Where X11 is watched its answer wins; isCovered counts only when visibility is null.
        Application.SetCovered(visibility?.IsCovered ?? isCovered);
    }

    unsafe void ReportMissedPress(bool isOver)
    {
        if (stuckButton.TakePress(isOver))
        {
            float x, y;
            // No event carries a position for this press, so the mouse state supplies it.
            SDL_GetMouseState(&x, &y);
            Input.Report(Input.Happening.Press, window.ToWorld(x, y));
        }
    }
}

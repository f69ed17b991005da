using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// X11 tells nobody of a mouse button that is let go after its window has lost the focus. SDL then takes the button for held, and
/// keeps the next press to itself.
/// </summary>
sealed unsafe class StuckButton
{
    bool isStuck;

    public void OnFocusGained() =>
        isStuck = IsHeld(SDL_GetMouseState(null, null)) && !IsHeld(SDL_GetGlobalMouseState(null, null));

    public void OnFocusLost() => isStuck = false;

    /// <summary>True once, for a press in the window that has brought no event.</summary>
    /// <param name="isOver">It has been let go already.</param>
    public bool TakePress(bool isOver)
    {
        var isPressed = isStuck && (isOver || (SDL_GetMouseFocus() != null && IsHeld(SDL_GetGlobalMouseState(null, null))));
        isStuck &= !isPressed;
        return isPressed;
    }

    static bool IsHeld(SDL_MouseButtonFlags buttons) => buttons.HasFlag(SDL_MouseButtonFlags.SDL_BUTTON_LMASK);
}

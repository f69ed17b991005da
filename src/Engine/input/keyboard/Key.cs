namespace Engine;

/// <summary>Keys by what is printed on them. Escape is not here: it is <see cref="Input.BackPressed"/>.</summary>
public enum Key
{
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Left, Right, Up, Down, Home, End, PageUp, PageDown,
    Backspace, Delete, Enter, Tab, Space,
    Shift, Alt,

    /// <summary>Also a Mac's command key.</summary>
    Control,
}

/// <summary>A key going down, or repeating while it is held.</summary>
public readonly record struct KeyStroke(Key Key, bool Shift = false, bool Control = false);

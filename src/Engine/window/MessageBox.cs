using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The system's own message box, for what the player must hear when there is no game to say it.</summary>
public static class MessageBox
{
    /// <summary>
    /// Waits until the player has closed it. Does nothing when somebody started the program from a terminal, where its lines
    /// are seen, or when there is no desktop.
    /// </summary>
    public static unsafe void ShowWithoutTerminal(string title, string text)
    {
        if (Console.IsInputRedirected && Console.IsOutputRedirected && Console.IsErrorRedirected)
        {
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title, text, null);
        }
    }
}

using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Windows ends a program as soon as its window has answered that it knows of the log-off. So the game ends before the answer.
/// </summary>
static unsafe partial class LogOff
{
    const int WindowProcedure = -4;
    const uint EndSession = 0x16;

    static Action? endGame;
    static nint answer;

    /// <param name="window">The window as Windows knows it.</param>
    /// <param name="endGame">Saves all; the program may be gone when it returns.</param>
    public static void Watch(nint window, Action endGame)
    {
        LogOff.endGame = endGame;
        answer = SetWindowLongPtrW(window, WindowProcedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Receive);
    }

    [UnmanagedCallersOnly]
    static nint Receive(nint window, uint message, nint isEnding, nint reason)
    {
        if (message == EndSession && isEnding != 0)
        {
            EngineLog.Guard(endGame);
        }

        return CallWindowProcW(answer, window, message, isEnding, reason);
    }

    [LibraryImport("user32")]
    private static partial nint SetWindowLongPtrW(nint window, int index, nint value);

    [LibraryImport("user32")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint wide, nint @long);
}

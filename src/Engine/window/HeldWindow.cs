using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// While a title bar or an edge is held, Windows and macOS keep the main thread in a loop of their own. From there they ask for
/// pictures, and each of these is a frame of the game like any other.
/// </summary>
sealed unsafe class HeldWindow : IDisposable
{
    const int AskedFromWithinTheLoop = 1;

    static Action? showFrame;

    public HeldWindow(Action showFrame)
    {
        HeldWindow.showFrame = showFrame;
        SDL_AddEventWatch(&Watch, 0);
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Watch, 0);
        showFrame = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Watch(nint data, SDL_Event* happened)
    {
        if (happened->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && happened->window.data1 == AskedFromWithinTheLoop)
        {
            EngineLog.Guard(showFrame);
        }

        return true;
    }
}

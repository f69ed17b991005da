/*
 * Opens a window with an OpenGL context and gives Skia a surface on it. The attributes have to be
 * set before the window is created, and the context has to exist before Skia asks for its
 * functions. Callers draw on Surface and then call Present, which shows the frame.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Bench;

/// <summary>The yardstick: SDL and Skia with nothing of ours on top.</summary>
sealed unsafe class BareWindow
{
    public const int Width = 512;
    public const int Height = 960;

    readonly SDL_Window* window;

    public BareWindow()
    {
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        window = SDL_CreateWindow("Bare", Width, Height, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window == null || SDL_GL_CreateContext(window) == null)
        {
            throw new InvalidOperationException($"This needs a screen with OpenGL; xvfb-run gives one. {SDL_GetError()}");
        }

        // Swapping does not wait for the screen, so frame times show the work alone.
        SDL_GL_SetSwapInterval(0);
        Gpu = GRContext.CreateGl(GRGlInterface.Create(name => name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name)));
        var target = new GRBackendRenderTarget(Width, Height, 0, 8, new GRGlFramebufferInfo(0, 0x8058));
        Surface = SKSurface.Create(Gpu, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    public GRContext Gpu { get; }
    public SKSurface Surface { get; }

    public static SKFont Font(float size) =>
        new(SKTypeface.FromFile(Directory.GetFiles(Path.Combine(Resources.Root, "fonts"), "Baloo2*.ttf")[0]), size);

    public void Present()
    {
        SDL_PumpEvents();
        // Skia holds drawing back until it is flushed, so this comes before the swap.
        Gpu.Flush();
        SDL_GL_SwapWindow(window);
    }
}

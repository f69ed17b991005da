using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>The native window and the surface that fills it: OpenGL where there is any, else the processor.</summary>
sealed unsafe class Window : IDisposable
{
    const int StencilBits = 8;
    const int UsualHeight = 960;
    const int LeastHeight = 480;
    const int TitleBar = 64;
    const int SpareScreens = 3;
    const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

    SDL_Window* handle;
    SDL_GLContextState* context;
    GRBackendRenderTarget? frameBuffer;
    (int Width, int Height) size;

    public Window(string title, bool allowGpu, bool vsync, bool isWide = false)
    {
        // Fields show unfinished text themselves; the list of candidates stays the system's.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");

        // A signal must end the game, and SDL would make a click on the window's X of it.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw NoWindow();
        }

        var (width, height) = FirstSize(isWide);
        if (allowGpu)
        {
            OpenWithGpu(title, width, height, vsync);
        }

        if (handle == null)
        {
            // Left to itself, SDL would show the processor's pixels through OpenGL after all; offscreen, without
            // any OpenGL, that attempt calls itself until the stack is full.
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, SDL_GetCurrentVideoDriver() is "x11" or "offscreen" ? "0" : "");
            handle = SDL_CreateWindow(title, width, height, Flags);
        }

        if (handle == null)
        {
            throw NoWindow();
        }

        SDL_SetWindowMinimumSize(handle, 180, 320);
        FitSurface();
    }

    public GRContext? Gpu { get; private set; }
    public SKSurface Surface { get; private set; } = null!;

    /// <summary>The window as Windows knows it; 0 elsewhere.</summary>
    public nint WindowsHandle => SDL_GetPointerProperty(SDL_GetWindowProperties(handle), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);

    /// <summary>The window as X11 knows it; 0 elsewhere.</summary>
    public nuint X11Number => (nuint)SDL_GetNumberProperty(SDL_GetWindowProperties(handle), SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);

    public string Driver => $"{SDL_GetCurrentVideoDriver()}, {(Gpu == null ? "processor" : "OpenGL")}";

    public Vector2 ToWorld(float x, float y) => View.ToWorld(new Vector2(x, y) * SDL_GetWindowPixelDensity(handle));

    /// <summary>Has the system send text, and keeps an input method's window beside the caret.</summary>
    public void TypeAt(Rect caret)
    {
        var density = SDL_GetWindowPixelDensity(handle);
        var corner = View.ToPixels(new(caret.Left, caret.Top)) / density;
        var height = caret.Height * View.PixelsPerUnit / density;
        var area = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = 1, h = (int)height };
        SDL_SetTextInputArea(handle, &area, 0);
        if (!SDL_TextInputActive(handle))
        {
            SDL_StartTextInput(handle);
        }
    }

    public void StopTyping()
    {
        SDL_ClearComposition(handle);
        SDL_StopTextInput(handle);
    }

    /// <summary>For a question that the player has to see.</summary>
    public void ShowOnTop()
    {
        if (SDL_GetWindowFlags(handle).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED))
        {
            SDL_RestoreWindow(handle);
        }

        SDL_RaiseWindow(handle);
    }

    public void Resize(int width, int height)
    {
        SDL_SetWindowMinimumSize(handle, 1, 1);
        SDL_SetWindowSize(handle, width, height);
    }

    public void FitSurface()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(handle, &width, &height);
        Surface?.Dispose();
        frameBuffer?.Dispose();
        if (Gpu != null)
        {
            // Skia would keep up to 256 MB of the textures that it has used for layers and snapshots.
            Gpu.SetResourceCacheLimit((long)width * height * sizeof(uint) * SpareScreens);
            frameBuffer = new GRBackendRenderTarget(width, height, 0, StencilBits, new GRGlFramebufferInfo(0, Surfaces.GlRgba8));
            Surface = SKSurface.Create(Gpu, frameBuffer, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }
        else
        {
            var pixels = SDL_GetWindowSurface(handle);
            (width, height) = (pixels->w, pixels->h);
            Surface = SKSurface.Create(
                new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul), pixels->pixels, pixels->pitch);
        }

        size = (width, height);
    }

    public void FitView()
    {
        MeasureGlass(size.Height);
        View.Resize(size.Width, size.Height);
    }

    void MeasureGlass(int height)
    {
        const int dpiAtScaleOne = 96;
        View.Dpi = SDL_GetWindowDisplayScale(handle) * dpiAtScaleOne;
        SDL_Rect safe;
        if (SDL_GetWindowSafeArea(handle, &safe))
        {
            var density = SDL_GetWindowPixelDensity(handle);
            View.CoveredPixels = ((int)(safe.y * density), Math.Max(0, height - (int)MathF.Ceiling((safe.y + safe.h) * density)));
        }
    }

    public void SetIcon(Art art)
    {
        const int side = 128;
        using var bitmap = art.Paint(side);
        var icon =
            SDL_CreateSurfaceFrom(side, side, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, bitmap.GetPixels(), bitmap.RowBytes);
        SDL_SetWindowIcon(handle, icon);
        SDL_DestroySurface(icon);
    }

    public SKImage ReadPixels()
    {
        using var snapshot = Surface.Snapshot();
        using var bitmap = SKBitmap.FromImage(snapshot);
        return SKImage.FromBitmap(bitmap);
    }

    public void Present()
    {
        if (Gpu == null)
        {
            SDL_UpdateWindowSurface(handle);
            return;
        }

        Gpu.Flush();
        SDL_GL_SwapWindow(handle);
    }

    public void Dispose()
    {
        Surface?.Dispose();
        frameBuffer?.Dispose();
        Close();
        SDL_Quit();
    }

    /// <summary>The size in which it opens on most desktops.</summary>
    public static (int Width, int Height) UsualSize => (UprightWidth(UsualHeight), UsualHeight);

    // Slim enough to keep its scale when a footer comes.
    static int UprightWidth(int height) => (int)(height * (1 - View.FooterShare) * 9 / 16) / 2 * 2;

    static StartException NoWindow() => new($"No window can be opened: {SDL_GetError()?.TrimEnd('.')}.");

    // A phone's shape, as high as the desktop allows but no higher than a software driver can fill in time.
    static (int Width, int Height) FirstSize(bool isWide)
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room = default;

        // More than 1 where a window is measured in pixels and the player has the system draw everything larger.
        var scale = Math.Max(1, SDL_GetDisplayContentScale(display));
        var usual = (int)(UsualHeight * scale);
        var height = SDL_GetDisplayUsableBounds(display, &room)
            ? Math.Clamp(room.h - (int)(TitleBar * scale), LeastHeight, usual) / 16 * 16
            : usual;
        return (isWide ? Math.Min(height * 16 / 9, Math.Max(room.w, height)) / 2 * 2 : UprightWidth(height), height);
    }

    void OpenWithGpu(string title, int width, int height, bool vsync)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        handle = SDL_CreateWindow(title, width, height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        context = handle == null ? null : SDL_GL_CreateContext(handle);
        if (context != null)
        {
            SDL_GL_SetSwapInterval(vsync ? 1 : 0);

            // Under GLX an egl* name resolves to a stub that crashes when Skia calls it.
            using var api =
                GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
            Gpu = api == null ? null : GRContext.CreateGl(api);
        }

        if (Gpu == null)
        {
            Close();
        }
    }

    void Close()
    {
        Gpu?.Dispose();
        if (context != null)
        {
            SDL_GL_DestroyContext(context);
        }

        if (handle != null)
        {
            SDL_DestroyWindow(handle);
        }

        context = null;
        handle = null;
    }
}

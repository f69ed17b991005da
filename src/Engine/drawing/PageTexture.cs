using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// A page's pixels in OpenGL, written straight into the texture. Skia could only draw on it, through one more texture for each
/// picture; and a software driver may wait for all drawing to end at every later use of a texture that was once drawn on.
/// </summary>
sealed unsafe class PageTexture
{
    const uint Texture2D = 0x0DE1;
    const uint Rgba = 0x1908;
    const uint UnsignedByte = 0x1401;

    readonly GRContext gpu;
    readonly uint id;
    readonly delegate* unmanaged<uint, uint, void> bind =
        (delegate* unmanaged<uint, uint, void>)SDL_GL_GetProcAddress("glBindTexture");
    readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, nint, void> write =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, nint, void>)SDL_GL_GetProcAddress("glTexSubImage2D");

    public PageTexture(GRContext gpu, int side)
    {
        var generate = (delegate* unmanaged<int, uint*, void>)SDL_GL_GetProcAddress("glGenTextures");
        var reserve =
            (delegate* unmanaged<uint, int, uint, int, int, int, uint, uint, nint, void>)SDL_GL_GetProcAddress("glTexImage2D");
        uint name;
        generate(1, &name);
        this.gpu = gpu;
        id = name;
        Bind();
        reserve(Texture2D, 0, Surfaces.GlRgba8, side, side, 0, Rgba, UnsignedByte, 0);
        using var texture = new GRBackendTexture(side, side, false, new GRGlTextureInfo(Texture2D, id, Surfaces.GlRgba8));
        Image = SKImage.FromAdoptedTexture(gpu, texture, GRSurfaceOrigin.TopLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    /// <summary>Shows whatever has been written so far. Disposing of it frees the texture.</summary>
    public SKImage Image { get; }

    /// <summary>A new texture may hold anything, so the clear margin around the picture is written with it.</summary>
    public void Write(SKImage picture, SKPointI corner, int margin)
    {
        var info = new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var framed = new SKBitmap(info.WithSize(info.Width + 2 * margin, info.Height + 2 * margin));
        framed.Erase(SKColors.Empty);
        picture.ReadPixels(info, framed.GetAddress(margin, margin), framed.RowBytes, 0, 0);
        Bind();
        write(Texture2D, 0, corner.X, corner.Y, framed.Width, framed.Height, Rgba, UnsignedByte, framed.GetPixels());
    }

    void Bind()
    {
        bind(Texture2D, id);
        gpu.ResetContext(GRGlBackendState.TextureBinding);
    }
}

using SkiaSharp;

namespace Engine;

/// <summary>One texture: either a page that small pictures are packed onto, or a single large picture.</summary>
sealed class Sheet : IDisposable
{
    // Smoothing reads this far beyond a picture's edge.
    const int Margin = 1;

    static readonly SKPaint Copy = new() { BlendMode = SKBlendMode.Src };

    readonly Skyline? room;
    readonly PageTexture? texture;
    readonly SKSurface? surface;
    SKImage? image;
    SKShader? shader;

    public Sheet(GRContext? gpu, int side)
    {
        room = new Skyline(side);
        if (gpu == null)
        {
            surface = Surfaces.Create(null, side, side);
            surface.Canvas.Clear();
        }
        else
        {
            texture = new PageTexture(gpu, side);
            image = texture.Image;
        }
    }

    public Sheet(GRContext? gpu, SKImage whole) =>
        image = gpu == null ? whole : whole.ToTextureImage(gpu, mipmapped: false, budgeted: false);

    public SKImage Image => image ??= surface!.Snapshot();

    public SKShader Shader => shader ??= Image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Surfaces.Smooth);

    /// <summary>Where the picture went, or null when the page is full.</summary>
    public SKPoint? TryAdd(SKImage picture)
    {
        if (room!.Place(picture.Width + 2 * Margin, picture.Height + 2 * Margin) is not { } corner)
        {
            return null;
        }

        var place = new SKPoint(corner.X + Margin, corner.Y + Margin);
        if (texture == null)
        {
            // While a snapshot lives, drawing on the page would copy all of it.
            Release();
            surface!.Canvas.DrawImage(picture, place, default(SKSamplingOptions), Copy);
        }
        else
        {
            texture.Write(picture, corner, Margin);
        }

        return place;
    }

    public void Dispose()
    {
        Release();
        surface?.Dispose();
    }

    void Release()
    {
        shader?.Dispose();
        image?.Dispose();
        shader = null;
        image = null;
    }
}

/// <summary>
/// A picture's pixels on a sheet, and the part of the picture that they cover; what is see-through around it is cut off.
/// </summary>
readonly record struct Patch(Sheet? Sheet, SKRect Texels, SKRect Covers);

static class Surfaces
{
    public const uint GlRgba8 = 0x8058;

    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    public static SKImageInfo Info(int width, int height) =>
        new(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);

    // Outside Skia's budget, which is left to what it keeps for its own reuse.
    public static SKSurface Create(GRContext? gpu, int width, int height) => gpu == null
        ? SKSurface.Create(Info(width, height))
        : SKSurface.Create(gpu, false, Info(width, height).WithColorType(SKColorType.Rgba8888), 0, GRSurfaceOrigin.TopLeft);
}

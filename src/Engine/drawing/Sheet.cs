using SkiaSharp;

namespace Engine;

/// <summary>One texture: either a page that small pictures are packed onto row by row, or a single large picture.</summary>
sealed class Sheet : IDisposable
{
    const int Gap = 2;

    static readonly SKPaint Copy = new() { BlendMode = SKBlendMode.Src };

    readonly SKSurface? page;
    readonly List<(int Top, int Height, int Used)> rows = [];
    readonly int side;
    SKImage? image;
    SKShader? shader;

    public Sheet(GRContext? gpu, int side)
    {
        this.side = side;
        page = Surfaces.Create(gpu, side, side);
        page.Canvas.Clear();
    }

    public Sheet(GRContext? gpu, SKImage whole) =>
        image = gpu == null ? whole : whole.ToTextureImage(gpu, mipmapped: false, budgeted: false);

    public bool IsPage => page != null;

    public SKImage Image => image ??= page!.Snapshot();

    public SKShader Shader => shader ??= Image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Surfaces.Smooth);

    /// <summary>Where the picture went, or null when the page is full.</summary>
    public SKPoint? TryAdd(SKImage picture)
    {
        int width = picture.Width + Gap, height = picture.Height + Gap;
        var row = rows.FindIndex(r => r.Height >= height && r.Height <= height * 1.3f + 4 && r.Used + width <= side);
        if (row < 0)
        {
            var top = rows is [.., var last] ? last.Top + last.Height : Gap;
            if (top + height > side)
            {
                return null;
            }

            row = rows.Count;
            rows.Add((top, height, Gap));
        }

        // While a snapshot lives, drawing on the page would copy all of it.
        Release();
        var place = new SKPoint(rows[row].Used, rows[row].Top);
        page!.Canvas.DrawImage(picture, place, default(SKSamplingOptions), Copy);
        rows[row] = rows[row] with { Used = rows[row].Used + width };
        return place;
    }

    public void Dispose()
    {
        Release();
        page?.Dispose();
    }

    void Release()
    {
        shader?.Dispose();
        image?.Dispose();
        (shader, image) = (null, null);
    }
}

/// <summary>
/// A picture's pixels on a sheet, and the part of the picture that they cover; what is see-through around it is cut off.
/// </summary>
readonly record struct Patch(Sheet? Sheet, SKRect Texels, SKRect Covers);

static class Surfaces
{
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    public static SKImageInfo Info(int width, int height) =>
        new(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);

    // Outside Skia's budget, which is left to what it keeps for its own reuse.
    public static SKSurface Create(GRContext? gpu, int width, int height) => gpu == null
        ? SKSurface.Create(Info(width, height))
        : SKSurface.Create(gpu, false, Info(width, height).WithColorType(SKColorType.Rgba8888), 0, GRSurfaceOrigin.TopLeft);
}

using SkiaSharp;

namespace QorvModule;

/// <summary>Work on pictures that are held in memory.</summary>
public static class TextureExtension
{
    /// <summary>Cuts the transparent margins off. A picture in which nothing is visible stays as it is.</summary>
    public static void Trim(this SKBitmap texture)
    {
        var box = new SKRectI(texture.Width, texture.Height, 0, 0);
        var pixels = texture.Pixels;
        for (var i = 0; i < pixels.Length; i++)
        {
            if (pixels[i].Alpha > 0)
            {
                var (y, x) = Math.DivRem(i, texture.Width);
                box = new(Math.Min(box.Left, x), Math.Min(box.Top, y), Math.Max(box.Right, x + 1), Math.Max(box.Bottom, y + 1));
            }
        }

        using var view = new SKBitmap();
        if (box.Width > 0 && texture.ExtractSubset(view, box))
        {
            view.CopyTo(texture, SKColorType.Rgba8888);
        }
    }
}

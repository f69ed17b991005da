using SkiaSharp;

namespace Engine;

/// <summary>Letters as white pixels in the atlas, coloured when drawn. A changing number thus costs nothing new.</summary>
sealed class GlyphCache(Atlas atlas)
{
    readonly Dictionary<Key, Patch> patches = [];
    readonly SKPaint paint = new() { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>Rounds a font size in pixels up to one of a few, so that labels share their letters.</summary>
    public static int SizeFor(float pixels) => (int)Math.Clamp(MathF.Pow(2, MathF.Ceiling(MathF.Log2(pixels) * 3) / 3), 10, 256);

    /// <summary>The patch covers shares of the font size around the pen, y down. Outline 0 gives the letter itself.</summary>
    public Patch Get(Face face, ushort glyph, int size, float outline, float shadow)
    {
        var key = new Key(face, glyph, size, outline, shadow);
        if (!patches.TryGetValue(key, out var patch))
        {
            patches[key] = patch = Render(key);
        }

        return patch;
    }

    Patch Render(Key key)
    {
        using var path = key.Face.Outline(key.Glyph);
        if (path == null || path.IsEmpty)
        {
            return default;
        }

        float scale = key.Size / Face.PathSize, size = key.Size, margin = key.Outline * size + 1;
        var ink = path.Bounds;
        var box = SKRectI.Ceiling(
            new SKRect(ink.Left * scale - margin, ink.Top * scale - margin, ink.Right * scale + margin,
                ink.Bottom * scale + margin + key.Shadow * size),
            outwards: true);
        using var surface = Surfaces.Create(null, box.Width, box.Height);
        var canvas = surface.Canvas;
        canvas.Translate(-box.Left, -box.Top);
        canvas.Scale(scale);
        paint.Style = key.Outline > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        paint.StrokeWidth = 2 * key.Outline * Face.PathSize;
        canvas.DrawPath(path, paint);
        if (key.Shadow > 0)
        {
            canvas.Translate(0, key.Shadow * Face.PathSize);
            canvas.DrawPath(path, paint);
        }

        return atlas.Add(surface.Snapshot(), new SKRect(box.Left / size, box.Top / size, box.Right / size, box.Bottom / size));
    }

    readonly record struct Key(Face Face, ushort Glyph, int Size, float Outline, float Shadow);
}

using SkiaSharp;

namespace Engine;

/// <summary>One corner of a triangle: where it is, which point of the picture it shows (0 to 1, y up), and its tint.</summary>
public readonly record struct Vertex(Vector2 Position, Vector2 Uv, Color Color)
{
    public Vertex(Vector2 position, Vector2 uv) : this(position, uv, Color.White) { }
}

// What an object's Draw can put down. All coordinates are the object's own.
public sealed partial class Painter
{
    public void Fill(Rect area, Color color) => Fill(area, color, color);

    public void Fill(Rect area, Color top, Color bottom)
    {
        if (gpu != null || top != bottom)
        {
            Put(letters.White, area, top, bottom);
            return;
        }

        BeginDirect(matrix, Color * top, additive: false);
        Canvas.DrawRect(Upright(area), plain);
        Canvas.ResetMatrix();
    }

    /// <summary>A picture stretched over the area; one that is sliced keeps its corners.</summary>
    public void Picture(Art art, Rect area, bool additive = false, bool grey = false)
    {
        if (area.IsEmpty || !IsVisible(area))
        {
            return;
        }

        if (art.Inset > 0)
        {
            Sliced(art, area, additive, grey);
            return;
        }

        var stretch = Math.Max(area.Width / art.Size.X, area.Height / art.Size.Y);
        if (art.Middle is { } middle && Pictures.IsUpright)
        {
            var strip = Rect.Around(area.Center, area.Size * middle.Size / art.Size);
            (art, area) = SpansView(strip) ? (middle, strip) : (art, area);
        }

        Part(Pictures.Get(art, PixelsPerUnit * stretch, grey), SKRect.Create(1, 1), area, matrix, Color, additive);
    }

    /// <summary>
    /// A picture moved, turned (degrees), scaled and tinted within the object: for many small things without objects.
    /// </summary>
    public void Picture(Art art, Vector2 at, Vector2 scale, float rotation, Color tint, bool additive = false)
    {
        var place = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(float.DegreesToRadians(rotation));
        place.Translation = at;
        var patch = Pictures.Get(art, PixelsPerUnit * Math.Max(Math.Abs(scale.X), Math.Abs(scale.Y)), grey: false);
        Part(patch, SKRect.Create(1, 1), Rect.Around(Vector2.Zero, art.Size), place * matrix, Color * tint, additive);
    }

    /// <summary>
    /// Three corners a triangle; without a picture they are plain colour. A picture should have ink up to its edges.
    /// </summary>
    public void Triangles(Art? art, ReadOnlySpan<Vertex> corners, bool additive = false)
    {
        var patch = art == null ? letters.White : Pictures.Get(art, PixelsPerUnit, grey: false);

        // At the very edge, smoothing would mix in the clear margin and open a line between two pictures that meet.
        var reach = SKRect.Inflate(patch.Texels, -0.5f, -0.5f);
        for (var i = 0; i + 2 < corners.Length && patch.Sheet != null; i += 3)
        {
            batch.Use(patch.Sheet, additive);
            foreach (var corner in corners.Slice(i, 3))
            {
                var texel = Texel(patch, corner.Uv.X, 1 - corner.Uv.Y);
                var inside = Vector2.Clamp(texel, new(reach.Left, reach.Top), new(reach.Right, reach.Bottom));
                batch.Corner(Vector2.Transform(corner.Position, matrix), inside, (Color * corner.Color).Argb);
            }
        }
    }

    /// <summary>
    /// A picture of which only a sector shows, clockwise from twelve o'clock; <paramref name="share"/> 1 is all of it.
    /// </summary>
    public void Sector(Art art, Rect area, float share)
    {
        var patch = Pictures.Get(art, PixelsPerUnit * area.Width / art.Size.X, grey: false);
        var hub = new Vector2(0.5f);
        var end = share * MathF.Tau;
        Vector2 low = new(patch.Covers.Left, patch.Covers.Top), high = new(patch.Covers.Right, patch.Covers.Bottom);
        for (var from = 0f; from < end && patch.Sheet != null; from += MathF.PI / 16)
        {
            batch.Use(patch.Sheet, false);
            foreach (var point in (ReadOnlySpan<Vector2>)[hub, Rim(from), Rim(Math.Min(from + MathF.PI / 16, end))])
            {
                var uv = Vector2.Clamp(point, low, high);
                var local = new Vector2(area.Left + uv.X * area.Width, area.Top - uv.Y * area.Height);
                batch.Corner(Vector2.Transform(local, matrix), Texel(patch, uv.X, uv.Y), Color.Argb);
            }
        }

        static Vector2 Rim(float angle)
        {
            var (sin, cos) = MathF.SinCos(angle);
            return new Vector2(0.5f) + new Vector2(sin, -cos) / (2 * Math.Max(Math.Abs(sin), Math.Abs(cos)));
        }
    }

    internal void Put(in Patch patch, in Rect area, Color top, Color bottom, in Matrix3x2? turn = null)
    {
        if (patch.Sheet != null)
        {
            batch.Use(patch.Sheet, false);
            batch.Quad(area, turn * matrix ?? matrix, patch.Texels, (Color * top).Argb, (Color * bottom).Argb);
        }
    }

    static Vector2 Texel(in Patch patch, float u, float v) => new(
        patch.Texels.Left + (u - patch.Covers.Left) / patch.Covers.Width * patch.Texels.Width,
        patch.Texels.Top + (v - patch.Covers.Top) / patch.Covers.Height * patch.Texels.Height);

    bool SpansView(in Rect local) =>
        matrix.M12 == 0 && local.Transform(matrix) is var pixels && pixels.Left <= visible.Left && pixels.Right >= visible.Right;

    void Sliced(Art art, Rect area, bool additive, bool grey)
    {
        // An inset of half the picture or more leaves no middle on that axis; a thin seam is stretched instead.
        var inset = Vector2.Min(new(art.Inset), art.Size * 0.49f);
        var shrink = Math.Min(1, Math.Min(area.Width / (2 * inset.X), area.Height / (2 * inset.Y)));
        var patch = Pictures.Get(art, PixelsPerUnit * shrink, grey);
        Vector2 cut = inset / art.Size, border = inset * shrink;
        ReadOnlySpan<float> u = [0, cut.X, 1 - cut.X, 1], v = [0, cut.Y, 1 - cut.Y, 1];
        ReadOnlySpan<float> x = [area.Left, area.Left + border.X, area.Right - border.X, area.Right];
        ReadOnlySpan<float> y = [area.Top, area.Top - border.Y, area.Bottom + border.Y, area.Bottom];
        for (var cell = 0; cell < 9; cell++)
        {
            var (row, column) = Math.DivRem(cell, 3);
            var piece = new SKRect(u[column], v[row], u[column + 1], v[row + 1]);
            Part(patch, piece, new Rect(x[column], y[row + 1], x[column + 1], y[row]), matrix, Color, additive);
        }
    }

    // Puts a piece of the picture (0 to 1, y down) over the area, leaving out what the patch does not cover.
    void Part(in Patch patch, in SKRect piece, in Rect area, in Matrix3x2 place, in Color color, bool additive)
    {
        float left = Math.Max(piece.Left, patch.Covers.Left), right = Math.Min(piece.Right, patch.Covers.Right);
        float top = Math.Max(piece.Top, patch.Covers.Top), bottom = Math.Min(piece.Bottom, patch.Covers.Bottom);
        if (patch.Sheet == null || right <= left || bottom <= top)
        {
            return;
        }

        float across = area.Width / piece.Width, down = area.Height / piece.Height;
        var local = new Rect(
            area.Left + (left - piece.Left) * across, area.Top - (bottom - piece.Top) * down,
            area.Left + (right - piece.Left) * across, area.Top - (top - piece.Top) * down);
        Vector2 from = Texel(patch, left, top), to = Texel(patch, right, bottom);
        var source = new SKRect(from.X, from.Y, to.X, to.Y);
        if (gpu == null && color is { R: 1, G: 1, B: 1 })
        {
            BeginDirect(place, color, additive);
            Canvas.DrawImage(patch.Sheet.Image, source, Upright(local), Surfaces.Smooth, plain);
            Canvas.ResetMatrix();
            return;
        }

        batch.Use(patch.Sheet, additive);
        var tint = color.Argb;
        batch.Quad(local, place, source, tint, tint);
    }

    // The processor fills and copies rectangles many times faster than triangles, so those pass the batch by.
    void BeginDirect(in Matrix3x2 place, in Color color, bool additive)
    {
        batch.Flush();
        plain.Color = color.Argb;
        plain.BlendMode = additive ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        Canvas.SetMatrix(ToSkia(Matrix3x2.CreateScale(1, -1) * place));
    }

    static SKRect Upright(in Rect area) => new(area.Left, -area.Top, area.Right, -area.Bottom);
}

using SkiaSharp;

namespace Engine;

/// <summary>
/// The game's first picture. It is painted on the processor while the window is still opening, and shown the moment it is.
/// </summary>
static class Splash
{
    public static SKImage? Paint(Game game)
    {
        View.Resize(Window.UsualSize.Width, Window.UsualSize.Height);

        // Skia is loaded here, while the pictures' file is still being read.
        using var surface = Surfaces.Create(null, View.PixelWidth, View.PixelHeight);
        using var painter = new Painter(null, mayWait: true);
        if (game.MakeSplash() is not { } picture)
        {
            return null;
        }

        painter.Paint(surface, picture);
        return surface.Snapshot();
    }

    /// <summary>Has the driver compile its way of drawing a picture while the real one is still being painted.</summary>
    public static void Rehearse(Window window)
    {
        using var blank = Surfaces.Create(null, 2, 2);
        using var picture = blank.Snapshot();
        window.Surface.Canvas.DrawImage(picture, 0, 0, Surfaces.Smooth);
        window.Gpu?.Flush();
    }

    public static void Show(SKImage picture, Window window)
    {
        var scale = Math.Min((float)View.PixelWidth / picture.Width, (float)View.PixelHeight / picture.Height);
        var area =
            Rect.Around(new Vector2(View.PixelWidth, View.PixelHeight) / 2, new Vector2(picture.Width, picture.Height) * scale);
        window.Surface.Canvas.Clear(Painter.Void);
        window.Surface.Canvas.DrawImage(picture, new SKRect(area.Left, area.Bottom, area.Right, area.Top), Surfaces.Smooth);
        window.Present();
    }
}

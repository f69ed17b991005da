using SkiaSharp;

namespace Engine;

/// <summary>
/// The game's first picture. The build paints it, since that takes longer than a window takes to open;
/// it is read while the window is still opening, and shown the moment it is.
/// </summary>
public static class Splash
{
    public const string Switch = "--paint-splash";

    const string FileName = "splash.bytes";

    /// <summary>Needs the compiled art beside the program. Gives the exit code.</summary>
    public static int Compile(Game game, string outputFolder)
    {
        using var picture = Paint(game);
        using var encoded = picture?.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(outputFolder, FileName), encoded?.ToArray() ?? []);
        return 0;
    }

    /// <summary>Null when the file cannot be read: the window then stays empty until the first frame.</summary>
    internal static SKImage? Read()
    {
        try
        {
            var bytes = Resources.LoadBytes($"Data/{FileName}");
            using var encoded = bytes is [_, ..] ? SKImage.FromEncodedData(bytes) : null;
            return encoded?.ToRasterImage(ensurePixelData: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    internal static void Show(SKImage picture, Window window)
    {
        var scale = Math.Min((float)View.PixelWidth / picture.Width, (float)View.PixelHeight / picture.Height);
        var area =
            Rect.Around(new Vector2(View.PixelWidth, View.PixelHeight) / 2, new Vector2(picture.Width, picture.Height) * scale);
        window.Surface.Canvas.Clear(Painter.Void);
        window.Surface.Canvas.DrawImage(picture, new SKRect(area.Left, area.Bottom, area.Right, area.Top), Surfaces.Smooth);
        window.Present();
    }

    /// <summary>The first frame shows the same pictures, so other cores make them while the game's load phases run.</summary>
    internal static void OrderPictures(Game game, Painter painter)
    {
        foreach (var node in game.MakeSplash()?.Tree() ?? [])
        {
            if (node is Sprite { Art: { } art })
            {
                painter.Pictures.Expect(art);
            }
        }
    }

    static SKImage? Paint(Game game)
    {
        View.Resize(Window.UsualSize.Width, Window.UsualSize.Height);
        using var surface = Surfaces.Create(null, View.PixelWidth, View.PixelHeight);
        using var painter = new Painter(null, mayWait: true);
        if (game.MakeSplash() is not { } picture)
        {
            return null;
        }

        painter.Paint(surface, picture);
        return surface.Snapshot();
    }
}

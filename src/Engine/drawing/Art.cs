using System.Collections.Concurrent;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A vector picture, known by the name of its file anywhere under assets/svg. It is turned into pixels at the size shown.
/// </summary>
public sealed class Art
{
    /// <summary>Art is drawn for 1080 pixels across the playfield.</summary>
    public const float PixelsPerUnit = 1080 / View.Width;

    /// <summary>Wide enough for an upright window with a footer, and for a little swaying.</summary>
    internal const float MiddleWidth = 12.4f;

    static readonly Lazy<Dictionary<string, ArtPack.Entry>> files =
        new(() => ArtPack.Read(Path.Combine(Resources.Root, "Data", ArtPack.FileName)));
    static readonly ConcurrentDictionary<string, Art> known = [];

    readonly Lazy<SKPicture> picture;
    Dictionary<uint, Art>? dyed;

    Art(string name, Vector2 size, float inset, Func<SKPicture> load)
    {
        Name = name;
        Size = size;
        Inset = inset;
        picture = new(load);
        Middle = size.X > 2 * MiddleWidth && inset == 0 ? CutMiddle() : null;
    }

    /// <summary>The names of all pictures that are files, folder by folder.</summary>
    public static IEnumerable<string> Names => files.Value.Keys;

    public string Name { get; }

    /// <summary>In world units.</summary>
    public Vector2 Size { get; }

    /// <summary>The border, in world units, that keeps its size when the picture is stretched; 0 if it is not sliced.</summary>
    public float Inset { get; }

    /// <summary>In art pixels, y down.</summary>
    public SKPicture Picture => picture.Value;

    /// <summary>Of a panorama, the strip that an upright window shows; the rest then never becomes pixels.</summary>
    internal Art? Middle { get; }

    public static bool Has(string name) => known.ContainsKey(name) || files.Value.ContainsKey(name);

    /// <summary>Null, with an error line, when there is none of that name.</summary>
    public static Art? Get(string name)
    {
        if (known.TryGetValue(name, out var art))
        {
            return art;
        }

        if (files.Value.TryGetValue(name, out var file))
        {
            return known.GetOrAdd(name, FromFile, file);
        }

        EngineLog.Error($"There is no sprite '{name}'.");
        return null;
    }

    /// <summary>
    /// A picture painted by code, once for each name. The canvas is in world units with y up and its origin in the middle.
    /// The painting may run on another thread, so it must use only what it has captured.
    /// </summary>
    public static Art Define(string name, Vector2 size, Action<SKCanvas> paint, float inset = 0) =>
        known.GetOrAdd(name, _ => new Art(name, size, inset, () =>
        {
            using var recorder = new SKPictureRecorder();
            var canvas = recorder.BeginRecording(SKRect.Create(size.X * PixelsPerUnit, size.Y * PixelsPerUnit));
            canvas.Scale(PixelsPerUnit, -PixelsPerUnit);
            canvas.Translate(size.X / 2, -size.Y / 2);
            paint(canvas);
            return recorder.EndRecording();
        }));

    /// <summary>
    /// Makes the pictures ready on other cores, so that their first frame does not stall. Ends at once without a window.
    /// </summary>
    public static Task Preload(IEnumerable<string> names, Action<float>? progress = null) =>
        Painter.Shown?.Preload([.. names.Select(Get).OfType<Art>()], progress) ?? Task.CompletedTask;

    /// <summary>
    /// A copy with the colour (not its alpha) multiplied in for good. Without a graphics card that draws several times faster
    /// than a tint. Each colour keeps its own pixels, so this is for a few fixed colours.
    /// </summary>
    public Art Dyed(Color color)
    {
        var rgb = color.WithAlpha(1).Argb;
        if (rgb == uint.MaxValue)
        {
            return this;
        }

        dyed ??= [];
        return dyed.TryGetValue(rgb, out var copy) ? copy : dyed[rgb] = Dye(rgb);
    }

    /// <summary>The picture in the middle of a square of so many pixels, with a margin that is a share of them.</summary>
    public SKBitmap Paint(int side, float margin = 0)
    {
        var bitmap = new SKBitmap(side, side, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        using var canvas = new SKCanvas(bitmap);
        var size = Size * PixelsPerUnit;
        canvas.Clear();
        canvas.Translate(side / 2f, side / 2f);
        canvas.Scale(side * (1 - 2 * margin) / Math.Max(size.X, size.Y));
        canvas.DrawPicture(Picture, -size.X / 2, -size.Y / 2);
        return bitmap;
    }

    Art CutMiddle() => new($"{Name}|middle", Size with { X = MiddleWidth }, 0, () =>
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(MiddleWidth * PixelsPerUnit, Size.Y * PixelsPerUnit));
        canvas.DrawPicture(Picture, (MiddleWidth - Size.X) / 2 * PixelsPerUnit, 0);
        return recorder.EndRecording();
    });

    Art Dye(uint rgb) => new($"{Name}#{rgb:x}", Size, Inset, () =>
    {
        using var recorder = new SKPictureRecorder();
        using var paint = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(rgb, SKBlendMode.Modulate) };
        recorder.BeginRecording(Picture.CullRect).DrawPicture(Picture, paint);
        return recorder.EndRecording();
    });

    static Art FromFile(string name, ArtPack.Entry file) =>
        new(name, file.Size / PixelsPerUnit, file.Inset / PixelsPerUnit, () => SKPicture.Deserialize(file.Commands.Span));
}

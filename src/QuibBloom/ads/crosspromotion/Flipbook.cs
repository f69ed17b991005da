using SkiaSharp;

namespace QuibBloom;

/// <summary>A promotion's moving picture. Its file is one image of square frames side by side: nothing in it can run.</summary>
public sealed class Flipbook : Sprite
{
    const int LongestSide = 256;
    const int MostFrames = 32;
    const float FramesPerSecond = 12;
    const float Side = 2;

    public Flipbook(Art[] frames) : base(frames[0]) =>
        Components.Add(new Ticker(() => Art = frames[(int)(Time.UnscaledNow * FramesPerSecond) % frames.Length]));

    /// <exception cref="InvalidDataException">It is no such image; it is deleted, for the next start to fetch.</exception>
    public static Art[] Read(string file)
    {
        var bytes = File.ReadAllBytes(file);
        var size = SKBitmap.DecodeBounds(bytes);
        var fits = size.Height is > 0 and <= LongestSide && size.Width / size.Height is > 0 and <= MostFrames;
        using var strip = fits ? SKBitmap.Decode(bytes) : null;
        if (strip == null)
        {
            File.Delete(file);
            throw new InvalidDataException($"{Path.GetFileName(file)} is no strip of square pictures.");
        }

        var image = SKImage.FromBitmap(strip);
        return [.. Enumerable.Range(0, size.Width / size.Height).Select(index => Frame(Path.GetFileName(file), image, index))];
    }

    static Art Frame(string name, SKImage strip, int index) => Art.Define($"promotion/{name}/{index}", new(Side), canvas =>
    {
        var source = SKRect.Create(index * strip.Height, 0, strip.Height, strip.Height);
        var target = SKRect.Create(-Side / 2, -Side / 2, Side, Side);
        canvas.Scale(1, -1);
        canvas.ClipRoundRect(new SKRoundRect(target, Side / 8), antialias: true);
        canvas.DrawImage(strip, source, target, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    });
}

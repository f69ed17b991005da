/*
 * Draws the same moving scene twice, once with bare Skia calls and once through the engine, and
 * reports the median frame time of both. Motion, LabelText and LabelPlace feed both sides, so that
 * they differ in the way of drawing and not in the picture. BareFrames prepares its textures first
 * and then loops; EngineFrames runs a small game, Swarm, in a WindowHost and collects times from
 * its FrameShown event. Both leave out the first 300 of 600 frames, while things warm up.
 */
using System.Diagnostics;
using SkiaSharp;

namespace Bench;

/// <summary>A frame of 300 moving, turning, see-through sprites and 30 outlined labels, beside the same drawn directly.</summary>
static class FrameBench
{
    const int SpriteCount = 300;
    const int LabelCount = 30;
    const int Frames = 600;
    const float LabelSize = 0.5f;

    static readonly string[] Pictures =
        ["bubble-red", "bubble-green", "bubble-blue", "bubble-yellow", "bubble-purple", "bubble-orange"];

    public static void Run() => SideBySide.Compare("Frame", BareFrames, EngineFrames, rounds: 5);

    public static void BareFrames(string dataFolder)
    {
        const int cell = 64;
        var window = new BareWindow();
        var canvas = window.Surface.Canvas;
        var smooth = new SKSamplingOptions(SKFilterMode.Linear);
        // All six pictures go side by side on one texture, so that a single DrawAtlas call can
        // draw the 300 sprites. They are placed 128 apart and scaled by 64 / 128, so picture 2 is
        // put at 256 and lands at pixel 128.
        var sheet = Texture(window, cell * Pictures.Length, cell, sheetCanvas =>
        {
            sheetCanvas.Scale(cell / 128f);
            for (var i = 0; i < Pictures.Length; i++)
            {
                sheetCanvas.DrawPicture(Art.Get(Pictures[i])!.Picture, i * 128, 0);
            }
        });
        var labels = Enumerable.Range(0, LabelCount).Select(i => BareLabel(window, LabelText(i))).ToArray();
        var sources =
            Enumerable.Range(0, SpriteCount).Select(i => SKRect.Create(i % Pictures.Length * cell, 0, cell, cell)).ToArray();
        var places = new SKRotationScaleMatrix[SpriteCount];
        var tints = new SKColor[SpriteCount];
        var times = new List<double>();
        for (var frame = 0; frame < Frames; frame++)
        {
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < SpriteCount; i++)
            {
                var (position, zoom, angle, alpha) = Motion(i, frame);
                var pixel = View.ToPixels(position);
                // Skia turns clockwise for a positive angle, as y grows downwards, hence the
                // minus; the turn is about the middle of the cell.
                places[i] = SKRotationScaleMatrix.CreateDegrees(zoom, -angle, pixel.X, pixel.Y, cell / 2, cell / 2);
                tints[i] = SKColors.White.WithAlpha((byte)(alpha * 255));
            }

            canvas.Clear(SKColors.Teal);
            canvas.DrawAtlas(sheet, sources, places, tints, SKBlendMode.Modulate, smooth, null);
            for (var i = 0; i < LabelCount; i++)
            {
                var pixel = View.ToPixels(LabelPlace(i));
                canvas.DrawImage(labels[i], pixel.X - labels[i].Width / 2f, pixel.Y - labels[i].Height / 2f, smooth);
            }

            window.Present();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        SideBySide.Report(SideBySide.Median(times.Skip(Frames / 2)));
    }

    public static void EngineFrames(string dataFolder)
    {
        var times = new List<double>();
        var host = new WindowHost(new Swarm(), ["--data", dataFolder]) { Paced = false };
        host.FrameShown += time =>
        {
            times.Add(time.TotalMilliseconds);
            if (times.Count == Frames)
            {
                SideBySide.Report(SideBySide.Median(times.Skip(Frames / 2)));
            }
        };
        host.Run();
    }

    static (Vector2 Position, float Zoom, float Angle, float Alpha) Motion(int i, int frame)
    {
        var time = frame / 60f;
        var (sin, cos) = MathF.SinCos(i * 2.4f + time * 0.3f);
        // The root keeps the oval evenly filled: sprite 100 moves on a path reaching 3 units to
        // the side and 5 up, sprite 25 on one half as large.
        var position = new Vector2(cos * 0.3f, sin * 0.5f) * MathF.Sqrt(i);
        return (position, 0.75f + 0.15f * MathF.Sin(i + time * 2), (time + i) * 57, 0.75f + 0.25f * MathF.Sin(i * 0.7f + time));
    }

    static string LabelText(int i) => $"Level {i * 37} Score";

    /// <summary>
    /// Two columns of 15, with i / 2 in whole numbers: label 5 is in the right column, at 2.5, and
    /// at a height of 2 * 1.2 - 8.5 = -6.1.
    /// </summary>
    static Vector2 LabelPlace(int i) => new(i % 2 * 5 - 2.5f, i / 2 * 1.2f - 8.5f);

    static SKImage BareLabel(BareWindow window, string text)
    {
        var font = BareWindow.Font(LabelSize * View.PixelsPerUnit);
        // The spare 8 pixels leave 4 at either end, room for the outline, which reaches 2.5 beyond
        // the letters.
        return Texture(window, (int)font.MeasureText(text) + 8, (int)(font.Size * 1.3f), canvas =>
        {
            var outline =
                new SKPaint { Color = SKColors.DarkGreen, Style = SKPaintStyle.Stroke, StrokeWidth = 5, IsAntialias = true };
            canvas.DrawText(text, 4, font.Size, SKTextAlign.Left, font, outline);
            canvas.DrawText(
                text, 4, font.Size, SKTextAlign.Left, font, new SKPaint { Color = SKColors.White, IsAntialias = true });
        });
    }

    static SKImage Texture(BareWindow window, int width, int height, Action<SKCanvas> paint)
    {
        // Painted in main memory once and then copied to the graphics card, so that a frame only
        // draws the finished image.
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        paint(surface.Canvas);
        return surface.Snapshot().ToTextureImage(window.Gpu);
    }

    [Template(nameof(Swarm))]
    static SceneObject SwarmScene()
    {
        var sprites = Enumerable.Range(0, SpriteCount).Select(i => new Sprite(Pictures[i % Pictures.Length])).ToArray();
        var style = Lettering.OnPicture with { Size = LabelSize };
        var labels = Enumerable.Range(0, LabelCount).Select(i => new Label(LabelText(i), style) { Position = LabelPlace(i) });
        return new SceneObject { Children = { sprites, labels }, Components = { new Ticker(Move) } };

        // The place follows from the number of frames and not from the clock, as on the bare side,
        // so a slow machine shows the same motion.
        void Move()
        {
            for (var i = 0; i < SpriteCount; i++)
            {
                (sprites[i].Position, sprites[i].Zoom, sprites[i].Rotation, sprites[i].Alpha) = Motion(i, Time.FrameCount);
            }
        }
    }

    sealed class Swarm : Game
    {
        public override string ProductName => "Bench";
        public override string CompanyName => "";
        public override string Identifier => "";
        public override string FirstScene => nameof(Swarm);
    }
}

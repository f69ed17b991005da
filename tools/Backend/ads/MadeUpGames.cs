/*
 * Paints looping icons for invented games, each as one PNG strip of frames. An entry of All holds
 * its strip lazily: the first read runs Film, which calls the game's painter once a frame with a
 * growing angle and encodes the result. The painters compose a picture from Sky and Blob, back to
 * front, so the order of their calls decides what covers what. They may move, turn and scale the
 * canvas freely, because Film saves and restores it around each frame.
 */
using SkiaSharp;

namespace StandIn;

/// <param name="Strip">A PNG of square frames side by side.</param>
public sealed record MadeUpGame(string Id, string Title, Lazy<byte[]> Strip);

/// <summary>Games that do not exist, each with an icon that moves. They are painted on a square of 100 by 100.</summary>
public static class MadeUpGames
{
    const int Frames = 16;
    const int Pixels = 192;

    /// <summary>
    /// Lazy lets one thread paint while others wait for its result. It also keeps an exception from
    /// the painter and throws it again at each later read.
    /// </summary>
    public static readonly MadeUpGame[] All =
    [
        new("puddlehop", "Puddle Hop", new(() => Film(PuddleHop))),
        new("lanternmoth", "Lantern Moth", new(() => Film(LanternMoth))),
        new("teatower", "Tea Tower", new(() => Film(TeaTower))),
    ];

    static byte[] Film(Action<SKCanvas, float> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Frames * Pixels, Pixels));
        var canvas = surface.Canvas;
        for (var frame = 0; frame < Frames; frame++)
        {
            canvas.Save();
            // The shift comes before the scale and so counts in pixels: frame 2 starts at 384.
            // After the scale of 1.92, the clip of 100 by 100 covers just one frame and keeps wide
            // shapes out of the neighbours.
            canvas.Translate(frame * Pixels, 0);
            canvas.Scale(Pixels / 100f);
            canvas.ClipRect(SKRect.Create(100, 100));
            // The angle goes from 0 to 15/16 of a turn; frame 4 gets a quarter, where the sine is
            // 1. The full turn is left out because it would repeat frame 0. Painters must use
            // whole cycles of it for the loop to close.
            paint(canvas, frame * MathF.Tau / Frames);
            canvas.Restore();
        }

        using var image = surface.Snapshot();
        return image.Encode().ToArray();
    }

    static void PuddleHop(SKCanvas canvas, float beat)
    {
        Sky(canvas, 0xb8ecff, 0x2a8bf2);
        // Only the positive half of the sine lifts the figure, so it hops in the first half of the
        // loop and sits in the second.
        var rise = Math.Max(0, MathF.Sin(beat));
        // Half a turn ahead, so that the ripple starts at 0 on landing: 0.5 + 0.5 is 1, and the
        // remainder is 0. From there it widens and fades.
        var ripple = (beat / MathF.Tau + 0.5f) % 1;
        Blob(canvas, 50, 84, 36 + 16 * ripple, 9 + 5 * ripple, 0xffffff, alpha: 0.5f * (1 - ripple));
        Blob(canvas, 50, 83, 34, 9, 0x1a974b, 0x0f6640);
        canvas.Translate(50, 80 - 24 * rise);
        // The sine is not cut off here: a quarter in, the figure is 0.9 wide and 1.12 high, and at
        // three quarters 1.1 and 0.88. The origin is at its foot, so it stretches from there.
        canvas.Scale(1 - 0.1f * MathF.Sin(beat), 1 + 0.12f * MathF.Sin(beat));
        Blob(canvas, -20, -3 + 5 * rise, 10, 5, 0x54d84c, 0x0f6640);
        Blob(canvas, 20, -3 + 5 * rise, 10, 5, 0x54d84c, 0x0f6640);
        Blob(canvas, 0, -19, 25, 19, 0x6fe45c, 0x0f6640);
        Blob(canvas, 0, -9, 15, 8, 0xe4fbb8);
        Blob(canvas, 0, -21, 7, 2 + 3 * rise, 0x760a33);
        foreach (var x in (float[])[-13, 13])
        {
            Blob(canvas, x, -37, 8, 8, 0xffffff, 0x0f6640);
            Blob(canvas, x * 0.9f, -37 - 2 * rise, 4, 4, 0x17324a);
        }
    }

    static void LanternMoth(SKCanvas canvas, float beat)
    {
        Sky(canvas, 0x1b1450, 0x652cb8);
        for (var ring = 1; ring < 6; ring++)
        {
            var radius = 18 + ring * (6 + 0.5f * MathF.Sin(beat));
            // The faint discs overlap, so the glow is strongest near the middle, where all five
            // lie on each other.
            Blob(canvas, 64, 40, radius, radius, 0xffd94a, alpha: 0.1f);
        }

        Blob(canvas, 64, 8, 1, 14, 0xe6c48c);
        Blob(canvas, 64, 60, 8, 3.5f, 0x8a3606);
        Blob(canvas, 64, 20, 8, 3.5f, 0x8a3606);
        Blob(canvas, 64, 40, 21, 19, 0xff8a1c, 0x8a3606);
        Blob(canvas, 64, 40, 14, 18, 0xffc04a);
        Blob(canvas, 64, 40, 6, 17, 0xfff3a0);
        canvas.Translate(32 + 5 * MathF.Cos(beat), 70 + 6 * MathF.Sin(beat));
        canvas.RotateDegrees(35);
        // Four whole wing beats a loop, between 0.4 and 1 of the full width.
        var spread = 0.7f + 0.3f * MathF.Cos(4 * beat);
        foreach (var side in (float[])[-spread, spread])
        {
            Blob(canvas, 9 * side, 8, 8 * spread, 7, 0xff8fb0, 0x34106b);
            Blob(canvas, 13 * side, -3, 12 * spread, 10, 0xfdf8ff, 0x34106b);
            Blob(canvas, 15 * side, -4, 4 * spread, 4, 0xb689f7);
        }

        Blob(canvas, 0, 2, 4, 12, 0xfdeccb, 0x34106b);
        Blob(canvas, 0, -11, 5, 5, 0xfdeccb, 0x34106b);
    }

    static void TeaTower(SKCanvas canvas, float beat)
    {
        Sky(canvas, 0xfff3c0, 0xff8fb0);
        Blob(canvas, 50, 92, 34, 6, 0xfffaf0, 0x8a5a3a);
        canvas.Translate(50, 91);
        foreach (var glaze in (uint[])[0x2a8bf2, 0xee2a45, 0x54d84c])
        {
            // The turns, shifts and scales add up from cup to cup, since only the clip below is
            // undone.
            canvas.RotateDegrees(4 * MathF.Sin(beat));
            Blob(canvas, 21, -13, 8, 7, 0xfffaf0, 0x6b3410);
            Blob(canvas, 21, -13, 3.5f, 3, 0x6b3410);
            canvas.Save();
            // Cuts the oval at its middle, y = -23, so that its lower half remains as the bowl.
            canvas.ClipRect(new SKRect(-40, -23, 40, 4));
            Blob(canvas, 0, -23, 21, 23, glaze, 0x6b3410);
            canvas.Restore();
            Blob(canvas, -9, -11, 2.5f, 2.5f, 0xffffff, alpha: 0.8f);
            Blob(canvas, 2, -8, 2.5f, 2.5f, 0xffffff, alpha: 0.8f);
            Blob(canvas, 0, -23, 21, 4.5f, 0xfffaf0, 0x6b3410);
            Blob(canvas, 0, -23, 16, 2.5f, 0xb8743a);
            canvas.Translate(0, -22);
            // The negative factor mirrors the next cup: its handle changes sides and its turn goes
            // the other way. With a turn of 4 degrees the first cup leans by 4, the second stands
            // upright and the third leans by 4 again.
            canvas.Scale(-0.95f, 0.95f);
        }

        // Drawn in the coordinates left by the last cup, so the steam rises from the top of the
        // tower and sways with it.
        var puff = beat / MathF.Tau;
        Blob(canvas, 4 * MathF.Sin(beat), -8 - 16 * puff, 4 + 5 * puff, 4 + 4 * puff, 0xffffff, alpha: 1 - puff);
    }

    static void Sky(SKCanvas canvas, uint top, uint bottom)
    {
        using var shader = SKShader.CreateLinearGradient(default, new(0, 100), [Of(top), Of(bottom)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawPaint(paint);
    }

    static void Blob(SKCanvas canvas, float x, float y, float rx, float ry, uint fill, uint? rim = null, float alpha = 1)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // The rim is a larger oval underneath, not a stroke, so a translucent fill would let it
        // show through.
        if (rim is { } outline)
        {
            paint.Color = Of(outline);
            canvas.DrawOval(x, y, rx + 1.6f, ry + 1.6f, paint);
        }

        // Alpha must lie between 0 and 1; the cast drops the fraction, so 0.5 gives 127.
        paint.Color = Of(fill).WithAlpha((byte)(255 * alpha));
        canvas.DrawOval(x, y, rx, ry, paint);
    }

    /// <summary>
    /// The colours are written without alpha, and the top byte must be filled in or they would be
    /// fully transparent.
    /// </summary>
    static SKColor Of(uint rgb) => new(0xff000000 | rgb);
}

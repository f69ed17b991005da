using SkiaSharp;

namespace Engine;

/// <summary>
/// Softens what has been drawn so far by halving it three times and doubling it again. Skia's own blur filter
/// takes over half a second to compile on a software driver; this needs nothing that sprites do not use already.
/// </summary>
sealed class Blur(GRContext? gpu) : IDisposable
{
    // Heights of the steps. They are fixed, so the blur looks the same in every window.
    static readonly int[] Heights = [480, 240, 120, 240];

    readonly SKPaint paint = new();
    SKSurface[] steps = [];
    float aspect;

    public void Apply(SKSurface target, Color dim, float strength)
    {
        Fit((float)View.PixelWidth / View.PixelHeight);
        paint.Color = SKColors.White;
        var source = target;
        for (var i = 0; i < steps.Length; i++)
        {
            Stretch(source, steps[i].Canvas, WidthAt(Heights[i]), Heights[i]);
            source = steps[i];
        }

        source.Canvas.DrawColor(dim.Argb, SKBlendMode.SrcOver);
        paint.Color = Color.White.WithAlpha(strength).Argb;
        Stretch(source, target.Canvas, View.PixelWidth, View.PixelHeight);
    }

    public void Dispose() => Array.ForEach(steps, step => step.Dispose());

    void Stretch(SKSurface source, SKCanvas canvas, int width, int height)
    {
        using var image = source.Snapshot();
        canvas.DrawImage(image, SKRect.Create(width, height), Surfaces.Smooth, paint);
    }

    int WidthAt(int height) => Math.Max(1, (int)(height * aspect));

    void Fit(float windowAspect)
    {
        if (aspect != windowAspect)
        {
            Dispose();
            aspect = windowAspect;
            steps = Array.ConvertAll(Heights, height => Surfaces.Create(gpu, WidthAt(height), height));
        }
    }
}

using SkiaSharp;

namespace Engine;

/// <summary>
/// The soft pictures behind backdrops. Each is taken when its backdrop appears and again when that has faded in; from then on
/// the world behind it stands still and is not drawn at all. Softening is shrinking and enlarging: Skia's own blur filter
/// takes over half a second to compile on a software driver.
/// </summary>
sealed class Blur(GRContext? gpu) : IDisposable
{
    // Heights of the steps. They are fixed, so the blur looks the same in every window.
    // The uneven ones do not share a grid with their neighbours, which smooths away the blocks that plain halving leaves.
    static readonly int[] Heights = [480, 240, 120, 171, 131, 183, 143, 240];

    readonly SKPaint paint = new();
    readonly List<Still> stills = [];
    SKSurface[] steps = [];
    float aspect;

    /// <summary>Forgets the pictures that are out of date, and gives the foremost backdrop that hides all behind it.</summary>
    public Backdrop? BeginFrame(bool keepsPictures)
    {
        var windowAspect = (float)View.PixelWidth / View.PixelHeight;
        for (var i = stills.Count - 1; i >= 0; i--)
        {
            if (!keepsPictures || !stills[i].WasDrawn || windowAspect != aspect)
            {
                Forget(stills[i]);
            }
            else
            {
                stills[i].WasDrawn = false;
            }
        }

        if (windowAspect != aspect)
        {
            Dispose();
            aspect = windowAspect;
            steps = [];
        }

        return stills.FindLast(static still => still.IsFinal && still.Owner.IsOpaque)?.Owner;
    }

    public void Draw(Backdrop backdrop, SKSurface target, float alpha)
    {
        var still = Find(backdrop);
        if (still == null || (alpha >= 1 && !still.IsFinal))
        {
            Forget(still);
            still = new Still(backdrop, Take(target, backdrop.Dim), IsFinal: alpha >= 1);
        }

        // The list stays in the order of drawing.
        stills.Remove(still);
        stills.Add(still);
        still.WasDrawn = true;
        Stretch(still.Picture, target.Canvas, View.PixelWidth, View.PixelHeight, alpha);
    }

    public void Dispose()
    {
        stills.ForEach(still => still.Picture.Dispose());
        stills.Clear();
        Array.ForEach(steps, step => step.Dispose());
    }

    SKImage Take(SKSurface source, Color dim)
    {
        steps = steps.Length > 0 ? steps : Array.ConvertAll(Heights, height => Surfaces.Create(gpu, WidthAt(height), height));
        for (var i = 0; i < steps.Length; i++)
        {
            using var image = source.Snapshot();
            Stretch(image, steps[i].Canvas, WidthAt(Heights[i]), Heights[i], alpha: 1);
            source = steps[i];
        }

        source.Canvas.DrawColor(dim.Argb, SKBlendMode.SrcOver);
        return source.Snapshot();
    }

    void Stretch(SKImage image, SKCanvas canvas, int width, int height, float alpha)
    {
        paint.Color = Color.White.WithAlpha(alpha).Argb;
        canvas.DrawImage(image, SKRect.Create(width, height), Surfaces.Smooth, paint);
    }

    int WidthAt(int height) => Math.Max(1, (int)(height * aspect));

    Still? Find(Backdrop backdrop)
    {
        foreach (var still in stills)
        {
            if (still.Owner == backdrop)
            {
                return still;
            }
        }

        return null;
    }

    void Forget(Still? still)
    {
        if (still != null)
        {
            stills.Remove(still);
            still.Picture.Dispose();
        }
    }

    sealed record Still(Backdrop Owner, SKImage Picture, bool IsFinal)
    {
        public bool WasDrawn { get; set; }
    }
}

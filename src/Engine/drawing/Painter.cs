using SkiaSharp;

namespace Engine;

/// <summary>Draws the world's tree onto a surface, parents before children and siblings by their order.</summary>
public sealed partial class Painter : IDisposable
{
    // After a resize the old pixels are stretched until the window has kept its size this long.
    const int FramesUntilSettled = 15;
    const int MostPages = 40;
    const int MostPixelsPerUnitOnSmallPages = 60;

    internal static readonly SKColor Void = new(0xFF0C1C2E);

    readonly GRContext? gpu;
    readonly bool mayWait;
    readonly Batch batch = new();
    readonly Blur blur;
    readonly SKPaint plain = new();
    Atlas atlas = null!;
    Atlas letters = null!;
    SKSurface target = null!;
    Backdrop? hiddenBehind;
    Matrix3x2 matrix;
    Rect visible;
    int openClips;
    (int Width, int Height) lastSize;
    int framesOffSize;

    /// <param name="gpu">Null draws on the processor.</param>
    /// <param name="mayWait">Makes every picture at its best size on the spot, as a still picture wants it.</param>
    internal Painter(GRContext? gpu, bool mayWait)
    {
        this.gpu = gpu;
        this.mayWait = mayWait;
        blur = new Blur(gpu);
        StartAtlas();
    }

    /// <summary>The tint and alpha of the object being drawn, with those of its ancestors.</summary>
    public Color Color { get; private set; }

    /// <summary>The painter of the window, if there is one.</summary>
    internal static Painter? Shown { get; set; }

    internal PictureCache Pictures { get; private set; } = null!;
    internal GlyphCache Glyphs { get; private set; } = null!;

    /// <summary>Window pixels for one unit of the object being drawn, along the axis that it is stretched more on.</summary>
    internal float PixelsPerUnit =>
        MathF.Sqrt(
            Math.Max(matrix.M11 * matrix.M11 + matrix.M12 * matrix.M12, matrix.M21 * matrix.M21 + matrix.M22 * matrix.M22));

    SKCanvas Canvas => batch.Canvas;

    public bool IsVisible(Rect local) => local.Transform(matrix).Overlaps(visible);

    public void Dispose()
    {
        EndAtlas();
        blur.Dispose();
    }

    /// <summary>Takes in what other cores have made. Whoever loads waits for that, also behind other windows.</summary>
    internal void TakePictures() => Pictures.TakeFinished();

    internal void Paint(SKSurface surface, SceneObject root)
    {
        target = surface;
        batch.Canvas = surface.Canvas;
        FollowWindowSize();
        TakePictures();
        if (!mayWait)
        {
            atlas.KeepSparePage();
            letters.KeepSparePage();
        }

        if (rehearsal == Rehearsal.Due)
        {
            Rehearse();
        }

        hiddenBehind = blur.BeginFrame(keepsPictures: !mayWait);
        Canvas.Clear(Void);
        ClipToField();
        Visit(root, View.WorldToPixels, Color.White);
        batch.Flush();
        Canvas.RestoreToCount(1);
    }

    /// <summary>Blurs and dims everything drawn so far.</summary>
    internal void BlurBehind(Backdrop backdrop)
    {
        batch.Flush();
        blur.Draw(backdrop, target, Color.A);
    }

    /// <summary>Draws the children of the object being drawn, cut to a rectangle.</summary>
    internal void Clipped(SceneObject node, Rect area, float cornerRadius)
    {
        var before = visible;
        visible = visible.Intersect(area.Transform(matrix));
        if (!visible.IsEmpty)
        {
            batch.Flush();
            Canvas.Save();
            Canvas.SetMatrix(ToSkia(matrix));
            var rect = new SKRect(area.Left, area.Bottom, area.Right, area.Top);
            if (cornerRadius > 0)
            {
                using var rounded = new SKRoundRect(rect, cornerRadius);
                Canvas.ClipRoundRect(rounded, antialias: true);
            }
            else
            {
                Canvas.ClipRect(rect);
            }

            Canvas.ResetMatrix();
            Enclosed(node);
            Canvas.Restore();
        }

        visible = before;
    }

    /// <summary>Draws the children of the object being drawn only where the picture has ink.</summary>
    internal void Stencilled(SceneObject node, Art shape, Rect area)
    {
        var place = matrix;
        var color = Color;
        var pixels = area.Transform(matrix);
        var bounds = new SKRect(pixels.Left, pixels.Bottom, pixels.Right, pixels.Top);
        batch.Flush();
        Canvas.SaveLayer(bounds, null);
        Enclosed(node);
        using var keepInside = new SKPaint { BlendMode = SKBlendMode.DstIn };
        Canvas.SaveLayer(bounds, keepInside);
        matrix = place;
        Color = Color.White;
        Picture(shape, area);
        batch.Flush();
        Color = color;
        Canvas.Restore();
        Canvas.Restore();
    }

    internal void Children(SceneObject node)
    {
        var place = matrix;
        var color = Color;
        foreach (var child in node.Children.InDrawOrder())
        {
            if (child.Active)
            {
                Visit(child, place, color);
            }
        }
    }

    static SKMatrix ToSkia(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    void Visit(SceneObject node, in Matrix3x2 parentMatrix, in Color parentColor)
    {
        if (hiddenBehind?.IsUnder(node) == false)
        {
            return;
        }

        hiddenBehind = node == hiddenBehind ? null : hiddenBehind;
        var color = parentColor * node.Tint;
        Color = color with { A = color.A * node.Alpha };
        matrix = node.DrawMatrix * parentMatrix;
        if (Color.A < 1 / 255f || matrix.GetDeterminant() == 0)
        {
            return;
        }

        var widens = node.Wide && openClips == 0 && (View.Window != View.Field || View.HasFooter);
        if (widens)
        {
            batch.Flush();
            Canvas.Restore();
            visible = new Rect(0, 0, View.PixelWidth, View.PixelHeight);
            openClips++;
        }

        try
        {
            node.Draw(this);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, node);
        }

        node.DrawChildren(this);
        if (widens)
        {
            openClips--;
            batch.Flush();
            ClipToField();
        }
    }

    void Enclosed(SceneObject node)
    {
        openClips++;
        Children(node);
        openClips--;
        batch.Flush();
    }

    void ClipToField()
    {
        visible = View.Field.Transform(View.WorldToPixels);
        Canvas.Save();
        Canvas.ClipRect(new SKRect(visible.Left, visible.Bottom, visible.Right, visible.Top));
    }

    void FollowWindowSize()
    {
        var size = (View.PixelWidth, View.PixelHeight);
        framesOffSize = Pictures.FitsView ? 0 : size == lastSize ? framesOffSize + 1 : 1;
        lastSize = size;
        if (framesOffSize > (mayWait ? 0 : FramesUntilSettled) || atlas.PageCount + letters.PageCount > MostPages)
        {
            var preloaded = Pictures.Preloaded;
            EndAtlas();
            StartAtlas();
            Preload([.. preloaded], null).Forget();
        }
    }

    void StartAtlas()
    {
        var pageSide = mayWait || View.PixelsPerUnit <= MostPixelsPerUnitOnSmallPages ? 1024 : 2048;
        atlas = new Atlas(gpu, pageSide);
        letters = new Atlas(gpu, pageSide);
        rehearsal = Rehearsal.NotYet;
        Pictures = new PictureCache(atlas, View.PixelsPerUnit, mayWait);
        Glyphs = new GlyphCache(letters);
    }

    void EndAtlas()
    {
        Pictures.Dispose();
        atlas.Dispose();
        letters.Dispose();
    }
}

using SkiaSharp;

namespace Engine;

/// <summary>Takes pictures of the window's size on the processor, apart from what the window itself shows.</summary>
public sealed class StillCamera : IDisposable
{
    Painter? painter;

    public SKImage Take(SceneObject subject)
    {
        using var surface = Surfaces.Create(null, View.PixelWidth, View.PixelHeight);
        painter ??= new Painter(null, mayWait: true);

        // Labels take their final letters when they stand as they stood in the picture before.
        painter.Paint(surface, subject);
        painter.Paint(surface, subject);
        return surface.Snapshot();
    }

    public void Dispose() => painter?.Dispose();
}

using SkiaSharp;

namespace QuibBloom;

/// <summary>Takes a picture of the world on demand: the view's whole height, and as much across as the size asks for.</summary>
public sealed class RenderTextureCamera : Component
{
    /// <summary>Takes the window's size on waking.</summary>
    public bool useFullScreen;

    public int width = 256;
    public int height = 256;

    /// <summary>Makes a small picture smoother.</summary>
    public bool useMipMap;

    readonly StillCamera camera = new();

    public SKBitmap BuildTexture2D()
    {
        var texture = new SKBitmap(width, height);
        BuildTexture2D(ref texture);
        return texture;
    }

    public void BuildTexture2D(ref SKBitmap texture2d)
    {
        using var picture = camera.Take(World.Root);
        using var canvas = new SKCanvas(texture2d);
        var across = (float)height * picture.Width / picture.Height;
        var sampling = new SKSamplingOptions(SKFilterMode.Linear, useMipMap ? SKMipmapMode.Linear : SKMipmapMode.None);
        canvas.ClipRect(SKRect.Create(width, height));
        canvas.Clear();
        canvas.DrawImage(picture, SKRect.Create((width - across) / 2, 0, across, height), sampling);
    }

    /// <summary>Draws once with nothing in view, and keeps no picture.</summary>
    public void Clear() => camera.Take(new SceneObject()).Dispose();

    protected override void Awake()
    {
        if (useFullScreen)
        {
            (width, height) = (View.PixelWidth, View.PixelHeight);
        }
    }

    protected override void OnDestroy() => camera.Dispose();
}

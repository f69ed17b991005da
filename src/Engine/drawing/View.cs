namespace Engine;

/// <summary>
/// The camera: what part of the world the window shows. The playfield is always 11 units wide and at least 9:16 high;
/// what a window has left over beside it belongs to objects that are <see cref="SceneObject.Wide"/>.
/// </summary>
public static class View
{
    public const float Width = 11;
    public const float MinHeight = Width * 16 / 9;
    public const float MaxHeight = Width * 22 / 9;

    static View() => Resize(540, 960);

    public static event Action? Changed;

    public static int PixelWidth { get; private set; }
    public static int PixelHeight { get; private set; }
    public static float PixelsPerUnit { get; private set; }

    /// <summary>The playfield in world units, centred on the origin.</summary>
    public static Rect Field { get; private set; }

    /// <summary>The whole window in world units.</summary>
    public static Rect Window { get; private set; }

    /// <summary>The rows at the window's edges that a notch or a system bar hides.</summary>
    public static (int Top, int Bottom) CoveredPixels { get; internal set; }

    /// <summary>Window pixels to the inch, as far as the system's display scale tells; 0 without a window.</summary>
    public static float Dpi { get; internal set; }

    public static float Height => Field.Height;
    public static Vector2 Size => Field.Size;
    public static float Top => Field.Top;
    public static float Bottom => Field.Bottom;

    internal static Matrix3x2 WorldToPixels => new(PixelsPerUnit, 0, 0, -PixelsPerUnit, PixelWidth / 2f, PixelHeight / 2f);

    /// <summary>Window pixels count from the top left corner.</summary>
    public static Vector2 ToPixels(Vector2 world) => Vector2.Transform(world, WorldToPixels);

    public static Vector2 ToWorld(Vector2 pixel) =>
        new Vector2(pixel.X - PixelWidth / 2f, PixelHeight / 2f - pixel.Y) / PixelsPerUnit;

    internal static void Resize(int width, int height)
    {
        (PixelWidth, PixelHeight) = (Math.Max(width, 1), Math.Max(height, 1));
        PixelsPerUnit = Math.Min(PixelWidth / Width, PixelHeight / MinHeight);
        Window = Rect.Around(Vector2.Zero, new Vector2(PixelWidth, PixelHeight) / PixelsPerUnit);
        Field = Rect.Around(Vector2.Zero, new(Width, Math.Clamp(Window.Height, MinHeight, MaxHeight)));
        EngineLog.Guard(Changed);
    }
}

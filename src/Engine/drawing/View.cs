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

    /// <summary>The footer's share of the window's height.</summary>
    internal const float FooterShare = 0.05f;

    static Vector2 origin;

    static View() => Resize(540, 960);

    public static event Action? Changed;

    public static int PixelWidth { get; private set; }
    public static int PixelHeight { get; private set; }
    public static float PixelsPerUnit { get; private set; }

    /// <summary>The playfield in world units, centred on the origin.</summary>
    public static Rect Field { get; private set; }

    /// <summary>The whole window in world units, its <see cref="Footer"/> aside.</summary>
    public static Rect Window { get; private set; }

    /// <summary>A strip along the window's lower edge for which all else makes room. Without one it has no height.</summary>
    public static Rect Footer { get; private set; }

    /// <summary>Puts the footer at the window's upper edge instead.</summary>
    public static bool IsFooterOnTop
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Resize(PixelWidth, PixelHeight);
            }
        }
    }

    public static bool HasFooter
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Resize(PixelWidth, PixelHeight);
            }
        }
    }

    /// <summary>The rows at the window's edges that a notch or a system bar hides.</summary>
    public static (int Top, int Bottom) CoveredPixels { get; internal set; }

    /// <summary>Window pixels to the inch, as far as the system's display scale tells; 0 without a window.</summary>
    public static float Dpi { get; internal set; }

    public static float Height => Field.Height;
    public static Vector2 Size => Field.Size;
    public static float Top => Field.Top;
    public static float Bottom => Field.Bottom;

    internal static Matrix3x2 WorldToPixels => new(PixelsPerUnit, 0, 0, -PixelsPerUnit, origin.X, origin.Y);

    /// <summary>Window pixels count from the top left corner.</summary>
    public static Vector2 ToPixels(Vector2 world) => Vector2.Transform(world, WorldToPixels);

    public static Vector2 ToWorld(Vector2 pixel) => new Vector2(pixel.X - origin.X, origin.Y - pixel.Y) / PixelsPerUnit;

    internal static void Resize(int width, int height)
    {
        (PixelWidth, PixelHeight) = (Math.Max(width, 1), Math.Max(height, 1));
        var footer = HasFooter ? 2 * (int)(PixelHeight * FooterShare / 2) : 0;
        var room = new Vector2(PixelWidth, PixelHeight - footer);
        origin = room / 2 + new Vector2(0, IsFooterOnTop ? footer : 0);
        PixelsPerUnit = Math.Min(room.X / Width, room.Y / MinHeight);
        Window = Rect.Around(Vector2.Zero, room / PixelsPerUnit);
        Footer = IsFooterOnTop
            ? Window with { Bottom = Window.Top, Top = Window.Top + footer / PixelsPerUnit }
            : Window with { Bottom = Window.Bottom - footer / PixelsPerUnit, Top = Window.Bottom };
        Field = Rect.Around(Vector2.Zero, new(Width, Math.Clamp(Window.Height, MinHeight, MaxHeight)));
        EngineLog.Guard(Changed);
    }
}

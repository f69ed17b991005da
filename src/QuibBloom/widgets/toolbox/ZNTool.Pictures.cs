/*
 * Converts colours and makes or rewrites Skia bitmaps in memory, where the two extension methods
 * change the very bitmap they are called on.
 */
using SkiaSharp;

namespace VARovovi;

public static partial class ZNTool
{
    public static Vector2 GetScreenPixelSize() => new(View.PixelWidth, View.PixelHeight);

    /// <summary>From 0xAARRGGBB.</summary>
    public static Color UIntToColor(uint color) => Color.Hex((int)color, (color >> 24) / 255f);

    public static uint ColorToUInt(Color color) => (uint)(SKColor)new SKColorF(color.R, color.G, color.B, color.A);

    public static SKBitmap CreateDummyTexture(int width, int height, Color color)
    {
        // Unpremultiplied, so a see-through colour keeps its red, green and blue as given.
        var texture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        texture.Erase(ColorToUInt(color));
        return texture;
    }

    /// <summary>Tiles the pictures into this one, row by row from the top left. Cells left over become see-through.</summary>
    public static void MergeTexture2D(this SKBitmap whole, IReadOnlyList<SKBitmap> textures, int xCount, int yCount)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(textures.Count, xCount * yCount);
        // Whole division: 100 pixels in 3 columns give cells of 33, and the last pixel column
        // stays see-through.
        int cellWidth = whole.Width / xCount, cellHeight = whole.Height / yCount;
        var pixels = new SKColor[whole.Width * whole.Height];
        foreach (var (index, texture) in textures.Index())
        {
            var (row, column) = Math.DivRem(index, xCount);
            foreach (var at in Cells(cellWidth, cellHeight))
            {
                // Takes the nearest pixel without blending: in a cell 32 wide, pixel 10 reads
                // pixel 20 of a picture 64 wide.
                pixels[(row * cellHeight + at.Y) * whole.Width + column * cellWidth + at.X] =
                    texture.GetPixel(at.X * texture.Width / cellWidth, at.Y * texture.Height / cellHeight);
            }
        }

        whole.Pixels = pixels;
    }

    public static void ConvertToNonTransparent(this SKBitmap texture) =>
        texture.Pixels = Array.ConvertAll(texture.Pixels, pixel => pixel.WithAlpha(255));
}

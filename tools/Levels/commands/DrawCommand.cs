/*
 * Draws a sheet of boards into one PNG, up to ten in a row. The levels come from a function given
 * by the caller, so saved levels and fresh sketches share the same path. All levels are gathered
 * first, because the size of the surface depends on the tallest board of each row; then each board
 * is drawn with the canvas moved to its corner.
 */
using SkiaSharp;

namespace Levels;

/// <summary>Draws boards side by side with the game's own sprites.</summary>
static class DrawCommand
{
    const int Columns = 10;
    const float Cell = 17;
    const float Margin = 10;
    const float Caption = 22;
    const float BoardWidth = Coordinate.width * Cell;

    /// <summary>
    /// Needs at least one place. The function runs on several workers at once, whereas the drawing
    /// stays on this thread.
    /// </summary>
    public static int Run(List<Place> places, string file, Func<Place, Level> levelAt)
    {
        var lines = Workers.Map(places, place => (Place: place, Level: levelAt(place))).Chunk(Columns).ToList();
        var heights = lines.ConvertAll(line => Caption + Margin + line.Max(entry => HeightOf(entry.Level)));
        // Chunk fills every row but the last, so the first is the widest: 23 levels make rows of
        // 10, 10 and 3.
        var width = Margin + lines[0].Length * (BoardWidth + Margin);
        using var surface = SKSurface.Create(new SKImageInfo((int)width, (int)heights.Sum()));
        using var font = new SKFont(SKTypeface.FromFile(Path.Combine(Resources.Root, "fonts", "Baloo2_800ExtraBold.ttf")), 14);
        var canvas = surface.Canvas;
        canvas.Clear(new SKColor(0x14, 0x1c, 0x28));
        foreach (var (row, line) in lines.Index())
        {
            foreach (var (column, (place, level)) in line.Index())
            {
                canvas.Save();
                // The origin becomes the board's upper left corner. The caption is then drawn at a
                // negative height, in the strip left free above it.
                canvas.Translate(Margin + column * (BoardWidth + Margin), heights.Take(row).Sum() + Caption);
                DrawLevel(canvas, font, place, level);
                canvas.Restore();
            }
        }

        using var png = surface.Snapshot().Encode();
        File.WriteAllBytes(file, png.ToArray());
        return 0;
    }

    /// <summary>
    /// The lowest bubble has the greatest y. A board with bubbles in row 0 alone is one cell, 17
    /// pixels, high.
    /// </summary>
    static float HeightOf(Level level) => (level.bubbles.Max(bubble => bubble.y) * Coordinate.RowPitch + 1) * Cell;

    static void DrawLevel(SKCanvas canvas, SKFont font, Place place, Level level)
    {
        using var paint = new SKPaint { Color = level.isHardLevel ? SKColors.Salmon : SKColors.White };
        var caption = $"{place}  {level.clearCondition.GetMission()}  {level.clearCondition.moveCount} moves";
        canvas.DrawText(caption, 0, -5, SKTextAlign.Left, font, paint);
        paint.Color = new SKColor(0x22, 0x30, 0x42);
        canvas.DrawRect(0, 0, BoardWidth, HeightOf(level), paint);
        // No shot is played; the round is set up for its board, which gives the pieces with their
        // cells.
        var round = new Round(level.bubbles, level.clearCondition, level.boardCondition, seed: 0);
        foreach (var (cell, piece) in round.Board.Pieces())
        {
            var center = Board.Center(cell) * Cell;
            // The wolf's sprite spans three cells around its centre and so covers its neighbours,
            // which have no sprites of their own.
            var size = piece.Type == BubbleType.Wolf ? 3 * Cell : Cell;
            foreach (var sprite in SpritesOf(piece).Select(Load))
            {
                // Board centres count sideways from the middle and upwards, the canvas from the
                // left and downwards. A normal piece centred on (0, 0) gets its corner at half the
                // board's width less 8.5, and at height 0.
                var corner = new SKPoint(BoardWidth / 2 + center.X - size / 2, Cell / 2 - center.Y - size / 2);
                var scale = size / sprite.CullRect.Width;
                canvas.DrawPicture(sprite, SKMatrix.CreateScaleTranslation(scale, scale, corner.X, corner.Y));
            }
        }
    }

    static string[] SpritesOf(Piece piece)
    {
        // First would have nothing to give for a piece without colour, such as wood.
        var color = piece.Colors == ColorSet.None ? "" : Lower(piece.Colors.First());
        // Sprites are listed from the bottom up, so a mark or coat lies over its bubble. The arm
        // for two colours must stay first, or a two-coloured Normal piece would be drawn in one
        // colour. Wood with two layers gives "bubble-wood-0", with one layer "bubble-wood-1".
        return piece.Type switch
        {
            _ when piece.Colors.Count() == 2 => [$"duo-{color}-upper", $"duo-{Lower(piece.Colors.Last())}-lower"],
            BubbleType.Normal => [$"bubble-{color}"],
            BubbleType.Baby => [$"baby-{color}"],
            BubbleType.GhostEnable or BubbleType.GhostDisable => [$"bubble-{color}", "bubble-ghost"],
            BubbleType.Ice or BubbleType.Morph => [$"bubble-{color}", $"bubble-{Lower(piece.Type)}"],
            BubbleType.Plus or BubbleType.Minus or BubbleType.Paint => [$"bubble-{color}", $"mark-{Lower(piece.Type)}"],
            BubbleType.Wood => [$"bubble-wood-{2 - piece.Layers}"],
            BubbleType.SpikeEnable => ["bubble-spike"],
            BubbleType.SpikeDisable => ["bubble-spike-closed"],
            BubbleType.Carrot or BubbleType.Wolf => [Lower(piece.Type)],
            BubbleType.WolfNeighbor => [],
            _ => [$"bubble-{Lower(piece.Type)}"],
        };
    }

    /// <summary>
    /// Sprite names are built from the names of enum members, so renaming a member changes which
    /// sprite is looked up.
    /// </summary>
    static string Lower(Enum value) => value.ToString().ToLowerInvariant();

    static SKPicture Load(string name) => Art.Get(name)!.Picture;
}

namespace Levels;

/// <summary>Says whether a place of a panel holds a bubble.</summary>
delegate bool Outline(int side, int row);

/// <summary>The shapes that patterns are cut to.</summary>
static class Outlines
{
    public static readonly Outline Full = (_, _) => true;

    /// <summary>Those bodies that are whole in the middle, where a wolf needs room.</summary>
    public static readonly Outline[] Solid =
    [
        Full,
        // Hourglass, bead, tower, cross, notches in the walls.
        (side, row) => Math.Abs(side) <= 6 + Math.Abs(row),
        (side, row) => Math.Abs(side) <= 10 - Math.Abs(row) || Math.Abs(side) <= 5,
        (side, _) => Math.Abs(side) <= 7,
        (side, row) => Math.Abs(side) <= 5 || Math.Abs(row) <= 1,
        (side, row) => Patterns.Rings(Math.Abs(side) - 10, row) > 1,
    ];

    /// <summary>For a whole panel; rows count from its middle.</summary>
    public static readonly Outline[] Bodies =
    [
        .. Solid,
        // Ring, two windows, a lozenge of a window, a gate, three pillars.
        (side, row) => Patterns.Rings(side, row) > 1,
        (side, row) => Patterns.Rings(Math.Abs(side) - 6, row) > 1,
        (side, row) => Math.Abs(side) + Math.Abs(row) > 2 && Math.Abs(side) + Math.Abs(row) <= 12,
        (side, row) => Math.Abs(side) > 2 || row < -1,
        (side, row) => Math.Abs(side) is < 4 or > 5 || Math.Abs(row) > 2,
        // A saltire, a serpent.
        (side, row) => Math.Abs(Math.Abs(side) - 2 * Math.Abs(row)) <= 5,
        (side, row) => Math.Abs(side - Patterns.Fold(row + 9, 6) + 3) <= 7,
    ];

    /// <summary>For the lower edge of a board; rows count up from the last one.</summary>
    public static readonly Outline[] Hems =
    [
        // A point, a bowl, an arch, two points, three points, scallops.
        (side, row) => Math.Abs(side) <= 1 + 2 * row,
        (side, row) => Math.Abs(side) <= 4 + 2 * row,
        (side, row) => Math.Abs(side) >= 7 - 2 * row,
        (side, row) => Math.Abs(Math.Abs(side) - 5) <= 1 + row,
        (side, row) => Patterns.Fold(side, 4) <= 1 + row,
        (side, row) => Patterns.Fold(side, 3) <= 1 + row,
        (side, row) => Math.Abs(side) <= 2 + row,
    ];

    /// <summary>Figures of a few places around a panel's middle, of which only the right half is listed.</summary>
    public static readonly (int Side, int Row)[][] Figures =
    [
        [(0, 0), (6, 0)],
        [(6, 0)],
        [(4, 0)],
        [(0, 0), (8, 0)],
        [(0, 0), (4, -2)],
        [(0, 2), (4, 0), (8, -2)],
        [(0, -2), (0, 2), (4, 0)],
        [(3, -1), (7, 1)],
        [(0, -2), (6, 2)],
        [(0, 0), (6, -2), (6, 2)],
        [(5, -1), (0, 2)],
        [(2, -2), (2, 2)],
    ];

    public static List<Point> Place((int Side, int Row)[] figure, int middleRow) =>
        [.. figure.Select(spot => Canvas.At(spot.Side, middleRow + spot.Row))
            .SelectMany(cell => new[] { cell, Canvas.Mirror(cell) }).Distinct()];
}

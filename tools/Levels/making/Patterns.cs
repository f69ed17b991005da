namespace Levels;

/// <summary>Gives the number of an ink for a place: half cells sideways and rows down, both from the panel's middle.</summary>
delegate int Pattern(int side, int row);

/// <summary>Ways to lay a few colours in clear areas.</summary>
static class Patterns
{
    /// <summary>Rings around the middle: the hearts of the wolf's dens.</summary>
    public static readonly Pattern[] Concentric =
    [
        (side, row) => Rings(side, row),
        (side, row) => Rings(side, row) + (Math.Abs(side) > Math.Abs(row) ? 2 : 0),
        (side, row) => Rings(side, row) / 2 * 2 + Ray(side, row, 3),
        (side, row) => Ray(side, row, 6),
        (side, row) => (Math.Abs(side) + Math.Abs(row)) / 2,
        (side, row) => (Math.Abs(side) + Math.Abs(row)) / 4 + (row < 0 ? 2 : 0),
    ];

    public static readonly Pattern[] All =
    [
        .. Concentric,
        // Chevrons down and up, thin and broad.
        (side, row) => Down(row + Math.Abs(side), 2),
        (side, row) => Down(row - Math.Abs(side), 2),
        (side, row) => Down(row + Math.Abs(side), 4),
        (side, row) => Down(row - Math.Abs(side), 4),
        // Zigzags and waves.
        (side, row) => Down(row + Fold(side, 4), 4),
        (side, row) => Down(row + Fold(side, 5), 2),
        (side, row) => Down(2 * row + Fold(side, 6), 4),
        (side, row) => Down(2 * row - Fold(side, 3), 4),
        // Lozenges of four and of nine.
        (side, row) => Lozenge(side, row + 1, 4),
        (side, row) => Lozenge(side, row + 2, 6),
        (side, row) => Lozenge(side, row, 4) + 1,
        // Triangles.
        (side, row) => Down(row + Math.Abs(side), 6) + 2 * Down(row - Math.Abs(side), 6) + Down(row, 3),
        // Flowers, edge to edge and with a thread between them.
        (side, row) => Flower(side, row, 3, 3),
        (side, row) => Flower(side, row, 4, 4),
        // Bricks, columns, plaits.
        (side, row) => Down(row, 2) * 2 + (Math.Abs(side) + 3 * (Down(row, 2) & 1)) / 6,
        (side, row) => (Math.Abs(side) + 2) / 4 + 2 * Down(row + 2, 4),
        (side, row) => Down(Math.Abs(side) + Fold(row, 3), 4),
        (side, row) => Math.Abs(side) / 4 + Down(row + Fold(side, 4), 4),
        // Arches, a fan, a pair of eyes, a slant.
        (side, row) => Rings(side, row - 4),
        (side, row) => Rings(side, row + 4),
        (side, row) => Ray(side, row + 6, 12),
        (side, row) => Rings(Math.Abs(side) - 6, row),
        (side, row) => Down(row + side, 4) + 2 * Down(row + 2, 4),
    ];

    /// <summary>How many steps a place is from the middle.</summary>
    public static int Rings(int side, int row) => Math.Max(Math.Abs(row), (Math.Abs(side) + Math.Abs(row)) / 2);

    /// <summary>Runs from 0 up to the length and back, again and again.</summary>
    public static int Fold(int value, int length) => length - Math.Abs(Math.Abs(value) % (2 * length) - length);

    static int Down(int value, int step) => (int)Math.Floor(value / (double)step);

    static int Ray(int side, int row, int count) =>
        Math.Min(count - 1, (int)(Math.Atan2(Math.Abs(side) / 2.0, row * Coordinate.RowPitch) / Math.PI * count + 0.01));

    static int Lozenge(int side, int row, int size) =>
        Down(row + Math.Abs(side), size) + 2 * Down(row - Math.Abs(side), size);

    static int Flower(int side, int row, int across, int down)
    {
        var band = Down(row + 1, down);
        var shift = (band & 1) * across;
        var column = Down(Math.Abs(side) - shift + across, 2 * across);
        var isPetal = Rings(Math.Abs(side) - shift - column * 2 * across, row - band * down) <= 1;
        return isPetal ? 1 + ((column + 2 * band) % 3 + 3) % 3 : 0;
    }
}

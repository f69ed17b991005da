namespace Levels;

/// <summary>
/// A sort of board, without end: the number of an ink for a place, <see cref="Lattice.Cloud"/>, or null for a gap.
/// Places count half cells from the middle and rows up from the lower edge; both are even or both are odd.
/// </summary>
delegate int? Weave(int side, int up);

/// <summary>The arithmetic of weaves.</summary>
static class Lattice
{
    public const int Cloud = int.MaxValue;

    /// <summary>Lower edges: a point, a bowl, an arch, two points, three points, scallops.</summary>
    static readonly Func<int, int, bool>[] Hems =
    [
        (away, up) => away <= 1 + 2 * up,
        (away, up) => away <= 2 + up,
        (away, up) => away <= 4 + 2 * up,
        (away, up) => away >= 7 - 2 * up,
        (away, up) => away >= 6 - up,
        (away, up) => Math.Abs(away - 5) <= 1 + up,
        (away, up) => Fold(away, 4) <= up,
        (away, up) => Fold(away, 3) <= up,
    ];

    /// <summary>How many steps a place is from the middle.</summary>
    public static int Rings(int side, int up) => Math.Max(Math.Abs(up), (Math.Abs(side) + Math.Abs(up)) / 2);

    /// <summary>Runs from 0 up to the length and back, again and again.</summary>
    public static int Fold(int value, int length) => length - Math.Abs(Math.Abs(value) % (2 * length) - length);

    public static int Floor(int value, int step) => (int)Math.Floor(value / (double)step);

    public static int Mod(int value, int step) => value - step * Floor(value, step);

    /// <summary>The wedge of a half circle that a place lies in, from straight up.</summary>
    public static int Ray(int side, int up, int count) =>
        Math.Min(count - 1, (int)(Math.Atan2(Math.Abs(side) / 2.0, up * Coordinate.RowPitch) / Math.PI * count + 0.01));

    public static Weave Hemmed(Random random, Weave weave)
    {
        var hem = random.Pick(Hems);
        return (side, up) => hem(Math.Abs(side), up) ? weave(side, up) : null;
    }

    /// <summary>Repeats a motif, alike on both sides. Staggered, every other band is shifted by half a tile.</summary>
    public static Weave Tiled(Random random, int across, int high, bool isStaggered, Func<Tile, int?> motif)
    {
        var phase = across % 4 == 0 ? random.Next(2) : 0;
        return (side, up) =>
        {
            var band = up / high;
            var shift = ((isStaggered ? band : 0) + phase) % 2 * across / 2;
            var column = Floor(Math.Abs(side) - shift + across / 2, across);
            return motif(new Tile(Math.Abs(side) - shift - column * across, up % high, column, band));
        };
    }
}

/// <summary>A place within one repeat of a motif: from its middle line, outwards, and from its lowest row.</summary>
readonly record struct Tile(int Side, int Up, int Column, int Band)
{
    public int Away => Math.Abs(Side);

    /// <summary>Differs from that of the tiles around it.</summary>
    public int Ink => Column + 2 * Band + Band / 2;

    public int Rings(int middle) => Lattice.Rings(Side, Up - middle);
}

/*
 * Random measures are drawn while a weave is built, and the function returned then decides for
 * each place between an ink and a gap. Arcades, Honeycomb and Towers describe one tile and leave
 * the repeating to Tiled, while the others compute straight from side and row. Rows are taken to
 * start at 0, so plain division serves for them, but sums with a side in them can be negative and
 * need Floor and Mod.
 */
using static System.Math;
using static Levels.Lattice;

namespace Levels;

/// <summary>Weaves of open work, told apart by the shape of their gaps.</summary>
static class Frames
{
    public static Weave Garlands(Random random)
    {
        var length = random.Pick([5, 6, 8, 10]);
        var drift = random.Next(2);
        var pitch = random.Pick([10, 12]);
        return (side, up) =>
        {
            var along = Fold(Abs(side) + drift * length, length);
            var height = 2 * up - along;
            // A strand fills 6 of every 10 or 12 half rows, so it is three rows thick with two or
            // three rows open above it. Where the fold is highest, the second condition fills
            // those gaps too and ties the strands together.
            return height >= 0 && (height % pitch < 6 || (along >= length - 1 && height > 0))
                ? height / pitch + 2 * ((Abs(side) + 1) / 4)
                : null;
        };
    }

    public static Weave Gorge(Random random)
    {
        var bend = random.Next(3, 7);
        var drift = random.Next(12);
        var winds = random.Next(2) == 0;
        var size = random.Pick([4, 6]);
        return (side, up) =>
        {
            var sway = Fold(up + drift, bend);
            // The winding gap is centred on sway - bend / 2, so with bend 6 it swings from -3 to
            // 3. The other kind is alike on both sides and closes wherever sway is 0, which leaves
            // a bridge.
            var isGap = winds ? Abs(side - sway + bend / 2) <= 2 : Abs(side) < sway;
            return isGap ? null : Floor(up + Abs(side), size) + 2 * Floor(up - Abs(side), size);
        };
    }

    public static Weave Arcades(Random random)
    {
        var across = random.Pick([12, 16, 20]);
        var high = random.Pick([6, 8]);
        var span = across / 4 - random.Next(2);
        // With high 6 and span 3, the opening reaches 3, 3, 2 and 1 half cells out in rows 0 to 3.
        // The top two rows stay shut and carry the next band.
        return Tiled(random, across, high, random.Next(2) == 0, tile =>
            tile.Away <= span && tile.Up < high - 2 && tile.Up + tile.Away < high - 1 ? null : tile.Ink + tile.Up * 2 / high);
    }

    public static Weave Honeycomb(Random random)
    {
        var period = random.Next(4, 7);
        // Stays below the smallest period, 4, so that the remainder can always match it.
        var full = random.Next(4);
        return Tiled(random, 8, 4, isStaggered: true, tile =>
            tile.Rings(2) > 1 ? tile.Ink : (3 * tile.Column + tile.Band) % period == full ? tile.Ink + 1 : null);
    }

    public static Weave Scaffold(Random random)
    {
        var storey = random.Next(4, 7);
        var drift = random.Next(3);
        // Distances from the middle. Neighbours such as 0 and 1 belong together, because even rows
        // have only even sides and odd rows only odd ones.
        var posts = random.Pick<int[]>([[0, 1, 8, 9, 10], [4, 5, 6], [2, 3, 4, 9, 10], [0, 1, 6, 7, 8]]);
        return (side, up) => ((up + drift) % storey, (up + drift) / storey) switch
        {
            ( < 2, var floor) => floor + 2 * ((Abs(side) + 2) / 5),
            (_, var floor) => posts.Contains(Abs(side)) ? floor + 3 : null,
        };
    }

    public static Weave Floes(Random random)
    {
        var high = random.Next(4, 6);
        var reach = random.Next(2, 7);
        var first = random.Next(2);
        var length = random.Pick([4, 6]);
        return (side, up) =>
        {
            var floe = up / high;
            var along = (floe + first) % 2 == 0 ? side : -side;
            // A floe reaches in from one side and the next from the other. The last row of each is
            // a short bridge across the middle, which even the shortest reach, ending at 0 in its
            // first row, still meets.
            var isIce = up % high < high - 1 ? along <= reach - 2 + up % high : Abs(side) <= 4;
            return isIce ? Floor(along + up % high, length) + floe : null;
        };
    }

    public static Weave Castle(Random random) => random.Next(3) == 0 ? Ramparts(random) : Towers(random);

    static Weave Towers(Random random)
    {
        var high = random.Pick([6, 8]);
        var course = random.Next(2, 4);
        var width = random.Next(2, 4);
        // The last row of a band is a floor across all towers. Band * high + Up is the row on the
        // whole board again, so courses run on through the floors.
        return Tiled(random, width == 2 ? 8 : 12, high, isStaggered: false, tile =>
            tile.Up == high - 1 || tile.Away <= width - (tile.Up + tile.Band == 0 ? 1 : 0)
                ? (tile.Band * high + tile.Up) / course + 2 * tile.Column
                : null);
    }

    /// <summary>Broad walls with gates: a shaky hand fares better there than between towers.</summary>
    static Weave Ramparts(Random random)
    {
        var merlon = random.Pick([4, 6]);
        var high = random.Pick([6, 8]);
        var gate = random.Next(2, 5);
        var block = random.Pick([5, 6, 7]);
        // The order of the cases matters: battlement gaps in the two lowest rows, then gates, then
        // wall for all that is left. With high 6 and gate 2, a gate is 2, 1 and 0 half cells wide
        // to each side in courses 2, 3 and 4.
        return (side, up) => (up % high, up / high) switch
        {
            ( < 2, var floor) when Mod(Abs(side) + merlon / 2, 2 * merlon) >= merlon && floor == 0 => null,
            (var course, _) when course >= 2 && course < high - 1 && Abs(side) + Max(0, course - high + 4) <= gate => null,
            (var course, var floor) => floor + (course + 1) / 3 + 2 * (Abs(side) / block),
        };
    }

    public static Weave Rain(Random random)
    {
        var lean = random.Pick([-1, 1]);
        var pitch = random.Pick([6, 8]);
        var drift = 2 * random.Next(4);
        var tie = random.Next(6, 9);
        // Side and row are both even or both odd and drift is even, so across is always even. Mod
        // then gives only 0 or 2 below 4, which makes a strand two cells wide.
        return (side, up) => (lean * side + up + drift) is var across && (Mod(across, pitch) < 4 || up % tie == tie - 1)
            ? Floor(across, pitch) + 2 * (up / 3) + up / 6
            : null;
    }

    public static Weave Kelp(Random random)
    {
        var bend = random.Next(2, 5);
        var drift = 2 * random.Next(4);
        var pitch = random.Pick([6, 8]);
        var joint = random.Next(3, 5);
        // Every other strand starts two rows up, and the parity of joint says which. Each tenth
        // row is filled to hold the strands together.
        return (side, up) => (side + Fold(up, bend) + drift) is var across
            && up >= Mod(Floor(across, pitch) + joint, 2) * 2 && (Mod(across, pitch) < 4 || up % 10 == 9)
                ? 2 * Floor(across, pitch) + up / joint
                : null;
    }

    public static Weave Helix(Random random)
    {
        var turn = random.Next(5, 9);
        var drift = 2 * random.Next(7);
        var width = random.Next(2, 4);
        var joint = random.Next(2, 4);
        // Two mirrored strands swing between 0 and 8 half cells from the middle and cross every 2
        // * turn rows. Multiplying before dividing keeps the swing even: turn 5 gives 0, 1, 3, 4,
        // 6, 8.
        return (side, up) => Abs(Abs(side) - Fold(up + drift, turn) * 8 / turn) <= width + 1
            ? up / joint + (side > 0 ? 2 : 0)
            : null;
    }
}

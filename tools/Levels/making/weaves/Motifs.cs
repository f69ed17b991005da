/*
 * A motif sees one place within one repeat and answers with an ink or a gap; Tiled or Discs finds
 * the repeat that a board place belongs to. Tiled counts rows from the bottom of a tile, so motifs
 * there pass their middle row to Rings, while Discs counts from the centre and gives negative rows
 * below it. The switch arms are tried in order, and several rely on an earlier arm having taken a
 * place. Hulls alone does its own repeating.
 */
using static System.Math;
using static Levels.Lattice;

namespace Levels;

/// <summary>Weaves that repeat one thing.</summary>
static class Motifs
{
    /// <summary>The stalks take the first ink, the one that prevails.</summary>
    public static Weave Flowers(Random random)
    {
        var across = random.Pick([8, 8, 12]);
        // Only even values: an odd one would break the rule that side and row are both even or
        // both odd.
        var pace = random.Pick([0, 2, 4]);
        var hasTrellis = random.Next(2) == 0;
        var bed = Tiled(random, across, 6, isStaggered: false, tile => (tile.Rings(4), tile.Up) switch
        {
            (0, _) => 1 + Mod(tile.Ink + 1, 3),
            (1, _) => 1 + Mod(tile.Ink, 3),
            (_, 0) when hasTrellis && tile.Band % 2 == 1 && tile.Away > 1 => 1 + Mod(tile.Ink + 2, 3),
            (_, < 3) => tile.Away <= (tile.Up == 1 ? across / 4 : tile.Up) ? 0 : null,
            _ => null,
        });
        return (side, up) => bed(side, up + pace);
    }

    public static Weave Chains(Random random)
    {
        var across = random.Pick([12, 12, 12, 8]);
        var solid = random.Next(2);
        // A link is five rows tall but a tile only four, so the lowest row of the next link closes
        // it at the top. Inside lie seven cells, filled in every other link. The last arm joins
        // neighbours in odd bands, for which only tiles 12 wide have room.
        return Tiled(random, across, 4, isStaggered: false, tile => tile.Rings(2) switch
        {
            2 => tile.Ink + (tile.Side > 0 && tile.Column > 0 ? 2 : 0),
            < 2 => (tile.Band + tile.Column) % 2 == solid ? tile.Ink + 1 : null,
            _ => tile.Up == 2 && tile.Band % 2 == 1 ? tile.Ink : null,
        });
    }

    public static Weave Stalactites(Random random)
    {
        // Half the width and the height must both be even or both be odd, as in (10, 5). A
        // staggered band shifts by half a tile, and otherwise its places would fall between cells.
        var (across, high) = random.Pick([(8, 4), (8, 6), (12, 6), (10, 5), (12, 8)]);
        return Tiled(random, across, high, isStaggered: true, tile =>
            tile.Away <= tile.Up + (high > 5 ? 0 : 1) ? tile.Ink + tile.Up / 3 * (tile.Away < tile.Up - 2 ? 2 : 1) : null);
    }

    public static Weave Islands(Random random)
    {
        var (across, top) = random.Pick([(12, 4), (12, 5), (8, 3), (16, 5), (16, 4), (20, 5)]);
        var blunt = across > 12 ? 2 : 0;
        // Adding top % 2 makes the height even, to match the even shift of half a tile: a top of 5
        // gives 8 rows, two of them empty above the cloud.
        return Tiled(random, across, top + 2 + top % 2, isStaggered: true, tile =>
            tile.Up == top ? (tile.Away <= (blunt > 0 ? 3 : 2) ? Cloud : null)
            : tile.Up < top && tile.Away <= tile.Up + blunt ? tile.Ink + tile.Up / 2 + (tile.Away > 3 ? 2 : 0)
            : null);
    }

    public static Weave Orbs(Random random)
    {
        var rays = random.Next(2, 4);
        return Discs(random, smallest: 3, random.Pick([-4, -2, 0, 2, 4]), (disc, radius) => Rings(disc.Side, disc.Up) switch
        {
            var ring when ring == radius => disc.Band + 2 * Ray(disc.Side, disc.Up, rays),
            var ring when ring == radius - 1 => disc.Band + (disc.Side > 0 ? 1 : 3),
            var ring => ring < radius ? disc.Band + 2 * (ring / 2) : null,
        });
    }

    public static Weave Fruit(Random random)
    {
        var (across, radius) = random.Pick([(8, 1), (8, 1), (12, 2), (12, 2)]);
        // The second value is 0 on the skin, positive inside and negative outside. Rows 5 and 4
        // come first, so that the branch and the stem replace the skin at the top of a fruit of
        // radius 2.
        return Tiled(random, across, 6, isStaggered: random.Next(3) > 0, tile => (tile.Up, radius - tile.Rings(2)) switch
        {
            (5, _) => tile.Ink + (tile.Away > 2 ? 3 : 1),
            (4, _) => tile.Away == 0 || tile.Away == across / 2 ? tile.Ink + 1 : null,
            (_, 0) => tile.Ink,
            (_, > 0) => tile.Ink + (radius > 1 ? 2 : 0),
            (0, _) => tile.Band > 0 && radius == 1 ? tile.Ink + 2 : null,
            _ => null,
        });
    }

    public static Weave Hulls(Random random)
    {
        var planks = random.Next(3, 5);
        var mast = random.Next(2, 5);
        var keel = random.Next(1, 5);
        // The hull widens by two half cells to each side with every plank: keel 1 gives 2, 4, 6.
        // The mast and the two outer posts then carry the next ship.
        return (side, up) => (up % (planks + mast), up / (planks + mast)) switch
        {
            (var plank, var ship) when plank < planks =>
                Abs(side) <= keel + 2 * plank + 1 ? ship + plank / 2 + (Abs(side) > 4 ? 2 : 0) : null,
            (_, var ship) => Abs(side) <= 1 ? ship + 3 : Abs(side) is >= 4 and <= 6 ? ship + 2 : null,
        };
    }

    public static Weave Gears(Random random)
    {
        var spokes = random.Next(3, 6);
        var hasAxle = random.Next(2) == 0;
        // Smallest 4 makes every radius 4, so ring 5 lies outside the disc and holds only the
        // teeth. Ring 2 is open but for two cells that join hub and rim.
        return Discs(random, smallest: 4, sway: 0, (disc, _) => Rings(disc.Side, disc.Up) switch
        {
            5 => Abs(disc.Up) is 0 or 3 ? disc.Band + Ray(disc.Side, disc.Up, spokes) : null,
            3 or 4 => disc.Band + Ray(disc.Side, disc.Up, spokes),
            2 => (hasAxle ? disc.Up : disc.Side) == 0 ? disc.Band + 3 : null,
            < 2 => disc.Band + 2,
            _ => null,
        });
    }

    /// <summary>Large hexagons, one on another and swaying from side to side. Their places count from their middles.</summary>
    static Weave Discs(Random random, int smallest, int sway, Func<Tile, int, int?> motif)
    {
        // Drawn up front, so that asking for a place draws nothing. Eight discs cover the rows up
        // to 48 at least, which is the case when all have radius 3.
        var radii = Enumerable.Range(0, 8).Select(_ => random.Next(smallest, 5)).ToArray();
        return (side, up) =>
        {
            var disc = 0;
            var middle = radii[0];
            while (up > middle + radii[disc])
            {
                // Each shares a row with the next, unless that would put its middle between two cells.
                middle += (radii[disc] + radii[++disc] + 1) & ~1;
            }

            // A disc is 2 * radius half cells wide to each side, so this keeps it within 10 of the
            // middle.
            var room = 10 - 2 * radii[disc];
            var center = Clamp(disc % 2 == 0 ? sway : -sway, -room, room);
            // In an odd row a centre must be odd too. A sway of 4 becomes 3 and -4 becomes -3,
            // both inwards, while 0 becomes 1.
            center -= (middle & 1) * (center > 0 ? 1 : -1);
            return motif(new Tile(side - center, up - middle, 0, disc), radii[disc]);
        };
    }
}

/*
 * Each method draws its measures from the random source once and returns a function that only
 * computes, so a place gives the same ink however often it is asked. The weaves work on the
 * distance from the middle, which makes both halves alike. Some go through Hemmed, which draws
 * last and cuts a shaped lower edge.
 */
using static System.Math;
using static Levels.Lattice;

namespace Levels;

/// <summary>Weaves that are closed cloth, told apart by their pattern and their edge.</summary>
static class Fabrics
{
    public static Weave Bricks(Random random)
    {
        var length = random.Pick([4, 6, 8]);
        var high = random.Pick([2, 2, 3]);
        var window = random.Next(3);
        return (side, up) =>
        {
            var course = up / high;
            var brick = (Abs(side) + length / 2 * (course & 1)) / length;
            // Every third course loses alternate bricks, and the lost ones swap each time: with
            // window 1, course 1 drops the even bricks and course 4 the odd ones.
            return course % 3 == window && (brick & 1) == (course / 3 & 1) ? null : brick + 2 * course;
        };
    }

    public static Weave Firs(Random random)
    {
        var tier = random.Next(4, 8);
        var trunk = 2 * random.Next(3);
        var split = random.Pick([3, 5, 7]);
        // Above the trunk, a tier of 4 narrows through 10, 8, 6 and 4 half cells, then starts wide
        // again.
        return (side, up) => up < trunk ? (Abs(side) <= 2 ? 3 : null)
            : Abs(side) > 10 - (up - trunk) % tier * 8 / tier ? null
            : (up + Abs(side)) / 4 + (Abs(side) > split ? 2 : 0);
    }

    public static Weave Waves(Random random)
    {
        var length = random.Next(5, 9);
        var trough = random.Next(2);
        var crest = random.Pick([3, 5, 7]);
        // Floor takes heights just below zero to -1, a gap. Plain division would make them wave 0
        // and blur the zigzag edge.
        return (side, up) => Floor(2 * up - Fold(Abs(side) + trough * length, length), 4) is var wave and >= 0
            ? wave + (Abs(side) > crest && wave % 3 > 0 ? 2 : 0)
            : null;
    }

    public static Weave Lozenges(Random random)
    {
        var size = random.Pick([4, 4, 6]);
        var lift = 2 * random.Next(3);
        var holes = random.Next(2, 5);
        return Hemmed(random, (side, up) =>
        {
            var outward = Floor(up + lift + Abs(side), size);
            var inward = Floor(up + lift - Abs(side), size);
            // Both diagonals agree only in lozenges on the middle line, so holes open nowhere
            // else.
            return outward == inward && outward % holes == 1 ? null : outward + 2 * inward;
        });
    }

    public static Weave Cone(Random random)
    {
        var high = random.Pick([8, 10, 12, 14]);
        var rays = random.Pick([10, 14, 18]);
        var stratum = random.Next(3, 6);
        // The rays meet three rows above the cone's top row, so the row handed to Ray is always
        // negative.
        return Hemmed(random, (side, up) => Abs(side) > 11 - up % high * 9 / high ? null
            : Ray(side, up % high - high - 2, rays) + 2 * (up / stratum));
    }

    /// <summary>Stripes so thin that a splash of paint reaches into the next.</summary>
    public static Weave Streamers(Random random)
    {
        var length = random.Pick([4, 5, 6, 10]);
        var lean = random.Pick([-1, 1]);
        var width = random.Pick([7, 8, 10]);
        return Hemmed(random, (side, up) => Abs(side) > width + Fold(up, 3) ? null : Floor(up + lean * Fold(side, length), 2));
    }
}

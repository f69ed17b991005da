using static System.Math;
using static Levels.Lattice;

namespace Levels;

/// <summary>Weaves that are closed cloth, told apart by their pattern and their edge.</summary>
static class Fabrics
{
    public static Weave Bricks(Random random)
    {
        var (length, high, window) = (random.Pick([4, 6, 8]), random.Pick([2, 2, 3]), random.Next(3));
        return (side, up) =>
        {
            var course = up / high;
            var brick = (Abs(side) + length / 2 * (course & 1)) / length;
            return course % 3 == window && (brick & 1) == (course / 3 & 1) ? null : brick + 2 * course;
        };
    }

    public static Weave Firs(Random random)
    {
        var (tier, trunk, split) = (random.Next(4, 8), 2 * random.Next(3), random.Pick([3, 5, 7]));
        return (side, up) => up < trunk ? (Abs(side) <= 2 ? 3 : null)
            : Abs(side) > 10 - (up - trunk) % tier * 8 / tier ? null
            : (up + Abs(side)) / 4 + (Abs(side) > split ? 2 : 0);
    }

    public static Weave Waves(Random random)
    {
        var (length, trough, crest) = (random.Next(5, 9), random.Next(2), random.Pick([3, 5, 7]));
        return (side, up) => Floor(2 * up - Fold(Abs(side) + trough * length, length), 4) is var wave and >= 0
            ? wave + (Abs(side) > crest && wave % 3 > 0 ? 2 : 0)
            : null;
    }

    public static Weave Lozenges(Random random)
    {
        var (size, lift, holes) = (random.Pick([4, 4, 6]), 2 * random.Next(3), random.Next(2, 5));
        return Hemmed(random, (side, up) =>
        {
            var (outward, inward) = (Floor(up + lift + Abs(side), size), Floor(up + lift - Abs(side), size));
            return outward == inward && outward % holes == 1 ? null : outward + 2 * inward;
        });
    }

    public static Weave Cone(Random random)
    {
        var (high, rays, stratum) = (random.Pick([8, 10, 12, 14]), random.Pick([10, 14, 18]), random.Next(3, 6));
        return Hemmed(random, (side, up) => Abs(side) > 11 - up % high * 9 / high ? null
            : Ray(side, up % high - high - 2, rays) + 2 * (up / stratum));
    }

    /// <summary>Stripes so thin that a splash of paint reaches into the next.</summary>
    public static Weave Streamers(Random random)
    {
        var (length, lean, width) = (random.Pick([4, 5, 6, 10]), random.Pick([-1, 1]), random.Pick([7, 8, 10]));
        return Hemmed(random, (side, up) => Abs(side) > width + Fold(up, 3) ? null : Floor(up + lean * Fold(side, length), 2));
    }
}

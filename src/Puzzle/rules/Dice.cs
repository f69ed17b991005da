namespace Puzzle;

/// <summary>Seeded chance (SplitMix64). A value, so that copying a game copies its future too.</summary>
public struct Dice(int seed)
{
    ulong state = (ulong)seed;

    /// <summary>From 0 up to, but not including, <paramref name="count"/>.</summary>
    public int Next(int count) => (int)((NextBits() >> 32) * (ulong)count >> 32);

    /// <summary>From 0 up to, but not including, 1.</summary>
    public float NextFloat() => (NextBits() >> 40) / (float)(1 << 24);

    /// <summary>Bell-shaped around 0 with a deviation of 1.</summary>
    public float NextBell() => (NextFloat() + NextFloat() + NextFloat() - 1.5f) * 2;

    /// <summary>One colour of a set that is not empty.</summary>
    public ColorSet Pick(ColorSet colors)
    {
        var bits = (uint)colors;
        for (var skip = Next(colors.Count()); skip > 0; skip--)
        {
            bits &= bits - 1;
        }

        return (ColorSet)(1 << BitOperations.TrailingZeroCount(bits));
    }

    ulong NextBits()
    {
        var z = state += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
}

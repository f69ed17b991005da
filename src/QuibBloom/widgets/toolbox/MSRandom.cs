namespace Zintra;

/// <summary>A linear congruential generator whose numbers, 0 to 32767, are the same on every device for the same seed.</summary>
public sealed class MSRandom(long seed)
{
    /// <summary>Seeded with the present second.</summary>
    public MSRandom() : this(Time.Clock.GetUtcNow().ToUnixTimeSeconds())
    {
    }

    public int Next() => RandomTable();

    /// <summary>Below <paramref name="max"/>; 0 means no bound.</summary>
    public int Next(int max) => max == 0 ? Next() : Next() % max;

    public int Next(int min, int max)
    {
        Debugger.Assert(max >= min, "Zintra.MSRandom - Min can not be larget than the Max.");
        return min + Next(max - min);
    }

    internal static int Step(ref long state)
    {
        state = unchecked(state * 214013 + 2531011);
        return (int)(state >> 16) & 0x7FFF;
    }

    int RandomTable() => Step(ref seed);
}

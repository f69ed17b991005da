using System.Text;

namespace VARovovi;

/// <summary>A toolbox: chance that can be made repeatable, the device's bucket, outline meshes, pictures and colours.</summary>
public static partial class ZNTool
{
    static int seed;

    /// <summary>Setting it makes <see cref="Rand"/> repeatable until <see cref="UseSeed"/> is cleared.</summary>
    public static int Seed
    {
        get => seed;
        set
        {
            seed = value;
            UseSeed = true;
        }
    }

    public static bool UseSeed { get; set; }

    /// <summary>From <paramref name="min"/> up to, not including, <paramref name="max"/>.</summary>
    public static int Rand(int min, int max)
    {
        if (!UseSeed)
        {
            return Chance.Range(min, max);
        }

        Debugger.Assert(max >= min, "ZNTool.Rand - Min can not be larger than the Max.");
        return max == min ? max : min + MS_Rand(ref seed) % (max - min);
    }

    public static int MS_Rand(ref int state)
    {
        long wide = state;
        var value = MSRandom.Step(ref wide);
        state = unchecked((int)wide);
        return value;
    }

    /// <summary>Visits the indices, both ends included, in random order until the action answers false.</summary>
    public static void ExecuteForEachRandomIndex(int beginIndex, int endIndex, Func<int, bool> action)
    {
        Debugger.Assert(
            endIndex >= beginIndex && beginIndex >= 0,
            "ExecuteOfEachRandomIndex - Index bigger than zero. Begin index bigger than end index.");
        var indices = Enumerable.Range(beginIndex, Math.Max(endIndex - beginIndex + 1, 0)).ToArray();
        Chance.Source.Shuffle(indices);
        foreach (var index in indices)
        {
            if (!action(index))
            {
                return;
            }
        }
    }

    /// <summary>One of <paramref name="max"/> buckets, always the same one on this device.</summary>
    public static int GetUniqueIndex(int max)
    {
        var sum = Encoding.ASCII.GetBytes(Profile.VID).Sum(code => code);
        return max == 0 ? sum : sum % max;
    }
}

namespace QorvModule.Utility;

/// <summary>Normally distributed numbers.</summary>
public static class GaussianRandom
{
    public const int RandomTryCount = 500;

    public static Random Rand => Chance.Source;

    public static double NextNormal()
    {
        var radius = Math.Sqrt(-2 * Math.Log(1 - Rand.NextDouble()));
        return radius * Math.Sin(Math.Tau * (1 - Rand.NextDouble()));
    }

    public static double Next(double mean, double stdDeviation) => NextNormal() * stdDeviation + mean;

    /// <summary>A draw strictly between the bounds, or the mean when none of many lands there.</summary>
    public static double NextClamped(double mean, double stdDeviation, double min, double max)
    {
        for (var i = 0; i < RandomTryCount; i++)
        {
            var draw = Next(mean, stdDeviation);
            if (min < draw && draw < max)
            {
                return draw;
            }
        }

        return mean;
    }
}

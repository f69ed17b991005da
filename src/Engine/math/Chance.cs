namespace Engine;

/// <summary>The run's generator of chance. The host seeds it, so a test can repeat a whole session.</summary>
public static class Chance
{
    public static Random Source { get; set; } = new();

    /// <summary>From 0 up to, not including, 1.</summary>
    public static float Value => Source.NextSingle();

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>
    /// From <paramref name="min"/> up to, not including, <paramref name="max"/>; an empty range gives its start.
    /// </summary>
    public static int Range(int min, int max) => max > min ? Source.Next(min, max) : min;
}

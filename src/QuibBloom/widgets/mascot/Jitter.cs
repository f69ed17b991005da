namespace QuibBloom;

/// <summary>Chance that is only for the eye and the ear, kept apart so that it never changes what a seeded run plays.</summary>
internal static class Jitter
{
    static readonly Random random = new(1);

    public static float Between(float min, float max) => float.Lerp(min, max, random.NextSingle());

    public static float Around(float reach) => Between(-reach, reach);

    public static int Below(int count) => random.Next(count);
}

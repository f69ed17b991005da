namespace Puzzle;

/// <summary>What <see cref="Bubble.c"/> holds beyond a single colour.</summary>
public static class ColorCode
{
    public const int Count = 6;

    /// <summary>Drawn among the level's colours when the level starts.</summary>
    public const int Random = 99;

    public static int Pair(int a, int b) => Math.Max(a, b) * 10 + Math.Min(a, b);

    public static bool IsSingle(int code) => code is >= 0 and < Count;

    public static bool IsPair(int code) => code / 10 is > 0 and < Count && code % 10 < code / 10;
}

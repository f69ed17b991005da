/*
 * Loads the pay table once, on first use, from the JSON embedded in the assembly, and computes
 * scores from it in whole numbers. Turn.Remove takes Popped or Fallen for each piece, and
 * Outcome.Finish takes MoveBonus.
 */
using System.Collections.Frozen;
using System.Text.Json;

namespace Puzzle;

/// <summary>What things pay, from <c>assets/settings/BubbleScore.json</c>.</summary>
public static class BubbleScore
{
    static readonly FrozenDictionary<BubbleType, int> Match;
    static readonly int FallFactor;
    static readonly int StreakStepPercent;

    static BubbleScore()
    {
        using var stream = typeof(BubbleScore).Assembly.GetManifestResourceStream("BubbleScore.json")!;
        using var document = JsonDocument.Parse(stream);
        var root = document.RootElement;
        // Each BubbleType needs an entry under "match", named exactly like it; a missing one
        // throws and makes the whole class unusable.
        Match = Enum.GetValues<BubbleType>()
            .ToFrozenDictionary(type => type, type => root.GetProperty("match").GetProperty(type.ToString()).GetInt32());
        FallFactor = root.GetProperty("fallFactor").GetInt32();
        StreakStepPercent = root.GetProperty("streakStepPercent").GetInt32();
        MoveBonus = root.GetProperty("moveBonus").GetInt32();
    }

    /// <summary>Paid for each move left at a clear.</summary>
    public static int MoveBonus { get; }

    public static int GetMatchScore(BubbleType type) => Match[type];

    public static int GetOneStarScore(IEnumerable<Bubble> layout) => layout.Sum(bubble => GetMatchScore((BubbleType)bubble.t));

    /// <summary>
    /// Multiplied before dividing, then rounded down: 5 points at streak 1 and 10 percent a step
    /// give 550 / 100 = 5. Fallen multiplies this rounded result, so a factor of 2 pays 10, not 11.
    /// </summary>
    internal static int Popped(BubbleType type, int streak) => Match[type] * (100 + streak * StreakStepPercent) / 100;

    internal static int Fallen(BubbleType type, int streak) => Popped(type, streak) * FallFactor;
}

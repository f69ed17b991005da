using static Puzzle.BubbleType;

namespace Levels;

/// <summary>What the player meets on which level.</summary>
static class Curriculum
{
    public const int HandMade = 20;
    public const int EventLength = 10;

    /// <summary>The event opens after this level, so it holds nothing that is taught later.</summary>
    public const int EventOpensAt = 60;

    public const int NewColorsAt = 191;

    /// <summary>Bubbles of two set colours behave like a Duo, so they follow its lesson.</summary>
    public const int PairsAt = 613;

    /// <summary>
    /// Early boards are mostly their own mirror image. These lean to one side, so that it matters off which wall one shoots.
    /// </summary>
    public static readonly int[] Leaning = [25, 33, 40, 45, 50, 75, 78, 86, 90, 99];

    /// <summary>The levels with a hint: the kind it brings, and the cell it points at.</summary>
    public static readonly Lesson[] Lessons =
    [
        new(11, Metal, new(5, 12)),
        new(13, Fire, new(5, 14)),
        new(16, Firecracker, new(4, 25)),
        new(18, Lightning, new(5, 17)),
        new(21, Normal),
        new(31, Ice, new(3, 11), Happening.Thawed),
        new(41, Rainbow, Shows: Happening.Matched, HasHint: false),
        new(51, Plus, Shows: Happening.MovesChanged, HasHint: false),
        new(71, Spike, new(5, 19), Happening.Pricked),
        new(131, Morph, new(5, 20), Happening.Turned),
        new(NewColorsAt, Normal, new(4, 17), Happening.Matched),
        new(221, GhostEnable),
        new(281, Cloud, Shows: Happening.Broken),
        new(341, Wood, new(5, 21), Happening.Chipped),
        new(401, SpikeEnable, new(5, 26), Happening.Pricked),
        new(521, Minus, new(5, 18), Happening.MovesChanged),
        new(611, Duo, new(5, 24), Happening.Peeled),
        new(641, Paint, new(5, 28), Happening.Repainted),
    ];

    /// <summary>The kind under which a piece is taught. Normal stands for two set colours; a plain bubble has none.</summary>
    public static BubbleType? KindOf(Piece piece) => piece.Type switch
    {
        Normal when piece.Colors.Count() < 2 => null,
        GhostDisable => GhostEnable,
        SpikeDisable => SpikeEnable,
        var type => type,
    };

    public static int EpisodeLength(int episode) => episode switch
    {
        < 5 => 10,
        5 => 20,
        _ => 30,
    };
}

/// <summary>The first level of a kind; Normal stands for a lesson about something else.</summary>
/// <param name="Shows">What the first shot must be able to bring about, at that cell if there is one.</param>
sealed record Lesson(int Number, BubbleType Kind, Point? Cell = null, Happening? Shows = null, bool HasHint = true);

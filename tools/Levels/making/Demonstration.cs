namespace Levels;

/// <summary>Sees to it that a lesson can be tried at once.</summary>
static class Demonstration
{
    const float AimStep = 0.02f;
    const int Seeds = 8;

    /// <summary>Gives the level a first bubble that has a match and can show the lesson. False when there is none.</summary>
    public static bool Arrange(Level level, Lesson lesson) => level.boardCondition.color!.Any(color =>
    {
        level.boardCondition.startColor = [color];
        return Enumerable.Range(0, Seeds).All(seed =>
        {
            var round = new Round(level.bubbles, level.clearCondition, level.boardCondition, seed);
            var turns = Enumerable.Range(0, (int)(2 * Rules.MaxAngle / AimStep)).Select(step => step * AimStep - Rules.MaxAngle)
                .Where(angle => round.Trace(angle).Bounces == 0).Select(angle => round.Copy().Shoot(angle)).ToList();
            return (lesson.Cell is not { } cell || IsNew(round.Board[cell], lesson)) && turns.Exists(turn => turn.IsGood)
                && turns.Where(turn => lesson.Kind != BubbleType.Rainbow || NeedsRainbow(turn))
                    .SelectMany(turn => turn.Events).Any(happened => happened.What == lesson.Shows
                        && (lesson.Cell == null || happened.Cell == lesson.Cell || happened.Source == lesson.Cell));
        });
    });

    /// <summary>Without it there would have been no match.</summary>
    static bool NeedsRainbow(Turn turn) => turn.Events.Count(happened =>
        happened is { What: Happening.Matched, Piece.Type: not BubbleType.Rainbow }) < Rules.MatchSize;

    static bool IsNew(Piece piece, Lesson lesson) =>
        lesson.Kind == BubbleType.Normal ? piece.Colors >= ColorSet.Purple : Curriculum.KindOf(piece) == lesson.Kind;
}

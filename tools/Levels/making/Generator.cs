namespace Levels;

/// <summary>
/// Makes the level for a place: drafts boards until one plays as the place asks. The same place gives the same level.
/// </summary>
static class Generator
{
    const int MostAttempts = 3000;
    const int MostStretch = 12;

    const string Repeats = "looks like another";

    /// <summary>None when no draft will do; the reasons are then printed. Tuning the outcome again changes nothing.</summary>
    /// <param name="isNew">Tells a board that the levels around this one do not have.</param>
    public static Level? Make(LevelPlan plan, Predicate<Level> isNew)
    {
        var level = plan.IsHandMade
            ? HandMade.Read(plan.Place)
            : FirstDraft(plan, draft => isNew(draft) ? Audition.FindFault(draft, plan) : Repeats);
        return level == null ? null : Calibration.Tune(level, plan);
    }

    /// <summary>The first draft that is sound and looks right, unplayed.</summary>
    public static Level Sketch(LevelPlan plan) => plan.IsHandMade
        ? HandMade.Read(plan.Place)
        : FirstDraft(plan, _ => null) ?? throw new LevelDataException($"Level {plan.Place} has no sound draft.");

    /// <summary>A level whose mission and colours follow from its layout. Moves and stars are still to be measured.</summary>
    public static Level Assemble(Bubble[] layout)
    {
        int Count(BubbleType type) => layout.Count(bubble => bubble.t == (int)type);
        var babies = Count(BubbleType.Baby);
        var carrots = Count(BubbleType.Carrot);
        var wolves = Count(BubbleType.Wolf);
        var colors = layout.Select(bubble => Piece.From(bubble).Colors).Where(set => set != ColorSet.None)
            .SelectMany(set => new[] { (int)set.First(), (int)set.Last() });
        return new Level
        {
            bubbles = layout,
            clearCondition = new ClearCondition
            {
                isAllBurst = babies + carrots + wolves == 0,
                isGetBaby = babies > 0,
                getBabyCount = babies,
                isKillWolf = wolves > 0,
                wolfTurn = wolves * 5,
                wolfBubbleCount = wolves * 2,
                isGetCarrot = carrots > 0,
                getCarrotCount = carrots,
                carrotTotalCount = carrots,
            },
            boardCondition = new BoardCondition
            {
                color = [.. colors.Distinct().Order()],
                starScore = new int[LevelTool.MaxStars],
            },
        };
    }

    static Level? FirstDraft(LevelPlan plan, Func<Level, string?> findFault)
    {
        List<string> faults = [];
        var stretch = 0;
        var repeats = 0;
        for (var attempt = 0; attempt < MostAttempts; attempt++)
        {
            var level = new Draft(plan, attempt, stretch, repeats).Make();
            var fault = level == null ? "is untidy or has no room"
                : LevelCheck.Problems(level) is not [] || level.clearCondition.GetMission() != plan.Mission ? "is unsound"
                : plan.Lesson is { Shows: not null } lesson && !Demonstration.Arrange(level, lesson) ? "hides its lesson"
                : plan.Leans && new Outline(level).IsMirrored ? "does not lean"
                : findFault(level);
            if (fault == null)
            {
                return level;
            }

            faults.Add(fault);
            repeats += fault == Repeats ? 1 : 0;
            stretch += fault switch { Audition.TooShort => 1, Audition.TooLong => -1, _ => 0 };
            stretch = Math.Clamp(stretch, -MostStretch, MostStretch);
        }

        var reasons = faults.CountBy(fault => fault).Select(reason => $"{reason.Value} × {reason.Key}");
        Console.Error.WriteLine($"No draft will do for level {plan.Place}: {string.Join(", ", reasons)}.");
        return null;
    }
}

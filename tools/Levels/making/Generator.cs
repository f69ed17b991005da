namespace Levels;

/// <summary>
/// Makes the level for a place: drafts boards until one plays as the place asks. The same place gives the same level.
/// </summary>
static class Generator
{
    const int MostAttempts = 5000;

    /// <summary>How far the win rate may lie from the one aimed at.</summary>
    const double Slack = 0.025;

    /// <summary>With a greater share of its bubbles in areas below such a size, a board looks like noise.</summary>
    static readonly (int Size, double Share)[] MostSpecks = [(Rules.MatchSize, 0.12), (5, 0.28)];

    static readonly List<(string Name, string[] Lines)> HandMade = Designs.Read("handmade.txt");

    public static Level Make(LevelPlan plan)
    {
        if (plan.IsHandMade)
        {
            return Calibration.Tune(ReadHandMade(plan.Place), plan);
        }

        var (fewest, most) = plan.IsGentle ? (20, 48) : (19 + (int)(4 * plan.Progress), 32 + (int)(10 * plan.Progress));
        for (var attempt = 0; attempt < MostAttempts; attempt++)
        {
            if (new Draft(plan, attempt).Make() is { } level && LevelCheck.Problems(level) is [] && IsTidy(level)
                && level.clearCondition.GetMission() == plan.Mission
                && Calibration.Glance(level, plan) is var moves && moves >= fewest && moves <= most
                && Math.Abs(Calibration.Fit(level, plan) - plan.Wanted(level).Aim) <= Slack
                && level.clearCondition.moveCount >= fewest && Survey.Of(level, plan).IsInRange)
            {
                return level;
            }
        }

        throw new LevelDataException($"No draft for level {plan.Place} plays as its place asks.");
    }

    /// <summary>A level whose mission and colours follow from its layout. Moves and stars are still to be measured.</summary>
    public static Level Assemble(Bubble[] layout, IEnumerable<BubbleItems> boosters)
    {
        int Count(BubbleType type) => layout.Count(bubble => bubble.t == (int)type);
        var (babies, carrots, wolves) = (Count(BubbleType.Baby), Count(BubbleType.Carrot), Count(BubbleType.Wolf));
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
                item = [.. boosters.Select(booster => (int)booster)],
            },
        };
    }

    static Level ReadHandMade(Place place)
    {
        var lines = HandMade.Single(design => design.Name == place.ToString()).Lines;
        string? Setting(string name) => Array.Find(lines, line => line.StartsWith(name + ": "))?[(name.Length + 2)..];
        var layout = BoardText.Parse(string.Join('\n', lines.Where(line => !line.Contains(':'))));
        var level = Assemble(layout, Setting("boosters")!.Split(' ').Select(Enum.Parse<BubbleItems>));
        level.author = "studio";
        level.boardCondition.startColor = Setting("start") is { } start
            ? [.. BoardText.Parse(start).Select(bubble => bubble.c)]
            : null;
        return LevelCheck.Problems(level) is [var problem, ..]
            ? throw new LevelDataException($"Level {place}: {problem}")
            : level;
    }

    static bool IsTidy(Level level)
    {
        var canvas = new Canvas();
        foreach (var bubble in level.bubbles.Where(bubble => Piece.From(bubble).Colors.Count() == 1))
        {
            canvas.Paint(new Point(bubble.x, bubble.y), (BubbleColor)bubble.c);
        }

        var sizes = canvas.Pieces.Keys.Select(cell => canvas.Area(cell).Count).ToList();
        return MostSpecks.All(limit => sizes.Count(size => size < limit.Size) <= limit.Share * sizes.Count);
    }
}

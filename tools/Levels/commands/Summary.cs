namespace Levels;

/// <summary>The tables at the end of a check.</summary>
static class Summary
{
    /// <summary>A kind must shift the win rate of the levels built around it by this much, in the mean.</summary>
    const double LeastEffect = 0.05;

    /// <summary>Of all turns, and of those of the hand-made levels, so many may leave neither bubble with a use.</summary>
    const double MostDeadTurns = 0.03, MostDeadTurnsAtFirst = 0.01;

    /// <summary>Fewer levels say too little about a kind.</summary>
    const int FewestLevels = 8;

    /// <summary>So many levels running are a wall too if the sloppy player wins less than this share of their games.</summary>
    const int Run = 10;
    const double RunFloor = 0.25;

    public static void PrintCurve(List<Survey> surveys)
    {
        Console.WriteLine("\nWon by the measuring / the sloppy player");
        Console.WriteLine("episode              plain   aim      wolf      hard  least  straight  dead  2/3 stars  shots  "
            + "obstacles  in view");
        foreach (var episode in surveys.GroupBy(survey => (survey.Plan.Place.IsEvent, survey.Plan.Place.Episode)))
        {
            var plan = episode.First().Plan;
            var hard = episode.Where(survey => survey.Level.isHardLevel).ToList();
            var wolves = episode.Where(survey => survey.Level.clearCondition.isKillWolf).Except(hard).ToList();
            var plain = episode.Except(hard).Except(wolves).ToList();
            Console.WriteLine($"{plan.Place.Episode + 1,2} {(plan.IsHandMade ? "Hand-made" : plan.Character.Name),-13} "
                + $"{Rates(plain)} {plain.Average(survey => (double?)survey.Wanted.Aim),5:0%} {Rates(wolves)} {Rates(hard)} "
                + $"{episode.Min(survey => survey.Sloppy),6:0%}  {episode.Average(survey => survey.Straight),8:0%} "
                + $"{episode.Average(survey => survey.Poor.DeadShare),5:0%}  "
                + $"{episode.Average(survey => survey.ShareWith(2)),4:0%} {episode.Average(survey => survey.ShareWith(3)),4:0%}  "
                + $"{episode.Average(survey => survey.Shots),5:0}  {episode.Average(survey => Obstacles(survey.Level)),9:0.0}  "
                + $"{episode.Average(survey => new FirstView(survey.Level).HasKind ? 1 : 0),7:0%}");
        }
    }

    /// <summary>Gives the number of kinds that change too little.</summary>
    public static int PrintKinds(List<Survey> surveys)
    {
        Console.WriteLine("\nbuilt around  levels    won  with plain bubbles in its place");
        var idle = 0;
        foreach (var kind in surveys.Where(survey => survey.Plan.Lead != null).GroupBy(survey => survey.Plan.Lead))
        {
            var with = kind.Average(survey => survey.Rate);
            var without = kind.Average(survey => survey.WithoutLead);
            var isIdle = kind.Count() >= FewestLevels && Math.Abs(with - without) < LeastEffect;
            idle += isIdle ? 1 : 0;
            Console.WriteLine($"{(kind.Key == BubbleType.Normal ? "two colours" : kind.Key),-13} {kind.Count(),6} {with,6:0%} "
                + $"{without,5:0%}{(isIdle ? "  FAULT: changes nothing" : "")}");
        }

        return idle;
    }

    /// <summary>Gives the number of runs of levels under the floor.</summary>
    public static int PrintRuns(List<Survey> surveys)
    {
        var levels = surveys.FindAll(survey => !survey.Plan.Place.IsEvent);
        var runs = Enumerable.Range(0, Math.Max(0, levels.Count - Run + 1)).Select(first => levels.GetRange(first, Run))
            .Where(run => run[^1].Plan.Place.Number - run[0].Plan.Place.Number == Run - 1)
            .Select(run => (First: run[0].Plan.Place, Last: run[^1].Plan.Place, Won: run.Average(survey => survey.Sloppy)))
            .OrderBy(run => run.Won).ToList();
        Console.WriteLine($"\nhardest {Run} levels running for the sloppy player");
        foreach (var (first, last, won) in runs.TakeWhile((run, rank) => rank == 0 || run.Won < RunFloor))
        {
            Console.WriteLine($"{first}-{last} {won,8:0%}{(won < RunFloor ? "  FAULT: under the floor" : "")}");
        }

        return runs.Count(run => run.Won < RunFloor);
    }

    /// <summary>Gives the number of limits that are broken.</summary>
    public static int PrintDeadTurns(List<Survey> surveys)
    {
        Console.WriteLine("\nturns on which neither bubble pops, drops or collects anything");
        return Print("first levels", surveys.FindAll(survey => survey.Plan.IsHandMade), MostDeadTurnsAtFirst)
            + Print("all", surveys, MostDeadTurns);

        static int Print(string name, List<Survey> surveys, double most)
        {
            var share = surveys.Sum(survey => survey.Poor.Dead) / Math.Max(1.0, surveys.Sum(survey => survey.Poor.Turns));
            Console.WriteLine($"{name,-13} {share,6:0.0%}{(share > most ? $"  FAULT: over {most:0%}" : "")}");
            return share > most ? 1 : 0;
        }
    }

    static string Rates(List<Survey> surveys) => (surveys.Count == 0
        ? ""
        : $"{surveys.Average(survey => survey.Rate) * 100:0} /{surveys.Average(survey => survey.Sloppy),4:0%}").PadLeft(9);

    static int Obstacles(Level level) => level.bubbles.Select(bubble => Curriculum.KindOf(Piece.From(bubble))).Distinct()
        .OfType<BubbleType>().Except(Cast.Helpers).Count(kind => kind < BubbleType.Baby);
}

namespace Levels;

/// <summary>Prints how each level plays, and fails when one is faulty or out of its range.</summary>
static class CheckCommand
{
    public static int Run(List<Place> places)
    {
        Console.WriteLine("level  mission    moves  games    won  wanted   left  1/2/3 stars  star scores");
        var faulty = 0;
        foreach (var (line, isSound) in Workers.Map(places, Check))
        {
            Console.WriteLine(line);
            faulty += isSound ? 0 : 1;
        }

        Console.WriteLine($"{places.Count} levels: {faulty} out of range or faulty.");
        return faulty == 0 ? 0 : 1;
    }

    static (string Line, bool IsSound) Check(Place place)
    {
        try
        {
            var level = place.Load();
            var survey = Survey.Of(level, new LevelPlan(place));
            var fault = survey.IsInRange ? "" : $"  OUT OF RANGE: too {(survey.Rate < survey.Wanted.Least ? "hard" : "easy")}";
            return ($"{place,5}  {Describe(level, survey)}{fault}", survey.IsInRange);
        }
        catch (LevelDataException error)
        {
            return ($"{place,5}  FAULTY: {error.Message}", false);
        }
    }

    static string Describe(Level level, Survey survey)
    {
        var wins = survey.Games.FindAll(game => game.IsWon);
        var stars = Enumerable.Range(1, LevelTool.MaxStars)
            .Select(count => $"{100 * wins.Count(game => game.Stars == count) / Math.Max(1, wins.Count),2}");
        return $"{level.clearCondition.GetMission(),-9}{(level.isHardLevel ? '!' : ' ')} {level.clearCondition.moveCount,5}  "
            + $"{survey.Games.Count,5} {survey.Rate * 100,5:0.0}%  {survey.Wanted,-7}  "
            + $"{Trial.Quantile(wins.Select(game => game.MovesLeft), 0.5),4}  "
            + $"{string.Join('/', stars) + "%",-11}  {string.Join(' ', level.boardCondition.starScore!)}";
    }
}

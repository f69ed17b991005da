namespace Levels;

/// <summary>Measures levels as they are stored, with other seeds than those that their moves were set with.</summary>
static class CheckCommand
{
    const int Games = 400;
    const int FirstSeed = 1_000_000;

    /// <summary>
    /// So many standard errors are put down to luck; with fewer, one of hundreds of sound levels would always fail.
    /// </summary>
    const double Luck = 3;

    public static int Run(List<Place> places)
    {
        Console.WriteLine("level  mission    moves   won  wanted   left  1/2/3 stars  star scores");
        var (faulty, near) = (0, 0);
        foreach (var (line, isFaulty, isNear) in Workers.Map(places, Check))
        {
            Console.WriteLine(line);
            faulty += isFaulty ? 1 : 0;
            near += isNear ? 1 : 0;
        }
        Console.WriteLine($"{places.Count} levels, {Games} games each: {faulty} out of range or faulty, "
            + $"{near} (~) beside their range by no more than luck explains.");
        return faulty == 0 ? 0 : 1;
    }

    static (string Line, bool IsFaulty, bool IsNear) Check(Place place)
    {
        Level level;
        try
        {
            level = place.Load();
        }
        catch (LevelDataException error)
        {
            return ($"{place,5}  FAULTY: {error.Message}", true, false);
        }
        var moves = level.clearCondition.moveCount;
        var wins = Trial.Play(level, place, FirstSeed, Games, moves).FindAll(game => game.IsWon);
        var rate = wins.Count / (double)Games;
        var wanted = new LevelPlan(place).Wanted(level);
        var edge = Math.Clamp(rate, wanted.Least, wanted.Most);
        var isOut = !wanted.Contains(rate, Luck * Math.Sqrt(edge * (1 - edge) / Games));
        var isNear = !isOut && !wanted.Contains(rate);
        var stars = Enumerable.Range(1, LevelTool.MaxStars)
            .Select(count => $"{100 * wins.Count(game => game.Stars == count) / Math.Max(1, wins.Count),2}");
        var line = $"{place,5}  {level.clearCondition.GetMission(),-9}{(level.isHardLevel ? '!' : ' ')} {moves,5}  "
            + $"{rate * 100,3:0}%{(isNear ? '~' : ' ')} {wanted,-7}  "
            + $"{Trial.Quantile(wins.Select(game => game.MovesLeft), 0.5),4}  "
            + $"{string.Join('/', stars) + "%",-11}  {string.Join(' ', level.boardCondition.starScore!)}";
        return (isOut ? $"{line}  OUT OF RANGE: too {(rate < wanted.Least ? "hard" : "easy")}" : line, isOut, isNear);
    }
}

/*
 * Times single turns of automatic games, then counts how many shots the automatic player can try a
 * second, on one core and on all of them. TimeTurns and Search both play games made by Start,
 * whose seed picks the level and goes into the round, so the same seeds give the same levels.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>How long a turn takes on the shipped levels, and how many shots the automatic player tries a second.</summary>
static class TurnBench
{
    const int TimedTurns = 20_000;
    static readonly TimeSpan SearchTime = TimeSpan.FromSeconds(2);

    public static void Run()
    {
        var levels = LevelTool.AllLevels.ToArray();
        // The result is dropped: this pass lets the runtime compile the code before the pass that
        // counts.
        TimeTurns(levels);
        var micros = TimeTurns(levels);
        Console.WriteLine($"turn: median {micros[TimedTurns / 2]:F1} µs, 99th percentile {micros[TimedTurns * 99 / 100]:F1} µs");
        foreach (var cores in new[] { 1, Environment.ProcessorCount })
        {
            // LongRunning asks for a thread apart from the pool, and reading Result below waits
            // for the workers.
            var workers = Enumerable.Range(0, cores)
                .Select(core => Task.Factory.StartNew(() => Search(levels, core), TaskCreationOptions.LongRunning))
                .ToList();
            var trials = workers.Sum(worker => worker.Result.Trials);
            var moves = workers.Sum(worker => worker.Result.Moves);
            Console.WriteLine($"automatic player on {cores} core(s): {trials:N0} shots tried and {moves:N0} moves made a second");
        }
    }

    /// <summary>The shots are the automatic player's, so that they pop and drop as much as a person's do.</summary>
    static double[] TimeTurns(Data.Level[] levels)
    {
        var micros = new List<double>(TimedTurns + 1000);
        // The count is checked between games, so the last one may run past 20,000; hence the spare
        // room and the Take.
        for (var seed = 0; micros.Count < TimedTurns; seed++)
        {
            var round = Start(levels, seed);
            var player = new AutoPlayer(round, AutoPlayer.Human, seed);
            while (round.CanShoot)
            {
                // Choosing is left out of the time.
                var move = player.Choose();
                var started = Stopwatch.GetTimestamp();
                move.PlayOn(round);
                micros.Add((Stopwatch.GetTimestamp() - started) * 1e6 / Stopwatch.Frequency);
            }
        }

        return [.. micros.Take(TimedTurns).Order()];
    }

    static (double Trials, double Moves) Search(Data.Level[] levels, int seed)
    {
        var trials = 0L;
        var moves = 0L;
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed < SearchTime)
        {
            // Worker 0 plays seeds 7, 14, 21 and worker 1 plays 8, 15, 22.
            var round = Start(levels, seed += 7);
            var player = new AutoPlayer(round, AutoPlayer.Human, seed);
            player.PlayToEnd();
            trials += player.Scorer.TrialCount;
            moves += round.ShotCount;
        }

        return (trials / watch.Elapsed.TotalSeconds, moves / watch.Elapsed.TotalSeconds);
    }

    static Round Start(Data.Level[] levels, int seed)
    {
        var level = levels[seed % levels.Length];
        return new Round(level.bubbles, level.clearCondition, level.boardCondition, seed);
    }
}

using Stopwatch = System.Diagnostics.Stopwatch;

namespace Zintra;

/// <summary>Runs long work in pieces, so that the screen keeps moving.</summary>
public static class AsyncUtility
{
    /// <summary>
    /// Runs actions 0 to <paramref name="count"/> - 1 strictly in turn, and gives up the frame before an action once more
    /// than <paramref name="longTaskTime"/> seconds have passed since it last did. The first failure ends the run.
    /// </summary>
    public static async Task RunActions(string logName, int count, Func<int, Task> callback, float longTaskTime)
    {
        var total = Stopwatch.StartNew();
        var action = Stopwatch.StartNew();

        // The game's clock, so that a run on a virtual one takes the same frames on a busy machine.
        var frameStart = Time.RealSinceStart;
        for (var i = 0; i < count; i++)
        {
            if (Time.RealSinceStart - frameStart is var spent && spent > longTaskTime)
            {
                Debugger.Verbose($"RunActions: {logName}: {i}: overtime: {TimeSpan.FromSeconds(spent)}");
                total.Stop();
                await Frame.Next();
                total.Start();
                frameStart = Time.RealSinceStart;
            }

            Debugger.Verbose($"RunActions: {logName}: START {i}");
            action.Restart();
            await callback(i);
            Debugger.Verbose($"RunActions: {logName}: END {i}: Elapsed: {action.Elapsed}, Total: {total.Elapsed}");
        }

        Debugger.Verbose($"RunActions: {logName}: END ALL : {total.Elapsed}");
    }
}

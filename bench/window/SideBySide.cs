/*
 * Compare starts this program again for each measurement, passing the switch, a case name and a
 * data folder, and RunCase is the way into that case in the child. The child answers with one
 * marked line on its standard output, which Measure reads back as a figure or as a sign to take
 * its own elapsed time. Medians over the rounds are then printed.
 */
using System.Diagnostics;
using System.Globalization;

namespace Bench;

/// <summary>Runs two cases in turns, each in a new process of this program, so that both meet the same machine.</summary>
static class SideBySide
{
    public const string Switch = "--case";

    const string Mark = "result ";

    /// <summary>
    /// Keyed by bare method name, so names must differ even between classes. A method missing here
    /// cannot be given to Compare, because the child would not find it.
    /// </summary>
    static readonly Dictionary<string, Action<string>> Cases = new Action<string>[]
    {
        DataBench.BareMaster, DataBench.Master, DataBench.BareProgress, DataBench.Progress,
        StartBench.BareStart, StartBench.GameStart, StartBench.GameAlive, FrameBench.BareFrames, FrameBench.EngineFrames,
        MemoryBench.BareMemory, MemoryBench.GameMemory,
    }.ToDictionary(run => run.Method.Name);

    public static void RunCase(string name, string dataFolder) => Cases[name](dataFolder);

    /// <summary>Ends a case. Without a figure, the time since its process was started counts.</summary>
    public static void Report(double figure = double.NaN)
    {
        Tell(figure);
        End();
    }

    /// <summary>As <see cref="Report"/>, for a case that has more to do before its <see cref="End"/>.</summary>
    public static void Tell(double figure = double.NaN) =>
        Console.WriteLine(Mark + figure.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Kill skips the orderly shutdown, so nothing after this call runs.
    /// </summary>
    public static void End() => Process.GetCurrentProcess().Kill();

    public static void Compare(string title, Action<string> bare, Action<string> ours, int rounds, string unit = "ms")
    {
        var folder = Directory.CreateTempSubdirectory("bench-");
        // Bare goes first in each round, and all runs share one folder, so later rounds meet what
        // earlier ones left there.
        var runs = Enumerable.Range(0, rounds).Select(_ => (Bare: Measure(bare, folder), Ours: Measure(ours, folder))).ToList();
        folder.Delete(recursive: true);
        double bareMedian = Median(runs.Select(run => run.Bare)), ourMedian = Median(runs.Select(run => run.Ours));
        Console.WriteLine(
            $"{title}: {ourMedian:0.00} {unit}, bare {bareMedian:0.00} {unit}, ratio {ourMedian / bareMedian:0.00}");
        Console.WriteLine(
            $"  first of {rounds} rounds, on an empty data folder: {runs[0].Ours:0.00} {unit}, bare {runs[0].Bare:0.00} {unit}");
    }

    public static double Median(IEnumerable<double> values)
    {
        var sorted = values.Order().ToList();
        // For an even count this is the upper of the middle two: 4 values give index 2, the third
        // smallest. An empty sequence throws.
        return sorted[sorted.Count / 2];
    }

    static double Measure(Action<string> run, DirectoryInfo folder)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [Switch, run.Method.Name, folder.FullName])
        {
            RedirectStandardOutput = true,
        };
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        var watch = Stopwatch.StartNew();
        using var child = Process.Start(start)!;
        // Other lines that the case prints are skipped. The loop ends without a result when the
        // child closes its output.
        while (child.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(Mark))
            {
                // Taken before the wait, so that work between Tell and End does not count. It
                // includes starting the process.
                var elapsed = watch.Elapsed.TotalMilliseconds;
                var reported = double.Parse(line[Mark.Length..], CultureInfo.InvariantCulture);
                child.WaitForExit();
                return double.IsNaN(reported) ? elapsed : reported;
            }
        }

        throw new InvalidOperationException($"{run.Method.Name} ended without a result.");
    }
}

using System.Diagnostics;
using QorvPlatform.AnalyticsVarrow;
using StandIn;
using Tests;

namespace Bench;

/// <summary>The level of <see cref="PlayBench"/> with every log on its way to a collector, and what one event costs.</summary>
static class LogBench
{
    const int Events = 2000;
    const string IoCounters = "/proc/thread-self/io";

    public static void Run()
    {
        using var server = Addresses.Serve(new(), "/log");
        InWindow.Run(nextLevel: 1, async () =>
        {
            var sampler = new PerformanceInfoPlayLogger();
            await PlayBench.Play();
            sampler.Finish(PerformanceInfoPlayLogger.FinishReason.CLEAR);
            Console.WriteLine($"  {server.Get<LogService>().Events.Count} events had reached the collector by then");
            MeasureOneEvent();
        });
    }

    static void MeasureOneEvent()
    {
        var logged = Measure(i => BrimwellLogger.InventoryLog(BrimwellStatus.EARN, BrimwellWhere.ETC, ItemId.Coin, i));

        using var table = new LogTable(Path.Combine(Application.DataPath, "beside.db"));
        OrderedDictionary<string, string> fields = new() { ["all"] = new string('x', 700) };
        var written = Measure(_ => table.Insert(new(Guid.NewGuid(), WallClock.UtcNow, "beside", fields)));

        Console.WriteLine($"An event on the main thread: {logged.Microseconds:0} µs, "
            + $"{logged.Microseconds / written.Microseconds:0.00} times a row written there");

        // Reads say nothing: Linux hands out random ids and the memory's state through files that are on no disk.
        Console.WriteLine(File.Exists(IoCounters)
            ? $"  writes of that thread in {Events} events: {logged.Writes} (goal 0); in as many rows: {written.Writes}"
            : "  writes are counted on Linux only");
    }

    static (double Microseconds, long Writes) Measure(Action<int> once)
    {
        // A whole round first, so that what the runtime does once for new code is not counted.
        for (var i = 1; i <= Events; i++)
        {
            once(i);
        }

        // Starting the collector's own thread takes two writes: its name, and a signal.
        GC.Collect(2, GCCollectionMode.Forced, blocking: false);
        Thread.Sleep(500);
        var before = Writes();
        var watch = Stopwatch.StartNew();
        for (var i = 1; i <= Events; i++)
        {
            once(i);
        }

        return (watch.Elapsed.TotalMicroseconds / Events, Writes() - before);
    }

    static long Writes() => File.Exists(IoCounters)
        ? File.ReadAllLines(IoCounters).Where(line => line.StartsWith("syscw")).Sum(line => long.Parse(line.Split(' ')[1]))
        : 0;
}

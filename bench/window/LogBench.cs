using System.Diagnostics;
using StandIn;

namespace Bench;

/// <summary>The level of <see cref="PlayBench"/> with every log on its way to a collector, and what one event costs.</summary>
static class LogBench
{
    const int Events = 2000;
    const string IoCounters = "/proc/thread-self/io";

    public static void Run()
    {
        using var server = Server.Start(new ServerOptions());
        foreach (var (name, text) in server.Configuration(prefixes: "/log").Texts())
        {
            Resources.Replace(name, text);
        }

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
        Console.WriteLine(File.Exists(IoCounters)
            ? $"  reads and writes of that thread in {Events} events: {logged.IoCalls} (goal 0); in as many rows: {written.IoCalls}"
            : "  reads and writes are counted on Linux only");
    }

    static (double Microseconds, long IoCalls) Measure(Action<int> once)
    {
        once(0);

        // Reading the counters counts too.
        var first = IoCalls();
        var before = IoCalls();
        var watch = Stopwatch.StartNew();
        for (var i = 1; i <= Events; i++)
        {
            once(i);
        }

        return (watch.Elapsed.TotalMicroseconds / Events, IoCalls() - before - (before - first));
    }

    static long IoCalls() => File.Exists(IoCounters)
        ? File.ReadAllLines(IoCounters).Where(line => line.StartsWith("sysc")).Sum(line => long.Parse(line.Split(' ')[1]))
        : 0;
}

/*
 * Measures a flow as a list of check points, each with its time since the start and since the
 * point before. The watch runs from construction, CheckPoint appends to TimeTraces, and the export
 * methods only read that list. Its first entry is StartTrace, which the exports skip. Dispose
 * empties the list, so anything to be logged has to be exported before it.
 */
using System.Text;

namespace QuibBloom;

/// <summary>A named stopwatch that notes check points. All times are milliseconds.</summary>
public class TimeTracker : IDisposable
{
    /// <summary>
    /// Occupies index 0 so that the first real check point has something to subtract from; Count
    /// includes it.
    /// </summary>
    protected static readonly TimeTrace StartTrace = new(0, 0, "Start");

    const int ValuesPerLog = 15;
    const int ValuesPerLine = 10;

    public TimeTracker(string name)
    {
        Name = name;
        Stopwatch.Start();
    }

    public string Name { get; private set; }
    public int Count => TimeTraces.Count;
    public long LastElapsedTime => TimeTraces.LastOrDefault().elapsedTime;
    public long TotalElapsedTime => Stopwatch.ElapsedMilliseconds;
    public IReadOnlyList<TimeTrace> GetTimeTraces => TimeTraces;

    protected ClockWatch Stopwatch { get; } = new();
    protected List<TimeTrace> TimeTraces { get; } = new(ValuesPerLog) { StartTrace };

    public void SetName(string name) => Name = name;

    public void CheckPoint(string msg)
    {
        var now = TotalElapsedTime;
        // Points made at 120 and 200 ms get elapsed times of 120 and 80. On an emptied list the
        // default trace supplies a total of 0.
        TimeTraces.Add(new(now, now - TimeTraces.LastOrDefault().totalTime, msg));
    }

    public void Stop() => Stopwatch.Stop();

    public void Restart() => Stopwatch.Restart();

    public virtual string ExportDebugLog() => $"TimeTracker_{Name}\n{DescribeTraces()}";

    /// <summary>The times between the check points, in as many rows as it takes and at least one.</summary>
    public IEnumerable<object[]> ExportOcelinLog() =>
        TimeTraces.Skip(1).Select(trace => (object)trace.elapsedTime).Chunk(ValuesPerLog).DefaultIfEmpty([]);

    /// <summary>
    /// Removes StartTrace too, so Count falls to 0 and not to 1.
    /// </summary>
    public virtual void Dispose() => TimeTraces.Clear();

    protected void CheckEnd() => CheckPoint($"{Name} :: End Process");

    protected string DescribeTraces()
    {
        var summary = new StringBuilder();
        var detail = new StringBuilder();
        for (var i = 1; i < Count; i++)
        {
            var trace = TimeTraces[i];
            // A row ends after every tenth value and after the last one: 12 check points give rows
            // of 10 and 2.
            summary.Append($" {trace.elapsedTime} ").Append(i % ValuesPerLine == 0 || i == Count - 1 ? '\n' : '|');
            detail.Append($"[{i}] {trace.message}: {trace.elapsedTime}ms\n");
        }

        return $"{summary}\n[Detailed]\n{detail}";
    }

    /// <param name="totalTime">Since the start.</param>
    /// <param name="elapsedTime">Since the check point before.</param>
    public readonly record struct TimeTrace(long totalTime, long elapsedTime, string message);
}

/// <summary>Prints its check points when it is disposed.</summary>
public sealed class AutoTimeTracker(string name) : TimeTracker(name)
{
    public override void Dispose()
    {
        // The closing point must be added before the export, and the export made before the base
        // class clears the traces.
        CheckEnd();
        Debugger.Verbose(ExportDebugLog());
        base.Dispose();
    }
}

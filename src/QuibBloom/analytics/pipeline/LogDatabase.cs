using System.Collections.Concurrent;

namespace QorvPlatform.AnalyticsVarrow;

/// <summary>
/// The file of events that wait for the collector, and the thread that works on it, job after job. A damaged file is set aside
/// for a new one; where there can be no file at all, jobs are passed over.
/// </summary>
public sealed class LogDatabase : IDisposable
{
    // The file may be locked by another program, for which nobody who closes the window wants to wait.
    static readonly TimeSpan LastWait = TimeSpan.FromSeconds(2);

    readonly BlockingCollection<Action> jobs = [];
    readonly LateEvents late;
    readonly string path;
    readonly Thread thread;
    LogTable? table;
    bool hasComplained;

    public LogDatabase(string path)
    {
        this.path = path;
        late = new LateEvents(path);
        thread = new Thread(Work) { Name = "Event log", IsBackground = true };
        thread.Start();
    }

    /// <summary>Stores the event now or, when that cannot be, with one that comes later or at the next start.</summary>
    public void Keep(LogSchema log)
    {
        late.Add(log);
        Post(late.MoveInto);
    }

    public void Post(Action<LogTable> job) => Ask(table =>
    {
        job(table);
        return true;
    });

    /// <returns>What the job returns, or the type's default when it could not be done.</returns>
    public Task<T?> Ask<T>(Func<LogTable, T> job)
    {
        var answer = new TaskCompletionSource<T?>(TaskCreationOptions.RunContinuationsAsynchronously);
        if (jobs.IsAddingCompleted)
        {
            answer.SetResult(default);
        }
        else
        {
            jobs.Add(() => answer.SetResult(Try(job)));
        }

        return answer.Task;
    }

    /// <summary>Waits until every job is done, but not for long.</summary>
    public void Dispose()
    {
        jobs.CompleteAdding();
        thread.Join(LastWait);
        late.Save();
    }

    void Work()
    {
        late.Load();
        foreach (var job in jobs.GetConsumingEnumerable())
        {
            job();
        }

        table?.Dispose();
    }

    T? Try<T>(Func<LogTable, T> job)
    {
        try
        {
            try
            {
                return job(table ??= new LogTable(path));
            }
            catch (Exception error) when (LogFile.MeansDamage(error))
            {
                table?.Dispose();
                table = null;
                Debugger.Warning($"The event file is damaged ({error.Message}); kept as {DamagedFile.SetAside(path)}.");
                return job(table = new LogTable(path));
            }
        }
        catch (Exception error)
        {
            // A full disk or a locked file may pass, so the next job tries again.
            if (!hasComplained)
            {
                hasComplained = true;
                Debugger.Warning($"The event file {path} cannot be used ({error.Message}); its events wait.");
            }

            return default;
        }
    }
}

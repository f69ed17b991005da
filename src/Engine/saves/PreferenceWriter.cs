namespace Engine;

/// <summary>The thread that waits for the disk. Saves that pile up behind a slow or failed write are merged into one.</summary>
internal sealed class PreferenceWriter : IDisposable
{
    static readonly TimeSpan RetryPause = TimeSpan.FromSeconds(1);

    readonly object gate = new();
    readonly PreferenceKeeper file;
    readonly Thread thread;
    Dictionary<string, object?> pending = [];
    List<TaskCompletionSource<bool>> waiting = [];
    bool closing;
    volatile bool failing;

    public PreferenceWriter(PreferenceKeeper file)
    {
        this.file = file;
        failing = !file.IsOpen;
        thread = new Thread(Run) { Name = "Preferences", IsBackground = true };
        thread.Start();
    }

    public bool IsFailing => failing;

    /// <summary>Takes over one frame's changes; a null value deletes its key.</summary>
    public void Enqueue(IEnumerable<KeyValuePair<string, object?>> changes, TaskCompletionSource<bool> done)
    {
        lock (gate)
        {
            foreach (var (key, value) in changes)
            {
                pending[key] = value;
            }

            waiting.Add(done);
            Monitor.Pulse(gate);
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            closing = true;
            Monitor.Pulse(gate);
        }

        thread.Join();
        file.KeepCopy();
        file.Dispose();
    }

    void Run()
    {
        file.KeepCopy();
        for (var last = false; !last;)
        {
            Dictionary<string, object?> changes;
            List<TaskCompletionSource<bool>> saves;
            lock (gate)
            {
                if (waiting.Count == 0 && !closing)
                {
                    Monitor.Wait(gate, failing ? RetryPause : Timeout.InfiniteTimeSpan);
                }

                changes = pending;
                pending = [];
                saves = waiting;
                waiting = [];
                last = closing;
            }

            failing = (changes.Count > 0 || !file.IsOpen) && !TryWrite(changes, last);
            if (failing)
            {
                KeepForRetry(changes);
            }

            saves.ForEach(save => save.SetResult(!failing));
        }
    }

    bool TryWrite(Dictionary<string, object?> changes, bool last)
    {
        try
        {
            file.Write(changes);
            return true;
        }
        catch (Exception error) when (PreferenceKeeper.IsDiskTrouble(error))
        {
            if (last)
            {
                EngineLog.Error($"Preferences could not be saved before closing; the latest changes are lost: {error.Message}");
            }
            else if (!failing)
            {
                EngineLog.Error($"Preferences could not be saved; the changes are kept and tried again: {error.Message}");
            }

            return false;
        }
    }

    void KeepForRetry(Dictionary<string, object?> changes)
    {
        lock (gate)
        {
            foreach (var (key, value) in changes)
            {
                // What arrived during the failed write is newer.
                pending.TryAdd(key, value);
            }
        }
    }
}

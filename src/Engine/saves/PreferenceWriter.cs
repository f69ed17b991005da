/*
 * Writes preference changes on a thread of its own, so callers wait for the disk only in Settle
 * and Dispose. Enqueue merges each frame's changes into one pending batch; Run takes the whole
 * batch, tries it once and answers the tasks that came with it. A failed batch goes back to be
 * tried again, though its tasks have by then been told false. The gate guards the handover, and
 * the disk work happens outside it.
 */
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
    bool wiping;
    bool closing;
    bool isWriting;
    volatile bool failing;

    public PreferenceWriter(PreferenceKeeper file)
    {
        this.file = file;
        // Starting out as failing gives the first wait in Run a timeout, so a file that is not
        // open is tried again without any save being asked for.
        failing = !file.IsOpen;
        thread = new Thread(Run) { Name = "Preferences", IsBackground = true };
        thread.Start();
    }

    public bool IsFailing => failing;

    /// <inheritdoc cref="PreferenceStore.IsShutOut"/>
    public bool IsShutOut => file.IsShutOut;

    /// <summary>Takes over one frame's changes; a null value deletes its key.</summary>
    public void Enqueue(IEnumerable<KeyValuePair<string, object?>> changes, bool isWipe, TaskCompletionSource<bool> done)
    {
        lock (gate)
        {
            wiping |= isWipe;
            // Must be walked before returning, because the store passes a lazy query over a set
            // that it clears right afterwards.
            foreach (var (key, value) in changes)
            {
                pending[key] = value;
            }

            waiting.Add(done);
            // The thread and Settle wait on the same gate, so a single Pulse could wake the wrong
            // one.
            Monitor.PulseAll(gate);
        }
    }

    /// <summary>Returns when every save so far has been answered.</summary>
    public void Settle()
    {
        lock (gate)
        {
            while (isWriting || waiting.Count > 0)
            {
                Monitor.Wait(gate);
            }
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            closing = true;
            Monitor.PulseAll(gate);
        }

        // Run makes one last round once closing is set; only after it ends may this thread use the
        // file.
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
            bool isWipe;
            lock (gate)
            {
                // A pulse sent during a write finds nobody waiting, so the state is checked before
                // sleeping.
                if (waiting.Count == 0 && !closing)
                {
                    Monitor.Wait(gate, failing ? RetryPause : Timeout.InfiniteTimeSpan);
                }

                changes = pending;
                pending = [];
                saves = waiting;
                waiting = [];
                isWipe = wiping;
                wiping = false;
                last = closing;
                isWriting = true;
            }

            // TryWrite still sees the last round's result in this field, and so logs only the
            // first of several failures in a row.
            failing = (changes.Count > 0 || !file.IsOpen) && !TryWrite(changes, isWipe, last);
            if (failing)
            {
                KeepForRetry(changes, isWipe);
            }

            // Answered before isWriting is cleared, or Settle could return too early.
            saves.ForEach(save => save.SetResult(!failing));
            lock (gate)
            {
                isWriting = false;
                Monitor.PulseAll(gate);
            }
        }
    }

    bool TryWrite(Dictionary<string, object?> changes, bool isWipe, bool last)
    {
        try
        {
            file.Write(changes, isWipe);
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

    void KeepForRetry(Dictionary<string, object?> changes, bool isWipe)
    {
        lock (gate)
        {
            wiping |= isWipe;
            foreach (var (key, value) in changes)
            {
                // What arrived during the failed write is newer.
                pending.TryAdd(key, value);
            }
        }
    }
}

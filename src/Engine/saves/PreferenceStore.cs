namespace Engine;

/// <summary>
/// Whole numbers, floats and texts by key. Reading and writing touch memory only; changes leave for the disk between
/// frames, so a reward and its "claimed" mark that were set in one frame can never be parted by a crash.
/// </summary>
public sealed class PreferenceStore : IDisposable
{
    readonly Lock gate = new();
    readonly Dictionary<string, object> values = [];
    readonly HashSet<string> changed = [];
    readonly PreferenceWriter? writer;
    TaskCompletionSource<bool>? askedSave;
    bool isWiped;
    bool isAwaited;
    bool closed;

    /// <param name="path">The database, made when it is missing; null keeps everything in memory.</param>
    public PreferenceStore(string? path)
    {
        if (path is null)
        {
            return;
        }

        var keeper = new PreferenceKeeper(path);
        values = keeper.CopyValues();
        Damage = keeper.Damage;
        writer = new PreferenceWriter(keeper);
    }

    public SaveDamage Damage { get; }

    /// <summary>The file takes no writes at present. They are kept, and tried again every second.</summary>
    public bool IsFailing => writer is { IsFailing: true };

    /// <summary>
    /// The file could not be read when the run began, and holds another save than the one that came in its place. So it takes
    /// no writes until the next start.
    /// </summary>
    public bool IsShutOut => writer is { IsShutOut: true };

    public object? Get(string key)
    {
        lock (gate)
        {
            return values.GetValueOrDefault(key);
        }
    }

    public void Set(string key, int value) => Put(key, value);

    public void Set(string key, float value) => Put(key, value);

    public void Set(string key, string value) => Put(key, value);

    public void Delete(string key)
    {
        lock (gate)
        {
            if (values.Remove(key))
            {
                changed.Add(key);
            }
        }
    }

    /// <summary>From the copy of the file too.</summary>
    public void DeleteAll()
    {
        lock (gate)
        {
            isWiped = true;
            changed.UnionWith(values.Keys);
            values.Clear();
        }
    }

    /// <inheritdoc cref="Save"/>
    public Task<bool> SaveAwaited()
    {
        isAwaited = true;
        return Save();
    }

    /// <summary>
    /// Asks for a save at the end of this frame. The task gives true once the changes are on the disk, and false when
    /// the write failed; they are then kept and tried again. Never block the main thread on it: the frame must end first.
    /// </summary>
    public Task<bool> Save()
    {
        lock (gate)
        {
            if (closed)
            {
                return Task.FromResult(false);
            }

            askedSave ??= new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
            return askedSave.Task;
        }
    }

    /// <summary>Turns the saves asked for since the last call into one transaction, which is written in the background.</summary>
    public void EndFrame()
    {
        lock (gate)
        {
            if (askedSave is null)
            {
                return;
            }

            if (writer is null)
            {
                askedSave.SetResult(true);
            }
            else
            {
                writer.Enqueue(
                    changed.Select(key => KeyValuePair.Create(key, values.GetValueOrDefault(key))), isWiped, askedSave);
            }

            isWiped = false;
            changed.Clear();
            askedSave = null;
        }
    }

    /// <summary>Between two frames: returns once the disk has answered whoever waits for a save.</summary>
    public void Settle()
    {
        if (isAwaited)
        {
            isAwaited = false;
            writer?.Settle();
        }
    }

    /// <summary>Saves every change, asked for or not, and waits for the disk. The values stay readable.</summary>
    public void Dispose()
    {
        lock (gate)
        {
            if (closed)
            {
                return;
            }

            _ = Save();
            EndFrame();
            closed = true;
        }

        // Outside the lock: the writer may log, and listeners of the log read preferences.
        writer?.Dispose();
    }

    void Put(string key, object value)
    {
        lock (gate)
        {
            if (!value.Equals(values.GetValueOrDefault(key)))
            {
                values[key] = value;
                changed.Add(key);
            }
        }
    }
}

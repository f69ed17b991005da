namespace QuibBloom;

/// <summary>A settings table that is read once, from <c>assets/settings/NAME.json</c>, and kept for the run.</summary>
public abstract class SingletonScriptableBase<T> where T : SingletonScriptableBase<T>, new()
{
    const string Suffix = ".asset";

    static readonly Lazy<T> table = new(Load);

    /// <summary>The table, or an empty one when its file is missing. For any thread.</summary>
    public static T Instance => table.Value;

    public virtual string GetPathUnderResourcesFolder() => typeof(T).Name + Suffix;

    /// <summary>
    /// Called once, when the table has been read: names each mistake in the log, and takes out what a player must not meet.
    /// </summary>
    protected virtual void Check()
    {
    }

    /// <summary>The rows without a fault. For each of the others a line in the log says what is wrong with it.</summary>
    protected static TRow[] Sound<TRow>(TRow[] rows, Func<TRow, string> nameOf, Func<TRow, string?> findFault) =>
        Array.FindAll(rows, row =>
        {
            var fault = findFault(row);
            if (fault != null)
            {
                Debugger.Error($"{typeof(T).Name}: '{nameOf(row)}' is left out: {fault}.");
            }

            return fault == null;
        });

    /// <summary>The one row of that key. None, and a line in the log, when there is not exactly one.</summary>
    protected static TRow? Only<TRow>(TRow[] rows, Func<TRow, string> keyOf, string key) where TRow : class
    {
        var found = Array.FindAll(rows, row => keyOf(row) == key);
        if (found.Length != 1)
        {
            Debugger.Error($"{typeof(T).Name} has {found.Length} rows '{key}', and needs one.");
        }

        return found is [var row] ? row : null;
    }

    static T Load()
    {
        var empty = new T();
        var read = SettingsAsset.Load<T>(empty.GetPathUnderResourcesFolder().Replace(Suffix, "")) ?? empty;
        read.Check();
        return read;
    }
}

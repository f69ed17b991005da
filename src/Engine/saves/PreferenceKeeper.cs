using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>
/// Keeps the preference file usable for a whole run: mends it when it is damaged, and opens it anew after any failure.
/// </summary>
internal sealed class PreferenceKeeper : IDisposable
{
    readonly string path;

    // What the file should hold now.
    readonly Dictionary<string, object> stored;
    PreferenceFile? file;
    bool wasEverOpen;

    public PreferenceKeeper(string path)
    {
        this.path = Path.GetFullPath(path);
        FoundSave? found = null;
        try
        {
            var rows = Open();
            found = PreferenceRescue.Choose(rows, this.path);
            Prepare(rows, found);
            wasEverOpen = true;
        }
        catch (Exception error) when (IsDiskTrouble(error))
        {
            Dispose();
            found ??= PreferenceRescue.ReadOnly(this.path);
            EngineLog.Error($"The preference file {path} cannot be opened ({error.Message}); nothing is saved until it can.");
        }

        (stored, Damage) = found;
    }

    public SaveDamage Damage { get; }

    public bool IsOpen => file != null;

    /// <inheritdoc cref="PreferenceStore.IsShutOut"/>
    public bool IsShutOut { get; private set; }

    public static bool IsDiskTrouble(Exception error) =>
        error is SqliteException or InvalidOperationException or IOException or UnauthorizedAccessException;

    public Dictionary<string, object> CopyValues() => new(stored);

    /// <summary>Writes all of the changes or none; a null value deletes its key.</summary>
    /// <param name="isWipe">What is deleted shall leave no trace: a copy that fills in later would bring it back.</param>
    public void Write(Dictionary<string, object?> changes, bool isWipe)
    {
        try
        {
            if (file == null)
            {
                Reopen();
            }

            if (isWipe)
            {
                File.Delete(PreferenceRescue.CopyOf(path));
            }

            file!.Write(changes);
        }
        catch
        {
            // A file that was read-only when it was opened stays so for that connection.
            Dispose();
            throw;
        }

        foreach (var (key, value) in changes)
        {
            if (value == null)
            {
                stored.Remove(key);
            }
            else
            {
                stored[key] = value;
            }
        }

        if (isWipe)
        {
            KeepCopy(isPurged: true);
        }
    }

    /// <summary>Renews the copy that a later start falls back on.</summary>
    /// <param name="isPurged">What was deleted goes for good first, from the file itself.</param>
    public void KeepCopy(bool isPurged = false)
    {
        try
        {
            if (isPurged)
            {
                file?.Purge();
            }

            file?.CopyTo(PreferenceRescue.CopyOf(path));
        }
        catch (Exception error) when (IsDiskTrouble(error))
        {
            EngineLog.Warning($"The spare copy of the preferences could not be renewed: {error.Message}");
        }
    }

    public void Dispose()
    {
        file?.Dispose();
        file = null;
    }

    PreferenceRows Open()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        if (!Path.Exists(path))
        {
            return new() { IsBlank = true };
        }

        var isCutToNothing = new FileInfo(path).Length == 0;
        file = new PreferenceFile(path);
        var rows = file.Read();
        rows.Fault ??= isCutToNothing ? "empty" : null;
        return rows;
    }

    void Prepare(PreferenceRows rows, FoundSave found)
    {
        if (file != null && found.Damage == SaveDamage.None)
        {
            file.Prepare([]);
            return;
        }

        Dispose();
        var keptAs = rows.IsBlank ? "" : $" and kept as {DamagedFile.SetAside(path)}";
        PreferenceFile.Create(path, found.Values!);
        file = new PreferenceFile(path);
        file.Prepare([]);
        if (found.Damage != SaveDamage.None)
        {
            EngineLog.Warning($"The preference file is damaged ({rows.Fault ?? "missing"}){keptAs}: {found.Damage}.");
        }
    }

    void Reopen()
    {
        var rows = Open();
        var found = PreferenceRescue.Choose(rows, path);
        Prepare(rows, found);
        var differences = stored.Keys.Union(found.Values.Keys)
            .Where(key => !Equals(stored.GetValueOrDefault(key), found.Values.GetValueOrDefault(key)))
            .ToDictionary(key => key, object? (key) => stored.GetValueOrDefault(key));
        IsShutOut = !wasEverOpen && found.Values.Count > 0 && differences.Count > 0;
        if (IsShutOut)
        {
            throw new IOException("The file holds another save than the one that this run began with.");
        }

        file!.Write(differences);
        wasEverOpen = true;
    }
}

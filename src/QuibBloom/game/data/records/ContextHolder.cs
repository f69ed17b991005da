using System.Text.Json;
using System.Text.Json.Serialization;

namespace QuibBloom;

/// <summary>A piece of the game data that is known by its path from the root, such as "packages.Episode1.levels.0".</summary>
public abstract class ContextHolder
{
    [JsonPropertyOrder(-1)]
    public string? key { get; set; }

    /// <summary>
    /// Stands for the position when the holder is an array element, so that its progress survives a reordering.
    /// </summary>
    protected internal virtual string? ArrayKey => null;
}

/// <summary>Game data that owns one small progress record, kept as JSON in the preferences under the holder's key.</summary>
public abstract class ContextHolder<T> : ContextHolder where T : class, new()
{
    T? loaded;

    /// <summary>Where the record belongs in the cloud save, if it does.</summary>
    protected virtual UploadClientDataParam? CloudRecord => null;

    /// <summary>The player's progress, read on first access. Members that a save lacks keep their defaults.</summary>
    [JsonIgnore]
    public T record
    {
        get
        {
            if (loaded == null)
            {
                loaded = Load();
                OnLoaded();
            }

            return loaded;
        }
        set
        {
            loaded = value;
            OnLoaded();
        }
    }

    /// <summary>Stores the record.</summary>
    /// <param name="ignoreOnSave">
    /// True for one of many records: the caller then saves the preferences once, after the last.
    /// </param>
    public void SaveContext(bool ignoreOnSave = false)
    {
        // Levels in the editor belong to no root and have no place to keep progress.
        if (string.IsNullOrEmpty(key))
        {
            return;
        }

        Preferences.SetString(key, JsonWriter.SerializeCompact(record));
        if (CloudRecord is { } changed)
        {
            CloudRecords.Mark(changed);
        }

        if (!ignoreOnSave)
        {
            Preferences.Save();
        }
    }

    /// <summary>
    /// Puts in what holds for every player, and nothing that cannot be, whatever the save or the cloud has.
    /// </summary>
    protected virtual void OnLoaded()
    {
    }

    /// <summary>Works out from the members that could be read those that could not.</summary>
    protected virtual T Complete(T salvaged) => salvaged;

    T Load()
    {
        var text = string.IsNullOrEmpty(key) ? "" : Preferences.GetString(key, "");
        if (text.Length == 0)
        {
            return new();
        }

        try
        {
            return JsonReader.Deserialize<T>(text);
        }
        catch (JsonException error)
        {
            EngineLog.Error($"The progress record '{key}' is damaged and keeps what can be read of {text}: {error.Message}");
            return Complete(JsonScraps.Salvage<T>(text));
        }
    }
}

using System.Text.Json;

namespace QorvPlatform.Aurik;

/// <summary>What a bridge remembers of its login. The tokens stay in memory; only the rest is stored.</summary>
/// <param name="key">The preference that holds it.</param>
/// <param name="bridge">The bridge's name in the log.</param>
/// <param name="withoutTokens">Makes the copy that may be stored.</param>
sealed class StoredLogin<T>(string key, string bridge, Func<T, T> withoutTokens) where T : class
{
    T? cached;

    /// <summary>Setting null forgets only the copy in memory.</summary>
    public T? Value
    {
        get => cached ??= Load();
        set
        {
            cached = value;
            if (value != null)
            {
                PreferenceUtil.SetObject(key, withoutTokens(value));
                Preferences.Save();
            }
        }
    }

    public string? IdBy(Func<T, string?> idOf)
    {
        if (Value == null)
        {
            Debugger.Verbose($"{bridge}'s Info is null !!");
            return null;
        }

        return idOf(Value);
    }

    public void Reset()
    {
        Debugger.Verbose($"{bridge} :: Reset");
        cached = null;
        if (Preferences.HasKey(key))
        {
            Debugger.Verbose($"Remove {bridge} Info");
            Preferences.DeleteKey(key);
            Preferences.Save();
        }
    }

    // A damaged record only means signing in again.
    T? Load()
    {
        try
        {
            return PreferenceUtil.GetObject<T>(key);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}

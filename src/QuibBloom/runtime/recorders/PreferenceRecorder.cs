namespace QorvModule.Recorder;

/// <summary>Records into the preferences: numbers, truth values, texts and dates as themselves, all else as JSON.</summary>
public class PreferenceRecorder : IRecorder
{
    public virtual T Get<T>(string key, T defaultValue)
    {
        try
        {
            return StoredValue.Read(key, defaultValue);
        }
        catch (Exception)
        {
            Debugger.Verbose($"PreferenceRecorder.Get: Invalid Type. {typeof(T).FullName}");
            return defaultValue;
        }
    }

    public virtual bool Set<T>(string key, T value)
    {
        try
        {
            StoredValue.Write(key, value);
            return true;
        }
        catch (Exception)
        {
            Debugger.Verbose($"PreferenceRecorder.Set: Invalid Type. {typeof(T).FullName}");
            return false;
        }
    }

    public virtual bool HasKey(string key) => Preferences.HasKey(key);

    public virtual void DeleteKey(string key) => Preferences.DeleteKey(key);

    public virtual void SaveAll() => Preferences.Save();

    /// <summary>Deletes every preference of the game, not only those recorded here.</summary>
    public virtual void DeleteAll() => Preferences.DeleteAll();
}

namespace QorvModule;

/// <summary>One whole number in the preferences. Setting it does not save.</summary>
public sealed class IntPreference(string key)
{
    public int Get(int defaultValue = 0) => Preferences.GetInt(key, defaultValue);

    public void Set(int value) => Preferences.SetInt(key, value);
}

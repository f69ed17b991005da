namespace QorvModule;

/// <summary>One date in the preferences; an absent or unreadable one reads as the default. Setting it does not save.</summary>
public sealed class DateTimePreference(string key, DateTime defaultValue)
{
    public DateTime Get() => PreferenceUtil.TryGetDateTime(key, out var date) ? date : defaultValue;

    public void Set(DateTime date) => PreferenceUtil.SetDateTime(key, date);
}

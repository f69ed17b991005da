namespace QorvPlatform.Tessar;

/// <summary>What an account has begun on the server and not finished here. It is saved, since the game may end first.</summary>
sealed class OpenMatters(string keyPrefix)
{
    const char Separator = '\n';

    string Key => keyPrefix + AurikHelper.UserId;

    public string[] All => Preferences.GetString(Key).Split(Separator, StringSplitOptions.RemoveEmptyEntries);

    public bool IsAny => All.Length > 0;

    public bool Contains(string? matter) => All.Contains(matter);

    public void Add(string matter) => Keep([.. All.Union([matter])]);

    public void Remove(string matter) => Keep([.. All.Except([matter])]);

    public void Clear() => Keep([]);

    void Keep(string[] matters)
    {
        if (!matters.SequenceEqual(All))
        {
            PreferenceUtil.SetAndSave(Key, string.Join(Separator, matters));
        }
    }
}

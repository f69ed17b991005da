namespace QuibBloom;

/// <summary>
/// What an account has asked a server for, while it is not known here what came of that. An action whose answer is lost is
/// neither done nor failed: it stays noted, also when the game ends, until the server has told the truth of it.
/// </summary>
sealed class OpenMatters(string keyPrefix)
{
    const char Separator = '\n';

    /// <summary>Those that this run is seeing to.</summary>
    readonly HashSet<string> inHand = [];

    public string[] All => Preferences.GetString(Key).Split(Separator, StringSplitOptions.RemoveEmptyEntries);

    public bool IsAny => All.Length > 0;

    /// <summary>Left by an earlier run, or by a call that had no answer.</summary>
    public string[] Unattended => [.. All.Except(inHand)];

    // Another account's servers know nothing of the matter.
    string Key => keyPrefix + AurikHelper.UserId;

    public bool Contains(string? matter) => All.Contains(matter);

    public void Add(string matter) => Keep([.. All.Union([matter])]);

    public void Remove(string matter) => Keep([.. All.Except([matter])]);

    public void Clear() => Keep([]);

    /// <summary>Notes the matter until the work on it has ended. A game that ends before leaves it to the next start.</summary>
    public async Task<T> Pursue<T>(string matter, Func<Task<T>> work)
    {
        Add(matter);
        inHand.Add(matter);
        try
        {
            var result = await work();
            Remove(matter);
            return result;
        }
        finally
        {
            inHand.Remove(matter);
        }
    }

    void Keep(string[] matters)
    {
        if (!matters.SequenceEqual(All))
        {
            PreferenceUtil.SetAndSave(Key, string.Join(Separator, matters));
        }
    }
}

namespace QorvModule.Localization;

/// <summary>One row of a string file. The row keyed "Language" names the columns of the rows after it.</summary>
public sealed record LocalizationStringInfo(string key, List<string>? values);

/// <summary>Where a text stands in the table.</summary>
public readonly record struct LocalizationStringKey(AppLanguage language, string key)
{
    public override string ToString() => $"[{language}, {key}]";
}

/// <summary>Texts by language and key, gathered from any number of string files.</summary>
public sealed class LocalizationString
{
    const string ColumnsKey = "Language";

    readonly Dictionary<LocalizationStringKey, string> strings = [];

    /// <summary>Falls back to English, then to the key itself.</summary>
    public string GetString(AppLanguage language, string key)
    {
        if (!TryGetString(language, key, out var message) && !TryGetString(AppLanguage.English, key, out message))
        {
            Debugger.Error("LocalizationString Not Found: " + key);
        }

        return message;
    }

    /// <summary>On a miss the message is the key.</summary>
    public bool TryGetString(AppLanguage language, string key, out string message)
    {
        var found = strings.TryGetValue(new(language, key), out var text);
        message = text ?? key;
        return found;
    }

    public void LoadStringInfosFromJson(string jsonText) =>
        LoadStringInfos(SimpleJsonConverter.Deserialize<List<LocalizationStringInfo>>(jsonText) ?? []);

    public void LoadStringInfos(IEnumerable<LocalizationStringInfo> stringInfos)
    {
        List<AppLanguage> columns = [];
        foreach (var row in stringInfos)
        {
            var values = row.values ?? [];
            if (row.key == ColumnsKey)
            {
                columns.AddRange(values.Select(name => Enum.TryParse(name, out AppLanguage known) ? known : AppLanguage.Unknown));
            }
            else
            {
                AddRow(row.key, values, columns);
            }
        }
    }

    public void ClearStringInfos() => strings.Clear();

    void AddRow(string key, List<string> values, List<AppLanguage> columns)
    {
        if (values.Count > columns.Count)
        {
            Debugger.Error($"LocalizationString: '{key}' has {values.Count} values for {columns.Count} languages.");
        }

        foreach (var (language, text) in columns.Zip(values))
        {
            var place = new LocalizationStringKey(language, key);
            if (!strings.TryAdd(place, text))
            {
                Debugger.Error($"exception: stringKey: '{place}', the key is already in the table, ");
            }
        }
    }
}

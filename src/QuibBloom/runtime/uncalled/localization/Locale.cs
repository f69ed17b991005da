using Microsoft.VisualBasic.FileIO;

namespace QorvModule.Utility;

/// <summary>The languages of the CSV string tables.</summary>
public enum LocaleType
{
    EN,
    SE,
    DK,
    NO,
    DE,
    MAX_LOCALE,
}

/// <summary>Texts from CSV tables that have the keys in their first line and one further line for each language.</summary>
public static class Locale
{
    static readonly Dictionary<string, string> stringTable = [];

    static Locale()
    {
        LoadStringTable("platformCommonText");
        LoadStringTable("StringTable");
    }

    /// <summary>Chosen once for the whole run.</summary>
    public static LocaleType current { get; } = DeviceLanguage.Current switch
    {
        AppLanguage.Swedish => LocaleType.SE,
        AppLanguage.Danish => LocaleType.DK,
        AppLanguage.Norwegian => LocaleType.NO,
        AppLanguage.German => LocaleType.DE,
        _ => LocaleType.EN,
    };

    public static string name => current.ToString();

    public static string? GetString(string? key) => key == null ? null : stringTable.GetValueOrDefault(key, key);

    /// <summary>There is nothing to read again, since the language cannot change within a run.</summary>
    public static void ReloadLocale()
    {
    }

    /// <summary>Adds the current language's line, or the last line when the table lacks the language.</summary>
    public static bool LoadStringTable(string resName)
    {
        if (Resources.LoadText(resName) is not { } text)
        {
            EngineLog.Warning($"stringTable [{resName}] not found");
            return false;
        }

        var lines = text.ReplaceLineEndings("\n").Split('\n').TakeWhile(line => line != "").Select(Cells).ToList();
        if (lines is not [var keys, .., var last])
        {
            return true;
        }

        var texts = lines.Skip(1).FirstOrDefault(cells => cells.FirstOrDefault() == name) ?? last;
        foreach (var (key, value) in keys.Zip(texts).Skip(1))
        {
            stringTable.TryAdd(key, value.Replace("\\n", "\n"));
        }

        if (texts.Length < keys.Length)
        {
            EngineLog.Error("Miss match Locale String Table : " + keys[texts.Length]);
        }

        return true;
    }

    static string[] Cells(string line)
    {
        using var parser = new TextFieldParser(new StringReader(line)) { Delimiters = [","], TrimWhiteSpace = false };
        return parser.ReadFields() ?? [];
    }
}

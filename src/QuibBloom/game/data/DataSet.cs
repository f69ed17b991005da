namespace QuibBloom;

/// <summary>The choice among the alternative sets of levels that the build has compiled.</summary>
public static class DataSet
{
    public const string Master = "MASTER";
    public const string PreferenceKey = "DataSet";

    const string ManualKey = "DataSetManual";

    public static IReadOnlyList<string> Names => field ??= MasterFile.DataSets();

    /// <summary>The active set. A stored name that this build does not bring gives the master set.</summary>
    public static string Current => Known(Preferences.GetString(PreferenceKey, Master)) ?? Master;

    /// <summary>Steps to the next set, after the last to the first, and keeps it as the developer's own choice.</summary>
    public static string Next()
    {
        var next = Names.SkipWhile(name => name != Current).Skip(1).FirstOrDefault() ?? Names[0];
        Preferences.SetString(ManualKey, next);
        Preferences.SetString(PreferenceKey, next);
        Preferences.Save();
        return next;
    }

    /// <summary>The set to start with: the developer's choice, else the one that this device's bucket falls on.</summary>
    public static string Choose() => Known(Preferences.GetString(ManualKey, "")) ?? Names[ZNTool.GetUniqueIndex(Names.Count)];

    static string? Known(string name) => Names.Contains(name) ? name : null;
}

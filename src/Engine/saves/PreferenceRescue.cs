namespace Engine;

internal sealed record FoundSave(Dictionary<string, object> Values, SaveDamage Damage);

/// <summary>Makes the best of a damaged preference file and the copy of it from the last good run.</summary>
internal static class PreferenceRescue
{
    public static string CopyOf(string path) => path + ".good";

    /// <param name="rows">Null when the file is missing or cannot be opened.</param>
    public static FoundSave Choose(PreferenceRows? rows, string path)
    {
        if (rows is { Fault: null, IsBlank: false })
        {
            return new(rows.Values, SaveDamage.None);
        }

        if (PreferenceFile.Peek(CopyOf(path)) is { Fault: null, IsBlank: false } copy)
        {
            // With an unknown number of rows gone, old and new mixed could part many a reward from its mark.
            var values = rows is { IsBroken: false } ? Overlay(copy.Values, rows.Values) : copy.Values;
            return new(values, SaveDamage.Restored);
        }

        if (rows?.Fault == null)
        {
            return new([], rows == null && Path.Exists(path) ? SaveDamage.Unreachable : SaveDamage.None);
        }

        var left = Overlay(rows.Doubtful, rows.Values);
        return new(left, left.Count > 0 ? SaveDamage.PartlyLost : SaveDamage.AllLost);
    }

    /// <summary>For a file that cannot be opened for writing: the player still gets their game.</summary>
    public static FoundSave ReadOnly(string path)
    {
        var rows = PreferenceFile.Peek(path);
        var found = Choose(rows, path);

        // The copy only stands in; nothing says that the file itself is damaged.
        return rows == null && found.Damage == SaveDamage.Restored ? found with { Damage = SaveDamage.None } : found;
    }

    static Dictionary<string, object> Overlay(Dictionary<string, object> below, Dictionary<string, object> above) =>
        above.UnionBy(below, row => row.Key).ToDictionary();
}

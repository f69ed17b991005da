/*
 * Reads and writes package files that each hold an episode's levels as one list. Deleting,
 * swapping and copying go through Rewrite, which loads the list, changes it in memory and writes
 * it back whole. OnClickPorting collects chosen levels from several merged files, and DataTuning
 * assembles an episode from two data sets. List indexes count from 0, whereas the entries to port
 * and the tuning list use level numbers.
 */
namespace QuibBloom;

// Operations on files that hold a whole episode.
public sealed partial class EditSceneHandler
{
    /// <summary>
    /// The number of the first level in both source lists, so level 626 is at index 15.
    /// </summary>
    const int FirstTunedLevel = 611;

    // Level numbers, each with the data set that it is taken from.
    const string Tuning = "626B 627C 628C 629B 632C 634B 635B 637C 617B 630C 619B 630B 636B 639C 625B "
        + "627B 629C 615B 621B 640C 637B 626C 638C 633B 631B 636C 628B 631C 633C 640B";

    /// <summary>Gathers the listed levels of merged episodes in a package file of their own.</summary>
    public void OnClickPorting()
    {
        var target = PackageFiles.MergedPath(conditions.portingPackage);
        var entries = conditions.porting.Split(',', StringSplitOptions.TrimEntries);
        // An entry without a merged file yields null and is dropped by OfType. A malformed entry
        // or a missing level throws instead, before anything is written.
        var levels = entries.Select(Port).OfType<Data.Level>().ToList();
        if (levels.Count == 0)
        {
            throw new LevelDataException("Nothing is ported: none of these episodes has been merged.");
        }

        PackageFiles.Write(target, levels);
        Say($"Wrote {levels.Count} of {entries.Length} levels to {target}.", isBad: levels.Count < entries.Length);
    }

    /// <summary>Makes episode 26 of the data set A of the better levels that the sets B and C have in episode 25.</summary>
    public static void DataTuning()
    {
        var b = PackageFiles.Read("B/Episode25");
        var c = PackageFiles.Read("C/Episode25");
        EngineLog.Info($"bLevelArray.Count : {b.Count} cLevelArray.Count : {c.Count}");
        // The last character names the set and the rest is the number: "626B" is level 626 from b.
        // The order of the list becomes the order of the new episode, so 626 comes first.
        var picks = Tuning.Split(' ').Select(pick => (Number: int.Parse(pick[..^1]), Source: pick[^1] == 'B' ? b : c)).ToList();
        var levels = picks.ConvertAll(pick => pick.Source[pick.Number - FirstTunedLevel]);
        EngineLog.Info($"sumLevelArray : {levels.Count}");
        foreach (var (taken, (number, source)) in levels.Zip(picks))
        {
            // Compares each level taken with its source as a check in the log; a mismatch does not
            // stop the write.
            var isSame = JsonWriter.Serialize(taken) == JsonWriter.Serialize(source[number - FirstTunedLevel]);
            EngineLog.Info($"levelNumber : {number} result : {isSame}");
        }

        var target = PackageFiles.PathOf("A/Episode26");
        PackageFiles.Write(target, levels);
        EngineLog.Info($"write : {target}");
    }

    /// <summary>
    /// A missing merged file counts as an empty episode, so an index into it throws in Rewrite and
    /// no file is made.
    /// </summary>
    public List<Data.Level> GetLevels() => PackageFiles.ReadMerged(conditions.packageName) ?? [];

    public void DeleteLevel(int index) => Rewrite(levels => levels.RemoveAt(index));

    public void ChangeLevel(int index1, int index2) =>
        Rewrite(levels => (levels[index1], levels[index2]) = (levels[index2], levels[index1]));

    /// <summary>
    /// The first index is the one overwritten, the second the one copied from.
    /// </summary>
    public void CopyLevel(int index1, int index2) => Rewrite(levels => levels[index1] = GetLevels()[index2]);

    public void OnDeleteLevel(int index)
    {
        DeleteLevel(index);
        ReloadAt(index);
    }

    public void OnChangeLevel(int index, int index2)
    {
        ChangeLevel(index, index2);
        ReloadAt(index - 1);
    }

    /// <summary>
    /// Despite its name the index counts from 1, as OnSplitLevelLoad expects.
    /// </summary>
    public void OnLevelLoad(int index) => OnSplitLevelLoad(index);

    /// <summary>None when the entry's episode has no merged file.</summary>
    static Data.Level? Port(string entry)
    {
        // "Episode3_5" gives the package Episode3 and the number 5. A second underscore makes
        // three pieces and is refused.
        if (entry.Split('_') is not [var package, var text] || !int.TryParse(text, out var number))
        {
            throw new LevelDataException($"'{entry}' is not a package and a level's number, such as Episode3_5");
        }

        return PackageFiles.ReadMerged(package) is { } levels
            ? levels.ElementAtOrDefault(number - 1) ?? throw new LevelDataException($"{package} has no level {number}")
            : null;
    }

    void Rewrite(Action<List<Data.Level>> change)
    {
        var levels = GetLevels();
        // If the change throws, the write below is not reached and the file stays as it was.
        change(levels);
        PackageFiles.Write(PackageFiles.MergedPath(conditions.packageName), levels);
    }
}

using QuibBloom.Data;

namespace QuibBloom;

/// <summary>Turns the level texts into master files. The build runs the game with <see cref="Switch"/> for this.</summary>
public static class MasterCompiler
{
    public const string Switch = "--compile-levels";

    /// <summary>Has faulty levels left out with a warning, so that the editor can be built to mend them.</summary>
    public const string LenientSwitch = "--leave-out-faulty";

    /// <summary>Compiles every data set under <paramref name="textRoot"/>; gives the exit code.</summary>
    public static int Run(string textRoot, string outputFolder, bool isLenient = false)
    {
        try
        {
            foreach (var folder in Directory.GetDirectories(textRoot).Where(set => Directory.Exists(Path.Combine(set, "split"))))
            {
                var dataSet = Path.GetFileName(folder);
                List<string>? leftOut = isLenient ? [] : null;
                MasterFile.Save(MasterFile.PathOf(dataSet, outputFolder), Read(textRoot, dataSet, leftOut));
                leftOut?.ForEach(line => Console.WriteLine($"levels : warning : Left out of the game: {line}"));
            }

            return 0;
        }
        catch (Exception error) when (error is LevelDataException or IOException)
        {
            foreach (var line in error.Message.Split('\n'))
            {
                // The form in which build tools recognise an error.
                Console.Error.WriteLine($"levels : error : {line}");
            }

            return 1;
        }
    }

    /// <summary>
    /// Reads and checks the texts of one data set. Given <paramref name="leftOut"/>, it notes faulty levels, empty episodes
    /// and achievements that nobody can reach there and goes on without them.
    /// </summary>
    /// <exception cref="LevelDataException">Names every level that is wrong, one problem a line.</exception>
    public static Root Read(string textRoot, string dataSet, List<string>? leftOut = null)
    {
        var sources = new LevelSources(textRoot, dataSet);
        List<string> problems = [];
        var packages = ReadPackages(sources.PackageList, sources.EpisodeFolder, problems, leftOut ?? problems);
        var eventPacks = ReadPackages(sources.EventPackList, sources.EventFolder, problems, leftOut ?? problems);
        if (packages.Length == 0)
        {
            problems.AddRange([.. leftOut ?? [], $"{sources.PackageList}: lists no episode with a sound level"]);
        }

        var achievements = Array.FindAll(LevelText.Read<Achievement[]>(sources.AchievementList), row =>
        {
            var fault = AchievementReporter.FindFault(row, packages);
            if (fault != null)
            {
                (leftOut ?? problems).Add($"{sources.AchievementList}: '{row.achievementkey}' has {fault}");
            }

            return fault == null;
        });
        return problems.Count == 0
            ? new Root(packages, eventPacks, achievements)
            : throw new LevelDataException(string.Join('\n', problems));
    }

    static Package[] ReadPackages(
        string list, Func<PackageEntry, LevelFolder> folderOf, List<string> problems, List<string> levelProblems)
    {
        var entries = LevelText.Read<PackageEntry[]>(list);
        // Progress is stored under the name, so two of one name would share it.
        problems.AddRange(entries.CountBy(entry => entry.name).Where(name => name.Value > 1 || name.Key.Length == 0)
            .Select(name => $"{list}: the name '{name.Key}' is empty or not unique"));
        problems.AddRange(
            from entry in entries
            let fault = entry.FindFault()
            where fault != null
            select $"{list}: {entry.name} has {fault}");
        var packages = Array.ConvertAll(entries, entry => new Package
        {
            name = entry.name,
            unLockStarCount = entry.unLockStarCount,
            unLockCoinCount = entry.unLockCoinCount,
            theme = entry.theme,
            boxState = entry.boxState,
            levels = ReadSoundLevels(folderOf(entry), levelProblems),
        });
        return Array.FindAll(packages, package => package.levels.Length > 0);
    }

    static Level[] ReadSoundLevels(LevelFolder folder, List<string> problems)
    {
        var count = folder.LevelCount;
        if (count == 0)
        {
            problems.Add($"{folder.Path}: holds no level");
        }

        return [.. Enumerable.Range(0, count).Select(index => ReadIfSound(folder, index, problems)).OfType<Level>()];
    }

    static Level? ReadIfSound(LevelFolder folder, int index, List<string> problems)
    {
        try
        {
            var level = folder.Load(index);
            var faults = LevelCheck.Problems(level);
            problems.AddRange(faults.Select(text => $"{folder.FileOf(index)}: {text}"));
            return faults.Count == 0 ? level : null;
        }
        catch (LevelDataException error)
        {
            problems.Add(error.Message);
            return null;
        }
    }
}

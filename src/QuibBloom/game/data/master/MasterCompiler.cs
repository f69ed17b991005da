using QuibBloom.Data;

namespace QuibBloom;

/// <summary>Turns the level texts into master files. The build runs the game with <see cref="Switch"/> for this.</summary>
public static class MasterCompiler
{
    public const string Switch = "--compile-levels";

    /// <summary>Compiles every data set under <paramref name="textRoot"/>; gives the exit code.</summary>
    public static int Run(string textRoot, string outputFolder)
    {
        try
        {
            foreach (var folder in Directory.GetDirectories(textRoot).Where(set => Directory.Exists(Path.Combine(set, "split"))))
            {
                var dataSet = Path.GetFileName(folder);
                MasterFile.Save(MasterFile.PathOf(dataSet, outputFolder), Read(textRoot, dataSet));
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

    /// <summary>Reads and checks the texts of one data set.</summary>
    /// <exception cref="LevelDataException">Names every level that is wrong, one problem a line.</exception>
    public static Root Read(string textRoot, string dataSet)
    {
        var sources = new LevelSources(textRoot, dataSet);
        List<string> problems = [];
        var packages = ReadPackages(sources.PackageList, sources.EpisodeFolder, problems);
        var eventPacks = ReadPackages(sources.EventPackList, sources.EventFolder, problems);
        if (packages.Length == 0)
        {
            problems.Add($"{sources.PackageList}: lists no episode");
        }

        return problems.Count == 0
            ? new Root(packages, eventPacks, LevelText.Read<Achievement[]>(sources.AchievementList))
            : throw new LevelDataException(string.Join('\n', problems));
    }

    static Package[] ReadPackages(string list, Func<PackageEntry, LevelFolder> folderOf, List<string> problems)
    {
        var entries = LevelText.Read<PackageEntry[]>(list);
        // Progress is stored under the name, so two of one name would share it.
        problems.AddRange(entries.CountBy(entry => entry.name).Where(name => name.Value > 1 || name.Key.Length == 0)
            .Select(name => $"{list}: the name '{name.Key}' is empty or not unique"));
        return Array.ConvertAll(entries, entry => new Package
        {
            name = entry.name,
            unLockStarCount = entry.unLockStarCount,
            unLockCoinCount = entry.unLockCoinCount,
            theme = entry.theme,
            boxState = entry.boxState,
            levels = ReadLevels(folderOf(entry), problems),
        });
    }

    static Level[] ReadLevels(LevelFolder folder, List<string> problems)
    {
        var levels = folder.LoadAll();
        if (levels.Count == 0)
        {
            problems.Add($"{folder.Path}: holds no level");
        }

        problems.AddRange(
            levels.SelectMany((level, i) => LevelCheck.Problems(level).Select(text => $"{folder.FileOf(i)}: {text}")));
        return [.. levels];
    }
}

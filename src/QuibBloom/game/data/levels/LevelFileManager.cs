using QuibBloom.Data;

namespace QuibBloom;

/// <summary>
/// The editor's operations on the level texts of the active data set. Each reads all that it needs before it writes anything,
/// and throws a <see cref="LevelDataException"/> that names a missing or unreadable file.
/// </summary>
public static class LevelFileManager
{
    const string FolderPrefix = "episode";

    /// <summary>
    /// The folder of all level texts, ending in a slash; relative to the working directory unless set otherwise.
    /// </summary>
    public static string TextRoot { get; set; } = LevelSources.DefaultTextRoot;

    internal static LevelSources Sources => new(TextRoot, Preferences.GetString(DataSet.PreferenceKey, DataSet.Master));

    public static string GetSplitRootFilepath() => Sources.SplitRoot;

    public static string GetSplitRootFilepathForJson() => "/split/";

    public static int GetLevelLength(string packageName) => Sources.Folder(packageName).LevelCount;

    public static int GetSplitPackageFolderLength() => Directory.GetDirectories(Sources.SplitRoot).Length;

    public static int GetMergedPackageFileLength() => Directory.GetFiles(Sources.SetFolder).Select(Path.GetFileName)
        .Count(name => name!.Contains("Episode") || name.Contains(FolderPrefix));

    public static int GetPackageIndexFromPackageName(string packageName) =>
        packageName.Length > FolderPrefix.Length && int.TryParse(packageName[FolderPrefix.Length..], out var number)
            ? number - 1
            : -1;

    public static string? GetPackageFilepath(int packageIndex) =>
        new[] { MergedFile(FolderPrefix, packageIndex), MergedFile("Episode", packageIndex) }.FirstOrDefault(File.Exists);

    public static Level Load(string packageName, int index)
    {
        var folder = Sources.Folder(packageName);
        EngineLog.Warning(folder.FileOf(index));
        return folder.Load(index);
    }

    /// <param name="type">"update" replaces file <paramref name="index"/>, "insert" makes room there, and "new" appends when
    /// that file exists already.</param>
    public static void Save(string packageName, int index, Level level, string type)
    {
        var folder = Sources.Folder(packageName);
        var count = folder.CountWithoutGap();
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        if (index > count || (type == "new" && index < count))
        {
            index = level.num = count;
        }

        if (type != "insert")
        {
            folder.Write((index, level));
            return;
        }

        // From the last one down, so that at every moment each level is in some file.
        var moved = Enumerable.Range(index, count - index).Reverse().Select(i => Placed(folder.Load(i), i + 1));
        folder.Write([.. moved, Placed(level, index)]);
    }

    public static void ShiftFile(string packageName, int index, int offset)
    {
        var folder = Sources.Folder(packageName);
        var level = folder.Load(index);
        level.num += offset;
        folder.Write((index + offset, level));
    }

    public static void ChangeLevel(string packageName, int index1, int index2)
    {
        var folder = Sources.Folder(packageName);
        if (index1 != index2)
        {
            folder.Write(Placed(folder.Load(index1), index2), Placed(folder.Load(index2), index1));
        }

        EngineLog.Info($"{index1}-index file changed to {folder.FileOf(index2)}");
        EngineLog.Info($"{index2}-index file changed to {folder.FileOf(index1)}");
    }

    /// <summary>Moves the later levels one place down, over the deleted one, and removes the last file.</summary>
    public static void DeleteLevel(string packageName, int index)
    {
        var folder = Sources.Folder(packageName);
        var last = folder.CountWithoutGap() - 1;
        if (index < 0 || index > last)
        {
            throw new LevelDataException($"{folder.FileOf(index)}: the file is missing");
        }

        var moved = Enumerable.Range(index, last - index).Select(i => Placed(folder.Load(i + 1), i)).ToList();
        folder.Write(moved);
        moved.ForEach(entry => EngineLog.Info($"renamed to {folder.FileOf(entry.Index)}"));
        if (!DeleteFile(folder.FileOf(last)))
        {
            throw new LevelDataException($"{folder.FileOf(last)}: the file cannot be deleted");
        }
    }

    public static bool DeleteFile(string path)
    {
        if (!File.Exists(path))
        {
            return true;
        }

        try
        {
            EngineLog.Info(path);
            File.Delete(path);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error.Message);
            return false;
        }
    }

    /// <summary>Splits the merged file of the named package, or of all. No earlier level stays behind the last new one.</summary>
    public static void SplitPackage2Level(string? packageName = null)
    {
        foreach (var packageIndex in PackageIndexes(packageName, GetMergedPackageFileLength))
        {
            EngineLog.Info($"레벨 나누기 >>>> {packageIndex + 1}번 패키지");
            var merged = LevelText.Read<Level?[]>(GetPackageFilepath(packageIndex) ?? MergedFile("Episode", packageIndex));
            var folder = SplitFolder(packageIndex);
            var levels = merged.Index().Where(entry => entry.Item != null).Select(entry => (entry.Index, entry.Item!)).ToList();
            if (levels is not [.., var (last, _)])
            {
                throw new LevelDataException($"The merged file of {folder.Path} holds no level");
            }

            folder.Write(levels);
            foreach (var file in folder.Files.Where(file => LevelFolder.IndexOf(file) > last))
            {
                DeleteFile(file);
            }

            levels.ForEach(entry => EngineLog.Info($"{folder.FileOf(entry.Index)} 생성완료"));
        }
    }

    /// <summary>Merges the split folder of the named package, or of all.</summary>
    public static void MergeLevel2Package(string? packageName = null)
    {
        foreach (var packageIndex in PackageIndexes(packageName, GetSplitPackageFolderLength))
        {
            EngineLog.Info($"레벨 합치기 >>>> {packageIndex + 1}번 패키지");
            var folder = SplitFolder(packageIndex);
            if (!Directory.Exists(folder.Path))
            {
                throw new LevelDataException($"{folder.Path}: the folder is missing");
            }

            var slots = new Level?[folder.Files.Length];
            folder.LoadAll().CopyTo(slots!);
            LevelText.Write(GetPackageFilepath(packageIndex) ?? MergedFile("Episode", packageIndex), slots);
        }
    }

    static (int Index, Level Level) Placed(Level level, int index)
    {
        level.num = index;
        return (index, level);
    }

    static IEnumerable<int> PackageIndexes(string? packageName, Func<int> count) =>
        packageName == null ? Enumerable.Range(0, count()) : [GetPackageIndexFromPackageName(packageName)];

    static LevelFolder SplitFolder(int packageIndex) => Sources.Folder($"{FolderPrefix}{packageIndex + 1}");

    static string MergedFile(string prefix, int packageIndex) =>
        $"{Sources.SetFolder}/{prefix}{packageIndex + 1}{PackageEntry.LevelsSuffix}.txt";
}

using QuibBloom.Data;

namespace QuibBloom;

/// <summary>Files that hold a whole package of levels: merged episodes, patterns and generator levels.</summary>
static class PackageFiles
{
    /// <summary>A file beside the data sets, or with a set's folder before its name, within one.</summary>
    public static string PathOf(string name) => $"{LevelFileManager.TextRoot}{name}{PackageEntry.LevelsSuffix}.txt";

    public static List<Level> Read(string name) => [.. LevelText.Read<Level?[]>(PathOf(name)).OfType<Level>()];

    /// <summary>The merged file of that name in the active data set; none, and an error line, when it is missing.</summary>
    public static List<Level>? ReadMerged(string packageName)
    {
        try
        {
            return [.. JsonReader.Deserialize<Level?[]>(JsonFileSystem.Read(MergedName(packageName))).OfType<Level>()];
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            EngineLog.Error(error.Message);
            return null;
        }
    }

    public static string MergedPath(string packageName) => $"{LevelFileManager.Sources.SetFolder}/{MergedName(packageName)}.txt";

    /// <summary>Numbers the levels by their places.</summary>
    public static void Write(string path, List<Level> levels)
    {
        foreach (var (index, level) in levels.Index())
        {
            level.num = index;
        }

        LevelText.Write(path, levels.ToArray());
    }

    // The folder "episode3" is merged into "Episode3_package", and not every file system takes one spelling for the other.
    static string MergedName(string packageName)
    {
        if (packageName.Length == 0 || packageName.IndexOfAny(['/', '\\', ':']) >= 0)
        {
            throw new LevelDataException($"'{packageName}' is not a package's name");
        }

        var index = LevelFileManager.GetPackageIndexFromPackageName(packageName);
        var isEpisode = packageName.Equals($"episode{index + 1}", StringComparison.OrdinalIgnoreCase);
        return isEpisode && LevelFileManager.GetPackageFilepath(index) is { } file
            ? Path.GetFileNameWithoutExtension(file)
            : packageName + PackageEntry.LevelsSuffix;
    }
}

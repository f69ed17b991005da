namespace Tests;

/// <summary>The sources that this program was built from.</summary>
static class Repository
{
    public static string Root => field ??= Find(new DirectoryInfo(AppContext.BaseDirectory));

    public static string LevelTexts => Path.Combine(Root, LevelSources.DefaultTextRoot);

    /// <summary>Copies the level texts into a folder, for whatever may change them.</summary>
    public static string CopyLevelTexts(string folder)
    {
        foreach (var file in Directory.EnumerateFiles(LevelTexts, "*.txt", SearchOption.AllDirectories))
        {
            var copy = new FileInfo(Path.Combine(folder, Path.GetRelativePath(LevelTexts, file)));
            copy.Directory!.Create();
            File.Copy(file, copy.FullName, overwrite: true);
        }

        return folder;
    }

    static string Find(DirectoryInfo? folder) =>
        folder == null ? throw new DirectoryNotFoundException("This program does not lie within a checkout.")
        : File.Exists(Path.Combine(folder.FullName, "QuibBloom.slnx")) ? folder.FullName
        : Find(folder.Parent);
}

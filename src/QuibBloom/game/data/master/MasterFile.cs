namespace QuibBloom;

/// <summary>The compiled game data among the assets, one file a data set: "Root_MASTER.bytes".</summary>
public static class MasterFile
{
    const string Prefix = nameof(Data.Root) + "_";
    const string Extension = ".bytes";

    static string Folder => Path.Combine(Resources.Root, "Data");

    public static string PathOf(string dataSet, string? folder = null) =>
        Path.Combine(folder ?? Folder, Prefix + dataSet + Extension);

    /// <summary>The data sets that this build brings, in the order of their names.</summary>
    public static string[] DataSets()
    {
        var files = Directory.Exists(Folder) ? Directory.GetFiles(Folder, Prefix + "*" + Extension) : [];
        var names = Array.ConvertAll(files, file => Path.GetFileNameWithoutExtension(file)[Prefix.Length..]);
        Array.Sort(names, StringComparer.Ordinal);
        return names.Length > 0 ? names : [DataSet.Master];
    }

    /// <exception cref="LevelDataException">The file is missing, damaged or of another version.</exception>
    public static Data.Root Load(string path)
    {
        try
        {
            return MasterReader.Read(File.ReadAllBytes(path));
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            throw new LevelDataException($"The level data {path} cannot be read: {error.Message}", error);
        }
    }

    public static void Save(string path, Data.Root root) => LevelText.WriteAll([(path, MasterWriter.Write(root))]);
}

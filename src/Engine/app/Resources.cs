namespace Engine;

/// <summary>The files shipped with the game, asked for by name without an extension.</summary>
public static class Resources
{
    // Texts are asked for by bare name, whichever of these folders they are filed in.
    static readonly string[] TextFolders = ["", "config", "settings", "texts"];
    static readonly string[] TextExtensions = [".json", ".txt", ".csv"];
    static readonly System.Collections.Concurrent.ConcurrentDictionary<string, string?> replaced = [];

    public static string Root { get; set; } = Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>The text of that name ("tovarn.configuration", "Localization/terms"), or null.</summary>
    public static string? LoadText(string name)
    {
        if (replaced.TryGetValue(name, out var text))
        {
            return text;
        }

        var file = TextFolders
            .SelectMany(folder => TextExtensions.Select(extension => Path.Combine(Root, folder, name + extension)))
            .FirstOrDefault(File.Exists);
        return file == null ? null : File.ReadAllText(file);
    }

    public static Task<string?> LoadTextAsync(string name) => Frame.InBackground(() => LoadText(name));

    /// <summary>The names of all texts in a folder, as <see cref="LoadText"/> takes them.</summary>
    public static IEnumerable<string> TextsIn(string folder) => TextFolders
        .Select(home => Path.Combine(Root, home, folder))
        .Where(Directory.Exists)
        .SelectMany(Directory.EnumerateFiles)
        .Where(file => TextExtensions.Contains(Path.GetExtension(file)))
        .Select(file => $"{folder}/{Path.GetFileNameWithoutExtension(file)}")
        .Order(StringComparer.Ordinal);

    /// <summary>The bytes of a file by its path under <see cref="Root"/>, with its extension, or null.</summary>
    public static byte[]? LoadBytes(string path)
    {
        var file = Path.Combine(Root, path);
        return File.Exists(file) ? File.ReadAllBytes(file) : null;
    }

    /// <summary>Answers with this text in place of the shipped one for the rest of the run; null makes it missing.</summary>
    public static void Replace(string name, string? text) => replaced[name] = text;

    /// <summary>Has each JSON file of the folder stand in for the shipped text of its name.</summary>
    public static void ReplaceFrom(string folder)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*.json"))
        {
            Replace(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
        }
    }
}

namespace Engine;

/// <summary>What becomes of a SQLite file that cannot be used any more.</summary>
public static class DamagedFile
{
    /// <summary>Follows the file's own name.</summary>
    public const string Suffix = ".damaged";

    /// <summary>Follows the name too. Here lies what was saved since the file itself was last written.</summary>
    internal const string Journal = "-wal";

    internal static readonly string[] Journals = [Journal, "-shm", "-journal"];

    /// <summary>Moves the file out of the way, for support to look at, and gives its new name.</summary>
    public static string SetAside(string path)
    {
        var target = path + Suffix;
        for (var number = 2; File.Exists(target); number++)
        {
            target = $"{path}{Suffix}-{number}";
        }

        // The journals go first: left behind, they would be played into the new file.
        foreach (var suffix in Journals.Append("").Where(suffix => File.Exists(path + suffix)))
        {
            File.Move(path + suffix, target + suffix, overwrite: true);
        }

        return target;
    }
}

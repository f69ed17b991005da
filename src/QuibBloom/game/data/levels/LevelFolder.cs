using QuibBloom.Data;

namespace QuibBloom;

/// <summary>The split files of one package: level i is "i.txt".</summary>
public sealed record LevelFolder(string Path)
{
    public string[] Files => Directory.Exists(Path) ? Directory.GetFiles(Path, "*.txt") : [];

    /// <summary>Notes and other texts beside the levels do not count.</summary>
    public int LevelCount => Files.Count(file => IndexOf(file) != null);

    public string FileOf(int index) => $"{Path}/{index}.txt";

    public Level Load(int index) => LevelText.Read<Level>(FileOf(index));

    /// <exception cref="LevelDataException">Names the first file that is missing or unreadable.</exception>
    public List<Level> LoadAll() => [.. Enumerable.Range(0, CountWithoutGap()).Select(Load)];

    /// <summary>
    /// The number of levels. A folder with a gap is refused: whatever went on would write over the levels behind it.
    /// </summary>
    public int CountWithoutGap()
    {
        var count = LevelCount;
        for (var index = 0; index < count; index++)
        {
            if (!File.Exists(FileOf(index)))
            {
                throw new LevelDataException($"{FileOf(index)}: the file is missing");
            }
        }

        return count;
    }

    /// <summary>Writes each level to its file, in the order given, after all of them could be encoded and stored.</summary>
    public void Write(params IEnumerable<(int Index, Level Level)> levels) =>
        LevelText.WriteAll([.. levels.Select(entry => (FileOf(entry.Index), LevelText.Encode(entry.Level)))]);

    /// <summary>The number that a file's name gives, or none for a file of another name.</summary>
    public static int? IndexOf(string file) =>
        int.TryParse(System.IO.Path.GetFileNameWithoutExtension(file), out var index) ? index : null;
}

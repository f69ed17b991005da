using System.Text;
using System.Text.Json;
using QorvModule.SimpleJsonGeneral;

namespace QuibBloom;

/// <summary>Reads and writes the text files of the game data, so that a failure names its file and loses nothing.</summary>
public static class LevelText
{
    /// <exception cref="LevelDataException">The file is missing or is not a <typeparamref name="T"/>.</exception>
    public static T Read<T>(string path)
    {
        try
        {
            return JsonReader.Deserialize<T>(File.ReadAllText(path));
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            throw new LevelDataException($"{path}: the file is missing", error);
        }
        catch (JsonException error)
        {
            throw new LevelDataException($"{path}: {error.Explain()}", error);
        }
    }

    public static void Write(string path, object value) => WriteAll([(path, Encode(value))]);

    internal static byte[] Encode(object value) => Encoding.UTF8.GetBytes(JsonWriter.Serialize(value));

    /// <summary>
    /// Writes every file beside its place first and only then moves them there, in order: a full disk changes nothing.
    /// </summary>
    internal static void WriteAll(List<(string Path, byte[] Content)> files)
    {
        try
        {
            foreach (var (path, content) in files)
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
                File.WriteAllBytes(Temporary(path), content);
            }
        }
        catch
        {
            files.Select(file => Temporary(file.Path)).Where(File.Exists).ToList().ForEach(File.Delete);
            throw;
        }

        MoveIntoPlace(files.ConvertAll(file => file.Path));
    }

    // Half a swap holds one level twice and the other not at all, so a move that fails takes back those before it.
    static void MoveIntoPlace(List<string> paths)
    {
        List<(string Path, byte[]? Content)> replaced = [];
        try
        {
            foreach (var path in paths)
            {
                var old = File.Exists(path) ? File.ReadAllBytes(path) : null;
                File.Move(Temporary(path), path, overwrite: true);
                replaced.Insert(0, (path, old));
            }
        }
        catch
        {
            replaced.ForEach(file => PutBack(file.Path, file.Content));

            // Not reached when that fails too: one of these may then be the only copy of its level.
            paths.ForEach(path => File.Delete(Temporary(path)));
            throw;
        }
    }

    static void PutBack(string path, byte[]? content)
    {
        if (content == null)
        {
            File.Delete(path);
            return;
        }

        File.WriteAllBytes(Temporary(path), content);
        File.Move(Temporary(path), path, overwrite: true);
    }

    static string Temporary(string path) => path + ".tmp";
}

using System.Collections.Concurrent;
using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace Engine;

/// <summary>
/// All SVG files as Skia's own drawing commands, in one file that the build makes. They stay vectors;
/// this only spares every start the SVG reader, which alone takes longer to wake than the window takes to open.
/// </summary>
public static partial class ArtPack
{
    public const string Switch = "--compile-art";
    public const string FileName = "art.bytes";

    /// <summary>Gives the exit code, and names each file that is wrong in the form that build tools recognise.</summary>
    public static int Compile(string svgFolder, string outputFolder)
    {
        var entries = new ConcurrentDictionary<string, Entry>();
        var failed = false;
        var files = Directory.GetFiles(svgFolder, "*.svg", SearchOption.AllDirectories);
        Parallel.ForEach(files, file =>
        {
            try
            {
                if (!entries.TryAdd(Path.GetFileNameWithoutExtension(file), Parse(File.ReadAllText(file))))
                {
                    throw new InvalidDataException("Another sprite has the same name.");
                }
            }
            catch (Exception error) when (error is InvalidDataException or System.Xml.XmlException)
            {
                Console.Error.WriteLine($"{file} : error : {error.Message}");
                failed = true;
            }
        });

        if (!failed)
        {
            // A folder's pictures are mostly shown together, and this is the order in which they come onto the pages.
            var names = files.GroupBy(Path.GetDirectoryName, file => Path.GetFileNameWithoutExtension(file))
                .OrderBy(folder => folder.Key, StringComparer.Ordinal)
                .SelectMany(folder => folder.Order(StringComparer.Ordinal).OrderByDescending(name => entries[name].Size.Y));
            Write(Path.Combine(outputFolder, FileName), [.. names.Select(name => (name, entries[name]))]);
        }

        return failed ? 1 : 0;
    }

    internal static Dictionary<string, Entry> Read(string file)
    {
        var bytes = File.ReadAllBytes(file);
        using var reader = new BinaryReader(new MemoryStream(bytes));
        var entries = new Dictionary<string, Entry>();
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var (name, width, height, inset) =
                (reader.ReadString(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
            var length = reader.ReadInt32();
            entries[name] = new Entry(new(width, height), inset, bytes.AsMemory((int)reader.BaseStream.Position, length));
            reader.BaseStream.Position += length;
        }

        return entries;
    }

    static void Write(string file, List<(string Name, Entry Entry)> entries)
    {
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write(entries.Count);
        foreach (var (name, entry) in entries)
        {
            writer.Write(name);
            writer.Write(entry.Size.X);
            writer.Write(entry.Size.Y);
            writer.Write(entry.Inset);
            writer.Write(entry.Commands.Length);
            writer.Write(entry.Commands.Span);
        }
    }

    static Entry Parse(string text)
    {
        using var svg = new SKSvg();
        if (svg.FromSvg(text) is not { CullRect: { Width: > 0, Height: > 0 } area } picture)
        {
            throw new InvalidDataException("It draws nothing, or has no width and height.");
        }

        using var commands = picture.Serialize();
        var inset = SliceComment().Match(text) is { Success: true } slice
            ? float.Parse(slice.Groups[1].Value, CultureInfo.InvariantCulture)
            : 0;
        return new Entry(new(area.Width, area.Height), inset, commands.ToArray());
    }

    [GeneratedRegex(@"nine-slice inset (\d+)")]
    private static partial Regex SliceComment();

    /// <summary>Lengths are in art pixels.</summary>
    internal sealed record Entry(Vector2 Size, float Inset, ReadOnlyMemory<byte> Commands);
}

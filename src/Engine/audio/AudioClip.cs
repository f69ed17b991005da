using System.Buffers.Binary;

namespace Engine;

/// <summary>One Ogg Vorbis file of the sound folder. Effects are kept decoded; music is decoded while it plays.</summary>
public sealed class AudioClip
{
    const float LongestEffect = 15;

    static readonly Lazy<Dictionary<string, AudioClip>> shipped = new(ListShipped);

    readonly Lazy<(int Rate, long Frames)> format;
    readonly Lazy<short[]> samples;

    internal AudioClip(string file)
    {
        File = file;
        Name = Path.GetFileNameWithoutExtension(file);
        format = new(ReadFormat);
        samples = new(ReadSamples);
    }

    public static IEnumerable<AudioClip> All => shipped.Value.Values;

    public string Name { get; }

    /// <summary>Seconds; 0 for a file that cannot be read.</summary>
    public float Length => (float)Frames / Rate;

    public bool IsMusic => Length > LongestEffect;

    /// <summary>Music steps back while this is heard.</summary>
    public bool DucksMusic { get; set; }

    internal string File { get; }
    internal int Rate => format.Value.Rate;
    internal long Frames => format.Value.Frames;

    /// <summary>Left and right in turn; null until <see cref="Decode"/> has finished.</summary>
    internal short[]? Samples => samples.IsValueCreated ? samples.Value : null;

    public static AudioClip? Find(string name) => shipped.Value.GetValueOrDefault(name);

    public override string ToString() => Name;

    internal void Decode() => _ = samples.Value;

    internal void ReportUnreadable(Exception error) => EngineLog.Error($"The sound '{Name}' cannot be read: {error.Message}");

    static Dictionary<string, AudioClip> ListShipped()
    {
        var folder = Path.Combine(Resources.Root, "sound");
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.ogg") : [];
        return files.Select(file => new AudioClip(file)).ToDictionary(clip => clip.Name);
    }

    // The first and last page say all that is needed; opening a decoder for it would cost a frame.
    (int, long) ReadFormat()
    {
        const int RateOffset = 40, PositionOffset = 6, LargestPage = 65307;
        try
        {
            using var file = System.IO.File.OpenRead(File);
            Span<byte> bytes = new byte[Math.Min(file.Length, LargestPage)];
            file.ReadExactly(bytes[..(RateOffset + sizeof(int))]);
            var rate = BinaryPrimitives.ReadInt32LittleEndian(bytes[RateOffset..]);
            file.Seek(-bytes.Length, SeekOrigin.End);
            file.ReadExactly(bytes);
            var lastPage = bytes.LastIndexOf("OggS\0"u8);
            var frames = lastPage < 0 ? 0 : BinaryPrimitives.ReadInt64LittleEndian(bytes[(lastPage + PositionOffset)..]);
            return rate > 0 && frames > 0 ? (rate, frames) : throw new InvalidDataException("It is no Ogg file.");
        }
        catch (Exception error)
        {
            ReportUnreadable(error);
            return (Mixer.Rate, 0);
        }
    }

    short[] ReadSamples()
    {
        if (Frames == 0)
        {
            return [];
        }

        try
        {
            using var decoder = new ClipDecoder(this);
            var all = new short[Frames * 2];
            decoder.Read(all);
            return all;
        }
        catch (Exception error)
        {
            ReportUnreadable(error);
            return [];
        }
    }
}

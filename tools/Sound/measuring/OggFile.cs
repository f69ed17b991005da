using NVorbis;
using Synth.Signal;

namespace Synth.Measuring;

/// <summary>Reads finished files back for measuring.</summary>
static class OggFile
{
    /// <summary>
    /// Decodes a file with the decoder the game uses. It may run a few milliseconds past the end,
    /// which would make a loop stumble: only <see cref="VorbisReader.TotalSamples"/> belong to the sound.
    /// </summary>
    public static Stereo Read(string path, out int overrun)
    {
        using var reader = new VorbisReader(path);
        reader.ClipSamples = false;
        var channels = reader.Channels;
        var block = new float[4096 * channels];
        List<float> samples = [];
        while (reader.ReadSamples(block, 0, block.Length) is > 0 and var read)
        {
            samples.AddRange(block.AsSpan(0, read));
        }

        var sound = new Stereo((int)reader.TotalSamples);
        overrun = samples.Count / channels - sound.Length;
        for (var i = 0; i < sound.Length; i++)
        {
            sound.Left[i] = samples[i * channels];
            sound.Right[i] = samples[i * channels + channels - 1];
        }
        return sound;
    }
}

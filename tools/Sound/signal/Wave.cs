/*
 * Writes the 44-byte header of an uncompressed stereo file, then the samples in turn, left before
 * right. Sizes come from the sound's length beforehand, so nothing has to be patched afterwards.
 */
namespace Synth.Signal;

/// <summary>Writes 16-bit wave files.</summary>
static class Wave
{
    public static void Write(Stereo sound, string path)
    {
        const int frame = 4;
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        // Counts all that follows this field: 36 more header bytes and the samples.
        file.Write(36 + sound.Length * frame);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)2);
        file.Write(Stereo.Rate);
        file.Write(Stereo.Rate * frame);
        file.Write((short)frame);
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(sound.Length * frame);

        // The fixed seed makes equal sounds give equal files. Samples of exactly 0 get no noise.
        var noise = new Random(1);
        for (var i = 0; i < sound.Length; i++)
        {
            file.Write(Sample(sound.Left[i]));
            file.Write(Sample(sound.Right[i]));
        }

        // A little noise before rounding keeps quiet endings from crackling.
        short Sample(float value) => value == 0
            ? (short)0
            : (short)Math.Clamp(Math.Round(value * 32767 + noise.NextDouble() - noise.NextDouble()), -32768, 32767);
    }
}

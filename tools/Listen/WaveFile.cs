/*
 * Writes the 44 bytes of a PCM header and then the samples, left and right in turn.
 */
using Synth.Signal;

namespace Listen;

/// <summary>Saves 16-bit stereo, for whoever has ears.</summary>
static class WaveFile
{
    public static void Write(Stereo sound, string path)
    {
        // After the size field come 4 bytes of WAVE, 24 of the format chunk and 8 of the data
        // chunk's head: 36.
        const int HeaderRest = 36, FrameBytes = 4;
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        file.Write(HeaderRest + sound.Length * FrameBytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)2);
        file.Write(Stereo.Rate);
        file.Write(Stereo.Rate * FrameBytes);
        file.Write((short)FrameBytes);
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(sound.Length * FrameBytes);
        for (var i = 0; i < sound.Length; i++)
        {
            // Samples are taken to lie within -1 to 1. The cast drops the fraction, so 0.5 becomes
            // 16383.
            file.Write((short)(sound.Left[i] * short.MaxValue));
            file.Write((short)(sound.Right[i] * short.MaxValue));
        }
    }
}

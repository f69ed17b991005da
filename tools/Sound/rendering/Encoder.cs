/*
 * Hands the sound to oggenc through a temporary WAV file beside the target, deleted whatever the
 * exit code.
 */
using System.Diagnostics;
using System.Globalization;
using Synth.Signal;

namespace Synth.Rendering;

/// <summary>Writes Ogg Vorbis files with oggenc (Debian's package vorbis-tools).</summary>
static class Encoder
{
    public static void Write(Stereo sound, string path, double quality)
    {
        var wave = Path.ChangeExtension(path, ".wav");
        Wave.Write(sound, wave);
        // The fixed serial replaces a random one, and the invariant culture writes 2.4 with a
        // point everywhere.
        using var process = Process.Start("oggenc",
            ["--quiet", "--serial", "1", "--quality", quality.ToString(CultureInfo.InvariantCulture), "--output", path, wave]);
        process.WaitForExit();
        File.Delete(wave);
        if (process.ExitCode != 0)
        {
            throw new IOException($"oggenc could not write {path}.");
        }
    }
}

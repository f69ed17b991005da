/*
 * Decodes the finished Ogg files, prints a row of measurements for each and puts '!' behind values
 * that miss their aim. Mark counts those misses while the rows are being formatted, and Write
 * returns the sum, on which the caller bases its exit code.
 */
using Synth.Signal;
using Synth.Text;

namespace Synth.Measuring;

/// <summary>Measures finished files and marks what misses its aim.</summary>
sealed class Report(string folder)
{
    const double LoudestPeak = -1, Tolerance = 1, LargestOffset = -60, LoudestEnds = -38, Sharpest = -20, MostRumble = -25;

    static readonly Group Music = new("music", Rendering.MusicRenderer.LoudnessOfMusic, double.MaxValue, 150);

    /// <summary>
    /// Never set back to zero, so a second Write on the same report would go on counting.
    /// </summary>
    int misses;

    public int Write(IEnumerable<Effect> effects, IEnumerable<string> music)
    {
        Console.WriteLine("name                 group     sec    LUFS   peak  attack    DC    ends  >8kHz  <45Hz");
        // Reading and measuring run in parallel, but rows arrive in the given order and are marked
        // on the calling thread, so the counter needs no lock.
        var rows = effects.AsParallel().AsOrdered()
            .Select(effect => (effect, Measurement.Of(Read(effect.Name, out _), music: false)));
        foreach (var (effect, found) in rows)
        {
            WriteRow(effect.Name, effect.Group, found);
        }

        foreach (var name in music)
        {
            var loop = Read(name, out var overrun);
            WriteRow(name, Music, Measurement.Of(loop, music: true));
            var join = Join.Of(loop);
            Console.WriteLine(
                $"  {loop.Length}{Mark(overrun == 0)} samples; " +
                $"join: level {join.Level:+0.0;-0.0} dB{Mark(Math.Abs(join.Level) < 3)}, " +
                $"step {join.Step:0.00} of the largest usual one{Mark(join.Step <= 1)}");
        }
        // Counts every Ogg file in the folder, measured or not.
        var size = new DirectoryInfo(folder).GetFiles("*.ogg").Sum(file => file.Length) / 1e6;
        Console.WriteLine($"{size:0.00} MB in all; {misses} misses");
        return misses;
    }

    Stereo Read(string name, out int overrun) => OggFile.Read(Path.Combine(folder, name + ".ogg"), out overrun);

    /// <summary>
    /// Loudness may miss on either side: with an aim of -20, -20.8 passes and -21.2 is marked. The
    /// other values only have an upper limit.
    /// </summary>
    void WriteRow(string name, Group group, Measurement found) => Console.WriteLine(
        $"{name,-20} {group.Name,-8} " +
        $"{found.Seconds,5:0.00}{Mark(found.Seconds <= group.Longest)} " +
        $"{found.Loudness,6:0.0}{Mark(Math.Abs(found.Loudness - group.Loudness) <= Tolerance)}" +
        $"{found.TruePeak,6:0.0}{Mark(found.TruePeak <= LoudestPeak)}" +
        $"{found.Attack,7:0.0}{Mark(found.Attack <= group.Attack)}" +
        $"{found.Offset,6:0}{Mark(found.Offset <= LargestOffset)}" +
        $"{found.Ends,6:0}{Mark(found.Ends <= LoudestEnds)}" +
        $"{found.Sharp,6:0}{Mark(found.Sharp <= Sharpest)}" +
        $"{found.Rumble,6:0}{Mark(found.Rumble <= MostRumble)}");

    /// <summary>
    /// Has a side effect: call it just once per value, or a miss counts twice.
    /// </summary>
    char Mark(bool good)
    {
        if (!good)
        {
            misses++;
        }

        return good ? ' ' : '!';
    }
}

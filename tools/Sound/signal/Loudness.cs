namespace Synth.Signal;

/// <summary>Loudness as ITU-R BS.1770 weighs it.</summary>
static class Loudness
{
    /// <summary>Effects are judged by their loudest stretch of this length: about what the ear takes in at once.</summary>
    public const double Moment = 0.1;

    /// <summary>The loudest moment of a short sound, in LUFS.</summary>
    public static double Loudest(Stereo sound) => Blocks(sound, Moment, Moment / 10).DefaultIfEmpty(-100).Max();

    /// <summary>The loudness of a whole piece, quiet stretches left out, in LUFS.</summary>
    public static double Integrated(Stereo sound)
    {
        var blocks = Blocks(sound, 0.4, 0.1).Where(block => block > -70).ToList();
        if (blocks.Count == 0)
        {
            return -100;
        }

        var gate = Mean(blocks) - 10;
        return Mean(blocks.Where(block => block > gate));
    }

    static double Mean(IEnumerable<double> blocks) =>
        Decibel.FromPower(blocks.Average(block => Math.Pow(10, (block + 0.691) / 10))) - 0.691;

    static List<double> Blocks(Stereo sound, double seconds, double step)
    {
        int size = Stereo.Samples(seconds), hop = Stereo.Samples(step);
        var energy = new double[Math.Max(sound.Length, size) + 1];
        foreach (var channel in sound.Channels)
        {
            var shelf = Shelf();
            var highPass = Biquad.HighPass(38.13547, 0.5003270);
            for (var i = 0; i < channel.Length; i++)
            {
                var heard = highPass.Next(shelf.Next(channel[i]));
                energy[i + 1] += heard * heard;
            }
        }
        for (var i = 1; i < energy.Length; i++)
        {
            energy[i] += energy[i - 1];
        }

        var blocks = new List<double>();
        for (var start = 0; start + size < energy.Length; start += hop)
        {
            blocks.Add(Decibel.FromPower((energy[start + size] - energy[start]) / size) - 0.691);
        }

        return blocks;
    }

    static Biquad Shelf() => Biquad.HighShelf(1681.97445, 3.99984, 0.7071752);
}

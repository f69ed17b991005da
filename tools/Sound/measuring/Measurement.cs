using Synth.Signal;

namespace Synth.Measuring;

/// <summary>What can be said in numbers about a sound. Levels are in decibels.</summary>
/// <param name="Loudness">Music: integrated; effects: the loudest moment.</param>
/// <param name="Attack">Milliseconds until the level is within 1 dB of its peak.</param>
/// <param name="Offset">Mean of all samples (DC).</param>
/// <param name="Ends">The louder of the first and the last sample.</param>
/// <param name="Sharp">Energy above 8 kHz, compared with all of it.</param>
/// <param name="Rumble">Energy below 45 Hz, well under the deepest note, compared with all of it.</param>
sealed record Measurement(
    double Seconds, double Loudness, double TruePeak, double Attack, double Offset, double Ends, double Sharp, double Rumble)
{
    public static Measurement Of(Stereo sound, bool music)
    {
        var all = Energy(sound);
        return new(
            sound.Seconds,
            music ? Signal.Loudness.Integrated(sound) : Signal.Loudness.Loudest(sound),
            Signal.TruePeak.Of(sound),
            AttackOf(sound),
            Decibel.FromGain(sound.Channels.Max(channel => Math.Abs(channel.Average()))),
            Decibel.FromGain(sound.Channels.Max(channel => Math.Max(Math.Abs(channel[0]), Math.Abs(channel[^1])))),
            Decibel.FromPower(Energy(Filtered(sound, () => Biquad.HighPass(8000))) / all),
            Decibel.FromPower(Energy(Filtered(sound, () => Biquad.LowPass(45))) / all));
    }

    static double AttackOf(Stereo sound)
    {
        var near = sound.Peak() * Decibel.ToGain(-1);
        var first = 0;
        while (Math.Abs(sound.Left[first]) < near && Math.Abs(sound.Right[first]) < near)
        {
            first++;
        }

        return 1000.0 * first / Stereo.Rate;
    }

    static double Energy(Stereo sound) => sound.Channels.Sum(channel => channel.Sum(sample => (double)sample * sample));

    /// <summary>Filtered twice, for a steep edge.</summary>
    static Stereo Filtered(Stereo sound, Func<Biquad> filter)
    {
        var copy = sound.Part(0, sound.Length);
        Biquad.Apply(copy, filter);
        Biquad.Apply(copy, filter);
        return copy;
    }
}

/// <summary>How well a loop's end runs into its start.</summary>
/// <param name="Level">First against last 50 ms, in decibels.</param>
/// <param name="Step">The jump at the join against the largest jump between neighbouring samples nearby (1 = as large).</param>
sealed record Join(double Level, double Step)
{
    public static Join Of(Stereo loop)
    {
        var near = Stereo.Samples(0.05);
        var step = loop.Channels.Max(channel =>
        {
            var usual = Enumerable.Range(1, near).Concat(Enumerable.Range(channel.Length - near, near))
                .Max(i => Math.Abs(channel[i] - channel[i - 1]));
            return Math.Abs(channel[0] - channel[^1]) / usual;
        });
        return new(LevelOf(loop.Part(0, near)) - LevelOf(loop.Part(loop.Length - near, near)), step);
    }

    static double LevelOf(Stereo part) =>
        Decibel.FromPower(part.Channels.Sum(channel => channel.Sum(sample => (double)sample * sample)));
}

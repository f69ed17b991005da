/*
 * Estimates the wave between samples with windowed sinc filters, since it can rise above the
 * samples on either side. Levels keeps the highest of four quarter-step values for each sample,
 * and Of reduces them to one figure in decibels.
 */
namespace Synth.Signal;

/// <summary>Peaks between the samples, found at four times the sample rate.</summary>
static class TruePeak
{
    const int Steps = 4, Reach = 8;
    static readonly double[][] Taps = [.. Enumerable.Range(0, Steps).Select(step => TapsFor((double)step / Steps))];

    static double[] TapsFor(double offset)
    {
        var taps = new double[2 * Reach];
        for (var i = 0; i < taps.Length; i++)
        {
            // Distance from the wanted point; without an offset it is 0 at tap 7, which is the
            // sample itself.
            var x = i - Reach + 1 - offset;
            var sinc = x == 0 ? 1 : Math.Sin(Math.PI * x) / (Math.PI * x);
            // The squared cosine reaches zero at a distance of 8.5, just outside the taps, so the
            // sinc ends without a hard cut.
            taps[i] = sinc * Math.Pow(Math.Cos(Math.PI * x / (2 * Reach + 1)), 2);
        }
        return taps;
    }

    /// <summary>For every sample, the highest level from it up to the next one.</summary>
    public static float[] Levels(Stereo sound)
    {
        var levels = new float[sound.Length];
        foreach (var channel in sound.Channels)
        {
            for (var i = 0; i < channel.Length; i++)
            {
                foreach (var taps in Taps)
                {
                    var value = 0.0;
                    for (var tap = 0; tap < taps.Length; tap++)
                    {
                        var at = i + tap - Reach + 1;
                        // Beyond both ends the sound counts as silence.
                        if (at >= 0 && at < channel.Length)
                        {
                            value += taps[tap] * channel[at];
                        }
                    }
                    // Both channels share the array, so the louder one counts.
                    levels[i] = Math.Max(levels[i], (float)Math.Abs(value));
                }
            }
        }

        return levels;
    }

    /// <summary>
    /// Needs at least one sample, because Max throws on an empty array.
    /// </summary>
    public static double Of(Stereo sound) => Decibel.FromGain(Levels(sound).Max());
}

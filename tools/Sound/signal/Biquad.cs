/*
 * Runs samples one at a time through a recursive filter whose two state values carry the past from
 * call to call. The factories derive coefficients from a corner frequency, already divided by the
 * leading feedback term, and Apply rewrites a sound in place with them. An instance remembers what
 * it has heard, so it must get the samples of one channel only, in order.
 */
namespace Synth.Signal;

/// <summary>A second-order filter with fixed coefficients.</summary>
sealed class Biquad(double b0, double b1, double b2, double a1, double a2)
{
    double state1, state2;

    public double Next(double input)
    {
        var output = b0 * input + state1;
        // Has to come before the next line, because it needs the state2 left by the previous
        // sample.
        state1 = b1 * input - a1 * output + state2;
        state2 = b2 * input - a2 * output;
        return output;
    }

    public static Biquad LowPass(double hertz, double q = 0.7071)
    {
        // The tangent makes up for the bilinear transform's bending of frequencies; hertz must
        // stay below half the sample rate, where it has its pole.
        var k = Math.Tan(Math.PI * hertz / Stereo.Rate);
        var norm = 1 / (1 + k / q + k * k);
        // A constant input passes unchanged: the first three sum to 4k² * norm, and so do 1 and
        // the last two.
        return new(k * k * norm, 2 * k * k * norm, k * k * norm, 2 * (k * k - 1) * norm, (1 - k / q + k * k) * norm);
    }

    public static Biquad HighPass(double hertz, double q = 0.7071)
    {
        var k = Math.Tan(Math.PI * hertz / Stereo.Rate);
        var norm = 1 / (1 + k / q + k * k);
        // The first three cancel out (1 - 2 + 1), so a constant input fades to nothing.
        return new(norm, -2 * norm, norm, 2 * (k * k - 1) * norm, (1 - k / q + k * k) * norm);
    }

    /// <summary>Raises or lowers everything above <paramref name="hertz"/>.</summary>
    public static Biquad HighShelf(double hertz, double decibel, double q = 0.7071)
    {
        var k = Math.Tan(Math.PI * hertz / Stereo.Rate);
        // The square root is half the shelf's decibels, used for the middle term. With a gain of 1
        // both are 1, input and feedback coefficients agree, and the sound passes unchanged.
        double high = Decibel.ToGain(decibel), middle = Math.Sqrt(high);
        var norm = 1 / (1 + k / q + k * k);
        return new(
            (high + middle * k / q + k * k) * norm, 2 * (k * k - high) * norm, (high - middle * k / q + k * k) * norm,
            2 * (k * k - 1) * norm, (1 - k / q + k * k) * norm);
    }

    /// <summary>
    /// Filters a whole sound, each channel with a filter of its own. A loop is run twice, so that its start carries its end's
    /// ringing.
    /// </summary>
    public static void Apply(Stereo sound, Func<Biquad> create, bool loop = false)
    {
        foreach (var channel in sound.Channels)
        {
            var filter = create();
            if (loop)
            {
                // Only the state is wanted here. The channel is still unfiltered, so the pass
                // below reads the same input again.
                foreach (var sample in channel)
                {
                    filter.Next(sample);
                }
            }

            for (var i = 0; i < channel.Length; i++)
            {
                channel[i] = (float)filter.Next(channel[i]);
            }
        }
    }
}

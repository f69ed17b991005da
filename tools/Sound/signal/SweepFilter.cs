/*
 * Computes low, middle and high bands together from two running states and returns the chosen one,
 * with the frequency term worked out afresh for every sample.
 */
namespace Synth.Signal;

enum Band { Low, Band, High }

/// <summary>A second-order filter whose frequency may move with every sample.</summary>
sealed class SweepFilter(Band band, double q)
{
    double first, second;

    public double Next(double input, double hertz)
    {
        // The cap keeps the tangent clear of its pole at half the sample rate.
        var g = Math.Tan(Math.PI * Math.Min(hertz, 0.45 * Stereo.Rate) / Stereo.Rate);
        var high = (input - (1 / q + g) * first - second) / (1 + g / q + g * g);
        var middle = g * high + first;
        first = g * high + middle;
        var low = g * middle + second;
        second = g * middle + low;
        // Dividing by q gives the middle band a gain of 1 at its centre.
        return band switch { Band.Low => low, Band.High => high, _ => middle / q };
    }
}

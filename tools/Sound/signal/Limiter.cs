/*
 * Works out for each sample the gain that would bring its level down to the ceiling, spreads the
 * lowest gains to their neighbours, and smooths the result with a moving average before
 * multiplying both channels by it. A sound already below the ceiling is left untouched.
 */
namespace Synth.Signal;

/// <summary>Turns a sound down smoothly around its loudest moments, so that it stays below a ceiling.</summary>
static class Limiter
{
    /// <summary>
    /// In samples to either side, so the averaging window is 401 wide.
    /// </summary>
    const int Reach = 200;

    public static void Apply(Stereo sound, double ceilingDecibel, bool loop = false)
    {
        var ceiling = Decibel.ToGain(ceilingDecibel);
        var levels = TruePeak.Levels(sound);
        if (levels.Max() <= ceiling)
        {
            return;
        }

        // Capped at 1, so quiet samples are not raised; the small floor avoids dividing by zero in
        // silence.
        var needed = Array.ConvertAll(levels, level => Math.Min(1, ceiling / Math.Max(level, 1e-9)));
        var lowest = (double[])needed.Clone();
        foreach (var loud in Enumerable.Range(0, needed.Length).Where(i => needed[i] < 1))
        {
            // Lowering all neighbours within the window's reach means the average at the loud
            // sample holds no gain above the one it needs.
            for (var near = -Reach; near <= Reach; near++)
            {
                var at = Place(loud + near);
                lowest[at] = Math.Min(lowest[at], needed[loud]);
            }
        }

        var sum = 0.0;
        for (var near = -Reach; near <= Reach; near++)
        {
            sum += At(lowest, near);
        }

        for (var i = 0; i < needed.Length; i++)
        {
            var gain = (float)(sum / (2 * Reach + 1));
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
            // Slides the window: one gain enters on the right, one leaves on the left.
            sum += At(lowest, i + Reach + 1) - At(lowest, i - Reach);
        }

        double At(double[] gains, int i) => gains[Place(i)];

        int Place(int i) => loop ? (i + needed.Length) % needed.Length : Math.Clamp(i, 0, needed.Length - 1);
    }
}

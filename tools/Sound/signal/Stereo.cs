/*
 * Holds two sample arrays of equal length, which the other signal code reads and changes in place.
 * Add, Scale and Fade alter this sound, while Part and Rotated build new ones. Positions are in
 * samples, and Samples converts seconds to them.
 */
namespace Synth.Signal;

/// <summary>A stretch of stereo sound.</summary>
sealed class Stereo(int length)
{
    public const int Rate = 44100;

    public readonly float[] Left = new float[length];
    public readonly float[] Right = new float[length];

    public int Length => Left.Length;
    public double Seconds => (double)Length / Rate;
    /// <summary>
    /// The outer array is new on every call, but it holds the sound's own arrays, so writing to a
    /// channel changes the sound.
    /// </summary>
    public float[][] Channels => [Left, Right];

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);

    /// <summary>
    /// Mixes another sound into this one. With <paramref name="wrap"/>, what runs past the end goes on at the start.
    /// </summary>
    public void Add(Stereo other, int at, double gain, double pan = 0, bool wrap = false)
    {
        // Maps pan from -1 (left) to 1 (right) onto a quarter circle, which keeps the total power
        // even. The root of two makes the centre 1 on both sides; hard left gives 1.41 and 0.
        var angle = (pan + 1) * Math.PI / 4;
        var left = (float)(gain * Math.Cos(angle) * Math.Sqrt(2));
        var right = (float)(gain * Math.Sin(angle) * Math.Sqrt(2));
        for (var i = 0; i < other.Length; i++)
        {
            var to = at + i;
            if (wrap)
            {
                // The remainder of a negative number is negative in C#, hence the second step:
                // with a length of 10, -1 becomes 9.
                to = (to % Length + Length) % Length;
            }
            else if (to < 0 || to >= Length)
            {
                continue;
            }

            Left[to] += other.Left[i] * left;
            Right[to] += other.Right[i] * right;
        }
    }

    public void Scale(double gain)
    {
        foreach (var channel in Channels)
        {
            for (var i = 0; i < channel.Length; i++)
            {
                channel[i] *= (float)gain;
            }
        }
    }

    public Stereo Part(int from, int length)
    {
        var part = new Stereo(length);
        // A part that runs past the end stays silent there; from must lie within the sound, as a
        // negative count makes the copy throw.
        var available = Math.Min(length, Length - from);
        Array.Copy(Left, from, part.Left, 0, available);
        Array.Copy(Right, from, part.Right, 0, available);
        return part;
    }

    /// <summary>The same ring of sound, begun at another point.</summary>
    public Stereo Rotated(int start)
    {
        var rotated = new Stereo(Length);
        // The shift is negative, so the sample at start lands on 0 and those before it wrap to the
        // end.
        rotated.Add(this, -start, 1, wrap: true);
        return rotated;
    }

    public double Peak()
    {
        // Looks at the samples alone; TruePeak also finds peaks between them.
        var peak = 0f;
        foreach (var channel in Channels)
        {
            foreach (var sample in channel)
            {
                peak = Math.Max(peak, Math.Abs(sample));
            }
        }

        return peak;
    }

    /// <summary>Smooth fades, so that neither end clicks.</summary>
    public void Fade(double inSeconds, double outSeconds)
    {
        // Each fade is cut to the sound's length. Where the two overlap, both factors apply.
        int rise = Math.Min(Samples(inSeconds), Length), fall = Math.Min(Samples(outSeconds), Length);
        foreach (var channel in Channels)
        {
            for (var i = 0; i < rise; i++)
            {
                // The outermost sample is multiplied by 0. A fade of no samples skips its loop, so
                // nothing is divided by zero.
                channel[i] *= Smooth((double)i / rise);
            }

            for (var i = 0; i < fall; i++)
            {
                channel[Length - 1 - i] *= Smooth((double)i / fall);
            }
        }
    }

    /// <summary>
    /// Half a cosine wave: 0 gives 0, 0.5 gives 0.5, 1 gives 1, flat at both ends.
    /// </summary>
    static float Smooth(double x) => (float)(0.5 - 0.5 * Math.Cos(Math.PI * x));
}

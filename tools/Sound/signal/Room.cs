/*
 * Smears each input channel through two diffusers and feeds left into the even delay lines, right
 * into the odd ones. For each sample, Next reads every line, mixes what it heard back into all of
 * them and sums the lines into two outputs. All buffers are rings indexed by the shared time, so a
 * slot is read just before it is overwritten, one line length after it was written.
 */
namespace Synth.Signal;

/// <summary>A small reverberating room: eight delay lines that feed each other.</summary>
sealed class Room
{
    /// <summary>
    /// In samples. All are prime, so the lines' echoes seldom fall together.
    /// </summary>
    static readonly int[] Lengths = [887, 1049, 1229, 1423, 1607, 1811, 1987, 2203];
    static readonly int[] Diffusers = [142, 379, 277, 107];
    const double Damping = 0.35;

    readonly float[][] lines = [.. Lengths.Select(length => new float[length])];
    readonly float[][] diffusers = [.. Diffusers.Select(length => new float[length])];
    readonly double[] feedback;
    readonly double[] damped = new double[Lengths.Length];
    int time;

    /// <summary>
    /// Makes every line fall by 60 dB in the given seconds, however long it is: for 1 second, the
    /// line of 2203 samples keeps about 0.708 per trip.
    /// </summary>
    Room(double seconds) =>
        feedback = [.. Lengths.Select(length => Math.Pow(10, -3.0 * length / (seconds * Stereo.Rate)))];

    /// <summary>Only the reverberation of a sound. A loop is run twice, so that its start carries its end's echo.</summary>
    public static Stereo Echo(Stereo dry, double seconds, bool loop = false)
    {
        var room = new Room(seconds);
        var wet = new Stereo(dry.Length);
        // Pass 0 only fills the lines for a loop; pass 1 overwrites its output.
        for (var pass = loop ? 0 : 1; pass < 2; pass++)
        {
            for (var i = 0; i < dry.Length; i++)
            {
                (wet.Left[i], wet.Right[i]) = room.Next(dry.Left[i], dry.Right[i]);
            }
        }

        return wet;
    }

    (float Left, float Right) Next(double left, double right)
    {
        left = Diffuse(Diffuse(left, diffusers[0]), diffusers[1]);
        right = Diffuse(Diffuse(right, diffusers[2]), diffusers[3]);

        var sum = 0.0;
        Span<double> heard = stackalloc double[lines.Length];
        for (var i = 0; i < lines.Length; i++)
        {
            // A one-pole low-pass: high tones lose more on each trip and die away sooner.
            damped[i] += (1 - Damping) * (lines[i][time % lines[i].Length] - damped[i]);
            heard[i] = damped[i] * feedback[i];
            sum += heard[i];
        }

        double outLeft = 0, outRight = 0;
        for (var i = 0; i < lines.Length; i++)
        {
            var input = i % 2 == 0 ? left : right;
            // Taking a quarter of the sum from each of the eight lines is a reflection that keeps
            // their total energy, so the decay comes from feedback and damping alone.
            lines[i][time % lines[i].Length] = (float)(input + heard[i] - sum * 2 / lines.Length);
            var sign = i % 4 < 2 ? 1 : -1;
            if (i % 2 == 0)
            {
                outLeft += sign * heard[i];
            }
            else
            {
                outRight += sign * heard[i];
            }
        }
        time++;
        return ((float)(outLeft * 0.5), (float)(outRight * 0.5));
    }

    /// <summary>
    /// An all-pass: it spreads a click out in time but leaves the balance of frequencies alone. A
    /// single 1 comes out as -0.6 at once, 0.64 after one line length and 0.384 after two.
    /// </summary>
    double Diffuse(double input, float[] line)
    {
        const double amount = 0.6;
        var delayed = line[time % line.Length];
        var stored = input + amount * delayed;
        line[time % line.Length] = (float)stored;
        return delayed - amount * stored;
    }
}

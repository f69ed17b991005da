using Synth.Signal;
using Synth.Text;

namespace Synth.Voices;

/// <summary>A plucked string: its shape runs round a delay line and loses its brightness.</summary>
sealed class StringVoice(Settings settings) : Voice
{
    readonly double ring = settings.Number("ring", 1.5);
    /// <summary>0 is dull, 1 is bright.</summary>
    readonly double brightness = settings.Number("brightness", 0.5);
    /// <summary>Where the string is plucked: 0.5 is its middle.</summary>
    readonly double place = settings.Number("place", 0.2);
    /// <summary>How fast the finger stops the string after the note's length (ms).</summary>
    readonly double damp = settings.Number("damp", 60) / 1000;

    public override Stereo Play(Note note)
    {
        var seconds = Math.Min(ring, note.Seconds + damp);
        var sound = new Stereo(Stereo.Samples(seconds));

        // One sample of the loop's length is spent in the two-point average, the rest in the line and an all-pass.
        var smoothing = 0.5 * (1 - brightness * 0.85);
        var period = Stereo.Rate / note.Hertz - smoothing;
        var whole = (int)(period - 0.3);
        var part = period - whole;
        var allPass = (1 - part) / (1 + part);
        var keep = Math.Pow(10, -3 / (note.Hertz * ring));

        var line = Pluck(whole, note);
        double previous = 0, passIn = 0, passOut = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var at = i % whole;
            double value = line[at];
            var smooth = keep * ((1 - smoothing) * value + smoothing * previous);
            previous = value;
            passOut = allPass * (smooth - passOut) + passIn;
            passIn = smooth;
            line[at] = passOut;

            var time = (double)i / Stereo.Rate;
            var level = time > note.Seconds ? Math.Exp(-5 * (time - note.Seconds) / damp) : 1;
            sound.Left[i] = sound.Right[i] = (float)(value * level * note.Strength);
        }
        sound.Fade(0.001, 0.01);
        return sound;
    }

    /// <summary>The string's shape as it is let go: even from note to note, with a trace of the finger.</summary>
    double[] Pluck(int length, Note note)
    {
        var finger = new Random(note.Seed);
        var dullness = 2.1 - brightness - 0.4 * note.Strength;
        var line = new double[length];
        for (var i = 0; i < length; i++)
        {
            line[i] = 0.04 * (finger.NextDouble() * 2 - 1);
        }

        for (var harmonic = 1; harmonic * note.Hertz < HighestPartial && harmonic <= length / 2; harmonic++)
        {
            var level = Math.Abs(Math.Sin(Math.PI * harmonic * place)) / Math.Pow(harmonic, dullness);
            for (var i = 0; i < length; i++)
            {
                line[i] += level * Math.Sin(2 * Math.PI * harmonic * i / length);
            }
        }
        return line;
    }
}

/*
 * Makes a note from random noise passed through a sweeping filter and shaped by an envelope. Play
 * asks Channel for three separately seeded signals, one shared by both sides and one for each
 * side, and blends them by width. The same note seed gives the same sound again.
 */
using Synth.Signal;
using Synth.Text;

namespace Synth.Voices;

/// <summary>Filtered noise: shakers, wind, splashes; with "grains" it crackles instead of hissing.</summary>
sealed class NoiseVoice(Settings settings) : Voice
{
    readonly Band band = Enum.Parse<Band>(settings.Word("band", "Band"), ignoreCase: true);
    readonly Curve hertz = settings.Curve("hertz", "2000");
    readonly double q = settings.Number("q", 1);
    /// <summary>
    /// 0 gives both sides the same noise, 1 gives each side only its own.
    /// </summary>
    readonly double width = settings.Number("width", 0.5);
    /// <summary>Crackles in a second (a curve), and how long each lasts (ms).</summary>
    readonly Curve grains = settings.Curve("grains", "0");
    readonly double grain = settings.Number("grain", 4) / 1000;
    readonly Envelope envelope = new(settings);

    public override Stereo Play(Note note)
    {
        var sound = new Stereo(Stereo.Samples(envelope.Length(note.Seconds)));
        var middle = Channel(sound.Length, note.Seed);
        var left = Channel(sound.Length, note.Seed + 1);
        var right = Channel(sound.Length, note.Seed + 2);
        for (var i = 0; i < sound.Length; i++)
        {
            var level = envelope.At((double)i / Stereo.Rate, note.Seconds) * note.Strength;
            sound.Left[i] = (float)(level * ((1 - width) * middle[i] + width * left[i]));
            sound.Right[i] = (float)(level * ((1 - width) * middle[i] + width * right[i]));
        }
        return sound;
    }

    double[] Channel(int length, int seed)
    {
        var chance = new Random(seed);
        var filter = new SweepFilter(band, q);
        // Per-sample factor that brings a crackle down to e^-5, about 0.7%, after grain seconds.
        var fading = Math.Exp(-5 / (grain * Stereo.Rate));
        var crackle = 0.0;
        var channel = new double[length];
        for (var i = 0; i < length; i++)
        {
            var time = (double)i / Stereo.Rate;
            var noise = chance.NextDouble() * 2 - 1;
            var often = grains.At(time);
            if (often > 0)
            {
                // A crackle starts with probability often / Rate per sample, so about often times
                // a second. It replaces what is left of the last one with a fresh height from 0.4
                // to 1.
                crackle = chance.NextDouble() < often / Stereo.Rate ? 0.4 + 0.6 * chance.NextDouble() : crackle * fading;
                noise *= crackle;
            }
            channel[i] = filter.Next(noise, hertz.At(time));
        }
        return channel;
    }
}

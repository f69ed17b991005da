/*
 * Sings a note by summing sine harmonics whose levels follow three resonances gliding between
 * timed vowels. The constructor reads the settings; Play then goes through the samples, asks
 * Colour for new target levels at intervals, eases towards them and adds breath, growl and
 * envelope. Colour and the breath filter both take their frequencies from Resonance, so tone and
 * breath move with the same vowel.
 */
using Synth.Signal;
using Synth.Text;

namespace Synth.Voices;

/// <summary>Little throats: a sung tone whose harmonics are shaped by moving vowels ("0:o,120:i").</summary>
sealed class CreatureVoice : Voice
{
    /// <summary>The three resonances of a grown-up throat for each vowel, in hertz.</summary>
    static readonly Dictionary<string, double[]> Vowels = new()
    {
        ["a"] = [850, 1220, 2810],
        ["e"] = [610, 2100, 2900],
        ["i"] = [310, 2600, 3200],
        ["o"] = [590, 920, 2710],
        ["u"] = [370, 950, 2670],
        ["m"] = [250, 700, 2100]
    };
    /// <summary>
    /// Weight of each resonance. Colour loops over this length, so every vowel needs at least as
    /// many resonances.
    /// </summary>
    static readonly double[] Levels = [1, 0.8, 0.4];
    /// <summary>
    /// Samples between two calculations of the harmonics' target levels; the easing in Play hides
    /// the steps.
    /// </summary>
    const int Step = 32;

    readonly (double Seconds, double[] Resonances)[] vowels;
    readonly double size;
    /// <summary>How much softer high harmonics are, per doubling, in decibels.</summary>
    readonly double tilt;
    readonly double breath;
    /// <summary>Roughness of the throat: hertz:depth.</summary>
    readonly double[] growl;
    readonly Envelope envelope;
    readonly PitchMotion motion;

    public CreatureVoice(Settings settings)
    {
        // "0:o,120:i" becomes o at 0 s and i at 0.12 s. Times must ascend, because Resonance
        // searches for the first later vowel.
        vowels = [.. settings.Word("vowels", "0:a").Split(',').Select(vowel => vowel.Split(':'))
            .Select(vowel => (double.Parse(vowel[0]) / 1000, Vowels[vowel[1]]))];
        size = settings.Number("size", 1);
        tilt = settings.Number("tilt", 9);
        breath = settings.Number("breath", 0.02);
        growl = settings.Groups("growl", "30:0")[0];
        envelope = new(settings);
        motion = new(settings);
    }

    public override Stereo Play(Note note)
    {
        var sound = new Stereo(Stereo.Samples(envelope.Length(note.Seconds)));
        var chance = new Random(note.Seed);
        var air = new SweepFilter(Band.Band, 1.5);
        // At 440 Hz, 9500 / 440 gives 21 harmonics; at 100 Hz the 95 that would fit are cut to 40.
        var levels = new double[Math.Clamp((int)(HighestPartial / note.Hertz), 1, 40)];
        var targets = new double[levels.Length];
        var phase = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (double)i / Stereo.Rate;
            var hertz = note.Hertz * motion.At(time);
            if (i % Step == 0)
            {
                for (var harmonic = 0; harmonic < levels.Length; harmonic++)
                {
                    targets[harmonic] = Colour(hertz * (harmonic + 1), hertz, time);
                }
            }

            // Each further sine comes from the two before it, sin((n+1)x) = 2 cos(x) sin(nx) -
            // sin((n-1)x), which saves a Math.Sin per harmonic.
            double twice = 2 * Math.Cos(phase), before = 0, sine = Math.Sin(phase), value = 0;
            for (var harmonic = 0; harmonic < levels.Length; harmonic++)
            {
                // The first sample takes its target at once; later ones close 2% of the gap, about
                // half of it within one Step.
                levels[harmonic] += (targets[harmonic] - levels[harmonic]) * (i == 0 ? 1 : 0.02);
                value += levels[harmonic] * sine;
                (before, sine) = (sine, twice * sine - before);
            }
            value += breath * air.Next(chance.NextDouble() * 2 - 1, Resonance(1, time));
            value *= 1 - growl[1] * (0.5 + 0.5 * Math.Sin(2 * Math.PI * growl[0] * time));
            sound.Left[i] = sound.Right[i] = (float)(value * envelope.At(time, note.Seconds) * note.Strength);
            phase += 2 * Math.PI * hertz / Stereo.Rate;
        }
        return sound;
    }

    double Colour(double hertz, double fundamental, double time)
    {
        if (hertz > HighestPartial)
        {
            return 0;
        }

        var source = Decibel.ToGain(-tilt * Math.Log2(hertz / fundamental));
        var throat = 0.04;
        for (var i = 0; i < Levels.Length; i++)
        {
            var resonance = Resonance(i, time);
            // Distance is counted in widths that grow with the resonance: 222 Hz for one at 850
            // Hz, where its share has dropped to 0.71.
            var distance = (hertz - resonance) / (120 + 0.12 * resonance);
            throat += Levels[i] / Math.Sqrt(1 + distance * distance);
        }
        return source * throat;
    }

    double Resonance(int number, double time)
    {
        // Index of the first vowel still to come: -1 after the last and 0 before the first, where
        // that end vowel is held.
        var next = Array.FindIndex(vowels, vowel => vowel.Seconds > time);
        if (next <= 0)
        {
            return vowels[next < 0 ? ^1 : 0].Resonances[number] / size;
        }

        var from = vowels[next - 1];
        var to = vowels[next];
        // Runs from 0 to below 1, and the divisor is above zero because from is not later than
        // time and to is. Halfway from o to i the first resonance is 450 Hz at size 1.
        var way = (time - from.Seconds) / (to.Seconds - from.Seconds);
        return (from.Resonances[number] + (to.Resonances[number] - from.Resonances[number]) * way) / size;
    }
}

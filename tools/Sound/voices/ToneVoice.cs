/*
 * Plays a steady tone as one or more slightly detuned players, each a sum of harmonics at fixed
 * levels. Play first adds all players into the stereo sound, then makes a second pass that mixes
 * in breath noise and applies envelope and strength to both together. One random generator, seeded
 * by the note, serves the starting phases and then the breath.
 */
using Synth.Signal;
using Synth.Text;

namespace Synth.Voices;

/// <summary>Steady tones built from harmonics: flutes, soft pads, blips.</summary>
sealed class ToneVoice(Settings settings) : Voice
{
    /// <summary>
    /// Only the first number of each group is used: the level of harmonic 1, 2 and so on.
    /// </summary>
    readonly double[] harmonics = [.. settings.Groups("harmonics", "1").Select(group => group[0])];
    /// <summary>Players in unison, how far they are apart in pitch (semitones) and in the room (0 to 1).</summary>
    readonly int players = (int)settings.Number("players", 1);
    readonly double detune = settings.Number("detune", 0.08);
    readonly double spread = settings.Number("spread", 0.6);
    readonly double breath = settings.Number("breath", 0);
    readonly Envelope envelope = new(settings);
    readonly PitchMotion motion = new(settings);

    public override Stereo Play(Note note)
    {
        var sound = new Stereo(Stereo.Samples(envelope.Length(note.Seconds)));
        var chance = new Random(note.Seed);
        // Keeps harmonics at or below HighestPartial, but at least the fundamental.
        var count = Math.Max(1, Math.Min(harmonics.Length, (int)(HighestPartial / note.Hertz)));
        for (var player = 0; player < players; player++)
        {
            // Spreads players evenly from -1 to 1, three of them at -1, 0 and 1; place sets both
            // detuning and panning. A single player is handled apart, as players - 1 would be
            // zero.
            var place = players == 1 ? 0 : 2.0 * player / (players - 1) - 1;
            var hertz = note.Hertz * Math.Pow(2, place * detune / 12);
            // Random starting phases keep unison players from beginning in step.
            var phase = players == 1 ? 0 : chance.NextDouble() * 2 * Math.PI;
            for (var i = 0; i < sound.Length; i++)
            {
                var value = Harmonics(phase, count) / players;
                sound.Left[i] += (float)(value * (1 - place * spread));
                sound.Right[i] += (float)(value * (1 + place * spread));
                phase += 2 * Math.PI * hertz * motion.At((double)i / Stereo.Rate) / Stereo.Rate;
            }
        }

        var air = new SweepFilter(Band.Band, 2);
        for (var i = 0; i < sound.Length; i++)
        {
            var level = (float)(envelope.At((double)i / Stereo.Rate, note.Seconds) * note.Strength);
            var noise = breath == 0 ? 0 : (float)(breath * air.Next(chance.NextDouble() * 2 - 1, note.Hertz * 2));
            sound.Left[i] = (sound.Left[i] + noise) * level;
            sound.Right[i] = (sound.Right[i] + noise) * level;
        }
        return sound;
    }

    /// <summary>
    /// Sums the harmonics with one sine and one cosine call, getting each next sine from the two
    /// before it; count must not exceed harmonics.Length.
    /// </summary>
    double Harmonics(double phase, int count)
    {
        double twice = 2 * Math.Cos(phase), before = 0, sine = Math.Sin(phase), sum = 0;
        for (var i = 0; i < count; i++)
        {
            sum += harmonics[i] * sine;
            (before, sine) = (sine, twice * sine - before);
        }
        return sum;
    }
}

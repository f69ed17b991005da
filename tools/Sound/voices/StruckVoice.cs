/*
 * Builds a struck sound by adding sine partials that each die away at their own rate. Play sets
 * the length from the longest partial, or from the note's length plus damp if that is shorter, and
 * adds the partials one by one. AddKnock then mixes in a burst of noise, and Shape comes last so
 * that attack and damping act on partials and knock alike.
 */
using Synth.Signal;
using Synth.Text;

namespace Synth.Voices;

/// <summary>
/// Struck or plucked bars, bells, wood and drums: each partial (ratio:level:seconds to ring) dies away on its own.
/// </summary>
sealed class StruckVoice(Settings settings) : Voice
{
    readonly double[][] partials = settings.Groups("partials", "1:1:1");
    readonly double attack = settings.Number("attack", 1) / 1000;
    /// <summary>How much shorter high notes ring.</summary>
    readonly double shortening = settings.Number("shortening", 0.6);
    /// <summary>How much duller soft notes are.</summary>
    readonly double softness = settings.Number("softness", 0.25);
    readonly double spread = settings.Number("spread", 0.25);
    /// <summary>After the note's length it fades in this time (ms); 0 lets it ring.</summary>
    readonly double damp = settings.Number("damp", 0) / 1000;
    /// <summary>The touch of the mallet: level:hertz:ms.</summary>
    readonly double[] knock = settings.Groups("knock", "0:1000:5")[0];
    /// <summary>How far partials stray from note to note (semitones), as in a bunch of little bells.</summary>
    readonly double scatter = settings.Number("scatter", 0);
    readonly PitchMotion motion = new(settings);

    public override Stereo Play(Note note)
    {
        // 440 Hz is the neutral pitch: with shortening 0.6, a note at 880 Hz rings 0.66 times as
        // long and one at 220 Hz 1.52 times.
        var shorter = Math.Pow(440 / note.Hertz, shortening);
        var seconds = partials.Max(partial => partial[2]) * shorter;
        if (damp > 0)
        {
            seconds = Math.Min(seconds, note.Seconds + damp);
        }

        var sound = new Stereo(Stereo.Samples(seconds));
        // The pitch motion is worked out once per sample and shared, so all partials bend
        // together.
        var bends = new double[sound.Length];
        for (var i = 0; i < bends.Length; i++)
        {
            bends[i] = motion.At((double)i / Stereo.Rate);
        }

        var chance = new Random(note.Seed);
        for (var number = 0; number < partials.Length; number++)
        {
            var ratio = partials[number][0];
            var level = partials[number][1];
            var ring = partials[number][2] * shorter;
            // The random number is drawn before the test below, so a skipped partial does not
            // change how the later ones stray.
            var hertz = note.Hertz * ratio * Math.Pow(2, scatter * (2 * chance.NextDouble() - 1) / 12);
            if (hertz > HighestPartial)
            {
                continue;
            }

            // Higher-numbered partials lose more at low strength: at 0.5 with softness 0.25,
            // partial 0 is scaled by 0.5 and partial 4 by 0.25.
            level *= Math.Pow(note.Strength, 1 + softness * number);
            // The first partial stays in the middle; after it, odd numbers lean right and even
            // ones left.
            var pan = number == 0 ? 0 : number % 2 == 0 ? -spread : spread;
            // e^-6.9 is about 0.001, so a partial has fallen by 60 dB after ring seconds.
            var fading = Math.Exp(-6.9 / (ring * Stereo.Rate));
            var phase = 0.0;
            for (var i = 0; i < sound.Length; i++)
            {
                var value = level * Math.Sin(phase);
                sound.Left[i] += (float)(value * (1 - pan));
                sound.Right[i] += (float)(value * (1 + pan));
                phase += 2 * Math.PI * hertz * bends[i] / Stereo.Rate;
                level *= fading;
            }
        }
        AddKnock(sound, note);
        Shape(sound, note.Seconds);
        return sound;
    }

    void AddKnock(Stereo sound, Note note)
    {
        if (knock[0] == 0)
        {
            return;
        }

        var noise = new Random(note.Seed);
        var filter = new SweepFilter(Band.Band, 1);
        var level = 3 * knock[0] * note.Strength * note.Strength;
        var fading = Math.Exp(-6.9 / (knock[2] / 1000 * Stereo.Rate));
        // Ends early once the knock is too faint to matter, since it is usually far shorter than
        // the note.
        for (var i = 0; i < sound.Length && level > 1e-5; i++, level *= fading)
        {
            var value = (float)(filter.Next(noise.NextDouble() * 2 - 1, knock[1]) * level);
            sound.Left[i] += value;
            sound.Right[i] += value;
        }
    }

    void Shape(Stereo sound, double held)
    {
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (double)i / Stereo.Rate;
            var level = Math.Min(1, time / attack);
            if (damp > 0 && time > held)
            {
                // Starts at 1 when the hold ends, so there is no jump, and reaches e^-5 after damp
                // seconds.
                level *= Math.Exp(-5 * (time - held) / damp);
            }

            sound.Left[i] *= (float)level;
            sound.Right[i] *= (float)level;
        }
        sound.Fade(0, 0.01);
    }
}

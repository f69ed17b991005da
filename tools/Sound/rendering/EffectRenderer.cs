/*
 * Builds an effect from its layers: Play renders each one and sets its level, Render places them
 * in time, adds the room's echo and leaves filtering, trimming and final loudness to Master. Seeds
 * come only from the effect's name and the numbers of layer and note.
 */
using Synth.Signal;
using Synth.Text;
using Synth.Voices;

namespace Synth.Rendering;

/// <summary>Turns a recipe into sound.</summary>
sealed class EffectRenderer(Instruments instruments)
{
    public Stereo Render(Effect effect)
    {
        var layers = effect.Layers
            .Select((layer, number) => (layer.Start, Sound: Play(layer, Seed(effect.Name) + number))).ToList();
        // The mix lasts until the latest end of a layer, plus the time the echo needs to ring out.
        var length = layers.Max(layer => Stereo.Samples(layer.Start) + layer.Sound.Length);
        var mix = new Stereo(length + Stereo.Samples(effect.Room.Seconds));
        foreach (var (start, sound) in layers)
        {
            mix.Add(sound, Stereo.Samples(start), 1);
        }

        if (effect.Room.Amount > 0)
        {
            mix.Add(Room.Echo(mix, effect.Room.Seconds), 0, effect.Room.Amount);
        }

        return Master.Effect(mix, effect.Group.Loudness);
    }

    /// <summary>One layer, brought to its level: levels compare what is heard, whatever the instrument.</summary>
    Stereo Play(Layer layer, int seed)
    {
        Stereo? mix = null;
        layer.Line.Do(() =>
        {
            var settings = instruments.With(layer.Instrument, layer.Settings);
            var pan = settings.Number("pan", 0);
            var strength = settings.Number("strength", 0.8);
            // The notes of a layer may follow each other after this time (ms), which may stretch, and grow by so many dB each.
            var strum = settings.Number("strum", 0) / 1000;
            var stretch = settings.Number("stretch", 1);
            var growth = settings.Number("growth", 0);
            var repeat = (int)settings.Number("repeat", 1);
            var voice = Voice.Create(settings);

            var start = 0.0;
            List<(int Start, Stereo Sound)> notes = [];
            // The whole group is repeated, not each note: pitches A B with repeat 2 play A B A B.
            foreach (var pitch in Enumerable.Repeat(layer.Pitches, repeat).SelectMany(pitches => pitches))
            {
                var sound = voice.Play(new(Pitch.Hertz(pitch), layer.Seconds, strength, seed * 31 + notes.Count));
                notes.Add((Stereo.Samples(start), sound));
                start += strum;
                // With strum 100 and stretch 0.5 the notes start at 0, 0.1 and 0.15 s.
                strum *= stretch;
            }
            mix = new Stereo(notes.Max(note => note.Start + note.Sound.Length));
            for (var i = 0; i < notes.Count; i++)
            {
                mix.Add(notes[i].Sound, notes[i].Start, Decibel.ToGain(growth * i), pan);
            }

            // Measured after mixing, so the number of notes and their growth do not change the
            // layer's level.
            mix.Scale(Decibel.ToGain(layer.Level - Loudness.Loudest(mix)));
        });
        return mix!;
    }

    /// <summary>
    /// Unlike string.GetHashCode, this gives the same number in every run. The mask keeps it to 20
    /// bits, so Play can multiply by 31 without overflow.
    /// </summary>
    static int Seed(string name) => name.Aggregate(17, (seed, letter) => unchecked(seed * 31 + letter) & 0xFFFFF);
}

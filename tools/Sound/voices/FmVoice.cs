using Synth.Signal;
using Synth.Text;

namespace Synth.Voices;

/// <summary>
/// Frequency modulation: each modulator (ratio:index:ms to fade, 0 for never) bends the tone and so colours it.
/// Good for glassy bells and reeds.
/// </summary>
sealed class FmVoice(Settings settings) : Voice
{
    readonly double[][] modulators = settings.Groups("modulators", "1:1:0");
    readonly Envelope envelope = new(settings);
    readonly PitchMotion motion = new(settings);

    public override Stereo Play(Note note)
    {
        var sound = new Stereo(Stereo.Samples(envelope.Length(note.Seconds)));
        var phase = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (double)i / Stereo.Rate;
            var bent = phase;
            foreach (var modulator in modulators)
            {
                var fading = modulator[2] > 0 ? Math.Exp(-5000 * time / modulator[2]) : 1;
                bent += modulator[1] * note.Strength * fading * Math.Sin(modulator[0] * phase);
            }
            var value = (float)(Math.Sin(bent) * envelope.At(time, note.Seconds) * note.Strength);
            sound.Left[i] = sound.Right[i] = value;
            phase += 2 * Math.PI * note.Hertz * motion.At(time) / Stereo.Rate;
        }
        return sound;
    }
}

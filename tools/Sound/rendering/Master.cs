using Synth.Signal;

namespace Synth.Rendering;

/// <summary>The last touch: no rumble, no sharpness, even loudness, safe peaks.</summary>
static class Master
{
    /// <summary>Decibels true peak. Encoding may add a little, so this stays well below the allowed -1.</summary>
    const double Ceiling = -2.5;
    const double Silence = -50;
    /// <summary>The instruments are mellow; music gets this much more (dB) above 1.5 kHz.</summary>
    const double Air = 5;
    /// <summary>Encoding smears a beat over a few milliseconds; this much silence before it takes that up (seconds).</summary>
    const double Lead = 0.003;

    public static Stereo Effect(Stereo mix, double loudness)
    {
        Biquad.Apply(mix, () => Biquad.HighPass(55));
        Soften(mix, loop: false);
        var sound = Trim(mix);
        sound.Fade(Lead, Math.Min(0.03, sound.Seconds / 4));
        Level(sound, loudness, Loudness.Loudest, loop: false);
        return sound;
    }

    public static void Loop(Stereo mix, double loudness)
    {
        Biquad.Apply(mix, () => Biquad.HighPass(45), loop: true);
        Biquad.Apply(mix, () => Biquad.HighShelf(1500, Air), loop: true);
        Soften(mix, loop: true);
        Level(mix, loudness, Loudness.Integrated, loop: true);
    }

    /// <summary>Takes away what is sharp above 8 kHz, steeply.</summary>
    static void Soften(Stereo mix, bool loop)
    {
        Biquad.Apply(mix, () => Biquad.LowPass(7600, 0.541), loop);
        Biquad.Apply(mix, () => Biquad.LowPass(7600, 1.307), loop);
    }

    /// <summary>Limiting takes away a little loudness, so the second round makes up for it.</summary>
    static void Level(Stereo sound, double loudness, Func<Stereo, double> measure, bool loop)
    {
        for (var round = 0; round < 2; round++)
        {
            sound.Scale(Decibel.ToGain(loudness - measure(sound)));
            Limiter.Apply(sound, Ceiling, loop);
        }
    }

    /// <summary>Cuts away what cannot be heard at both ends.</summary>
    static Stereo Trim(Stereo sound)
    {
        var heard = sound.Peak() * Decibel.ToGain(Silence);
        var first = 0;
        while (Quiet(first))
        {
            first++;
        }

        var last = sound.Length - 1;
        while (last > first && Quiet(last))
        {
            last--;
        }

        var lead = Stereo.Samples(Lead);
        var trimmed = new Stereo(lead + last - first + 1);
        trimmed.Add(sound.Part(first, last - first + 1), lead, 1);
        return trimmed;

        bool Quiet(int i) => Math.Abs(sound.Left[i]) < heard && Math.Abs(sound.Right[i]) < heard;
    }
}

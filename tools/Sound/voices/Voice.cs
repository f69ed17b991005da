using Synth.Signal;
using Synth.Text;

namespace Synth.Voices;

/// <param name="Seconds">How long the note is held.</param>
/// <param name="Strength">From 0 to 1.</param>
/// <param name="Seed">Makes the chance in a note repeatable.</param>
readonly record struct Note(double Hertz, double Seconds, double Strength, int Seed);

/// <summary>A way of making sound. An instrument is a voice with its settings, written down in instruments.txt.</summary>
abstract class Voice
{
    /// <summary>Partials above this are left out: they would only sound sharp.</summary>
    protected const double HighestPartial = 9500;

    public abstract Stereo Play(Note note);

    public static Voice Create(Settings settings)
    {
        Voice voice = settings.Word("voice", "") switch
        {
            "struck" => new StruckVoice(settings),
            "string" => new StringVoice(settings),
            "tone" => new ToneVoice(settings),
            "fm" => new FmVoice(settings),
            "noise" => new NoiseVoice(settings),
            "creature" => new CreatureVoice(settings),
            var other => throw new FormatException($"There is no voice '{other}'.")
        };
        settings.RejectUnread();
        return voice;
    }
}

/*
 * Measures a finished recording and prints its balance: octaves, then sounds by passage, then the
 * first two seconds of the win's tune. The constructor mixes the recording again into the whole,
 * the music alone and one track for each effect name, so it must run after the last step has been
 * recorded. Write cuts its figures out of these tracks, where Measure compares one sounding with
 * the music near it and with all that sounds at the same time.
 */
using Synth.Signal;

namespace Listen;

/// <summary>How loud each sound of a recording is beside the music, and beside all that sounds with it.</summary>
sealed class Balance
{
    const double LongestMoment = 0.4;

    // The music rests often. What counts is whether a sound stands out from the notes that might have been there.
    const double MusicAround = 1.5;
    const double JingleStep = 0.2, JingleSeconds = 2;

    /// <summary>The octaves in which a mix is heard, by their middles.</summary>
    static readonly double[] Octaves = [63, 125, 250, 500, 1000, 2000, 4000, 8000];

    readonly Recording recording;
    readonly Stereo music;
    /// <summary>
    /// Keyed by Part.Name, so the numbered variants of a sound share one track, while its soft
    /// soundings have their own.
    /// </summary>
    readonly Dictionary<string, Stereo> effects;

    public Balance(Recording recording)
    {
        this.recording = recording;
        Whole = recording.Mix(_ => true);

        // Some effects lower the music, so it is mixed with them, and they are taken away again.
        music = recording.Mix(part => part.IsMusic || part.Clip.DucksMusic);
        music.Add(recording.Mix(part => part.Clip.DucksMusic), 0, -1);
        effects = recording.Parts.Where(part => !part.IsMusic).GroupBy(part => part.Name)
            .ToDictionary(group => group.Key, group => recording.Mix(part => part.Name == group.Key));
    }

    public Stereo Whole { get; }

    public void Write(TextWriter output)
    {
        output.WriteLine($"{Whole.Seconds:0} s, {Loudness.Integrated(Whole):0.0} LUFS, peak {TruePeak.Of(Whole):0.0} dB");
        output.WriteLine($"         {string.Concat(Octaves.Select(octave => $"{octave,6}"))}  Hz, dB under the whole");
        WriteOctaves(output, "all", Whole);
        WriteOctaves(output, "music", music);
        // Performance names the passage "" while it loads a level. Those sounds stay out of the
        // table, though they are in the mixes.
        var told = recording.Parts.Where(part => !part.IsMusic && part.Passage != "");
        foreach (var passage in told.GroupBy(part => part.Passage))
        {
            output.WriteLine($"\n{passage.Key,-32} plays  LUFS  to music  to all others");
            foreach (var sound in passage.GroupBy(part => part.Name).OrderBy(sound => sound.Key))
            {
                var moments = sound.Select(Measure).ToList();
                // Each column takes its own median, so the figures of one row may stem from
                // different soundings.
                var level = Middle(moments.Select(moment => moment.Own));
                var overMusic = Middle(moments.Select(moment => moment.Own - moment.Music));
                var overOthers = Middle(moments.Select(moment => moment.Own - moment.Others));
                output.WriteLine(
                    $"  {sound.Key,-30} {moments.Count,5} {level,5:0.0}{overMusic,10:+0.0;-0.0;0.0}{overOthers,15:+0.0;-0.0;0.0}");
            }
        }

        WriteJingle(output);
    }

    /// <summary>
    /// With an even count it takes the upper of the two middle values: the third of four. An empty
    /// sequence would throw, but a group has at least one sounding.
    /// </summary>
    static double Middle(IEnumerable<double> values) => values.Order().ElementAt(values.Count() / 2);

    static void WriteOctaves(TextWriter output, string name, Stereo sound)
    {
        var all = Energy(sound);
        var levels = Octaves.Select(octave => Decibel.FromPower(Energy(Band(sound, octave)) / all));
        output.WriteLine($"  {name,-7}{string.Concat(levels.Select(level => $"{level,6:0}"))}");
    }

    /// <summary>
    /// Keeps one octave around the middle: 1000 gives about 707 to 1414 Hz. The second pass makes
    /// both edges steeper.
    /// </summary>
    static Stereo Band(Stereo sound, double middle)
    {
        var band = sound.Part(0, sound.Length);
        for (var i = 0; i < 2; i++)
        {
            Biquad.Apply(band, () => Biquad.HighPass(middle / Math.Sqrt(2)));
            Biquad.Apply(band, () => Biquad.LowPass(middle * Math.Sqrt(2)));
        }

        return band;
    }

    static double Energy(Stereo sound) => sound.Channels.Sum(channel => channel.Sum(sample => (double)sample * sample));

    /// <summary>
    /// The floor of -70 keeps silence from giving a bottomless figure that would spoil differences
    /// and medians.
    /// </summary>
    static double Heard(Stereo sound, double from, double seconds) =>
        Math.Max(-70, Loudness.Loudest(sound.Part(Stereo.Samples(from), Stereo.Samples(seconds))));

    /// <summary>The tune of a win, and the fireworks over it, as time goes by.</summary>
    void WriteJingle(TextWriter output)
    {
        // First throws when no level_clear was played, so the recording must contain a won level.
        // The cast keeps the fraction of a second.
        var start = recording.Parts.First(part => part.Name == "level_clear").Start / (double)Time.StepsPerSecond;
        output.WriteLine($"\nfrom the win's first note on, each {JingleStep} s, LUFS");
        foreach (var name in effects.Keys.Where(name => name.StartsWith("level_clear") || name.StartsWith("clear_fireworks")))
        {
            var levels = Enumerable.Range(0, (int)(JingleSeconds / JingleStep))
                .Select(step => Heard(effects[name], start + step * JingleStep, JingleStep));
            output.WriteLine($"  {name,-24}{string.Concat(levels.Select(level => $"{level,6:0}"))}");
        }
    }

    (double Own, double Music, double Others) Measure(Part part)
    {
        var start = part.Start / (double)Time.StepsPerSecond;
        var length = Math.Min(part.Clip.Length, LongestMoment);
        // Starts silent and takes in the music and the effects of other names. Overlapping
        // soundings of the same name count towards Own instead, since they share its track.
        var others = new Stereo(Stereo.Samples(length));
        foreach (var other in effects.Where(other => other.Key != part.Name).Select(other => other.Value).Append(music))
        {
            others.Add(other.Part(Stereo.Samples(start), others.Length), 0, 1);
        }

        // The window is three seconds long. Near the beginning it shifts rather than shrinks: a
        // start at 0.5 s is compared with 0 to 3 s.
        var around = Math.Max(0, start - MusicAround);
        return (Heard(effects[part.Name], start, length), Heard(music, around, 2 * MusicAround), Loudness.Loudest(others));
    }
}

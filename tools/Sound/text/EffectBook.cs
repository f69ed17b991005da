using System.Globalization;

namespace Synth.Text;

/// <summary>Sounds of one purpose are equally loud and keep the same limits.</summary>
/// <param name="Loudness">The loudest moment, in LUFS.</param>
/// <param name="Attack">The latest time of the peak, in ms.</param>
/// <param name="Longest">In seconds.</param>
sealed record Group(string Name, double Loudness, double Attack, double Longest);

sealed record Layer(
    TextLine Line, double Start, string Instrument, int[] Pitches, double Seconds, double Level, Settings Settings);

/// <param name="Room">How much reverberation (0 to 1) and how long it is (seconds).</param>
sealed record Effect(string Name, Group Group, (double Amount, double Seconds) Room, List<Layer> Layers);

/// <summary>
/// The recipes of all sound effects. A line "effect name group=tap" is followed by indented layers:
/// start (ms), instrument, notes, length (ms), level (dB), further settings.
/// "effect pop_* each=01:G4,02:A4+D5" makes one sound for each pair; "$" stands for its notes, "$+12" for their octave.
/// </summary>
sealed class EffectBook
{
    /// <summary>What noises are "played" at.</summary>
    const int NoPitch = 69;

    public List<Effect> Effects { get; } = [];
    readonly Dictionary<string, Group> groups = [];

    public EffectBook(string folder)
    {
        foreach (var line in TextLine.Read(Path.Combine(folder, "groups.txt")))
        {
            line.Do(() =>
            {
                var settings = new Settings(line.Words[1..]);
                groups[line.Words[0]] = new(line.Words[0],
                    settings.Number("loudness", -20), settings.Number("attack", 5000), settings.Number("longest", 5));
                settings.RejectUnread();
            });
        }

        foreach (var file in Directory.GetFiles(Path.Combine(folder, "effects"), "*.txt").Order())
        {
            Read(file);
        }
    }

    void Read(string file)
    {
        List<(Effect Effect, int[] Pitches)> current = [];
        foreach (var line in TextLine.Read(file))
        {
            line.Do(() =>
            {
                if (line.Indented)
                {
                    foreach (var (effect, pitches) in current)
                    {
                        effect.Layers.Add(ReadLayer(line, pitches));
                    }
                }
                else
                {
                    current = [.. ReadHeading(line.Words)];
                    Effects.AddRange(current.Select(one => one.Effect));
                }
            });
        }
    }

    IEnumerable<(Effect, int[])> ReadHeading(string[] words)
    {
        if (words[0] != "effect")
        {
            throw new FormatException($"'{words[0]}' should read 'effect'.");
        }

        var settings = new Settings(words[2..]);
        var group = groups[settings.Word("group", "")];
        var room = settings.Groups("room", "0:0.5")[0];
        var each = settings.Word("each", $":{Pitch.Name(NoPitch)}");
        settings.RejectUnread();
        foreach (var one in each.Split(',').Select(one => one.Split(':')))
        {
            yield return (new(words[1].Replace("*", one[0]), group, (room[0], room[1]), []),
                one[1].Split('+').Select(Pitch.Parse).ToArray());
        }
    }

    static Layer ReadLayer(TextLine line, int[] series)
    {
        var words = line.Words;
        var pitches = words[2] == "-" ? [NoPitch] : words[2].Split(',').SelectMany(note => ReadPitches(note, series)).ToArray();
        return new(line, Number(words[0]) / 1000, words[1], pitches, Number(words[3]) / 1000, Number(words[4]), new(words[5..]));
    }

    static IEnumerable<int> ReadPitches(string note, int[] series) =>
        note[0] == '$' ? series.Select(pitch => pitch + (note.Length > 1 ? (int)Number(note[1..]) : 0)) : [Pitch.Parse(note)];

    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}

/*
 * Turns the text into notes in one pass, line by line. Tracks, patterns and sections are only
 * collected; a form line plays its sections at once, appending their chords to ChordOfBeat and
 * their notes to the tracks. Whatever a form uses must therefore stand above it, and so must the
 * piece line that sets the beats in a bar. Positions stay in beats until SecondsAt converts them.
 */
using System.Globalization;

namespace Synth.Text;

/// <param name="Start">In beats from the beginning of the piece.</param>
/// <param name="Length">In beats.</param>
readonly record struct ScoreNote(double Start, double Length, int Pitch, double Strength);

/// <param name="Low">Chord tones are taken from here upwards.</param>
/// <param name="Shift">Semitones by which written notes are moved.</param>
sealed record Track(TextLine Line, string Name, Settings Settings, int Low, int Shift, List<ScoreNote> Notes);

/// <summary>
/// A piece of music written as text; sounds/README.md explains the notation.
/// </summary>
sealed class Score
{
    sealed class Section(double strength)
    {
        public double Strength { get; } = strength;
        /// <summary>
        /// Keyed by track name, with the harmony under "chords".
        /// </summary>
        public Dictionary<string, List<string>> Bars { get; } = [];
    }

    /// <summary>
    /// The strengths of notes marked "?", unmarked and marked "!"; the section's strength
    /// multiplies them.
    /// </summary>
    const double Soft = 0.5, Usual = 0.72, Loud = 0.95;

    public string Name { get; }
    public double Tempo { get; private set; } = 100;
    public int BeatsInBar { get; private set; } = 4;
    public double Swing { get; private set; }
    public double RoomSeconds { get; private set; } = 1;
    public List<Track> Tracks { get; } = [];
    /// <summary>
    /// One entry per beat of the whole piece, so the index is the beat number and the count is the
    /// piece's length.
    /// </summary>
    public List<Chord> ChordOfBeat { get; } = [];
    public List<(string Section, int Bars)> Form { get; } = [];
    public int Beats => ChordOfBeat.Count;

    readonly Dictionary<string, string[]> patterns = [];
    readonly Dictionary<string, Section> sections = [];

    public Score(string path)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        var current = "";
        // Tracks already written in the current section. It starts empty for each section, so that
        // AddBars can tell a track's first line from its continuations.
        HashSet<string> rewritten = [];
        foreach (var line in TextLine.Read(path))
        {
            line.Do(() =>
            {
                if (line.Indented)
                {
                    AddBars(sections[current], line, rewritten);
                }
                else if (line.Words[0] == "section")
                {
                    current = line.Words[1];
                    sections[current] = NewSection(line.Words);
                    rewritten = [];
                }
                else
                {
                    ReadHeading(line);
                }
            });
        }
    }

    void ReadHeading(TextLine line)
    {
        var words = line.Words;
        switch (words[0])
        {
            case "piece":
                var piece = new Settings(words[1..]);
                Tempo = piece.Number("tempo", Tempo);
                BeatsInBar = (int)piece.Number("beats", BeatsInBar);
                Swing = piece.Number("swing", 0);
                RoomSeconds = piece.Number("room", RoomSeconds);
                piece.RejectUnread();
                break;
            case "track":
                var settings = new Settings(words[2..]);
                var low = Pitch.Parse(settings.Word("low", "G3"));
                // The settings travel on with the track and are not checked for unread names here,
                // unlike those of a piece or section.
                Tracks.Add(new(line, words[1], settings, low, (int)settings.Number("shift", 0), []));
                break;
            case "pattern":
                patterns[words[1]] = Bars(words[2..]);
                break;
            case "form":
                foreach (var section in words[1..])
                {
                    // Naming a section twice plays it twice, each time from the current end of the
                    // piece.
                    Play(section);
                }

                break;
            default:
                throw new FormatException($"'{words[0]}' should be piece, track, pattern, section or form.");
        }
    }

    Section NewSection(string[] words)
    {
        // In "section B like A strength=0.8" the settings begin at word 4, otherwise at word 2.
        // The model section must already exist; its strength and bars are the defaults.
        var like = words.Length > 3 && words[2] == "like" ? sections[words[3]] : null;
        var settings = new Settings(words[(like == null ? 2 : 4)..]);
        var section = new Section(settings.Number("strength", like?.Strength ?? 1));
        settings.RejectUnread();
        foreach (var (track, bars) in like?.Bars ?? [])
        {
            // Copies the list, so that lines added to this section leave the model's bars alone.
            section.Bars[track] = [.. bars];
        }

        return section;
    }

    void AddBars(Section section, TextLine line, HashSet<string> rewritten)
    {
        var track = line.Words[0];
        if (track != "chords" && Tracks.All(known => known.Name != track))
        {
            throw new FormatException($"There is no track '{track}'.");
        }

        // The first line for a track replaces bars taken over from a model section; further lines
        // extend it.
        if (rewritten.Add(track))
        {
            section.Bars[track] = [];
        }

        section.Bars[track].AddRange(Bars(line.Words[1..]));
    }

    /// <summary>
    /// Bars are divided by "|" and not by words: "1 2 | 3/2 -" gives "1 2" and "3/2 -".
    /// </summary>
    static string[] Bars(string[] words) => [.. string.Join(' ', words).Split('|').Select(bar => bar.Trim())];

    void Play(string name)
    {
        var section = sections[name];
        var chords = section.Bars["chords"];
        // Taken before the chords are appended, since Beats grows with them. The chords go first
        // because PlayBar looks them up.
        var start = Beats;
        Form.Add((name, chords.Count));
        foreach (var bar in chords)
        {
            var symbols = bar.Split(' ').Select(symbol => new Chord(symbol)).ToArray();
            for (var beat = 0; beat < BeatsInBar; beat++)
            {
                // Whole-number division spreads the symbols over the bar: two in four beats give 0
                // 0 1 1, three give 0 0 1 2.
                ChordOfBeat.Add(symbols[beat * symbols.Length / BeatsInBar]);
            }
        }

        foreach (var track in Tracks)
        {
            if (section.Bars.TryGetValue(track.Name, out var bars))
            {
                // "=name" borrows the bars of another track in the same section. It is followed
                // once only, so that track must have bars written out.
                if (bars[0][0] == '=')
                {
                    bars = section.Bars[bars[0][1..]];
                }

                // A single bar is accepted for any number of chord bars, and PlayBar repeats it.
                if (bars.Count != 1 && bars.Count != chords.Count)
                {
                    throw new FormatException(
                        $"Section {name}: {track.Name} has {bars.Count} bars, the chords have {chords.Count}.");
                }

                for (var bar = 0; bar < chords.Count; bar++)
                {
                    try
                    {
                        PlayBar(track, bars, bar, start + bar * BeatsInBar, section.Strength);
                    }
                    catch (FormatException mistake)
                    {
                        throw new FormatException($"Section {name}, {track.Name}, bar {bar + 1}: {mistake.Message}");
                    }
                }
            }
        }
    }

    void PlayBar(Track track, List<string> bars, int number, int start, double strength)
    {
        var bar = bars[Math.Min(number, bars.Count - 1)];
        // "%" repeats the bar before it, and several in a row walk back to the last one written
        // out. The first bar therefore cannot be "%".
        for (var before = number; bar == "%"; before--)
        {
            bar = bars[before - 1];
        }

        if (bar == "-")
        {
            return;
        }

        if (bar[0] == '@')
        {
            var pattern = patterns[bar[1..]];
            bar = pattern[number % pattern.Length];
        }

        var at = 0.0;
        foreach (var word in bar.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // "1,3/0.5!" means chord tones 1 and 3 together, for half a beat, loud. The marks are
            // removed first so that they don't disturb the numbers; without a length a note lasts
            // one beat.
            var parts = word.Replace("!", "").Replace("?", "").Split('/');
            var length = parts.Length > 1 ? double.Parse(parts[1], CultureInfo.InvariantCulture) : 1;
            var touch = word.Contains('!') ? Loud : word.Contains('?') ? Soft : Usual;
            if (parts[0] != "-")
            {
                foreach (var note in parts[0].Split(','))
                {
                    // The chord is the one of the beat in which the note starts: at 1.5 it is that
                    // of the bar's second beat, even if the note lasts into the next.
                    track.Notes.Add(
                        new(start + at, length, PitchOf(note, track, ChordOfBeat[start + (int)at]), touch * strength));
                }
            }

            // Rests move the position on as well.
            at += length;
        }
        // The tolerance allows rounded lengths, such as three notes of 0.333 for one beat.
        if (Math.Abs(at - BeatsInBar) > 0.01)
        {
            throw new FormatException($"'{bar}' has {at} beats, not {BeatsInBar}.");
        }
    }

    /// <summary>
    /// Digits match only as a single character, so chord tones run from 1 to 9. Shift moves written
    /// pitches alone; the other forms already start from the track's low note.
    /// </summary>
    static int PitchOf(string note, Track track, Chord chord) => note switch
    {
        "b" => chord.Bass(track.Low),
        "f" => chord.BassPartner(track.Low),
        "x" => track.Low,
        [>= '1' and <= '9'] => chord.Tone(note[0] - '0', track.Low),
        _ => Pitch.Parse(note) + track.Shift
    };

    /// <summary>When a beat sounds, in seconds; swing delays the middle of each beat.</summary>
    public double SecondsAt(double beat)
    {
        var whole = Math.Floor(beat);
        var part = beat - whole;
        var middle = 0.5 + Swing;
        // Stretches the first half of the beat and squeezes the second, leaving whole beats in
        // place. With a swing of 0.1, beat 2.5 moves to 2.6, which is 1.3 seconds at tempo 120.
        part = part < 0.5 ? part * middle / 0.5 : middle + (part - 0.5) * (1 - middle) / 0.5;
        return (whole + part) * 60 / Tempo;
    }
}

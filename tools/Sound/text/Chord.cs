namespace Synth.Text;

/// <summary>A chord symbol such as "Em7" or "D/F#".</summary>
sealed class Chord
{
    /// <summary>Semitones above the root. Where the root would rub against the seventh, only the bass plays it.</summary>
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [4, 7, 11],
        ["add9"] = [0, 2, 4, 7],
        ["madd9"] = [0, 2, 3, 7],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["7sus4"] = [0, 5, 7, 10],
        ["9sus4"] = [0, 2, 5, 10],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["aug"] = [0, 4, 8],
        ["5"] = [0, 7]
    };

    public string Name { get; }
    readonly int root, bass;
    readonly int[] kind;

    public Chord(string name)
    {
        Name = name;
        var parts = name.Split('/');
        var length = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
        if (!Pitch.TryParseClass(parts[0][..length], out root) || !Kinds.TryGetValue(parts[0][length..], out kind!))
        {
            throw new FormatException($"There is no chord '{name}'.");
        }

        bass = root;
        if (parts.Length > 1 && !Pitch.TryParseClass(parts[1], out bass))
        {
            throw new FormatException($"There is no bass note '{parts[1]}'.");
        }
    }

    /// <summary>The chord's notes from the lowest one that is not below <paramref name="low"/>; 1 is the first.</summary>
    public int Tone(int number, int low)
    {
        var classes = kind.Select(interval => (root + interval - low % 12 + 24) % 12).Order().ToArray();
        return low + classes[(number - 1) % classes.Length] + 12 * ((number - 1) / classes.Length);
    }

    public int Bass(int low) => low + (bass - low % 12 + 24) % 12;

    /// <summary>What the bass alternates with: the fifth, or the root where the bass is another note.</summary>
    public int BassPartner(int low)
    {
        var from = Bass(low);
        var partner = bass == root ? root + 7 : root;
        return from + (partner - bass + 24) % 12;
    }

    public bool Contains(int pitch) =>
        kind.Any(interval => (pitch - root - interval) % 12 == 0) || (pitch - bass) % 12 == 0 || (pitch - root) % 12 == 0;
}

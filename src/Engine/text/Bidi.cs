using System.Globalization;

namespace Engine;

/// <summary>
/// Which way each character of a text runs: Unicode's bidirectional rules without the controls, so that no text can turn its
/// neighbours round. A level that is odd runs from right to left.
/// </summary>
sealed class Bidi
{
    readonly byte[] levels;

    Bidi(ReadOnlySpan<char> text)
    {
        var kinds = Array.ConvertAll(text.ToArray(), KindOf);

        // By most words and not by the first, since many of the game's own sentences begin with a player's name.
        var words = kinds.Where((kind, at) => at == 0 || kinds[at - 1] != kind).ToList();
        BaseLevel = (byte)(words.Count(kind => kind == Kind.Right) > words.Count(kind => kind == Kind.Left) ? 1 : 0);
        var whole = BaseLevel == 1 ? Kind.Right : Kind.Left;

        SettleMarksAndNumbers(text, kinds, whole);
        SettleNeutrals(kinds, whole);
        levels = Array.ConvertAll(kinds, kind => (byte)(kind == Kind.Right ? 1 : kind == Kind.Number ? 2 : 2 * BaseLevel));
    }

    enum Kind
    {
        Neutral,
        Left,
        Right,
        Number,
    }

    public byte BaseLevel { get; }

    /// <summary>Null for a text that runs from left to right throughout.</summary>
    public static Bidi? Of(ReadOnlySpan<char> text) =>
        text.ContainsAnyInRange('\u0590', '\u08FF') || text.ContainsAnyInRange('\uFB1D', '\uFDFF') ? new(text) : null;

    public byte LevelAt(int index) => levels[index];

    static Kind KindOf(char sign) =>
        char.IsDigit(sign) ? Kind.Number
        : !char.IsLetter(sign) ? Kind.Neutral
        : sign is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' ? Kind.Right
        : Kind.Left;

    // Afterwards only the numbers that stand in right-to-left text are left as numbers.
    static void SettleMarksAndNumbers(ReadOnlySpan<char> text, Kind[] kinds, Kind lastLetter)
    {
        for (var at = 0; at < kinds.Length; at++)
        {
            var joinsDigits = at > 0 && ".,:/-".Contains(text[at])
                && char.IsDigit(text[at - 1]) && text[(at + 1)..] is [var next, ..] && char.IsDigit(next);
            if (joinsDigits || (at > 0 && char.GetUnicodeCategory(text[at]) == UnicodeCategory.NonSpacingMark))
            {
                kinds[at] = kinds[at - 1];
            }
            else if (kinds[at] == Kind.Number && lastLetter == Kind.Left)
            {
                kinds[at] = Kind.Left;
            }
            else if (kinds[at] is Kind.Left or Kind.Right)
            {
                lastLetter = kinds[at];
            }
        }
    }

    // Spaces and punctuation go with their neighbours where those agree, and otherwise with the whole.
    static void SettleNeutrals(Kind[] kinds, Kind whole)
    {
        for (var start = 0; start < kinds.Length; start++)
        {
            var end = start;
            while (end < kinds.Length && kinds[end] == Kind.Neutral)
            {
                end++;
            }

            Array.Fill(kinds, Side(start - 1) == Side(end) ? Side(end) : whole, start, end - start);
            start = end;
        }

        Kind Side(int at) => at < 0 || at == kinds.Length ? whole : kinds[at] == Kind.Left ? Kind.Left : Kind.Right;
    }
}

using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>A text as glyphs in lines. Lengths are shares of the font size; the block's top left corner is the origin.</summary>
sealed partial class TextLayout
{
    // Puts the middle of a capital letter on the middle of its line.
    const float BaselineBelowMiddle = 0.31f;

    // A share of the font size that nobody sees.
    const float EvenWithin = 0.1f;

    const string NeverStartsALine = "、。，．！？：；）」』ー…ゃゅょっャュョッะาำๆ";
    const string NeverEndsALine = "（「『เแโใไ";

    static readonly List<(ushort Glyph, Vector2 Offset, float Advance, int Index)> shaped = [];

    readonly List<Letter> letters = [];
    readonly List<(int Start, int End, float Width)> lines = [];

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(letters);
    public Vector2 Size { get; private set; }

    public void Shape(ReadOnlySpan<char> text, string? font, bool rich)
    {
        letters.Clear();
        bidi = Bidi.Of(text);
        var emphasis = Emphasis.None;
        var lastSign = -1;
        for (var at = 0; at < text.Length;)
        {
            if (rich && Markup.ReadTag(text[at..], ref emphasis) is > 0 and var tagLength)
            {
                at += tagLength;
                continue;
            }

            // A run is shaped as one and never broken: a word, or a single sign of a script without spaces.
            var face = FaceAt(text[at..], font);
            var end = at;
            do
            {
                end += StringInfo.GetNextTextElementLength(text[end..]);
            }
            while (end < text.Length && text[end] != '<' && !char.IsControl(text[end]) && !char.IsControl(text[at])
                && !MayBreak(text[end - 1], text[end]) && FaceAt(text[end..], font) == face && LevelAt(end) == LevelAt(at));

            AddRun(text[at..end], at, LevelAt(at), face, emphasis, lastSign >= 0 && MayBreak(text[lastSign], text[at]));
            at = end;
            lastSign = end - 1;
        }
    }

    /// <summary>
    /// Breaks what was shaped into lines no wider than <paramref name="wrapAt"/>, where a break is possible. The lines of a
    /// centred paragraph become about equally long, so that none is left with a single word.
    /// </summary>
    public void Arrange(float wrapAt, float lineHeight, TextAlign align, bool breaksWords = false)
    {
        var all = CollectionsMarshal.AsSpan(letters);
        var widest = 0f;
        align = BaseLevel == 1 && align == TextAlign.Left ? TextAlign.Right : align;
        lines.Clear();
        var limit = wrapAt;
        for (var start = 0; start < all.Length;)
        {
            if (align == TextAlign.Center && !breaksWords && (start == 0 || all[start - 1].Sign == '\n'))
            {
                limit = EvenWidth(all, start, wrapAt);
            }

            var (end, width) = TakeLine(all, start, limit, breaksWords);
            lines.Add((start, end, width));
            widest = Math.Max(widest, width);
            start = end;
        }

        for (var row = 0; row < lines.Count; row++)
        {
            var x = (widest - lines[row].Width) * (int)align / 2;
            foreach (ref var letter in all[lines[row].Start..lines[row].End])
            {
                letter.Pen = new(x, -(row + 0.5f) * lineHeight - BaselineBelowMiddle);
                x += letter.Advance;
            }

            if (bidi != null)
            {
                Reorder(all[lines[row].Start..lines[row].End]);
            }
        }

        Size = new(widest, lines.Count * lineHeight);
    }

    /// <summary>
    /// The least width at which the paragraph from <paramref name="start"/> takes no more lines than at the widest.
    /// </summary>
    static float EvenWidth(Span<Letter> all, int start, float widest)
    {
        var fewest = CountLines(all, start, widest);
        if (fewest == 1)
        {
            return widest;
        }

        var (tooNarrow, enough) = (0f, widest);
        while (enough - tooNarrow > EvenWithin)
        {
            var width = (tooNarrow + enough) / 2;
            if (CountLines(all, start, width) > fewest)
            {
                tooNarrow = width;
            }
            else
            {
                enough = width;
            }
        }

        return enough;
    }

    static int CountLines(Span<Letter> all, int start, float wrapAt)
    {
        var count = 0;
        do
        {
            start = TakeLine(all, start, wrapAt, breaksWords: false).End;
            count++;
        }
        while (start < all.Length && all[start - 1].Sign != '\n');
        return count;
    }

    static (int End, float Width) TakeLine(Span<Letter> all, int start, float wrapAt, bool breaksWords)
    {
        float x = 0, inked = 0;
        (int, float)? lastBreak = null;
        (int, float)? lastResort = null;
        for (var i = start; i < all.Length; i++)
        {
            if (all[i].Sign == '\n')
            {
                return (i + 1, inked);
            }

            if (all[i].MayStartLine && all[i].Sign != ' ' && inked > 0)
            {
                lastBreak = (i, inked);
            }

            if (breaksWords && i > start && all[i].Index != all[i - 1].Index)
            {
                lastResort = (i, inked);
            }

            x += all[i].Advance;
            inked = all[i].Sign == ' ' ? inked : x;
            if (inked > wrapAt && (lastBreak ?? lastResort) is { } fitting)
            {
                return fitting;
            }
        }

        return (all.Length, inked);
    }

    static Face FaceAt(ReadOnlySpan<char> text, string? font)
    {
        Rune.DecodeFromUtf16(text, out var rune, out var length);

        // This selector asks for the picture of a sign that also exists as a letter.
        return text[length..] is ['\uFE0F', ..] ? Fonts.Emoji : Fonts.For(rune.Value, font);
    }

    static bool MayBreak(char before, char after) =>
        char.IsWhiteSpace(before) || char.IsWhiteSpace(after) || before == '\u200B'
        || ((HasNoSpaces(before) || HasNoSpaces(after)) && !NeverStartsALine.Contains(after) && !NeverEndsALine.Contains(before));

    static bool HasNoSpaces(char sign) =>
        sign is >= '\u0E00' and <= '\u0E7F' or >= '\u3000' and <= '\u9FFF' or >= '\uFF00' and <= '\uFFEF';

    void AddRun(ReadOnlySpan<char> run, int index, byte level, Face face, Emphasis emphasis, bool mayStartLine)
    {
        if (char.IsControl(run[^1]))
        {
            letters.Add(new Letter { Sign = run[^1], Index = index, Level = level, Emphasis = emphasis });
            return;
        }

        face.Shape(run, rightToLeft: level == 1, shaped);
        foreach (var (glyph, offset, advance, within) in shaped)
        {
            letters.Add(new Letter
            {
                Face = face,
                Glyph = glyph,
                Sign = run[0],
                Index = index + within,
                Level = level,
                Offset = offset * emphasis.Scale,
                Advance = advance * emphasis.Scale,
                Emphasis = emphasis,
                MayStartLine = mayStartLine,
            });
            mayStartLine = false;
        }
    }

    public struct Letter
    {
        public Face? Face;
        public ushort Glyph;

        /// <summary>The first character of the run that this is part of.</summary>
        public char Sign;

        /// <summary>Where its character starts in the text; the glyphs of one character share it.</summary>
        public int Index;

        /// <inheritdoc cref="Bidi"/>
        public byte Level;
        public Vector2 Pen, Offset;
        public float Advance;
        public Emphasis Emphasis;
        public bool MayStartLine;
    }
}

namespace Engine;

// What texts of unknown length need: being cut short, and a place for a caret.
sealed partial class TextLayout
{
    const string Ellipsis = "...";

    /// <summary>Ends the last line that is allowed with dots, if there is more. Arrange before and after.</summary>
    public bool Cut(float width, int mostLines)
    {
        if (lines.Count <= mostLines)
        {
            return false;
        }

        var dots = letters.Count;
        var start = lines[mostLines - 1].Start;
        AddRun(Ellipsis, letters[^1].Index + 1, BaseLevel, Fonts.Main, letters[start].Emphasis, mayStartLine: false);
        var room = width - letters.Skip(dots).Sum(letter => letter.Advance);
        var end = start;
        while (end < dots && letters[end].Sign != '\n' && (room -= letters[end].Advance) >= 0)
        {
            end++;
        }

        while (end > start && (letters[end].Index == letters[end - 1].Index || letters[end - 1].Sign == ' '))
        {
            end--;
        }

        letters.RemoveRange(end, dots - end);
        return true;
    }

    /// <summary>For each index of a text without tags, and for its end: the middle of a caret that stands before it.</summary>
    public Vector2[] CaretPlaces(int length, float lineHeight)
    {
        var starts = new Vector2?[length + 1];
        var widths = new float[length + 1];
        foreach (var letter in letters)
        {
            var index = Math.Min(letter.Index, length);
            var rightToLeft = letter.Level == 1;
            starts[index] ??= letter.Pen + new Vector2(rightToLeft ? letter.Advance : 0, BaselineBelowMiddle);
            widths[index] += rightToLeft ? -letter.Advance : letter.Advance;
        }

        var places = new Vector2[length + 1];
        places[0] = new(0, -lineHeight / 2);
        for (int from = 0, to = 1; from < length; from = to++)
        {
            while (to < length && starts[to] == null)
            {
                to++;
            }

            // Letters joined into one glyph share its width.
            for (var i = from; i <= to; i++)
            {
                places[i] = (starts[from] ?? places[from]) + new Vector2(widths[from] * (i - from) / (to - from), 0);
            }
        }

        if (letters is [.., { Sign: '\n' }])
        {
            places[length] = new(0, places[length].Y - lineHeight);
        }

        return places;
    }
}

namespace Engine;

// Letters are kept, broken and cut in the order of reading; only their places in a line know of right to left.
sealed partial class TextLayout
{
    Bidi? bidi;

    byte BaseLevel => bidi?.BaseLevel ?? 0;

    byte LevelAt(int index) => bidi?.LevelAt(index) ?? 0;

    /// <summary>Moves the letters of a line that was set from left to right to where they are read.</summary>
    static void Reorder(Span<Letter> line)
    {
        while (line is [.., { Sign: ' ' or '\n' }])
        {
            line = line[..^1];
        }

        Mirror(line, level: 1);
        Mirror(line, level: 2);
    }

    static void Mirror(Span<Letter> line, int level)
    {
        for (var start = 0; start < line.Length; start++)
        {
            var end = start;
            var left = float.MaxValue;
            var right = float.MinValue;
            for (; end < line.Length && line[end].Level >= level; end++)
            {
                left = Math.Min(left, line[end].Pen.X);
                right = Math.Max(right, line[end].Pen.X + line[end].Advance);
            }

            foreach (ref var letter in line[start..end])
            {
                letter.Pen.X = left + right - letter.Pen.X - letter.Advance;
            }

            start = end;
        }
    }
}

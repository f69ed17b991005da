namespace Synth.Text;

/// <summary>
/// A line of a recipe or score, with its words. Two slashes begin a comment; indented lines belong to the one above.
/// </summary>
sealed record TextLine(string File, int Number, bool Indented, string Text)
{
    public string[] Words { get; } = Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public static IEnumerable<TextLine> Read(string path)
    {
        var number = 0;
        foreach (var line in System.IO.File.ReadLines(path))
        {
            number++;
            var comment = line.IndexOf("//", StringComparison.Ordinal);
            var text = comment < 0 ? line : line[..comment];
            if (text.Trim().Length > 0)
            {
                yield return new(Path.GetFileName(path), number, char.IsWhiteSpace(text[0]), text.Trim());
            }
        }
    }

    /// <summary>Does something with this line; a mistake in it is reported with its place.</summary>
    public void Do(Action action)
    {
        try
        {
            action();
        }
        catch (Exception mistake) when (mistake is FormatException or KeyNotFoundException or IndexOutOfRangeException)
        {
            throw new InvalidDataException($"{File}, line {Number}: {mistake.Message}");
        }
    }

}

/*
 * Turns text designs, one word to a cell, into coloured dots, and recolours a copy for players who
 * lack orange and purple.
 */
namespace Levels;

/// <summary>A hand-drawn motif, as wide as the board.</summary>
/// <param name="FirstRow">1 when the drawing begins with a short row, else 0.</param>
sealed record Picture(int FirstRow, int Height, Picture.Dot[] Dots)
{
    public readonly record struct Dot(int X, int Row, BubbleColor Color, bool IsNest);

    public static readonly Picture[] All = Read("pictures.txt");
    public static readonly Picture[] Christmas = Read("christmas.txt");

    public BubbleColor[] Colors => [.. Dots.Select(dot => dot.Color).Distinct()];

    /// <summary>The same picture for a player who knows only the first four colours.</summary>
    public Picture InFirstColors()
    {
        var picture = this;
        foreach (var (late, standIns) in (ReadOnlySpan<(BubbleColor, BubbleColor[])>)
        [
            (BubbleColor.Orange, [BubbleColor.Red, BubbleColor.Yellow, BubbleColor.Blue]),
            (BubbleColor.Purple, [BubbleColor.Blue, BubbleColor.Red, BubbleColor.Green]),
        ])
        {
            var standIn = standIns.Except(picture.Colors).FirstOrDefault(standIns[0]);
            var dots = Array.ConvertAll(picture.Dots, dot => dot.Color == late ? dot with { Color = standIn } : dot);
            picture = picture with { Dots = dots };
        }

        return picture;
    }

    /// <summary>
    /// Lower case first, as a capital only marks a nest.
    /// </summary>
    static BubbleColor ColorOf(string letter) => (BubbleColor)BoardText.Parse(letter.ToLowerInvariant())[0].c;

    static Picture[] Read(string file) => [.. Designs.Read(file).Select(design =>
    {
        var rows = Array.ConvertAll(design.Lines, line => line.Split(' '));
        var dots = rows.SelectMany((words, row) => words.Index().Where(word => word.Item != ".").Select(word =>
            new Dot(word.Index, row, ColorOf(word.Item), char.IsUpper(word.Item[0]))));
        // The first row must be written out in full, with "." for empty cells: as many words as
        // the board is wide give 0, one fewer gives 1.
        return new Picture(Coordinate.width - rows[0].Length, rows.Length, [.. dots]);
    })];
}

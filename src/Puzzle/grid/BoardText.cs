/*
 * Converts between text and bubbles in both directions. Parse cuts the text into words and has
 * ParseWord make a piece of each, which becomes a Bubble at the word's row and column. Both public
 * Write methods reduce their source to a lowest row and a lookup by cell, and the private one lays
 * out what Token returns. Signs and ColorLetters serve reading and writing alike, so a sign must
 * be unique and must not be a colour letter.
 */
using System.Text;
using static Puzzle.BubbleType;

namespace Puzzle;

/// <summary>
/// A board as text: a line for each row, a word for each cell, "." for an empty one; rows may end early.
/// A word is the sign of a kind (none for Normal) and its colours out of "rgbypo", or "?" for one drawn at the start.
/// Wood is followed by its layers, 1 to 3.
/// </summary>
public static class BoardText
{
    /// <summary>
    /// A letter's index is the number of its BubbleColor: 'b' stands at 2, which is Blue.
    /// </summary>
    const string ColorLetters = "rgbypo";
    const int CellWidth = 4;

    static readonly Dictionary<BubbleType, char> Signs = new()
    {
        [Metal] = 'M',
        [Ice] = 'I',
        [Spike] = 'S',
        [SpikeEnable] = 'T',
        [SpikeDisable] = 'U',
        [Morph] = 'Z',
        [Lightning] = 'L',
        [Firecracker] = 'K',
        [Fire] = 'F',
        [Rainbow] = 'R',
        [Cloud] = 'C',
        [Wood] = 'W',
        [Duo] = 'D',
        [GhostEnable] = 'G',
        [GhostDisable] = 'H',
        [Event] = 'E',
        [Plus] = '+',
        [Minus] = '-',
        [Paint] = 'P',
        [Baby] = 'B',
        [Wolf] = 'X',
        [WolfNeighbor] = 'x',
        [Carrot] = 'V',
    };

    /// <exception cref="FormatException">A word names no bubble.</exception>
    public static Bubble[] Parse(string text)
    {
        // Blank lines do not count as rows, so an empty row above others needs at least one ".".
        // Trimming removes the indent of odd rows.
        var rows = text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        // The "." words are dropped only after numbering, so they still hold their columns.
        return [.. rows.SelectMany((row, y) => row.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select((word, x) => word == "." ? null : ParseWord(word).ToBubble(new Point(x, y)))
            .OfType<Bubble>())];
    }

    public static string Write(Board board) => Write(board.LowestRow, cell => board[cell]);

    public static string Write(IEnumerable<Bubble> layout)
    {
        // Two bubbles in one cell make ToDictionary throw.
        var pieces = layout.ToDictionary(bubble => new Point(bubble.x, bubble.y), Piece.From);
        // An empty layout gives -1 and thus an empty text.
        return Write(pieces.Keys.Select(cell => cell.Y).DefaultIfEmpty(-1).Max(), pieces.GetValueOrDefault);
    }

    internal static string Token(Piece piece)
    {
        if (piece.IsEmpty)
        {
            return ".";
        }

        // Colours come out in the order of ColorLetters, whatever order they were read in: "br" is
        // written as "rb".
        var colors = string.Concat(ColorLetters.Where((_, color) => piece.Colors.HasFlag(((BubbleColor)color).ToSet())));
        return piece.Type switch
        {
            Normal => colors == "" ? "?" : colors,
            Wood => $"{Signs[Wood]}{piece.Layers + 1}",
            _ => Signs[piece.Type] + colors,
        };
    }

    static string Write(int lowestRow, Func<Point, Piece> pieceAt)
    {
        var text = new StringBuilder();
        for (var y = 0; y <= lowestRow; y++)
        {
            var words = Enumerable.Range(0, Coordinate.RowWidth(y))
                .Select(x => Token(pieceAt(new Point(x, y))).PadRight(CellWidth));
            // Odd rows start 4 / 2 = 2 spaces in, half a cell, as on the board.
            text.Append(' ', (y & 1) * CellWidth / 2).Append(string.Concat(words).TrimEnd()).Append('\n');
        }

        return text.ToString();
    }

    static Piece ParseWord(string word)
    {
        // An unknown first character finds no sign, and the default key is 0, Normal; the whole
        // word is then read as colours.
        var type = Signs.FirstOrDefault(sign => sign.Value == word[0]).Key;
        var rest = type == Normal ? word : word[1..];
        if (type == Wood && rest is ("1" or "2" or "3"))
        {
            // Layers count from 0 in a piece and from 1 in text: "W3" holds 2, and Token adds the
            // 1 again.
            return new Piece(Wood, layers: rest[0] - '1');
        }

        if (rest is "" or "?")
        {
            return new Piece(type);
        }

        // "Drb" leaves "rb", and Red 1 with Blue 4 makes the set 5.
        return rest.Length <= 2 && rest.All(ColorLetters.Contains)
            ? new Piece(type,
                rest.Aggregate(ColorSet.None, (set, letter) => set | ColorSets.FromCode(ColorLetters.IndexOf(letter))))
            : throw new FormatException($"\"{word}\" names no bubble.");
    }
}

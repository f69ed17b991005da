namespace Tests;

/// <summary>Rounds on small boards drawn in text (see <see cref="BoardText"/>), with "/" between the rows.</summary>
static class Replay
{
    /// <summary>The palette is blue alone unless given, so that whatever is drawn by chance is known.</summary>
    public static Round Start(string board, string shots = "r", ClearCondition? clear = null, string palette = "b", int seed = 1)
    {
        var condition =
            new BoardCondition { color = Codes(palette), startColor = Codes(shots), starScore = [100, 1000, 100_000] };
        return new Round(Parse(board), clear ?? new ClearCondition { moveCount = 10 }, condition, seed);
    }

    public static Bubble[] Parse(string board) => BoardText.Parse(board.Replace('/', '\n').Replace('*', '.'));

    /// <summary>The cell that the board's text marks with a star.</summary>
    public static Point Star(string board) => board.Split('/')
        .Select((row, y) => new Point(Array.IndexOf(row.Split(' ', StringSplitOptions.RemoveEmptyEntries), "*"), y))
        .Single(cell => cell.X >= 0);

    public static float AngleTo(this Round round, Point cell) => Enumerable.Range(-700, 1401)
        .Select(step => step * 0.002f)
        .First(angle => round.Trace(angle).Cell == cell);

    public static Turn ShootAt(this Round round, int x, int y) => round.Shoot(round.AngleTo(new Point(x, y)));

    /// <summary>The board on one line, without the empty cells at the end of each row.</summary>
    public static string Show(this Round round) => string.Join(" / ", round.Board.ToString()
        .Split('\n', StringSplitOptions.RemoveEmptyEntries)
        .Select(row => string.Join(' ', row.Split(' ', StringSplitOptions.RemoveEmptyEntries)).TrimEnd(' ', '.'))
        .Select(row => row == "" ? "." : row));

    public static int Count(this Turn turn, Happening what) => turn.Events.Count(happened => happened.What == what);

    static int[] Codes(string letters) => [.. letters.Select(letter => "rgbypo".IndexOf(letter))];
}

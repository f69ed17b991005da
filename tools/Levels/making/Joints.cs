namespace Levels;

/// <summary>What holds the parts of a board together, and apart enough to be seen.</summary>
sealed class Joints(Canvas canvas, BubbleColor[] inks)
{
    /// <summary>Ties the edge row of a drawing to the weave: short cords, then a beam no wider than that takes.</summary>
    /// <param name="toward">1 when the weave is below, -1 when it is above.</param>
    public void Hang(int edge, int toward)
    {
        var cords = edge + toward;
        var beam = edge + 2 * toward;
        var reach = Math.Max(Sides(edge).Max(), Sides(beam + toward).DefaultIfEmpty().Min() + 1);
        if (!Sides(beam + toward).Any())
        {
            Beam(beam + toward, reach: 1);
        }

        Beam(beam, Math.Max(reach, toward > 0 ? 8 : 3));
        foreach (var cord in Runs(edge).SelectMany(run => Cords(run[0], run[^1])).Select(side => Canvas.At(side, cords)))
        {
            var holder = canvas.Around(cord).Where(next => next.Y == beam).MinBy(next => Math.Abs(Canvas.SideOf(next)));
            canvas.Pieces[cord] = canvas.Pieces[holder];
        }
    }

    /// <summary>A row in lengths of two colours, so that no single shot brings down all that hangs on it.</summary>
    public void Beam(int row, int reach)
    {
        foreach (var cell in Canvas.Row(row).Where(cell => Math.Abs(Canvas.SideOf(cell)) <= reach))
        {
            canvas.Paint(cell, inks[Math.Abs(Canvas.SideOf(cell)) <= 4 ? 2 : 1]);
        }
    }

    /// <summary>Cuts the board above a row, and leaves of that row only a few clouds to hold what is below.</summary>
    public void Float(int row)
    {
        var holders = Canvas.Row(row).Where(cell => canvas.Around(cell).Any(next => next.Y > row)).ToList();
        foreach (var cell in Canvas.Row(row - 1).Concat(Canvas.Row(row)))
        {
            canvas.Pieces.Remove(cell);
        }

        foreach (var cell in holders.Where(cell => holders.Count <= 6 || Math.Abs(Canvas.SideOf(cell)) is <= 1 or >= 6 and <= 9))
        {
            canvas.Pieces[cell] = new Piece(BubbleType.Cloud);
        }
    }

    /// <summary>Two for each run, a quarter in from its ends.</summary>
    static IEnumerable<int> Cords(int left, int right)
    {
        var inset = (right - left) / 8 * 2 + 1;
        return new[] { left + inset, right - inset }.Where(side => Math.Abs(side) < Coordinate.width);
    }

    IEnumerable<int> Sides(int row) => Runs(row).SelectMany(run => run).Select(Math.Abs);

    /// <summary>The places of the row's bubbles, in lists of those that touch.</summary>
    IEnumerable<int[]> Runs(int row) => Canvas.Row(row).Where(canvas.Pieces.ContainsKey).Index()
        .GroupBy(entry => entry.Item.X - entry.Index, entry => Canvas.SideOf(entry.Item)).Select(run => run.ToArray());
}

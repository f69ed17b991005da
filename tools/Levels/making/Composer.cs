namespace Levels;

/// <summary>Lays out a board: a picture under the ceiling, the episode's weave, and a drawing that opens the level.</summary>
/// <param name="inks">The colours that the weave and the numbers in a drawing stand for.</param>
/// <param name="floats">The lower end hangs from clouds.</param>
sealed class Composer(Canvas canvas, BubbleColor[] inks, Dresser dresser, bool floats)
{
    /// <summary>A weave that loses a greater share to gravity is not itself any more.</summary>
    const double MostLoose = 0.1;

    /// <summary>With a greater share of its bubbles in areas too small to match, a weave looks like noise.</summary>
    const double MostSpecks = 0.2;

    /// <summary>A beam and a row of cords, or a gap and a row of clouds, part a drawing from the weave.</summary>
    const int JointRows = 2;

    readonly Joints joints = new(canvas, inks);

    /// <summary>False when the parts are untidy or do not hold together.</summary>
    public bool Compose(int rows, Weave weave, Drawing? top, Drawing? opening)
    {
        var first = top == null ? 0 : top.FirstRow + top.Height + JointRows;
        var below = opening == null ? 0 : rows - opening.Height + ((rows - opening.Height + opening.FirstRow) & 1);
        var end = opening == null ? rows | 1 : below - (opening.Floats ? 1 : JointRows);
        Fill(first, end, weave);
        if (canvas.Pieces.Keys.Count(IsSpeck) > MostSpecks * canvas.Pieces.Count)
        {
            return false;
        }

        if (top != null)
        {
            Draw(top, top.FirstRow);
            joints.Beam(0, reach: top.FirstRow == 0 ? -1 : Coordinate.width);
            joints.Hang(first - JointRows - 1, toward: 1);
        }

        if (opening != null)
        {
            Draw(opening, below);
        }

        Join(opening, below, first, end);
        var loose = canvas.Prune();
        return loose.Count <= MostLoose * canvas.Pieces.Count && loose.All(cell => cell.Y >= first - 1 && cell.Y <= end)
            && Canvas.Row(0).Where(canvas.Pieces.ContainsKey).ToList() is [_, ..] ceiling && !ceiling.Exists(IsCrumb);
    }

    void Join(Drawing? opening, int below, int first, int end)
    {
        var hasClouds = canvas.Pieces.Values.Any(piece => piece.Type == BubbleType.Cloud);
        if (opening is { Floats: false } && floats)
        {
            joints.Float(below - 1);
        }
        else if (opening is { Floats: false })
        {
            joints.Hang(below, toward: -1);
        }
        else if (floats && !hasClouds)
        {
            for (var row = end - FirstView.Rows + 2; row > first + 5; row -= FirstView.Rows - 1)
            {
                joints.Float(row);
            }
        }
    }

    bool IsSpeck(Point cell) => canvas.IsFree(cell) && canvas.Area(cell).Count < Rules.MatchSize;

    bool IsCrumb(Point cell) => canvas.Flood(cell, next => next.Y < Rules.MatchSize).Count < Rules.MatchSize;

    void Fill(int first, int end, Weave weave)
    {
        // A weave begins with a long row. Where the last is a short one, the weave loses its first.
        var bottom = end & ~1;
        foreach (var cell in Enumerable.Range(first, end - first).SelectMany(Canvas.Row))
        {
            var ink = weave(Canvas.SideOf(cell), bottom - cell.Y);
            if (ink == Lattice.Cloud)
            {
                canvas.Pieces[cell] = new Piece(BubbleType.Cloud);
            }
            else if (ink != null)
            {
                canvas.Paint(cell, inks[Lattice.Mod(ink.Value, inks.Length)]);
            }
        }
    }

    void Draw(Drawing drawing, int firstRow)
    {
        var dots = drawing.Dots.ToDictionary(dot => new Point(dot.X, firstRow + dot.Row));
        foreach (var (cell, dot) in dots.Where(entry => entry.Value.Color != null || entry.Value.Ink != null))
        {
            canvas.Paint(cell, dot.Color ?? inks[dot.Ink!.Value]);
        }

        // All colours are looked up before any is painted, so that both halves come out alike.
        var rest = dots.Keys.Where(cell => !canvas.Pieces.ContainsKey(cell)).ToDictionary(cell => cell, canvas.ColorAround);
        foreach (var (cell, around) in rest)
        {
            canvas.Paint(cell, around == ColorSet.None ? inks[0] : around.First());
        }

        foreach (var (cell, dot) in dots)
        {
            dresser.Mark(cell, dot);
        }
    }
}

namespace Levels;

/// <summary>Stacks patterned panels and pictures into a board of plain bubbles, from the ceiling down.</summary>
/// <param name="mainPattern">The lowest panel's pattern, and on most boards that of all panels.</param>
sealed class Composer(Random random, BubbleColor[] palette, Pattern mainPattern)
{
    const int ShortestPanel = 5;
    const int TallestPanel = 11;

    readonly Canvas canvas = new();

    // On most boards the panels share their pattern and their body, which makes them look of a piece.
    readonly bool sharesPattern = random.Next(4) > 0;
    readonly Outline? sharedBody = random.Next(3) > 0 ? random.Pick(Outlines.Bodies) : null;

    /// <param name="top">Set into a ground under the ceiling, where the opening glide shows it.</param>
    /// <param name="bottom">Hangs free at the lower end, where the player first aims.</param>
    public Canvas Compose(int rows, bool hasWolf, Picture? top, Picture? bottom)
    {
        if (hasWolf)
        {
            AddDen();
        }
        else if (top != null)
        {
            AddPicture(top, hasGround: true);
        }

        var left = rows - canvas.Depth - (bottom == null ? 0 : bottom.Height + 1);
        var panels = left < ShortestPanel ? 0 : (left + TallestPanel) / (TallestPanel + 1);
        for (var panel = panels; panel > 0; panel--)
        {
            var end = canvas.Depth + left / panel;
            // A picture must start on a row of its own width, with the beam before it.
            end += panel == 1 && bottom != null ? (end + 1 + bottom.FirstRow) & 1 : 0;
            left -= end - canvas.Depth;
            var pattern = panel == 1 || sharesPattern ? mainPattern : random.Pick(Patterns.All);
            AddPanel(end, pattern, hasHem: panel == 1 && bottom == null);
        }

        if (bottom != null)
        {
            AddPicture(bottom, hasGround: false);
        }

        return canvas;
    }

    void AddPanel(int end, Pattern pattern, bool hasHem)
    {
        if (canvas.Depth > 0)
        {
            AddBeam(random.Shuffled(palette));
        }

        var middle = (canvas.Depth + end) / 2 & ~1;
        var hem = hasHem ? random.Pick(Outlines.Hems) : Outlines.Full;
        Fill(end, middle, pattern, sharedBody ?? random.Pick(Outlines.Bodies), hem);
        var figures = random.Shuffled(Outlines.Figures).Select(figure => Outlines.Place(figure, middle));
        canvas.Nests.Add(figures.FirstOrDefault(cells => cells.All(canvas.IsFree), []));
    }

    void AddDen()
    {
        const int WolfRow = 4;
        Fill(2 * WolfRow, WolfRow, random.Pick(Patterns.Concentric), random.Pick(Outlines.Solid), Outlines.Full);
        var wolf = Canvas.At(0, WolfRow);
        canvas.Pieces[wolf] = new Piece(BubbleType.Wolf);
        foreach (var cell in Coordinate.GetNeighborPoints(wolf))
        {
            canvas.Pieces[cell] = new Piece(BubbleType.WolfNeighbor);
        }
    }

    void Fill(int end, int middle, Pattern pattern, Outline body, Outline hem)
    {
        var inks = random.Shuffled(palette)[..Math.Min(palette.Length, random.Next(4) == 0 ? 3 : 4)];
        for (; canvas.Depth < end; canvas.Depth++)
        {
            foreach (var cell in Canvas.Row(canvas.Depth))
            {
                var (side, row) = (Canvas.SideOf(cell), cell.Y - middle);
                if (body(side, row) && hem(side, end - 1 - cell.Y))
                {
                    canvas.Paint(cell, inks[(pattern(side, row) % inks.Length + inks.Length) % inks.Length]);
                }
            }
        }

        canvas.MiddleRows.Add(middle);
    }

    /// <summary>A row from wall to wall in lengths of two colours, so that no single shot brings down all below it.</summary>
    void AddBeam(BubbleColor[] inks)
    {
        foreach (var cell in Canvas.Row(canvas.Depth))
        {
            canvas.Paint(cell, inks[Math.Abs(Canvas.SideOf(cell)) <= 4 ? 0 : 1 % inks.Length]);
        }

        if (canvas.Depth > 1)
        {
            canvas.Beams.Add(canvas.Depth);
        }

        canvas.Depth++;
    }

    void AddPicture(Picture picture, bool hasGround)
    {
        // The colours that the picture uses least set it off best; orange is too close to red and yellow to do that.
        var inks = random.Shuffled(palette).OrderBy(color => picture.Dots.Count(dot => dot.Color == color))
            .ThenBy(color => color == BubbleColor.Orange).ToArray();
        do
        {
            AddBeam(inks);
        }
        while ((canvas.Depth & 1) != picture.FirstRow);

        var first = canvas.Depth;
        foreach (var cell in Enumerable.Range(first, hasGround ? picture.Height : 0).SelectMany(Canvas.Row))
        {
            canvas.Paint(cell, inks[0]);
        }

        canvas.Nests.Add([]);
        foreach (var dot in picture.Dots)
        {
            var cell = new Point(dot.X, first + dot.Row);
            canvas.Paint(cell, dot.Color);
            canvas.Kept.Add(cell);
            if (dot.IsNest)
            {
                canvas.Nests[^1].Add(cell);
            }
        }

        canvas.Depth += picture.Height;
    }
}

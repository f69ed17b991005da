using static Puzzle.BubbleType;

namespace Levels;

/// <summary>Sets the mission's pieces and the cast into a plain board.</summary>
sealed class Dresser(Canvas canvas, Random random, BubbleColor[] palette, Cast cast)
{
    const int MostTargets = 14;

    /// <summary>The board is dressed in stretches of so many rows.</summary>
    const int Storey = 6;

    readonly Figures figures = new(canvas);
    readonly List<Point> drawn = [];
    readonly List<Point> nests = [];
    readonly int layers = random.Next(3);

    /// <summary>Gives a dot of a drawing the kind that its sign asks for.</summary>
    public void Mark(Point cell, Drawing.Dot dot)
    {
        if ((dot.Sign switch { Drawing.Wall => cast.Wall, Drawing.Coat => cast.Coat, _ => dot.Kind }) is { } kind)
        {
            Turn(cell, kind);
        }
        else if (dot.IsNest)
        {
            nests.Add(cell);
        }

        drawn.Add(cell);
    }

    /// <summary>Some go under the ceiling, so that the whole board is part of the mission. False without room there.</summary>
    public bool PlaceTargets(BubbleType type)
    {
        nests.RemoveAll(cell => !canvas.IsFree(cell));
        nests.ForEach(cell => Turn(cell, type));
        for (var row = 0; row < canvas.Depth; row += Storey)
        {
            var (first, end) = row == 0 ? (0, 4) : (row, row + Storey);
            if (!nests.Exists(cell => cell.Y >= first && cell.Y < end) && (row == 0 || Count(type, 0) < MostTargets - 1)
                && !Place(type, [figures.Heart], first, end) && row == 0)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>False when the first view has no room for the lead, or the board none for a guest.</summary>
    /// <param name="isIdea">The first view is a drawing that has its kinds already.</param>
    public bool PlaceCast(bool isIdea)
    {
        var view = canvas.Depth - FirstView.Rows;
        var lead = cast.Lead == Cloud ? null : cast.Lead;

        // One figure all the way up makes the board look of a piece.
        var choices = lead == null ? [] : random.Shuffled(figures.For(lead.Value));
        if (lead != null && (!isIdea || Count(lead.Value, view) == 0) && !Place(lead.Value, choices, view + 1, canvas.Depth))
        {
            return false;
        }

        // More than that one figure would hide what a drawing shows.
        canvas.Kept.UnionWith(drawn);
        var storey = lead is Paint ? Storey / 3 : lead is Minus or Morph or Rainbow ? Storey - 2 : Storey;
        for (var end = lead is Paint ? canvas.Depth : view + 1; lead != null && end > 3; end -= storey)
        {
            Place(lead.Value, choices, end - storey, end);
        }

        return cast.Guests.Where(guest => guest != Cloud).Index().All(guest => Place(guest.Item,
            random.Shuffled(figures.For(guest.Item)), guest.Index == 0 && drawn.Count == 0 ? view : 0, canvas.Depth));
    }

    /// <summary>Normal stands for a bubble of two set colours.</summary>
    public void Turn(Point cell, BubbleType kind)
    {
        var color = canvas.Pieces[cell].Colors;
        var isOffBeat = (Math.Abs(Canvas.SideOf(cell)) / 4 & 1) == 1;
        canvas.Pieces[cell] = kind switch
        {
            Normal => new Piece(Normal, color | palette.First(other => other.ToSet() != color).ToSet()),
            Wood => new Piece(Wood, layers: layers),
            GhostEnable when isOffBeat => new Piece(GhostDisable, color),
            SpikeEnable when isOffBeat => new Piece(SpikeDisable),
            Baby or GhostEnable or Duo or Plus or Minus or Paint => new Piece(kind, color),
            _ => new Piece(kind),
        };
        canvas.Kept.Add(cell);
    }

    int Count(BubbleType kind, int firstRow) =>
        canvas.Pieces.Count(entry => entry.Key.Y >= firstRow && Curriculum.KindOf(entry.Value) == kind);

    bool Place(BubbleType kind, Figure[] choices, int firstRow, int endRow)
    {
        var seeds = random.Shuffled(canvas.Pieces.Keys.Where(cell => cell.Y >= firstRow && cell.Y < endRow));
        var cells = choices.SelectMany(figure => seeds.Select(seed => Mirrored([.. figure(seed)])))
            .FirstOrDefault(cells => cells.Count > 0 && cells.TrueForAll(cell => canvas.IsFree(cell) && cell.Y > 0), []);
        cells.ForEach(cell => Turn(cell, kind));
        return cells.Count > 0;
    }

    /// <summary>With its mirror image, where the board has one: half a figure looks like an accident.</summary>
    List<Point> Mirrored(List<Point> cells) => cells.Select(Canvas.Mirror).All(canvas.Pieces.ContainsKey)
        ? [.. cells.Union(cells.Select(Canvas.Mirror))]
        : cells;
}

/*
 * Checks a level's bubbles and places them on a Board. Build runs FindFault first and throws on a
 * fault, so the placing can rely on known kinds, cells on the grid and room around each wolf.
 * Colours left open are then drawn from the palette with the caller's dice. FindLoose builds such
 * a board only to ask Gravity what would fall.
 */
namespace Puzzle;

/// <summary>Turns a level's layout into a board, and says why when it cannot.</summary>
public static class BoardLayout
{
    const int MostWoodLayers = 2;

    /// <summary>What keeps a layout from being played, or null.</summary>
    public static string? FindFault(IReadOnlyCollection<Bubble> layout)
    {
        var taken = new Dictionary<Point, BubbleType>();
        foreach (var bubble in layout)
        {
            var cell = new Point(bubble.x, bubble.y);
            var type = (BubbleType)bubble.t;
            // The order matters: TryAdd runs only for a known kind on the grid, and taken[cell] is
            // read only after TryAdd has found the cell occupied.
            var fault = !Enum.IsDefined(type) ? $"the bubble at {cell} is of the unknown kind {bubble.t}"
                : !Coordinate.IsValid(cell) ? $"the bubble at {cell} is off the grid"
                // A level that is saved again lists the wolf's body again.
                : !taken.TryAdd(cell, type) && (type, taken[cell]) is not (BubbleType.WolfNeighbor, BubbleType.WolfNeighbor)
                    ? $"two bubbles share the cell {cell}"
                : !HasValidCode(bubble) ? $"the {type} at {cell} has the unknown color code {bubble.c}"
                : null;
            if (fault is not null)
            {
                return fault;
            }
        }

        // Wolves wait until all cells are known, because a body cell may be listed before its
        // wolf.
        return taken.Select(entry => FindWolfFault(entry.Key, entry.Value, taken)).FirstOrDefault(fault => fault is not null);
    }

    /// <summary>The cells that hang from neither the ceiling nor a cloud.</summary>
    public static List<Point> FindLoose(IReadOnlyCollection<Bubble> layout)
    {
        // A fixed seed will do: it decides only the colours drawn, not which cells are filled.
        var dice = new Dice(0);
        var board = Build(layout, ColorSet.All, ref dice);
        var loose = new SlotSet();
        Gravity.FindLoose(board, loose);
        return [.. Enumerable.Range(0, loose.Count).Select(i => Slots.Cell(loose[i]))];
    }

    /// <summary>
    /// The dice go by reference because they are a value: with a copy, the caller would later
    /// repeat the rolls used here. Draws follow the layout's order, so the same seed and list give
    /// the same board.
    /// </summary>
    internal static Board Build(IReadOnlyCollection<Bubble> layout, ColorSet palette, ref Dice dice)
    {
        if (FindFault(layout) is { } fault)
        {
            throw new ArgumentException($"The layout cannot be played: {fault}.", nameof(layout));
        }

        var board = new Board();
        foreach (var bubble in layout)
        {
            var slot = Slots.Of(bubble.x, bubble.y);
            board[slot] = DrawColors(Piece.From(bubble), palette, ref dice);
            if (bubble.t == (int)BubbleType.Wolf)
            {
                // A layout may leave out the wolf's body, so it is filled in here. FindFault has
                // ruled out any other bubble in these cells, so nothing is overwritten but body.
                foreach (var step in Slots.Around)
                {
                    board[slot + step] = new Piece(BubbleType.WolfNeighbor);
                }
            }
        }

        return board;
    }

    static Piece DrawColors(Piece piece, ColorSet palette, ref Dice dice)
    {
        if (piece.Type.HasColor() && piece.Colors == ColorSet.None)
        {
            piece = piece.With(dice.Pick(palette));
        }

        // Taken after the first draw, so that a Duo cannot get the same colour twice. With a
        // palette of red and green, a Duo holding red gets green; with red alone nothing is left
        // to pick, and it becomes a Normal bubble.
        var others = palette & ~piece.Colors;
        return piece.Type switch
        {
            BubbleType.Event => piece.As(BubbleType.Normal),
            BubbleType.Duo when piece.Colors.Count() == 1 =>
                others == ColorSet.None ? piece.As(BubbleType.Normal) : piece.With(piece.Colors | dice.Pick(others)),
            _ => piece,
        };
    }

    /// <summary>
    /// For Wood the code is a number from 0 to MostWoodLayers, not a colour. Kinds without colour
    /// pass with any code.
    /// </summary>
    static bool HasValidCode(Bubble bubble) => (BubbleType)bubble.t switch
    {
        BubbleType.Wood => bubble.c is >= 0 and <= MostWoodLayers,
        var type => !type.HasColor() || bubble.c == ColorCode.Random || ColorSets.FromCode(bubble.c) != ColorSet.None,
    };

    static string? FindWolfFault(Point cell, BubbleType type, Dictionary<Point, BubbleType> taken)
    {
        if (type is not (BubbleType.Wolf or BubbleType.WolfNeighbor))
        {
            return null;
        }

        var around = Coordinate.GetNeighborPoints(cell);
        if (type == BubbleType.WolfNeighbor)
        {
            return around.Any(next => taken.GetValueOrDefault(next) == BubbleType.Wolf) ? null : $"{cell} belongs to no wolf";
        }

        // Only neighbours that are listed can clash; a missing one is fine, as Build adds it. Two
        // wolves side by side fail here, since a Wolf is not a WolfNeighbor.
        return !around.All(Coordinate.IsValid) ? $"the wolf at {cell} reaches over the edge"
            : around.Any(next => taken.TryGetValue(next, out var other) && other != BubbleType.WolfNeighbor)
                ? $"the wolf at {cell} shares a cell with a bubble"
                : null;
    }
}

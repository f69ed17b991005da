/*
 * Paints rings of colour around a chosen cell, then turns or removes some cells according to the
 * style. Draft calls it once the board is composed and before targets and other kinds are placed,
 * which leave the kept cells alone.
 */
namespace Levels;

/// <summary>Sets the wolf into a board: in rings of colour, in a cage, on ropes in a hollow, or under a cloud.</summary>
static class Den
{
    /// <summary>
    /// Cloud must stay last: its value is the exclusive bound of the random choice among the
    /// others.
    /// </summary>
    enum Style { Rings, Cage, Swing, Cloud }

    const int Radius = 3;

    public static void Build(Canvas canvas, Random random, BubbleColor[] inks, Cast cast, Dresser dresser)
    {
        var style = cast.All.Contains(BubbleType.Cloud) ? Style.Cloud : (Style)random.Next((int)Style.Cloud);
        // Rows 3 to 8, so that the outermost ring still fits under the ceiling.
        var row = random.Next(Radius, 9);
        // Odd rows lie half a cell aside, so -6 becomes -7 or -5 there.
        var wolf = Canvas.At(random.Pick([-6, -4, -2, 0, 0, 2, 4, 6]) + (row & 1) * random.Pick([-1, 1]), row);
        foreach (var cell in Coordinate.GetNeighbor2Points(wolf, Radius).Append(wolf).Where(Coordinate.IsValid))
        {
            var side = Canvas.SideOf(cell) - Canvas.SideOf(wolf);
            // Positive towards the ceiling: the cage's wall stands only below the wolf.
            var up = row - cell.Y;
            var ring = Lattice.Rings(side, up);
            canvas.Paint(cell, inks[(Lattice.Ray(side, up, 3) + 2 * ring) % inks.Length]);
            canvas.Kept.Add(cell);
            BubbleType? kind = (style, ring) switch
            {
                (_, 0) => BubbleType.Wolf,
                (_, 1) => BubbleType.WolfNeighbor,
                (Style.Cage, 2) when up < 0 => cast.Wall,
                (Style.Cloud, 2) when up == 2 => BubbleType.Cloud,
                _ => null,
            };
            if (kind != null)
            {
                dresser.Turn(cell, kind.Value);
            }
            else if ((style, ring) is (Style.Swing, 2) && up < 1 || (style, ring) is (Style.Cloud, Radius) && up >= 2)
            {
                // The swing loses its second ring beside and below the wolf, leaving the cells
                // above as ropes; the cloud loses the outer ring above it.
                canvas.Pieces.Remove(cell);
            }
        }
    }
}

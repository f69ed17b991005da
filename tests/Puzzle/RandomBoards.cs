/*
 * Builds a random round from a seed by filling cells row by row and then removing whatever hangs
 * on nothing; the same seed and row count give the same board, which lets a test build twins.
 */
namespace Tests;

/// <summary>Ragged boards with holes and every kind of bubble, all of it hanging.</summary>
static class RandomBoards
{
    static readonly BubbleType[] Kinds = [.. Enum.GetValues<BubbleType>().Except([BubbleType.Wolf, BubbleType.WolfNeighbor])];

    public static Round Start(int seed, int rows)
    {
        var random = new Random(seed);
        // Between 45 and 95 percent of the cells are filled.
        var density = 0.45 + random.NextDouble() * 0.5;
        var layout = new List<Bubble>();
        for (var y = 0; y < rows; y++)
        {
            for (var x = 0; x < Coordinate.RowWidth(y); x++)
            {
                var type = random.Next(4) == 0 ? Kinds[random.Next(Kinds.Length)] : BubbleType.Normal;
                if (random.NextDouble() < density)
                {
                    layout.Add(new Bubble(x, y, type.HasColor() ? ColorCode.Random : 0, type));
                }
            }
        }

        // Loose bubbles must go before the round starts, or the check that all hang would fail
        // from the outset.
        var loose = BoardLayout.FindLoose(layout);
        layout.RemoveAll(bubble => loose.Contains(new Point(bubble.x, bubble.y)));
        return new Round(layout, new ClearCondition(), new BoardCondition(), seed);
    }
}

/*
 * Checks the hexagonal grid's arithmetic: clamping, directions, adjacency, neighbours, and the
 * conversion between cells and world positions.
 */
namespace Tests;

public class GridTests
{
    /// <summary>
    /// With min 10 and max 0, x = 4 exceeds max and gives 0, while -2 passes max and is then raised
    /// to 10.
    /// </summary>
    [Theory]
    [InlineData(12, -3, 0, 10, 10, 0)]
    [InlineData(4, 4, 10, 0, 0, 0)]
    [InlineData(-2, -2, 10, 0, 10, 10)]
    public void ClampingTestsTheUpperBoundFirst(int x, int y, int min, int max, int toX, int toY) =>
        Assert.Equal(new Point(toX, toY), new Point(x, y, min, max));

    /// <summary>
    /// The side is where the point lies as seen from the other: (0, 0) is north of (0, 1).
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 1, Point.CardinalDirection.N, true)]
    [InlineData(5, 2, 1, 9, Point.CardinalDirection.NE, false)]
    [InlineData(2, 2, 3, 3, Point.CardinalDirection.NW, false)]
    [InlineData(2, 2, 2, 2, Point.CardinalDirection.None, false)]
    public void APointIsSeenFromTheOther(int x, int y, int fromX, int fromY, Point.CardinalDirection side, bool adjacent)
    {
        var point = new Point(x, y);
        var from = new Point(fromX, fromY);

        Assert.Equal((side, adjacent), (point.DirectionTo(from), point.Adjacent(from)));
    }

    [Fact]
    public void CellsSurviveTheWayToTheWorldAndBackAndTheirNeighboursTouchThem()
    {
        foreach (var cell in new Point[] { new(0, 0), new(10, 2), new(0, 1), new(9, 99), new(5, 6) })
        {
            var at = Coordinate.PuzzleToWorld(cell);
            // The offset is 0.5 long, yet still nearer this centre than any neighbour's.
            Assert.Equal(cell, Coordinate.WorldToPuzzle(at + new Vector2(0.4f, -0.3f)));
            Assert.All(Coordinate.GetNeighborPoints(cell), next =>
                Assert.Equal(1, Vector2.Distance(at, Board.Center(next)), 0.001));
            // Six cells at one step and twelve at two, counted even off the grid's edge.
            Assert.Equal(18, Coordinate.GetNeighbor2Points(cell, 2).Distinct().Count(next => next != cell));
        }
    }
}

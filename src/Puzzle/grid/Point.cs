namespace Puzzle;

/// <summary>An integer grid point: column <see cref="X"/>, row <see cref="Y"/>; a smaller row is further north.</summary>
[Serializable]
public struct Point : IEquatable<Point>
{
    public enum CardinalDirection { None = -1, N, NE, E, SE, S, SW, W, NW }

    public static readonly Point Empty = new(0, 0);

    static readonly Point[] Compass =
        [new(0, -1), new(1, -1), new(1, 0), new(1, 1), new(0, 1), new(-1, 1), new(-1, 0), new(-1, -1)];

    public Point(int x, int y) => Set(x, y);

    public Point(int x, int y, int min, int max) => Set(Clamp(x, min, max), Clamp(y, min, max));

    public Point(Point other) => Set(other);

    /// <summary>Where misuse is reported. The rules know no logger, so the game plugs its own in.</summary>
    public static Action<bool, string>? Assert { get; set; }

    public int X { get; set; }

    public int Y { get; set; }

    public void Set(Point other) => Set(other.X, other.Y);

    public void Set(int x, int y) => (X, Y) = (x, y);

    public void SetFromOffset(Point a, Point b) => Set(a - b);

    public void SetFromOffset(Point a, Point b, int min, int max) => Set(new Point(a.X - b.X, a.Y - b.Y, min, max));

    public readonly float DistanceTo(Point other)
    {
        var offset = this - other;
        return MathF.Sqrt(offset.X * offset.X + offset.Y * offset.Y);
    }

    /// <summary>Square adjacency. For neighbours on the board see <see cref="Coordinate.GetNeighborPoints"/>.</summary>
    public readonly bool Adjacent(Point other) => DistanceTo(other) == 1f;

    /// <summary>The side on which this point lies as seen from <paramref name="other"/>.</summary>
    public readonly CardinalDirection DirectionTo(Point other) =>
        (CardinalDirection)Array.IndexOf(Compass, new Point(X - other.X, Y - other.Y, -1, 1));

    public static bool operator ==(Point a, Point b) => a.Equals(b);

    public static bool operator !=(Point a, Point b) => !a.Equals(b);

    public static Point operator -(Point a, Point b) => new(a.X - b.X, a.Y - b.Y);

    public readonly bool Equals(Point other) => X == other.X && Y == other.Y;

    public override readonly bool Equals(object? obj)
    {
        Assert?.Invoke(obj is not null, "");
        return obj is Point other && Equals(other);
    }

    public override readonly int GetHashCode() => X ^ Y;

    public override readonly string ToString() => $"[{X},{Y}]";

    // Math.Clamp throws when min exceeds max; here the upper bound wins.
    static int Clamp(int value, int min, int max) => value > max ? max : value < min ? min : value;
}

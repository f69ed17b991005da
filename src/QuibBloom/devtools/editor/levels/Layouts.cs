namespace QuibBloom;

/// <summary>The editor draws a wolf as one bubble; a level text lists the six cells of his body too.</summary>
static class Layouts
{
    public static int CountOf(this Bubble[] layout, BubbleType type) => layout.Count(bubble => bubble.t == (int)type);

    public static Bubble[] WithoutWolfBody(this Bubble[] layout) =>
        Array.FindAll(layout, bubble => bubble is { t: not (int)BubbleType.WolfNeighbor });

    /// <summary>In row order, like the shipped texts, so that saving one unchanged changes no line of it.</summary>
    public static Bubble[] WithWolfBody(this Bubble[] layout) =>
    [
        .. layout.WithoutWolfBody()
            .Concat(layout.WolfBody().Select(cell => new Bubble(cell.X, cell.Y, 0, BubbleType.WolfNeighbor)))
            .OrderBy(bubble => (bubble.y, bubble.x)),
    ];

    public static List<Point> WolfBody(this Bubble[] layout) =>
        Array.FindLast(layout, bubble => bubble.t == (int)BubbleType.Wolf) is { } wolf
            ? Coordinate.GetNeighbor2Points(new(wolf.x, wolf.y), rings: 1)
            : [];
}

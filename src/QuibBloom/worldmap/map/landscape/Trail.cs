namespace QuibBloom;

/// <summary>
/// The path of one unit with the places of its buttons, crossings and landmarks. It enters through the gate and leaves
/// straight up the middle, so that any two units join.
/// </summary>
sealed class Trail
{
    /// <summary>A unit's path begins this high in it, and goes on as far into the next.</summary>
    public const float Overlap = 2.2f;

    public const float Step = 0.23f;

    // The view must fit into three units wherever its middle is.
    public const float LeastLength = 20;

    const float BorderMargin = 0.7f;

    public Trail(int levelCount, float start, Random chance)
    {
        List<Waypoint> route = [new(new(0, start), IsButton: false)];
        var origin = 0f;
        var mirror = new Vector2(chance.Next(2) * 2 - 1, 1);
        foreach (var stretch in Compose(levelCount, chance))
        {
            route.AddRange(stretch.Points.Select(point => point with { Place = Placed(point.Place) }));
            if (stretch.Crossing is { } crossing)
            {
                Crossings.Add(crossing with { Place = Placed(crossing.Place) });
            }

            if (stretch.Landmark is { } foot)
            {
                Sites.Add((Placed(foot), stretch == Stretch.Bow));
            }

            origin = route[^1].Place.Y;
            mirror.X = route[^1].Place.X < 0 ? 1 : -1;
        }

        Length = Math.Max(LeastLength, origin + BorderMargin);
        Buttons = [.. route.Where(point => point.IsButton).Select(point => point.Place).Take(levelCount)];
        Points = Sample(new([.. route.Select(point => point.Place), new(0, Length + 0.6f), new(0, Length + Overlap)]));

        Vector2 Placed(Vector2 place) => place * mirror + new Vector2(0, origin);
    }

    /// <summary>Up to the border with the next unit.</summary>
    public float Length { get; }

    /// <summary>Evenly spaced, and none lower than the one before.</summary>
    public Vector2[] Points { get; }

    public Vector2[] Buttons { get; }

    public List<Crossing> Crossings { get; } = [];

    /// <summary>The room that the path leaves for landmarks.</summary>
    public List<(Vector2 Foot, bool IsLarge)> Sites { get; } = [];

    /// <summary>The first point at this height or above; the last when there is none.</summary>
    public int IndexAt(float y)
    {
        int low = 0, high = Points.Length - 1;
        while (low < high)
        {
            var middle = (low + high) / 2;
            (low, high) = Points[middle].Y < y ? (middle + 1, high) : (low, middle);
        }

        return low;
    }

    // Dealt like cards, so that no figure comes again before the others have. The bow, with the region's sight, comes early.
    static List<Stretch> Compose(int levelCount, Random chance)
    {
        List<Stretch> stretches = [Stretch.Opening], deck = [];
        var left = levelCount - Stretch.Opening.LevelCount - Stretch.Finale.LevelCount;
        while (left > 0)
        {
            if (!deck.Exists(Fits))
            {
                deck = [.. Stretch.Others.Where(other => other != stretches[^1]).OrderBy(_ => chance.Next())];
                deck.Insert(stretches.Count == 1 ? chance.Next(2) : deck.Count / 2, Stretch.Bow);
            }

            stretches.Add(deck.Find(Fits) ?? Stretch.Climb);
            deck.Remove(stretches[^1]);
            left -= stretches[^1].LevelCount;
        }

        return [.. stretches, Stretch.Finale];

        // Figures hold three or four levels, which cannot add up to one, two or five; and the bow must not be crowded out.
        bool Fits(Stretch next) => left - next.LevelCount is 0 or 3 or 4 or > 5
            && (next == Stretch.Bow || stretches.Contains(Stretch.Bow) || left - next.LevelCount is not 3 and not 6);
    }

    static Vector2[] Sample(Spline curve)
    {
        var points = new Vector2[(int)MathF.Round(curve.Length / Step) + 1];
        for (var i = 0; i < points.Length; i++)
        {
            points[i] = curve.At((float)i / (points.Length - 1));
            points[i].Y = Math.Max(points[i].Y, points[Math.Max(i - 1, 0)].Y);
        }

        return points;
    }
}

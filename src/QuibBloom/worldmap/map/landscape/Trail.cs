namespace QuibBloom;

/// <summary>
/// The winding path of one unit and the places of its level buttons. It enters through the gate and leaves straight up the
/// middle, so that any two units join.
/// </summary>
sealed class Trail
{
    /// <summary>A unit's path begins this high in it, and goes on as far into the next.</summary>
    public const float Overlap = 2.2f;

    public const float Step = 0.23f;
    public const float FirstButtonY = 5.5f;
    public const float LastButtonMargin = 2.4f;

    const float GateTop = 4.2f;
    const float LevelsPerBend = 2.85f;

    // The badge columns stand beyond the widest bend.
    const float NarrowestBend = 1.9f;
    const float WidestBend = 3.05f;

    public Trail(int levelCount, float length, float start, Random chance)
    {
        Bends = PlaceBends(levelCount, length, chance);
        var curve = new Spline(
        [
            new(0, start), new(0, Overlap + 0.6f), new(0, GateTop), .. Bends.SelectMany(RoundOff),
            new(0, length - 0.9f), new(0, length + 0.6f), new(0, length + Overlap),
        ]);
        var steps = (int)MathF.Round(curve.Length / Step);
        Points = [.. Enumerable.Range(0, steps + 1).Select(i => curve.At((float)i / steps))];

        float first = IndexAt(FirstButtonY), last = IndexAt(length - LastButtonMargin);
        var stride = (last - first) / Math.Max(1, levelCount - 1);
        Buttons = [.. Enumerable.Range(0, levelCount).Select(i => curve.At((first + i * stride) / steps))];
    }

    /// <summary>Evenly spaced, and each higher than the one before.</summary>
    public Vector2[] Points { get; }

    /// <summary>The outermost place of each turn.</summary>
    public Vector2[] Bends { get; }

    public Vector2[] Buttons { get; }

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

    static Vector2[] PlaceBends(int levelCount, float length, Random chance)
    {
        var bends = new Vector2[Math.Max(2, (int)MathF.Round(levelCount / LevelsPerBend))];
        var rise = (length - 1.1f - GateTop) / bends.Length;
        var side = chance.Next(2) * 2 - 1;
        var wasNarrow = true;
        for (var i = 0; i < bends.Length; i++, side = -side)
        {
            // Narrow turns in a row would leave too little path for the buttons.
            wasNarrow = !wasNarrow && chance.Next(3) == 0;
            var reach = wasNarrow ? NarrowestBend : WidestBend - chance.NextSingle() * 0.35f;
            var shift = i == 0 || i == bends.Length - 1 ? 0 : (chance.NextSingle() - 0.5f) * 0.25f;
            bends[i] = new(side * reach, GateTop + rise * (i + 0.5f + shift));
        }

        return bends;
    }

    static Vector2[] RoundOff(Vector2 bend) => [new(bend.X * 0.74f, bend.Y - 1), bend, new(bend.X * 0.74f, bend.Y + 1)];
}

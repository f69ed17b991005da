namespace QuibBloom;

/// <summary>A point that the path goes through, with a level's button on it or without.</summary>
readonly record struct Waypoint(Vector2 Place, bool IsButton);

/// <summary>A terrace or a river across the whole land, with stairs or a bridge at the place where the path meets it.</summary>
readonly record struct Crossing(Vector2 Place, bool IsRiver = false);

/// <summary>
/// A figure that trails are put together from. It starts at a button on the left, at height 0, and ends with one on either
/// side. Its buttons keep between the badge columns, and each has room above it for the marker.
/// </summary>
sealed record Stretch(Waypoint[] Points, Crossing? Crossing = null, Vector2? Landmark = null)
{
    static readonly Waypoint[] Steps = [Via(-2.75f, 0.9f), Via(-2.75f, 2.1f)];
    static readonly Crossing Terrace = new(new(-2.75f, 1.55f));

    /// <summary>From the gate, unlike all others.</summary>
    public static readonly Stretch Opening = new([Via(0, 2.8f), Via(0, 5.2f), Level(-0.25f, 6.5f), Level(-2.4f, 7.3f)]);

    /// <summary>Up to the last level and its box, and on to the middle of the border.</summary>
    public static readonly Stretch Finale = new([.. Steps, Level(-1.8f, 3.4f), Via(-0.4f, 4.6f), Via(0, 5.8f)], Terrace);

    /// <summary>Around the room for a large landmark.</summary>
    public static readonly Stretch Bow = new(
        [Via(-2.7f, 1.5f), Level(-2.4f, 3.2f), Via(-2.6f, 4.8f), Level(-2, 6.4f), Level(0.15f, 7.3f), Level(2.4f, 7.8f)],
        Landmark: new(1.25f, 1.4f));

    /// <summary>For the odd level that no other figure leaves.</summary>
    public static readonly Stretch Climb = new([.. Steps, Level(-2.4f, 3.4f)], Terrace);

    public static readonly Stretch[] Others =
    [
        // A hairpin up a terrace.
        new([.. Steps, Level(-2.1f, 3.35f), Level(0.15f, 3.75f), Level(2.4f, 4.35f)], Terrace),

        // A bridge at the side, and one in the middle.
        new([Via(-2.45f, 1.2f), Via(-2.45f, 4), Level(-1.9f, 5.3f), Level(0.25f, 5.9f), Level(2.4f, 6.7f)],
            new(new(-2.45f, 2.6f), IsRiver: true)),
        new(
        [
            Via(-2.5f, 1.6f), Level(-1.4f, 3.2f), Via(-0.2f, 3.9f), Via(0, 4.8f), Via(0, 6.8f), Level(0.3f, 8.2f),
            Level(2.4f, 9),
        ], new(new(0, 5.6f), IsRiver: true)),

        // A slope past a landmark.
        new([Via(-2.6f, 1.6f), Level(-1.6f, 3.2f), Level(0.25f, 4.6f), Level(2.3f, 5.8f)], Landmark: new(2.2f, 0.9f)),

        // A loop that comes back to its side.
        new(
        [
            Via(-2.5f, 1.6f), Level(-1.3f, 3.2f), Level(0.9f, 4), Via(1.9f, 5.3f), Via(1.4f, 6.6f), Level(-0.1f, 7.3f),
            Level(-2.4f, 7.9f),
        ]),
    ];

    public int LevelCount { get; } = Points.Count(point => point.IsButton);

    static Waypoint Via(float x, float y) => new(new(x, y), IsButton: false);

    static Waypoint Level(float x, float y) => new(new(x, y), IsButton: true);
}

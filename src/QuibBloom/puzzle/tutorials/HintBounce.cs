using QorvModule.Frothel;

namespace QuibBloom;

/// <summary>
/// A hint's target on the left wall, where the best shot off it bounces. That place depends on how tall the window is.
/// </summary>
sealed class HintBounce : SceneObject
{
    const float DotGap = 0.62f;

    readonly Round round;
    float headroom;

    public HintBounce(Round round) : base("HintTarget")
    {
        this.round = round;
        Find();
    }

    /// <summary>In the order in which the shot passes them; the bubble in the sling stays free.</summary>
    public Vector2[] Dots { get; private set; } = [];

    /// <summary>True when the window has changed, and with it the path.</summary>
    public bool Follow()
    {
        var isStale = headroom != round.Headroom;
        if (isStale)
        {
            Find();
        }

        return isStale;
    }

    static IEnumerable<Vector2> Leg(Vector2 to)
    {
        var count = (int)MathF.Round(to.Length() / DotGap);
        return Enumerable.Range(1, count).Select(step => to * step / count);
    }

    void Find()
    {
        headroom = round.Headroom;
        var angle = new Frothel(round).ScoreShots()
            .Where(shot => shot is { Move: { Ammo: Ammo.Current, Angle: < 0 }, Landing.Bounces: 1 })
            .OrderByDescending(shot => shot.Value)
            .ThenByDescending(shot => shot.Width)
            .Select(shot => shot.Move.Angle)
            .FirstOrDefault(-MathF.PI / 4);
        var corners = new List<Vector2>();
        round.Trace(angle, corners);
        Position = corners[1];
        Dots = [.. Leg(corners[0] - corners[1]).SkipLast(1).Reverse(), Vector2.Zero, .. Leg(corners[^1] - corners[1])];
    }
}

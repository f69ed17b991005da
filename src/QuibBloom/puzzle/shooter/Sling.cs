/*
 * Draws a slingshot whose pouch hangs on a spring. Angle and IsDrawn are set from outside, and on
 * each tick Stretch reads them to move and tilt the pouch and then lay both bands from the fork to
 * the leaf. Release kicks the spring along the aim and clears both, so the pouch swings back to
 * rest.
 */
namespace QuibBloom;

/// <summary>The fork with its bands and the leaf that holds the bubble. Its origin is where the bubble rests.</summary>
internal sealed class Sling : SceneObject
{
    const float DrawBack = 0.42f;
    const float Snap = 13;

    static readonly Vector2 Tie = new(1.2f, 0.08f);
    static readonly Vector2 LeafEdge = new(0.58f, -0.42f);

    readonly Sprite fork = new("shooter-fork") { Pivot = new(0.5f, 0.1f), Y = -2.5f };
    readonly Sprite[] bands =
        [new("shooter-band") { Pivot = new(0.08f, 0.5f) }, new("shooter-band") { Pivot = new(0.08f, 0.5f) }];
    readonly SceneObject pouch = new("Pouch");
    Spring pull = new(520, 15);
    float tilt;

    public Sling()
    {
        Add(fork);
        Add(bands[0]);
        Add(bands[1]);
        Add(pouch);
        pouch.Add(Seat);
        pouch.Add(new Sprite("shooter-leaf") { Y = -0.56f });
        Components.Add(new Ticker(Stretch));
    }

    /// <summary>Where the bubble sits.</summary>
    public SceneObject Seat { get; } = new("Seat");

    /// <summary>The aim in radians from straight up; null while nobody aims.</summary>
    public float? Angle { get; set; }

    public bool IsDrawn { get; set; }

    public void Release()
    {
        // Direction is computed from Angle, so the kick has to come before Angle is cleared; after
        // that it would point straight up.
        pull.Speed += Direction * Snap;
        Angle = null;
        IsDrawn = false;
    }

    Vector2 Direction => new(MathF.Sin(Angle ?? 0), MathF.Cos(Angle ?? 0));

    void Stretch()
    {
        pouch.Position = pull.Step(IsDrawn && Angle != null ? -Direction * DrawBack : default);
        // Closes 30% of the remaining gap per tick, towards 40% of the aim: 0.5 radians to the
        // right, about 29 degrees, ends near -11.5.
        tilt = float.Lerp(tilt, -float.RadiansToDegrees(Angle ?? 0) * 0.4f, 0.3f);
        pouch.Rotation = tilt;
        // Cancels the pouch's tilt, so the bubble itself does not turn with the leaf.
        Seat.Rotation = -tilt;
        for (var i = 0; i < bands.Length; i++)
        {
            var side = new Vector2(i * 2 - 1, 1);
            // Reads the pouch's matrix, so its position and rotation must be set by now. The
            // factor side mirrors X: -1 for the first band, 1 for the second.
            var way = Vector2.Transform(LeafEdge * side, pouch.LocalMatrix) - Tie * side;
            bands[i].Position = Tie * side;
            bands[i].Rotation = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
            bands[i].Scale = new(way.Length() / bands[i].Width * 1.15f, 1);
        }
    }
}

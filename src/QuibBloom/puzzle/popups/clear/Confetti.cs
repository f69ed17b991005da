/*
 * Throws confetti from one emitter above the view and two in the lower corners. Rain clears what
 * is left and starts a timed fall, while Shoot adds a single volley on top without clearing, so
 * Rain has to be called first when both are wanted. The colour list is shared with the fireworks
 * of ClearRibbonPopupHandler.
 */
namespace QuibBloom;

/// <summary>Paper and petals over the whole playfield: a light rain from above, and a volley from both lower corners.</summary>
public sealed class Confetti : SceneObject
{
    const float RainSeconds = 3.5f;
    const int PiecesPerStrength = 14;

    /// <summary>
    /// Must stay above Falling, and Falling above Shot: static fields are initialised in written
    /// order, and below it Falling would receive null.
    /// </summary>
    public static readonly Color[] Colors =
        [Palette.Coral, Palette.Yellow, Palette.Green, Palette.Azure, Palette.Lilac, Palette.Orange];

    static readonly ParticleStyle Falling = new("fx-confetti", "fx-confetti", "fx-petal", "fx-leaf")
    {
        Life = (2.6f, 3.8f),
        Speed = (2.5f, 6),
        Direction = (250, 290),
        Size = (0.22f, 0.38f),
        Spin = (-320, 320),
        Area = new(View.Width, 0),
        Gravity = 2.5f,
        Drag = 0.6f,
        Fade = (0, 0.25f),
        Colors = Colors,
    };

    /// <summary>
    /// Takes over the images, sizes, spin, fade and colours of the rain. Area is reset so that the
    /// pieces leave from one point and not from a line as wide as the view.
    /// </summary>
    static readonly ParticleStyle Shot = Falling with
    {
        Life = (1.8f, 2.8f),
        Speed = (12, 36),
        Direction = (62, 94),
        Area = default,
        Gravity = 9,
        Drag = 2.2f,
    };

    readonly Emitter rain = new(Falling) { Rate = 22 };
    /// <summary>
    /// The second is mirrored by its scale, so the one source point in Shoot, at the left edge,
    /// comes out at the right edge too.
    /// </summary>
    readonly Emitter[] cannons = [new(Shot), new(Shot) { Scale = new(-1, 1) }];

    public Confetti()
    {
        Wide = true;
        Children.Add([rain, .. cannons]);
    }

    /// <summary>Starts from a clear sky.</summary>
    public void Rain()
    {
        Stop();
        rain.Source = new(0, View.Top + 0.3f);
        rain.Play(RainSeconds);
    }

    public void Stop() => Array.ForEach([rain, .. cannons], emitter => emitter.Stop(clear: true));

    /// <summary>
    /// Three stars give 14 * 3 = 42 pieces from either side, and none gives an empty burst.
    /// </summary>
    public void Shoot(int strength) =>
        Array.ForEach(cannons, cannon => cannon.Burst(PiecesPerStrength * strength, new(-View.Width / 2, -6)));
}

/*
 * Holds the particle emitters for the board's effects and the floating texts. The static styles
 * describe how each kind flies, the emitters are built from them, some with a few values changed,
 * and the constructor stacks them as children. Pop, Crack and Firework only trigger bursts on
 * these shared emitters, whereas Say adds a label of its own for each call, which destroys itself
 * when it has faded.
 */
namespace QuibBloom;

/// <summary>The small stuff that flies: petals, rings, chips and numbers. One emitter of each kind serves all bubbles.</summary>
internal sealed class Sparks : SceneObject
{
    static readonly ParticleStyle Petal = new("fx-petal")
    {
        Life = (0.45f, 0.8f),
        Speed = (5, 9),
        Size = (0.45f, 0.66f),
        Growth = 0.6f,
        Spin = (-400, 400),
        Gravity = 10,
        Drag = 5,
    };

    /// <summary>
    /// Both ends of each range are equal and the speed is zero, so every ring stays where it
    /// starts, lives 0.3 seconds and differs from the next only in colour.
    /// </summary>
    static readonly ParticleStyle Ring = new("fx-ring")
    {
        Life = (0.3f, 0.3f),
        Speed = (0, 0),
        Size = (0.9f, 0.9f),
        Growth = 2,
        Fade = (0, 0.9f),
    };

    static readonly ParticleStyle Flash = new("fx-dot")
    {
        Life = (0.18f, 0.18f),
        Speed = (0, 0),
        Size = (1.7f, 1.7f),
        Growth = 0.6f,
        Fade = (0, 1),
    };

    static readonly ParticleStyle Glint = new("fx-glint", "fx-star")
    {
        Life = (0.35f, 0.7f),
        Speed = (1.5f, 4.5f),
        Size = (0.3f, 0.55f),
        Growth = 0.2f,
        Spin = (-150, 150),
        Drag = 3,
        Colors = [Color.White, Palette.Glow],
    };

    /// <summary>
    /// Takes life, growth and spin from Petal. It has to stay below Petal, because static fields
    /// are initialised in the order in which they are written.
    /// </summary>
    static readonly ParticleStyle Splinter = Petal with { Speed = (2.5f, 6), Size = (0.3f, 0.55f), Gravity = 22, Drag = 1 };

    static readonly ParticleStyle Puff = new("fx-puff")
    {
        Life = (0.4f, 0.65f),
        Speed = (1, 2.6f),
        Size = (0.5f, 0.8f),
        Growth = 1.7f,
        Spin = (-60, 60),
        Drag = 3.5f,
        Fade = (0, 0.7f),
    };

    /// <summary>
    /// Its gravity has the opposite sign to the petals', as has that of Flame, so smoke and fire
    /// drift the other way.
    /// </summary>
    static readonly ParticleStyle Billow = new("fx-smoke")
    {
        Life = (0.8f, 1.2f),
        Speed = (4, 9.5f),
        Size = (1, 1.6f),
        Growth = 1.6f,
        Spin = (-30, 30),
        Gravity = -5,
        Drag = 3.5f,
        Fade = (0.1f, 0.6f),
    };

    static readonly ParticleStyle Trail = new("fx-dot")
    {
        Life = (0.22f, 0.3f),
        Speed = (0, 0.4f),
        Size = (0.75f, 0.9f),
        Growth = 0.2f,
        Fade = (0, 1),
    };

    static readonly ParticleStyle Flame = new("fx-flame")
    {
        Life = (0.35f, 0.6f),
        Speed = (5, 11),
        Size = (0.45f, 0.85f),
        Growth = 0.3f,
        Gravity = -10,
        Drag = 5,
    };

    static readonly ParticleStyle Streak = new("fx-spark")
    {
        Life = (0.6f, 0.95f),
        Speed = (8, 11),
        Size = (0.8f, 1.2f),
        Growth = 0.4f,
        FacesFlight = true,
        Gravity = 4,
        Drag = 3.8f,
    };

    public Sparks()
    {
        // A blast at the wall would otherwise end in a straight edge, in the middle of a wide window.
        Wide = true;
        // The order here is the drawing order, smoke at the back and glints in front. The
        // properties below are already set when this runs, since initialisers come before the
        // constructor's body. A new emitter must be listed too, or it is no child of this object.
        Emitter[] backToFront =
            [Smoke, Trails, Glows, Puffs, Dust, Flashes, Rings, Shocks, Petals, Chips, Shards, Drops, Flames, Streaks, Glints];
        Children.Add(backToFront);
    }

    public Emitter Trails { get; } = new(Trail);
    /// <summary>
    /// A flash that lasts 0.4 seconds instead of 0.18 and starts at size 3 instead of 1.7.
    /// </summary>
    public Emitter Glows { get; } = new(Flash with { Life = (0.4f, 0.4f), Size = (3, 3), Growth = 1.6f });
    public Emitter Puffs { get; } = new(Puff);
    public Emitter Smoke { get; } = new(Billow);
    public Emitter Dust { get; } = new(Puff with { Speed = (3, 8), Direction = (0, 180), Gravity = 3, Colors = [Palette.Cream] });
    public Emitter Shocks { get; } = new(Ring with { Size = (2, 2), Growth = 3.6f });
    public Emitter Flashes { get; } = new(Flash);
    public Emitter Rings { get; } = new(Ring);
    public Emitter Petals { get; } = new(Petal);
    public Emitter Chips { get; } = new(Splinter with { Images = ["fx-chip"] });
    public Emitter Shards { get; } = new(Splinter with { Images = ["fx-shard"], Colors = [Color.White, Palette.Ice] });
    public Emitter Drops { get; } = new(Splinter with { Images = ["fx-drop"] });
    public Emitter Flames { get; } = new(Flame);
    public Emitter Streaks { get; } = new(Streak);
    public Emitter Glints { get; } = new(Glint);

    public void Pop(Vector2 at, Color color, int petals = 6)
    {
        Flashes.Burst(1, at);
        Rings.Burst(1, at, Color.Lerp(color, Color.White, 0.35f));
        Petals.Burst(petals, at, color);
        Glints.Burst(1, at);
    }

    /// <summary>
    /// Any state but IceCracked gives chips, Stay included, so the caller has to leave out bubbles
    /// that did not crack.
    /// </summary>
    public void Crack(BubbleState state, Vector2 at) => (state == BubbleState.IceCracked ? Shards : Chips).Burst(8, at);

    /// <summary>
    /// Builds on Pop, so the counts add up: 6 + 8 petals and 1 + 7 glints.
    /// </summary>
    public void Firework(Vector2 at, Color color)
    {
        Pop(at, color);
        Glows.Burst(1, at, Color.Lerp(color, Color.White, 0.3f));
        Petals.Burst(8, at, color);
        Streaks.Burst(20, at, color);
        Glints.Burst(7, at);
    }

    /// <summary>A number that swells, rises and fades. It keeps clear of the walls.</summary>
    public void Say(string text, Vector2 at, float size, Color? outline = null)
    {
        // Allows 0.32 of the size per character for half the text's width: four characters at size
        // 1 keep their middle 1.28 from the wall. The text must be short enough to leave this at
        // zero or above, as Math.Clamp throws when its lower bound exceeds the upper.
        var edge = View.Width / 2 - size * text.Length * 0.32f;
        var label = Add(new Label(text, Lettering.Outlined(size, outline ?? Palette.Rust)) { Order = 1, Zoom = 0.4f });
        label.Position = at with { X = Math.Clamp(at.X, -edge, edge) };
        label.ScaleTo(1, 0.22f).Ease(Ease.OutBack, 2.5f);
        label.MoveBy(new(0, size * 1.3f), 0.85f);
        // Starts at 0.6 and takes 0.25 seconds, so it ends together with the rise at 0.85, and
        // only then is the label destroyed.
        label.FadeTo(0, 0.25f).Delay(0.6f).Then(label.Destroy);
    }
}

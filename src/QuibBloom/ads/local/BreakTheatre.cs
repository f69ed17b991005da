/*
 * Plays a short scene timed to fill a given number of seconds. The constructor sets up the stage,
 * and Play adds the captives and schedules one Shoot for each, then Cheer. Shoot sends a bubble
 * that ends in Free, where the baby drops to the grass and keeps hopping. The tweens run unscaled,
 * so a change of the game's time scale does not hold the scene up.
 */
namespace QuibBloom;

/// <summary>The video card's play: a quib shoots the babies out of their bubbles and they line up on the grass.</summary>
sealed class BreakTheatre : SceneObject
{
    const float BabyY = -2.45f;
    const float SceneryWidth = 11;
    const float ShotSeconds = 0.25f;

    static readonly Vector2 StageSize = new(8.1f, 6.9f);
    static readonly Vector2 Hands = new(0, -0.9f);

    /// <summary>
    /// The order is the order of the shots, and the index also picks the sound of each rescue. A
    /// further entry would shorten every beat and need a sound baby_saved_5.
    /// </summary>
    static readonly (string Colour, Vector2 Place, float LandX)[] Cast =
    [
        ("red", new(-2.8f, 1.2f), -3.05f),
        ("blue", new(2.8f, 1.2f), 3.05f),
        ("yellow", new(-1.5f, 2.1f), -1.85f),
        ("purple", new(1.5f, 2.1f), 1.85f),
    ];

    static readonly ParticleStyle Petals = new("fx-petal", "fx-star")
    {
        Speed = (2.5f, 6),
        Spin = (-240, 240),
        Gravity = 5,
        Drag = 1.5f,
        Life = (0.6f, 1.1f),
        Colors = [Palette.Yellow, Palette.Pink, Color.White],
    };

    readonly float seconds;
    /// <summary>
    /// Slightly smaller than the window sprite, so that the frame stays visible around the clipped
    /// scene.
    /// </summary>
    readonly Mask stage = new(StageSize - new Vector2(0.3f)) { CornerRadius = 0.3f };
    readonly Sprite quib = new("quib-idle") { Y = -3.1f, Pivot = new(0.5f, 0.05f), Width = 2.9f };
    readonly Emitter petals = new(Petals) { Order = 1 };

    public BreakTheatre(float seconds)
    {
        this.seconds = seconds;
        stage.Children.Add([Wood(StageSize.X, y: 1.35f), quib, petals]);
        Children.Add([new Sprite("window") { Size = StageSize }, stage]);
    }

    public static SceneObject Wood(float width, float y) => new("Wood")
    {
        Y = y,
        Zoom = width / SceneryWidth,
        Children =
        {
            new Sprite("bg-forest-0-sky") { Pivot = new(0.5f, 0), Y = -View.MinHeight / 2 },
            new Sprite("bg-forest-3-ground") { Pivot = new(0.5f, 0), Y = -View.MinHeight / 2 },
        },
    };

    public void Play()
    {
        var show = new Sequence().Unscaled().Target(this);
        // One beat for each baby and one for the cheer. With 10 seconds a beat lasts 2: the shots
        // fall at 1, 3, 5 and 7, and the cheer at 9.
        var beat = seconds / (Cast.Length + 1);
        for (var i = 0; i < Cast.Length; i++)
        {
            // The delayed call needs its own copy. It would otherwise share the loop variable,
            // which stands at 4 by then, past the end of Cast.
            var turn = i;
            var role = Cast[i];
            var captive = stage.Add(new Sprite($"baby-{role.Colour}") { Position = role.Place, Width = 1.6f });
            // Each baby bobs a little slower than the one before, from 0.7 to 1 second, so they do
            // not move in step.
            captive.MoveYTo(role.Place.Y + 0.2f, 0.7f + 0.1f * i).Ease(Ease.InOutSine).Forever(LoopType.Yoyo).Unscaled();
            show.CallAt((i + 0.5f) * beat, () => Shoot(turn, captive));
        }

        show.CallAt(seconds - beat / 2, Cheer);
    }

    void Shoot(int turn, Sprite captive)
    {
        var shot = stage.Add(new Sprite($"bubble-{Cast[turn].Colour}") { Position = Hands, Width = 0.9f });
        LocalAdNetwork.Play("bubble_shoot");
        quib.PunchScale(0.12f, 0.4f, 2).Unscaled();
        // Aims at where the captive is when the shot leaves. It goes on bobbing meanwhile, but by
        // no more than 0.2 units.
        shot.MoveTo(captive.Position, ShotSeconds).Ease(Ease.Linear).Unscaled().Then(() =>
        {
            shot.Destroy();
            Free(turn, captive);
        });
    }

    void Free(int turn, Sprite baby)
    {
        LocalAdNetwork.Play($"baby_saved_{turn + 1}");
        petals.Burst(12, baby.Position);
        // The endless bobbing has to stop first, or it would go on pulling at the height while the
        // baby falls.
        baby.KillTweens();
        baby.Image = "baby-happy";
        baby.Width = 1.45f;
        baby.MoveXTo(Cast[turn].LandX, 0.8f).Unscaled();
        baby.MoveYTo(BabyY, 0.8f).Ease(Ease.OutBounce).Unscaled()
            .Then(() => baby.MoveYTo(BabyY + 0.3f, 0.28f).Forever(LoopType.Yoyo).Unscaled());
    }

    void Cheer()
    {
        LocalAdNetwork.Play("quib_happy");
        quib.Image = "quib-happy";
        quib.MoveYTo(quib.Y + 0.6f, 0.32f).Forever(LoopType.Yoyo).Unscaled();
        petals.Burst(36, new(0, 0.8f));
        var cheer = stage.Add(new Label($"All {Lettering.Stress}safe!", Lettering.Title with { Size = 1.2f }) { Y = 1.8f });
        cheer.ScaleTo(1, 0.4f).From(Vector2.Zero).Ease(Ease.OutBack).Unscaled();
    }
}

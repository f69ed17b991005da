/*
 * Lays out an offer stand as a gift box and plays its unwrapping. The constructor assembles the
 * parts once, and Open calls Shut and then Unwrap, so each opening starts from a closed box even
 * if the last one was cut short. Unwrap is a single timeline hung on RattleSeconds, the moment the
 * lid leaves and Pop sounds. Tweens here are targeted at this object, which is how Shut can stop
 * them all together.
 */
namespace QuibBloom;

/// <summary>A present that rattles until its lid flies off, and the bundle rises from the light within.</summary>
sealed class Present : OfferStand
{
    const float RimY = 1.3f;
    const float ShutY = RimY + 0.75f;
    const float OpenY = 6.1f;
    const float OpenTilt = 6;
    const float RattleSeconds = 0.6f;

    static readonly ParticleStyle Glitter = new("fx-snowflake", "fx-star", "fx-glint")
    {
        Speed = (6, 12),
        Direction = (25, 155),
        Size = (0.3f, 0.6f),
        Life = (0.8f, 1.3f),
        Spin = (-200, 200),
        Area = new(6, 0.2f),
        Gravity = 12,
        Colors = [Color.White, Palette.Lemon],
    };

    readonly SceneObject lid = new("Lid");
    readonly Sprite bow = new("present-bow") { Y = 0.62f, Width = 4.3f, Pivot = new(0.5f, 0) };
    readonly Showpiece showpiece = new(4.1f) { Glow = { Tint = Palette.Glow } };
    readonly Sprite light = new("present-light") { Y = RimY - 0.1f, Pivot = new(0.5f, 0), Width = 9 };
    /// <summary>
    /// The left one comes first; Unwrap relies on this order, as it does for the babies, to bring
    /// each pair up left before right.
    /// </summary>
    readonly SceneObject[] sprigs = [Sprigs(-1), Sprigs(1)];
    readonly Sprite[] babies = [Baby(-2.4f), Baby(2.4f)];
    readonly Emitter glitter = new(Glitter) { Y = RimY, Wide = true };

    public Present()
    {
        var box = new Sprite("present-box") { Y = RimY + 0.05f, Pivot = new(0.5f, 1) };
        var hover = new AnimateUpDown { offset = new(0, -0.15f), duration = 1.4f };
        // The hover sits on the sprite inside the lid, while Unwrap moves the lid itself, so the
        // two movements add up instead of fighting over one position.
        lid.Add(new Sprite("present-lid") { Children = { bow, Title }, Components = { hover } });
        var timeLeft = new TimerPill(new ChristmasBundleTimer()) { Y = RimY - 1.92f, Zoom = 0.9f };
        Children.Add([light, showpiece, .. sprigs, .. babies, glitter]);
        Children.Add([box, Coins, Contents, timeLeft, lid, CloseButton]);
    }

    public override CloseButton CloseButton { get; } = new() { Position = new(4.65f, 8.2f) };

    public override OfferCoins Coins { get; } =
        new(before: new(-2.85f, 0), after: new(0.3f, 0), seal: new(3.55f, 0.1f)) { Y = RimY - 0.87f };

    protected override Label Title { get; } = new("", Lettering.Outlined(0.92f, Palette.Wine)) { Y = -0.2f, MaxWidth = 7.4f };

    protected override BundleContents Contents { get; } = new(null, new(7, 3.55f)) { Y = -2.75f };

    public override void Cheer()
    {
        glitter.Burst(24);
        foreach (var baby in babies)
        {
            baby.Punch(new(0, 0.5f), 1.2f, 5).Target(this);
        }
    }

    protected override void Open(BundlePopupInfo row)
    {
        showpiece.Picture.Image = row.iconSpriteName;
        // Shut has to come first: it kills tweens by target, and would stop the sequence that
        // Unwrap starts.
        Shut();
        Unwrap();
    }

    /// <summary>
    /// The picture is mirrored on the inner sprite, by -1 for the right side, because Shut and
    /// Unwrap write the outer object's zoom and would undo a flip kept there.
    /// </summary>
    static SceneObject Sprigs(int side) => new("Sprigs")
    {
        Position = new(side * 3.3f, RimY - 0.15f),
        Children = { new Sprite("present-sprigs") { Pivot = new(0.62f, 0), Scale = new(-side, 1) } },
    };

    /// <summary>
    /// The two lean opposite ways: x = -2.4 gives 9.6 degrees and x = 2.4 gives -9.6.
    /// </summary>
    static Sprite Baby(float x) => new("baby-happy")
    {
        X = x,
        Width = 1.75f,
        Rotation = -x * 4,
        Children = { new Sprite("christmas-hat") { Position = new(-0.22f, 0.5f), Width = 1.15f } },
    };

    /// <summary>
    /// Sets the state that Unwrap starts from. Whatever Unwrap animates must be reset here too, or
    /// a second opening begins with it already in its final place.
    /// </summary>
    void Shut()
    {
        this.KillTweens();
        glitter.Stop(clear: true);
        lid.Y = ShutY;
        lid.Rotation = 0;
        bow.Zoom = 1;
        // With the rim at 1.3 this is -1.2, well below it; Unwrap lifts the showpiece to 3.2.
        showpiece.Y = RimY - 2.5f;
        showpiece.Glow.Zoom = 0;
        light.Alpha = 0;
        Array.ForEach(sprigs, sprig => sprig.Zoom = 0);
        Array.ForEach(babies, baby => baby.Y = RimY - 1.2f);
    }

    /// <summary>
    /// The rattle starts at 0.15 and lasts 0.45, so it ends at 0.6, just as the lid takes off. The
    /// rest follows in a stagger, and the second baby comes last, from 1.25 to 1.55 seconds.
    /// Offsets are written from RattleSeconds so that a longer rattle delays them all alike.
    /// </summary>
    void Unwrap() => new Sequence()
        .Insert(0.15f, lid.PunchRotation(2.5f, RattleSeconds - 0.15f, 6))
        .CallAt(RattleSeconds, Pop)
        .Insert(RattleSeconds, lid.MoveYTo(OpenY, 0.45f).Ease(Ease.OutBack, 1))
        .Insert(RattleSeconds, lid.RotateTo(OpenTilt, 0.9f).Ease(Ease.OutElastic))
        .Insert(RattleSeconds + 0.2f, bow.PunchScale(0.18f, 0.7f, 4))
        .Insert(RattleSeconds + 0.1f, showpiece.MoveYTo(RimY + 1.9f, 0.5f).Ease(Ease.OutBack))
        .Insert(RattleSeconds + 0.2f, showpiece.Glow.ScaleTo(1.1f, 0.5f))
        .Insert(RattleSeconds, light.FadeTo(1, 0.3f))
        .Insert(RattleSeconds + 0.15f, sprigs[0].ScaleTo(1, 0.4f).Ease(Ease.OutBack))
        .Insert(RattleSeconds + 0.25f, sprigs[1].ScaleTo(1, 0.4f).Ease(Ease.OutBack))
        .Insert(RattleSeconds + 0.5f, babies[0].MoveYTo(RimY + 0.6f, 0.3f).Ease(Ease.OutBack))
        .Insert(RattleSeconds + 0.65f, babies[1].MoveYTo(RimY + 0.6f, 0.3f).Ease(Ease.OutBack))
        .Target(this);

    void Pop()
    {
        // The player may have closed the offer while it still rattled.
        if (ActiveInHierarchy)
        {
            ZNSoundHelper.Play("common_treasure");
            glitter.Burst(24);
        }
    }
}

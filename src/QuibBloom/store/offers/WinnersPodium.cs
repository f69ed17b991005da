/*
 * Stages the episode offer as a short animated scene. The constructor hangs the coins, the winner
 * and the babies on the three steps, so that they ride along. OfferStand.Show fills in the texts
 * and then calls Open, which puts everything back to its starting pose and plays one Sequence that
 * ends in Land. Every tween started here has the stand as its target, so a single KillTweens stops
 * whatever an earlier showing left running.
 */
namespace QuibBloom;

/// <summary>
/// A winners' podium. Its steps rise, the cup drops onto the highest, and balloons lift the episode's name above it.
/// </summary>
sealed class WinnersPodium : OfferStand
{
    const float BaseY = -0.78f;
    const float FirstY = 1.3f;
    const float LeftY = 0.7f;
    const float RightY = 0.3f;
    const float SideX = 3.1f;
    const float CupSize = 3.9f;
    const float BannerY = 6.05f;
    /// <summary>
    /// Seconds from the start of the sequence in Open. The fall lasts the difference between the
    /// two, 0.2.
    /// </summary>
    const float CupFallsAt = 0.6f;
    const float CupLandsAt = 0.8f;

    static readonly ParticleStyle Glitter = new("fx-star", "fx-glint", "fx-petal")
    {
        Speed = (4, 10),
        Direction = (15, 165),
        Size = (0.3f, 0.6f),
        Life = (0.7f, 1.1f),
        Spin = (-200, 200),
        Area = new(2.5f, 0.2f),
        Gravity = 12,
        Colors = [Color.White, Palette.Lemon],
    };

    readonly Sprite first = Step("podium-first", 0);
    readonly Sprite left = Step("podium-next", -SideX);
    readonly Sprite right = Step("podium-next", SideX);
    readonly QuibView winner = new() { X = -0.4f, Zoom = 0.9f };
    readonly Sprite[] babies = [Baby(0.55f), Baby(1.75f)];
    /// <summary>
    /// The cup is a child of the stand and not of the first step, so its place is worked out from
    /// FirstY, where that step comes to rest.
    /// </summary>
    readonly Showpiece cup = new(CupSize) { Y = FirstY + 1.65f, Glow = { Tint = Palette.Glow }, Picture = { Order = 1 } };
    readonly SceneObject[] laurels = [Laurel(-1), Laurel(1)];
    readonly SceneObject banner = new("Banner");
    readonly Emitter glitter = new(Glitter) { Y = FirstY, Wide = true };

    public WinnersPodium()
    {
        var podium = new Sprite("podium-base") { Y = BaseY + 0.42f, Pivot = new(0.5f, 1) };
        var timeLeft = new TimerPill(new EpisodeClearBundleTimer()) { Y = BaseY, Zoom = 0.9f };
        var hover = new AnimateUpDown { offset = new(0, -0.15f), duration = 1.4f };
        var cloth = new Sprite("bg_title-master") { Width = 8.2f, Children = { Title } };
        // The hover sits on an inner object. On the banner itself it would compete with the tween
        // in Open that moves the banner's Y.
        banner.Add(new SceneObject { Children = { Balloons(-1), Balloons(1), cloth }, Components = { hover } });
        first.Add(Coins);
        left.Add(winner);
        right.Children.Add(babies);
        cup.Children.Add(laurels);
        Children.Add([banner, left, right, first, cup, glitter, podium, Contents, timeLeft, CloseButton]);
    }

    public override CloseButton CloseButton { get; } = new() { Position = new(4.65f, 8.2f) };

    /// <summary>
    /// Relative to the upper edge of the first step, since the coins are its children.
    /// </summary>
    public override OfferCoins Coins { get; } =
        new(before: new(-2.3f, 0), after: new(0.5f, 0), seal: new(3.3f, 0.85f)) { Y = -1.14f, Zoom = 0.78f };

    protected override Label Title { get; } =
        new("", Lettering.OnBanner with { OutlineColor = Palette.Rust }) { Y = 0.28f, MaxWidth = 5.6f };

    protected override BundleContents Contents { get; } = new(null, new(7, 3.25f)) { Y = BaseY - 2.29f };

    public override void Cheer()
    {
        winner.Mood = QuibMood.Happy;
        glitter.Burst(24);
        foreach (var baby in babies)
        {
            // With the stand as target, the hop is ended by KillTweens when the next offer opens.
            baby.Punch(new(0, 0.4f), 1.2f, 5).Target(this);
        }
    }

    protected override void Open(BundlePopupInfo row)
    {
        cup.Picture.Image = row.iconSpriteName;
        // Has to come before the resets below, or a tween still running would move the parts away
        // from their starting pose.
        this.KillTweens();
        glitter.Stop(clear: true);
        winner.Mood = QuibMood.Calm;
        // All three steps start at -0.78 - 2.3 = -3.08 and rise to different heights.
        left.Y = right.Y = first.Y = BaseY - 2.3f;
        banner.Y = BaseY;
        cup.Picture.Y = 1.5f;
        // At zoom 0 the cup stays invisible until it is scaled up, just before its fall.
        cup.Picture.Zoom = cup.Glow.Zoom = 0;
        Array.ForEach(laurels, laurel => laurel.Zoom = 0);
        // The times overlap on purpose, but the first step is at rest at 0.3 + 0.35 = 0.65, before
        // the cup lands on it at 0.8. Moving one of these times means checking the other.
        new Sequence()
            .Insert(0.1f, right.MoveYTo(RightY, 0.35f).Ease(Ease.OutBack, 1))
            .Insert(0.2f, left.MoveYTo(LeftY, 0.35f).Ease(Ease.OutBack, 1))
            .Insert(0.3f, first.MoveYTo(FirstY, 0.35f).Ease(Ease.OutBack, 1))
            .Insert(0.3f, banner.MoveYTo(BannerY, 0.8f).Ease(Ease.OutBack, 1))
            .Insert(CupFallsAt - 0.1f, cup.Picture.ScaleTo(1, 0.15f))
            .Insert(CupFallsAt, cup.Picture.MoveYTo(0, CupLandsAt - CupFallsAt).Ease(Ease.InQuad))
            .CallAt(CupLandsAt, Land)
            .Insert(CupLandsAt, cup.Glow.ScaleTo(1.1f, 0.5f))
            .Insert(CupLandsAt + 0.05f, laurels[0].ScaleTo(1, 0.5f).Ease(Ease.OutBack))
            .Insert(CupLandsAt + 0.05f, laurels[1].ScaleTo(1, 0.5f).Ease(Ease.OutBack))
            .Target(this);
    }

    /// <summary>Hangs from its upper edge, on which somebody can stand.</summary>
    static Sprite Step(string image, float x) => new(image) { X = x, Pivot = new(0.5f, 1) };

    static Sprite Baby(float y) => new("baby-happy") { Position = new(0.6f, y), Width = 1.5f };

    /// <summary>
    /// One image serves both sides: side -1 keeps it as drawn, side 1 mirrors it. The mirroring is
    /// on the inner sprite, so Open can animate the outer Zoom from 0 to 1 without undoing it.
    /// </summary>
    static SceneObject Laurel(int side) => new("Laurel")
    {
        Position = new(side * 0.5f, -1.6f),
        Children = { new Sprite("podium-laurel") { Pivot = new(0.9f, 0.03f), Scale = new(-side, 1) } },
    };

    /// <summary>
    /// Mirrored like the laurels, with 0.7 as the size.
    /// </summary>
    static SceneObject Balloons(int side) => new("Balloons")
    {
        Position = new(side * 2.75f, 0.5f),
        Children = { new Sprite("podium-balloons") { Pivot = new(0.5f, 0), Scale = new(-side * 0.7f, 0.7f) } },
    };

    void Land()
    {
        // The player may have closed the offer while the cup still fell.
        if (ActiveInHierarchy)
        {
            ZNSoundHelper.Play("common_treasure");
            glitter.Burst(16);
            // The picture finished growing at 0.5 + 0.15 = 0.65, so this punch does not meet
            // another tween of its scale.
            cup.Picture.PunchScale(0.12f, 0.5f).Target(this);
            winner.Cheer(1);
        }
    }
}

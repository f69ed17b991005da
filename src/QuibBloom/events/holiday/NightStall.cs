/*
 * Lays out an offer stand as a market cart and plays its opening. The constructor assembles the
 * parts once; Open puts them back to their starting state and runs a tween sequence for the booth,
 * the showpiece and the keeper. The price tag is moved apart from that, by a spring that Swing
 * steps from a ticker, and the bulbs run on their own tickers. Cheer disturbs the spring and the
 * bulbs while they run.
 */
namespace QuibBloom;

/// <summary>
/// A market cart after dark. Its lights come on, the keeper pops up, and the price tag swings down from the awning.
/// </summary>
sealed class NightStall : OfferStand
{
    const float CounterY = 0;
    const float AwningY = 5.35f;
    const float KeeperY = CounterY - 0.05f;
    const float TagUpAngle = -62;
    /// <summary>
    /// Seconds after Open during which the tag is held at TagUpAngle, before the spring takes over.
    /// </summary>
    const float TagDropsAt = 0.35f;

    static readonly Color Gloom = Color.Hex(0x6a5aa8);

    readonly Sprite booth = new("stall-booth") { Y = 2.35f, Size = new(9.2f, 5.2f) };
    readonly Showpiece showpiece = new(3.6f) { Position = new(-0.4f, CounterY + 1.65f) };
    readonly QuibView keeper = new() { X = -3.05f, Zoom = 1 };
    readonly Sprite tag = new("stall-tag") { Position = new(2.75f, AwningY - 0.6f), Pivot = new(0.5f, 1), Wide = true };
    /// <summary>
    /// Row spreads the bulbs evenly from -1 to 1, dividing by count - 1, so it needs at least two.
    /// Here the ends lie at x = ±3.55, y = -0.02 and the middle one at 0, 0.58, which makes an
    /// arch.
    /// </summary>
    readonly ChasingBulbs signBulbs = new(Row(13, across => new(across * 3.55f, 0.58f - across * across * 0.6f)));
    readonly ChasingBulbs awningBulbs = new(Row(10, across => new(across * 5.05f, -0.16f)));
    Spring swing = new(26, 3);
    float age;

    public NightStall()
    {
        tag.Add(Coins);
        Coins.Zoom = 0.85f;
        var cart = new Sprite("stall-cart") { Y = CounterY, Pivot = new(0.5f, 0.98f), Size = new(9.8f, 5.1f) };
        var awning = new Sprite("stall-awning") { Y = AwningY, Children = { awningBulbs } };
        var sign = new Sprite("stall-sign") { Y = AwningY + 1.85f, Children = { signBulbs, Title } };
        var timeLeft = new TimerPill(new BlackFridayTimer()) { Y = CounterY - 0.4f };
        Children.Add([booth, showpiece, keeper, cart, Wheel(-4.2f), Wheel(4.2f), Contents, timeLeft]);
        Children.Add([tag, awning, sign, CloseButton]);
        Components.Add(new Ticker(Swing));
    }

    public override CloseButton CloseButton { get; } = new() { Position = new(4.65f, 8.2f) };

    public override OfferCoins Coins { get; } = new(before: new(-0.05f, -2.6f), after: new(0, -3.7f), seal: new(1.55f, -1.5f));

    protected override Label Title { get; } = new("", Lettering.Outlined(0.8f, Palette.Grape)) { Y = -0.36f, MaxWidth = 6.5f };

    protected override BundleContents Contents { get; } = new(null, new(7.6f, 3.6f)) { Y = CounterY - 2.65f };

    public override void Cheer()
    {
        keeper.Mood = QuibMood.Happy;
        // The faster chase lasts until the next Open, where SwitchOn sets the pace back to 1.
        signBulbs.Pace = awningBulbs.Pace = 2.5f;
        // Adds to the speed instead of setting it, so the kick joins whatever swing the tag
        // already has.
        swing.Speed.X -= 110;
    }

    protected override void Open(BundlePopupInfo row)
    {
        showpiece.Picture.Image = row.iconSpriteName;
        signBulbs.SwitchOn();
        awningBulbs.SwitchOn();
        age = 0;
        // The spring starts at the angle where the tag is held, so there is no jump when Swing
        // hands over to it.
        swing.Value = new(TagUpAngle, 0);
        swing.Speed = default;

        // Comes before the starting poses are set; a sequence left from an earlier opening would
        // otherwise go on moving the same parts.
        this.KillTweens();
        booth.Tint = showpiece.Picture.Tint = Gloom;
        showpiece.Glow.Zoom = 0;
        keeper.Mood = QuibMood.Calm;
        keeper.Y = KeeperY - 3;
        new Sequence()
            .Insert(0.3f, booth.TintTo(Color.White, 0.4f))
            .Insert(0.3f, showpiece.Picture.TintTo(Color.White, 0.4f))
            .Insert(0.5f, showpiece.Glow.ScaleTo(1, 0.4f))
            .Insert(0.6f, keeper.MoveYTo(KeeperY, 0.35f).Ease(Ease.OutBack))
            .Call(() => keeper.Cheer(0.6f))
            .Target(this);
    }

    static Sprite Wheel(float x) => new("stall-wheel") { Position = new(x, Bottom), Width = 2.35f };

    /// <param name="place">Is given -1 for the first bulb and 1 for the last.</param>
    static IEnumerable<Vector2> Row(int count, Func<float, Vector2> place) =>
        Enumerable.Range(0, count).Select(i => place(2f * i / (count - 1) - 1));

    void Swing()
    {
        age += Time.Delta;
        // The breeze is the spring's moving target: it sways 3 degrees either way, once in about
        // 3.1 seconds, so the tag never settles for good.
        var breeze = new Vector2(3 * MathF.Sin(age * 2), 0);
        tag.Rotation = age < TagDropsAt ? TagUpAngle : swing.Step(breeze).X;
    }
}

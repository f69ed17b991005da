/*
 * Draws the pig and animates it, while the popups that own it decide when. Show must come first,
 * as it undoes whatever Fill, Feed, KeepRattling or Burst left behind. Tweens are split between
 * two targets: the endless rattle belongs to this object, each single shake or swell to the body,
 * so either can be stopped without the other.
 */
namespace QuibBloom;

/// <summary>The piggy bank on its cushion, with a window that shows the coins. Its origin is where it stands.</summary>
sealed class Pig : SceneObject
{
    public const float BurstSeconds = 0.75f;

    const float WindowWidth = 2.7f;
    const float RattleEvery = 2.2f;

    static readonly Vector2 Slot = new(0.65f, 5.05f);

    static readonly ParticleStyle Debris = new("piggy-shard", "coin", "coin")
    {
        Speed = (6, 15),
        Direction = (10, 170),
        Size = (0.5f, 1),
        Life = (0.9f, 1.4f),
        Spin = (-400, 400),
        Area = new(3, 2),
        Gravity = 24,
    };

    readonly SceneObject body = new("Body");
    readonly Sprite figure = new() { Y = 3.1f };
    readonly Sprite coins = new("piggy-coins") { Pivot = new(0.5f, 1) };
    /// <summary>
    /// Kept outside the body, so that falling coins don't shake or swell with the pig, and Show can
    /// destroy them in one go.
    /// </summary>
    readonly SceneObject tossed = new("Tossed");
    readonly Sprite heap = new("store-coins-3") { Width = 5, Pivot = new(0.5f, 0.12f), Active = false };
    readonly Emitter debris = new(Debris) { Y = 3, Wide = true };

    public Pig()
    {
        var glass = new Mask(new(WindowWidth)) { CornerRadius = WindowWidth / 2, Children = { coins } };
        figure.Add(new SceneObject("Window") { Position = new(1.14f, -0.43f), Children = { glass, new Sprite("piggy-window") } });
        figure.Components.Add(new BboingAnimationForSprite { scaleFactor = 0.015f, dur = 2.4f });
        body.Add(figure);
        Children.Add([new Sprite("piggy-cushion") { Y = -0.1f }, heap, body, tossed, debris]);
    }

    /// <summary>Puts it at rest with that many coins.</summary>
    public void Show(int saved)
    {
        // Ends KeepRattling, which is targeted at this object; the body's own tweens need the
        // second call.
        this.KillTweens();
        body.KillTweens();
        tossed.DestroyChildren();
        body.Active = true;
        body.Zoom = 1;
        body.Rotation = 0;
        heap.Active = false;
        Fill(saved);
    }

    public void Fill(float saved)
    {
        coins.Active = saved > 0;
        // Raises the coins in step with the share saved: 200 of 400 gives 0.5, so Y is -0.8 + 0.5
        // * 2.55 = 0.475. Lerp does not clamp, so callers must stay within 0 and MaxCoinCount.
        coins.Y = float.Lerp(-0.8f, 1.75f, saved / PiggyBank.MaxCoinCount);
        // The highest threshold is tested first, since a full pig also passes the buyable one.
        figure.Image = saved >= PiggyBank.MaxCoinCount ? "img_piggy_full"
            : saved >= PiggyBank.BuyableCoinCount ? "img_piggy_coin1"
            : "img_piggy_normal";
    }

    /// <summary>
    /// The first rattle comes after 0.4 seconds, later ones 2.6 apart. Settle does not stop this
    /// loop, because it only kills the body's tweens.
    /// </summary>
    public void KeepRattling() => new Sequence().Wait(0.4f).Call(Rattle).Wait(RattleEvery).Forever().Target(this);

    /// <summary>Coins appear overhead and drop one by one: into the slot, or off a pig that has no room for them.</summary>
    public void Feed(int count, float firstAt, float gap, bool hasRoom)
    {
        for (var i = 0; i < count; i++)
        {
            // Distance from the middle of the row: three coins give -1, 0 and 1. Squared below, it
            // bends the row into an arch, with the outer coins lowest.
            var across = i - (count - 1) / 2f;
            var coin = tossed.Add(new Sprite("coin") { Zoom = 0, Width = 1.15f });
            coin.Position = Slot + new Vector2(across * 0.95f, 2.3f - across * across * 0.07f);
            // Coin i lands at firstAt + i * gap, as its fall of 0.35 seconds starts that much
            // earlier. With 1 and 0.1 the third coin lands at 1.2. Only then does the pig react.
            var drop = new Sequence()
                .Insert(i * gap / 2, coin.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
                .Insert(firstAt + i * gap - 0.35f, coin.MoveTo(Slot + new Vector2(0, 0.3f), 0.35f).Ease(Ease.InBack))
                .Call(hasRoom ? Gulp : Rattle)
                .Target(coin);
            if (!hasRoom)
            {
                // Even coins bounce off to the right, odd ones to the left.
                drop.Append(coin.ArcTo(new(i % 2 == 0 ? 4.6f : -4.4f, 0.4f), 3.5f, 0.7f).Ease(Ease.Linear));
            }

            // The coin only shrinks to nothing here; it stays in tossed until the next Show.
            drop.Append(coin.ScaleTo(0, 0.08f));
        }
    }

    /// <summary>Shakes, swells and flies apart, leaving its coins in a heap.</summary>
    public void Burst()
    {
        // A rattle during the burst would call Settle and kill the swelling, and with it the step
        // that breaks the pig.
        this.KillTweens();
        Settle();
        ZNSoundHelper.Play("piggyfull");
        body.PunchRotation(7, BurstSeconds, 9);
        body.ScaleTo(1.22f, BurstSeconds).Ease(Ease.InBack).Then(() =>
        {
            ZNSoundHelper.Play("piggy_burst");
            body.Active = false;
            heap.Active = true;
            heap.ScaleTo(1, 0.6f).From(new(0.5f)).Ease(Ease.OutElastic);
            debris.Burst(40);
        });
    }

    void Rattle()
    {
        Settle();
        body.PunchRotation(4, 0.55f, 6);
    }

    void Gulp()
    {
        Settle();
        body.ScaleTo(1, 0.45f).From(new(1.07f, 0.92f)).Ease(Ease.OutElastic);
    }

    /// <summary>
    /// Every shake or swell starts from rest; otherwise one cut short would leave the body tilted
    /// or stretched.
    /// </summary>
    void Settle()
    {
        body.KillTweens();
        body.Rotation = 0;
        body.Zoom = 1;
    }
}

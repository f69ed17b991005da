/*
 * Lays a shade, a light and one of two views over the wheel: rewardIcon for a single item, jackpot
 * for the three boosters. Show fills and pops the right view and returns how long the caller
 * should wait before it offers the claim. After the claim a single item leaves by Fade, while the
 * popup's counter catches it from rewardIcon, and the jackpot leaves by FlyJackpot, which sends
 * out copies of the boosters.
 */
namespace QuibBloom;

/// <summary>What the wheel has given, shown over it: one item with its amount, or the three boosters of the jackpot.</summary>
sealed class SpinPrize : SceneObject
{
    const string FlyerName = "SpinReward";
    const float PopSeconds = 0.3f;
    const float IconZoom = 1.5f;

    readonly Sprite shade = new("spin-shade");
    readonly PrizeLight light = new(12);
    readonly Sprite itemIcon = new() { Y = 0.5f };
    readonly Sprite rainbow = new("booster_rainbow") { Position = new(1.5f, 0.2f), Width = 3 };
    readonly Label itemCount = new("", Lettering.Outlined(1.3f, Palette.Grape)) { Y = -2.1f };
    readonly SceneObject jackpot = new("Jackpot");
    readonly Label jackpotTitle = new($"{Lettering.Stress}JACKPOT!", Lettering.Outlined(1.5f, Palette.Wine)) { Y = 1.7f };
    readonly Sprite[] jackpotRewards =
    [
        new("booster_fire-ball") { Position = new(-2.4f, -0.5f), Width = 2.3f },
        new("booster_lightning") { Position = new(0, -1.1f), Width = 2.3f },
        new("booster_super-guide") { Position = new(2.4f, -0.5f), Width = 2.3f },
    ];

    public SpinPrize()
    {
        rewardIcon.Children.Add([rainbow, itemIcon, itemCount]);
        jackpot.Children.Add([jackpotTitle, .. jackpotRewards]);
        Children.Add([shade, light, rewardIcon, jackpot]);
    }

    /// <summary>Where a single item starts its flight.</summary>
    public SceneObject rewardIcon { get; } = new("Prize");

    /// <returns>The seconds until all of it has been seen.</returns>
    public float Show(DailySpinInfo slot)
    {
        Active = true;
        shade.FadeTo(1, PopSeconds).From(0);
        light.Flare();
        jackpot.Active = slot.itemId == DailySpinInfo.Jackpot;
        rewardIcon.Active = !jackpot.Active;
        if (jackpot.Active)
        {
            var reveal = new Sequence().Append(Pop(jackpotTitle, 0.5f)).Target(this);
            // Pop sets the zoom to 0 at once, while the sequence is being built, so the boosters
            // stay unseen until their turn comes. It also brings back those that FlyJackpot has
            // shrunk.
            Array.ForEach(jackpotRewards, reward => reveal.Append(Pop(reward, PopSeconds)));
            // The title takes 0.5 seconds and each booster 0.3, together 1.4, which leaves 0.4 to
            // look.
            return 1.8f;
        }

        rainbow.Active = slot.itemId == DailySpinInfo.FireRainbow;
        itemIcon.X = rainbow.Active ? -1.2f : 0;
        itemIcon.Image = slot.itemSpriteName;
        // The rainbow prize is looked up by its id, the others by their picture: FireRainbow gets
        // 1.5 * 2 = 3, the picture booster_lightning 1.5 * 1.6 = 2.4.
        itemIcon.Zoom = IconZoom * GetRewardItemSpriteScale(rainbow.Active ? slot.itemId : slot.itemSpriteName);
        itemCount.Text = slot.itemId == ItemId.InfiniteMinutes ? $"{slot.itemCount}m" : $"x{slot.itemCount}";
        Pop(rewardIcon, PopSeconds);
        return 0.8f;
    }

    public void Fade()
    {
        rewardIcon.Active = false;
        light.Fade();
        shade.FadeTo(0, 2 * PopSeconds);
    }

    public Tween FlyJackpot(SceneObject rewardGetPosition)
    {
        var flight = new Sequence();
        List<itemWidget> flyers = [];
        foreach (var reward in jackpotRewards)
        {
            var flyer = itemWidget.Take(FlyerName, reward, scale: 1);
            flyer.sprite.Image = reward.Image;
            flyer.sprite.Width = reward.Width;
            flyers.Add(flyer);
            reward.Zoom = 0;
            // Count is already 1 for the first flyer, so they leave at 0.2, 0.4 and 0.6 seconds,
            // and the last lands at 1.6.
            flight.Insert(0.2f * flyers.Count, flyer.Object.MoveTo(rewardGetPosition.WorldPosition, 1).Ease(Ease.InOutBack));
            flight.Insert(0.2f * flyers.Count, flyer.Object.ScaleTo(0, 1).Ease(Ease.InOutBack));
        }

        // Bound to the kill and not to a last step, so that the flyers are put away even when the
        // flight is cut short.
        return flight.OnKill(() => flyers.ForEach(flyer => flyer.PutAway()));
    }

    static float GetRewardItemSpriteScale(string spriteName) => spriteName switch
    {
        "booster_super-guide" or "booster_lightning" or "booster_fire-cracker" or "event_coin" => 1.6f,
        "ani_fire-ball01" or "bbl_rainbow" => 2.6f,
        "img_coin50" or DailySpinInfo.FireRainbow => 2,
        _ => 1,
    };

    static Tween Pop(SceneObject part, float seconds)
    {
        part.Zoom = 0;
        return part.ScaleTo(1, seconds).Ease(Ease.OutBack);
    }

    [Template(FlyerName)]
    static itemWidget CreateFlyer() => new();
}

using static System.FormattableString;

namespace QuibBloom;

/// <summary>The head of an offer's popup: its picture, and its coins against those of a plain pack.</summary>
public sealed class OfferCard : Sprite
{

    static readonly Vector2 CardSize = new(8.1f, 4.3f);
    static readonly Vector2 PicturePlace = new(-1.85f, 0.25f);

    readonly Showpiece showpiece = new(4) { Picture = { Components = { new AnimateUpDown { offset = new(0, 0.08f) } } } };
    readonly Label beforeCoinCount = new("", Lettering.Outlined(0.82f, Palette.DarkInk));
    readonly Box strike = new(default, Palette.Red) { Rotation = 12 };
    readonly Label coinCount = new("", Lettering.Outlined(1.3f, Palette.DarkInk)) { MaxWidth = 2.3f };
    readonly SaleBadge badge = new(1.9f) { Position = new(3.45f, 1.55f), Rotation = -12 };

    public OfferCard()
    {
        Size = CardSize;
        Coin = new Sprite("coin") { Width = 1.1f };
        Children.Add(
        [
            new Mask(CardSize - new Vector2(0.2f, 0.34f)) { Y = 0.08f, CornerRadius = 0.42f, Children = { showpiece } },
            new SceneObject { Position = new(1.75f, 0.85f), Children = { beforeCoinCount, strike } },
            new Stack(Axis.Horizontal, 0.08f) { Position = new(1.85f, -0.25f), Children = { Coin, coinCount } },
            badge,
        ]);
    }

    /// <summary>Where the bought coins fly from.</summary>
    public Sprite Coin { get; }

    public void Show(BundlePopupInfo row, ShopItem item)
    {
        var coins = item.GetRewardCount(ItemId.Coin);
        (Image, showpiece.Picture.Image) = (row.bgSpriteName, row.iconSpriteName);
        showpiece.Position = PicturePlace + row.iconPosition;
        (beforeCoinCount.Text, coinCount.Text) = (Invariant($"{row.beforeCoinCount}"), Invariant($"{coins}"));
        strike.Size = new(beforeCoinCount.Bounds.Width + 0.3f, 0.075f);
        badge.Show(row.badgeSpriteName, Invariant($"+{coins * 100 / Math.Max(row.beforeCoinCount, 1) - 100}%"));
    }
}

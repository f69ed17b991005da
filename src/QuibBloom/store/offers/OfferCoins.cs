/*
 * Compares the coins of a bundle with what the same money buys in a plain pack: the plain count
 * struck out, the bundle's count beside a coin, and a badge with the gain in percent. The
 * constructor fixes the three places, and Show fills in the numbers for each offer.
 */
using static System.FormattableString;

namespace QuibBloom;

/// <summary>An offer's coins against those of a plain pack. Each stand places the three parts in its own way.</summary>
public sealed class OfferCoins : SceneObject
{
    readonly Label beforeCoinCount = new("", Lettering.Outlined(0.82f, Palette.DarkInk));
    readonly Box strike = new(default, Palette.Red) { Rotation = 12 };
    readonly Label coinCount = new("", Lettering.Outlined(1.3f, Palette.DarkInk)) { MaxWidth = 2.3f };
    readonly SaleBadge badge = new(1.9f) { Rotation = -12 };

    public OfferCoins(Vector2 before, Vector2 after, Vector2 seal)
    {
        badge.Position = seal;
        Children.Add(
        [
            new SceneObject { Position = before, Children = { beforeCoinCount, strike } },
            new Stack(Axis.Horizontal, 0.08f) { Position = after, Children = { Coin, coinCount } },
            badge,
        ]);
    }

    /// <summary>Where the bought coins fly from.</summary>
    public Sprite Coin { get; } = new("coin") { Width = 1.1f };

    public void Show(BundlePopupInfo row, ShopItem item)
    {
        var coins = item.GetRewardCount(ItemId.Coin);
        beforeCoinCount.Text = row.beforeCoinCount.Grouped();
        coinCount.Text = coins.Grouped();
        // Measured after the text is set, so that the stroke fits the new number with 0.15 to
        // spare on either side.
        strike.Size = new(beforeCoinCount.Bounds.Width + 0.3f, 0.075f);
        // Whole-number division drops the fraction: 1999 coins against 1000 give 199 - 100, so
        // "+99%". Math.Max keeps a count of 0 from dividing by zero.
        badge.Show(row.badgeSpriteName, Invariant($"+{coins * 100 / Math.Max(row.beforeCoinCount, 1) - 100}%"));
    }
}

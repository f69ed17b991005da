/*
 * Builds the common body of both kinds of bundle entry and fills it from two sources: the
 * catalogue item gives the counts, the StoreItemInfos row the looks. Show stores that row in Row,
 * which subclasses then use for their title and visibility, so they call base.Show first.
 */
namespace QuibBloom;

/// <summary>A tall entry: picture and coins on the left, the other contents on the right, name and price below.</summary>
public abstract class BundleCard : StoreWidget
{
    const float CardHeight = 4.8f;
    const float FootY = -1.33f;

    static readonly Vector2 PicturePlace = new(-2.58f, 0.98f);

    protected readonly Sprite card = new("store-card-blue") { Size = new(Width + 0.06f, CardHeight - 0.04f) };
    protected readonly SaleRibbon title = new(5.3f) { Position = new(-1.55f, FootY - 0.07f) };

    readonly Showpiece showpiece = new(3.1f);
    readonly Label coinCount = new("", Lettering.Outlined(0.82f, Palette.DarkInk)) { MaxWidth = 2.1f };
    readonly BundleContents contents = new("bg_popup_common-in", new(5.1f, 2.66f)) { Position = new(1.68f, 0.72f) };
    readonly SaleBadge badge = new(1.4f) { Position = new(-4.02f, 1.82f) };

    protected BundleCard(int priority) : base(priority, CardHeight)
    {
        var coins = new Stack(Axis.Horizontal, 0.06f)
        {
            Position = new(PicturePlace.X, -0.4f),
            Children = { new Sprite("coin") { Width = 0.8f }, coinCount },
        };
        // The rays are 1.35 times the picture's 3.1, about 4.2 across, and would stick out above
        // the card without the mask.
        var face = new Mask(new(Width - 0.2f, CardHeight - 0.3f)) { Children = { showpiece } };
        Children.Add([card, face, coins, contents, title, badge]);
        button.Y = FootY;
    }

    protected StoreItemInfos.BundleInfo Row { get; private set; } = new();

    protected virtual string BadgeText => Row.badgeText;

    protected override void Show(ShopItem item)
    {
        // Must come first, as BadgeText may read Row. An id without a row yields an empty one,
        // whose flags are all false.
        Row = StoreItemInfos.Instance[item.id];
        showpiece.Picture.Image = Row.iconSpriteName;
        showpiece.Glow.Active = Row.enableGlow;
        showpiece.Position = PicturePlace + Row.iconPosition;
        badge.Show(Row.badgeSpriteName, BadgeText);
        coinCount.Text = item.GetRewardCount(ItemId.Coin).Grouped();
        contents.Show(item);
    }
}

/*
 * Shows the row's background, with its picture on the left, inside a rounded mask, and the coins
 * on the right; the owner fills the coins separately through Coins.
 */
namespace QuibBloom;

/// <summary>The head of an offer's panel: its picture beside its coins.</summary>
public sealed class OfferCard : Sprite
{
    static readonly Vector2 CardSize = new(8.1f, 4.3f);
    static readonly Vector2 PicturePlace = new(-1.85f, 0.1f);

    readonly Showpiece showpiece = new(3.8f) { Picture = { Components = { new AnimateUpDown { offset = new(0, 0.08f) } } } };

    public OfferCard()
    {
        Size = CardSize;
        // Only the picture is clipped. The coins are children of the card itself, so the badge can
        // reach past the mask's edge.
        Add(new Mask(CardSize - new Vector2(0.2f, 0.34f)) { Y = 0.08f, CornerRadius = 0.42f, Children = { showpiece } });
        Children.Add(Coins);
    }

    public OfferCoins Coins { get; } = new(before: new(1.6f, 0.75f), after: new(1.85f, -0.35f), seal: new(3.45f, 1.4f));

    public void Show(BundlePopupInfo row)
    {
        Image = row.bgSpriteName;
        showpiece.Picture.Image = row.iconSpriteName;
        // Set from the fixed place each time, so offsets of successive rows never add up.
        showpiece.Position = PicturePlace + row.iconPosition;
    }
}

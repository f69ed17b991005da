/*
 * Shows a regular bundle: under more offers in any case, otherwise if its row is featured for this
 * kind of player.
 */
namespace QuibBloom;

/// <summary>A bundle that is always on sale.</summary>
public sealed class BundleWidget() : BundleCard(priority: 40)
{
    public override bool IsEnabled(bool isMoreOffer) => isMoreOffer || Row.IsFeaturedFor(StoreColumn.IsForPayer);

    protected override void Show(ShopItem item)
    {
        base.Show(item);
        title.Show(item.name, Row.titleSpriteName);
    }
}

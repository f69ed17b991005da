/*
 * Shows one coin pack, with its count from the catalogue item and its picture and visibility from
 * the matching coin row.
 */
namespace QuibBloom;

/// <summary>A pack of coins.</summary>
public sealed class CoinItemWidget() : RowWidget(priority: 20)
{
    StoreItemInfos.CoinItemInfo row = new();

    public override bool IsEnabled(bool isMoreOffer) => isMoreOffer || row.IsFeaturedFor(StoreColumn.IsForPayer);

    protected override void Show(ShopItem item)
    {
        // Without a match the initial empty row stays, which is featured for nobody.
        row = Array.Find(StoreItemInfos.Instance.coinList, coins => coins.shopItemId == item.id) ?? row;
        picture.Image = row.iconSpriteName;
        picture.Width = 1.66f;
        picture.Y = 0.12f;
        headline.Text = item.GetRewardCount(ItemId.Coin).Grouped();
        note.Text = item.name;
    }
}

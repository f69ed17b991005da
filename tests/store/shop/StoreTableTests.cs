namespace Tests;

public class StoreTableTests
{
    [Fact]
    public void OffersBeatTheCoinPacksAndOnlyTheVideoIsFree() => Fresh.Run(host =>
    {
        var store = StoreItemInfos.Instance;

        Assert.All(BundlePopupInfoList.Instance.list, row => Assert.InRange(row.beforeCoinCount, 1, CoinsIn(row.shopItemId) - 1));
        Assert.All(store.list.Concat<StoreItemInfos.Row>(store.coinList), row => Assert.True(CoinsIn(row.shopItemId) > 0));
        Assert.All(ItemStoreInfoList.Instance.list, row => Assert.Equal(row.isMore3Bubbles, row.price == 0));
        Assert.True(ItemStoreInfoList.Instance[ItemStoreInfoList.More3Bubbles].isMore3Bubbles);

        static int CoinsIn(string id) => BrimwellContext.Instance.GetShopItemByID(id)!.GetRewardCount(ItemId.Coin);
    });
}

namespace Tests;

public class StoreTableTests
{
    [Fact]
    public void EveryRowThatIsAskedForExistsWithItsItemAndPictures() => Fresh.Run(host =>
    {
        string[] chain = ["beginners", "special", "limited"];
        string[] boosters = ["superguide", "rainbow", "fire", "firecracker", "lightning"];
        string[] popups = [.. chain, "dontgiveup1", "dontgiveup2", "hardlevel", "weekend", "blackfriday", "masterofepisode"];
        string[] specials = [.. chain, "weekend", "blackfriday", "christmas1", "christmas2", "christmas3"];
        var store = StoreItemInfos.Instance;
        List<string> sprites = [];

        foreach (var row in popups.Select(id => BundlePopupInfoList.Instance[id]))
        {
            Assert.InRange(row.beforeCoinCount, 1, Item(row.shopItemId).GetRewardCount(ItemId.Coin) - 1);
            sprites.AddRange(row.bgSpriteName, row.iconSpriteName, row.badgeSpriteName);
        }

        Assert.All(chain, id => Assert.Equal(1, Item(id).GetRewardCount(id)));
        Assert.All(specials, id => Assert.True(store[id] is { isOnStore: true, isSpecialBundle: true }, id));
        foreach (var row in store.list.Concat<StoreItemInfos.Row>(store.coinList))
        {
            Assert.True(Item(row.shopItemId).GetRewardCount(ItemId.Coin) > 0, row.shopItemId);
            sprites.Add(row.iconSpriteName);
        }

        sprites.AddRange(
            store.list.SelectMany(row => (string[])[row.titleSpriteName, row.backgroundSpriteName, row.badgeSpriteName]));
        sprites.AddRange(boosters.Select(id => ItemStoreInfoList.Instance[id].iconSpriteName));
        Assert.All([.. boosters, "more5Bubbles"], id => Assert.True(ItemStoreInfoList.Instance[id].price > 0, id));
        Assert.True(ItemStoreInfoList.Instance["more3Bubbles"].isMore3Bubbles);
        Assert.Empty(sprites.Except([.. Art.Names, ""]));

        static ShopItem Item(string id) => BrimwellContext.Instance.GetShopItemByID(id) ?? throw new KeyNotFoundException(id);
    });
}

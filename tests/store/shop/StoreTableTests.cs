/*
 * Checks the shop's data tables against each other, then damages them to see how loading copes.
 * The first tests read the tables as they are and compare prices and contents. The others swap a
 * table's text through Resources.Replace, which has to happen before that table's Instance is
 * first used. A broken row must be left out or reported by name.
 */
namespace Tests;

public class StoreTableTests
{
    [Fact]
    public void OffersBeatTheCoinPacksAndOnlyTheVideoIsFree() => Fresh.Run(host =>
    {
        var store = StoreItemInfos.Instance;

        // The old coin count shown with an offer must be at least 1 and lower than what the offer
        // really gives.
        Assert.All(BundlePopupInfoList.Instance.list, row => Assert.InRange(row.beforeCoinCount, 1, CoinsIn(row.shopItemId) - 1));
        Assert.All(store.list.Concat<StoreItemInfos.Row>(store.coinList), row => Assert.True(CoinsIn(row.shopItemId) > 0));
        // A price of 0 is allowed for the video row and nowhere else, since any other row would be
        // given away.
        Assert.All(ItemStoreInfoList.Instance.list, row => Assert.Equal(row.isMore3Bubbles, row.price == 0));
        Assert.True(ItemStoreInfoList.Instance[ItemStoreInfoList.More3Bubbles]!.isMore3Bubbles);

        static int CoinsIn(string id) => BrimwellContext.Instance.GetShopItemByID(id)!.GetRewardCount(ItemId.Coin);
    });

    [Fact]
    public void NoOfferIsWorseThanAnotherThatCostsNoMore() => Fresh.Run(_ =>
    {
        // The plain packs are no offers: they are what an offer is held against.
        var bundles = BundlePopupInfoList.Instance.list.Select(row => row.shopItemId);
        ShopItem[] sold =
            [.. Catalogue.Instance.shopItems.Where(item => bundles.Contains(item.id) || ChristmasSteps.IsStep(item.id))];
        string[] goods = [.. GoodsWatch.Boosters, ItemId.Coin, ItemId.InfiniteMinutes];

        // Each pair is tried both ways round. An offer is worse when another at the same or a
        // lower price gives no less of any good, and either more of one or the same for less
        // money. With equal prices and 80 against 120 coins, the rest being equal, the gains run
        // from 0 to 40 and the first is listed. Exact twins at one price pass.
        Assert.Empty(
            from offer in sold
            from other in sold
            where offer != other && other.PriceValue <= offer.PriceValue
            let gains = Array.ConvertAll(goods, item => other.GetRewardCount(item) - offer.GetRewardCount(item))
            where gains.Min() >= 0 && (gains.Max() > 0 || other.PriceValue < offer.PriceValue)
            select $"{offer.id} is worse than {other.id}");
    });

    /// <summary>
    /// Each row names a table, the text to spoil, its replacement and the complaint expected. Most
    /// mistakes cost the row its place. The hint moved to level 13 is different: it is kept and
    /// pushes another hint out, while at level 12 it would clash with rainbow and is dropped.
    /// </summary>
    [Theory]
    [InlineData("Catalogue", "superguide\", \"count\": 1", "superguide\", \"count\": -9", "'bundle1' is left out: -9 of 'superguide'")]
    [InlineData("Catalogue", "superguide\", \"count\"", "superguid\", \"count\"", "'bundle1' is left out: the unknown item")]
    [InlineData("Catalogue", "\"5.99\"", "\"-5.99\"", "'bundle1' is left out: a price of '-5.99'")]
    [InlineData("Catalogue", "\"startCount\": 100", "\"startCount\": -100", "'quibcoin' has a startCount")]
    [InlineData("ItemStoreInfoList", "\"price\": 90", "\"price\": -90", "'rainbow' is left out: a price of -90")]
    [InlineData("ItemTutorialInfoList", "\"levelNumber\": 14", "\"levelNumber\": 12",
        "'fire' is left out: level 12 introduces 'rainbow' already")]
    [InlineData("ItemTutorialInfoList", "\"levelNumber\": 14", "\"levelNumber\": 13",
        "'fire' takes the place of the hint of level 13")]
    [InlineData("BundlePopupInfoList", "\"weekend\"", "\"wekend\"", "'wekend' is left out: the Catalogue has no such shop item")]
    [InlineData("StoreItemInfos", "\"coin1\"", "\"coin0\"", "'coin0' is left out: the Catalogue has no such shop item")]
    public void AMistakeIsNamedWithItsTableAndNeverSold(string table, string good, string bad, string complaint) =>
        Fresh.Run(host =>
        {
            var text = Resources.LoadText(table)!;
            // The first match is the one replaced. If the table no longer contains the text, the
            // index is -1 and Remove throws, so an outdated case fails loudly.
            var place = text.IndexOf(good, StringComparison.Ordinal);
            Resources.Replace(table, text.Remove(place, good.Length).Insert(place, bad));

            Assert.All(Catalogue.Instance.shopItems.SelectMany(item => item.rewards), reward => Assert.True(reward.count > 0));
            Assert.All(ItemStoreInfoList.Instance.list, row => Assert.True(row.price > 0 || row.isMore3Bubbles));
            // Reading the instances is enough to load the remaining tables and have their errors
            // logged.
            _ = (BundlePopupInfoList.Instance, StoreItemInfos.Instance, ItemTutorialInfoList.Instance);
            Assert.Contains($"{table}: {complaint}", host.TakeErrors()[0]);
        });

    [Fact]
    public void AnOfferWithoutItsRowIsDeclinedAndTheLogSaysWhichRow() => Fresh.Run(host =>
    {
        // With an empty table the lookup below finds no row, and Show still has to call back, or
        // its caller would wait forever.
        Resources.Replace("BundlePopupInfoList", "{}");
        BareGame.StartToFirstScene(host);
        BundlePopupHandler.Result? answer = null;

        BundlePopupHandler.Show(BundlePopupInfoList.Instance[DontGiveUp.FirstBundle], result => answer = result);
        host.Until(() => answer != null);

        Assert.Equal(BundlePopupHandler.Result.CLOSE, answer);
        Assert.Contains("BundlePopupInfoList has 0 rows 'dontgiveup1'", host.TakeErrors()[0]);
    });
}

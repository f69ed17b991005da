/*
 * Moves coins in several ways, from purchases to season rewards, and compares the wallet with the
 * Brimwell records each move leaves. The records must add up to the change, and the last one must
 * show the new holding.
 */
namespace Tests;

public class EconomyLogTests
{
    [Fact]
    public void EachWayOfCoinsLeavesRecordsThatAddUpAndShowTheNewHolding() => Fresh.Run(host =>
    {
        host.StartAt(30);
        Wallet.Gain(ItemId.Coin, 1000);
        var events = new EventSpy();
        (string Name, Action Move)[] ways =
        [
            ("boosters", () => BuyInPlay("fire")),
            ("moves", () => BuyInPlay("more5Bubbles")),
            ("founding a team", () => new TessarCustom().AfterCreateMyTeam(default)),
            ("giving a life", () => new TessarCustom().AfterSendHeart()),
            ("delivered coins", new ItemInfo("1", "inventory", ItemId.Coin, "Coins", 7).Gain),
            ("delivered packs", new ItemInfo("2", "shop", "coin1", "Packs", 3).Gain),
            ("a gift of a full pig", () => Payout.Pay(ItemId.PiggyBankControl, 1)),
            ("the pig", () => PiggyBank.Break(40, BrimwellStatus.EARN)),
            ("a season's reward", () => SeasonRewards.Pay([(ItemId.Coin, 10)], "season")),
        ];
        foreach (var (name, move) in ways)
        {
            var before = Wallet.GetItemCount(ItemId.Coin);
            // Empties the spy, so that only the records of this move are counted.
            events.Take();
            move();
            var records = events.Events.Where(e => e.Name == "Brimwell" && e.Fields["v5"] == "coin").Select(e => e.Fields);
            // The amount in v6 has no sign. A "Use" of 35 counts as -35, and any other movement is
            // added.
            var logged = records.Sum(record => int.Parse(record["v6"]) * (record["v2"] == "Use" ? -1 : 1));
            var held = Wallet.GetItemCount(ItemId.Coin);
            // The name is compared with itself only to show which way failed. A way without
            // records yields null and fails.
            Assert.Equal((name, held, $"{held}"), (name, before + logged, records.LastOrDefault()?["v8"]));
        }

        void BuyInPlay(string row)
        {
            var popup = new OpenPopup(host, ItemStorePopupHandler.Name, ItemStoreInfoList.Instance[row]);
            host.Click("BuyItem");
            popup.Result();
        }
    });
}

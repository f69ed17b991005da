namespace Tests;

public class MessageGiftTests
{
    static (int Coins, int Posts, int Minutes) Held =>
        (Wallet.GetItemCount(ItemId.Coin), HeartPostOffice.PostCount, (int)HeartSystem.GetRemainInfiniteTime.TotalMinutes);

    [Fact]
    public void EachGiftIsPaidOnceHoweverOftenItIsOffered() => Fresh.Run(host =>
    {
        host.StartAt(3);
        foreach (var (item, amount, coins, posts, minutes) in new[]
        {
            ("quibcoin", "7", 7, 0, 0),
            ("gamemoney", "7", 7, 0, 0),
            ("freeheart", "3", 0, 3, 0),
            ("heart_infinite_minutes", "60", 0, 0, 60),
            ("gift_push", "5", 35, 0, 30),
            ("gift_pkg", "2", 70, 0, 60),
            ("quibcoin", "0", 0, 0, 0),
            ("quibcoin", "abc", 0, 0, 0),
            ("nothing", "1", 0, 0, 0),
            ("", "1", 0, 0, 0),
            ("quibcoin", "2000000000", MessageGift.MostAmount, 0, 0),
            ("freeheart", "2000000000", 0, HeartPostOffice.MaxPosts - 3, 0),
            ("gift_pkg", "2000000000", 35 * MessageGift.MostAmount, 0, MessageGift.MostMinutes),
        })
        {
            var before = Held;
            for (var alert = 0; alert < 2; alert++)
            {
                ControlCenter.InvokeMessageCallback(
                    new() { idx = item + amount, title = "A+gift", desc = "For%20you", item = item, amount = amount });
                host.Until(() => Director.pushMessages.Count == 0);
            }

            host.Until(() => Screen.Shows("A gift") && Screen.Shows("For you"));
            Assert.Equal(before.Coins, Held.Coins);
            host.Click("OK");
            host.Click("OK");
            host.Until(() => Sight.Dialog == null);
            Assert.Equal((item, before.Coins + coins, before.Posts + posts), (item, Held.Coins, Held.Posts));
            Assert.InRange(Held.Minutes - before.Minutes, minutes - 1, minutes);
        }
    });
}

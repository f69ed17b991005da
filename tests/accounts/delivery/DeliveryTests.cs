using StandIn;

namespace Tests;

public class DeliveryTests
{
    [Fact]
    public void OnlyWhatCanBeGrantedIsOfferedAndClaimed()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            var items = server.Get<ItemService>();
            var bag = BrimwellContext.Instance.shopItems.First(item => item.GetRewardCount(ItemId.Coin) > 0);
            (string Type, string Id, int Count)[] gifts =
            [
                ("shop", bag.id, 3), ("inventory", ItemId.Fire, 2),
                ("pet", "cat", 1), ("shop", "gone", 1), ("inventory", ItemId.Coin, -5),
            ];
            Array.ForEach(gifts, gift => items.Give(AurikHelper.UserId!, gift.Type, gift.Id, "Gift", gift.Count));
            var coins = OnlineDevice.Coins;

            Alerts.Presenter = alert => alert.Answer(false);
            Assert.Equal(DefaultReceiveItemsResult.UserCancelled, device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup()));
            Assert.Equal((5, false), (items.WaitingFor(AurikHelper.UserId!).Length, ScreenLock.IsLock));

            Alerts.Presenter = alert =>
            {
                Assert.Equal("- [shop] Gift : 3\n- [inventory] Gift : 2\n", alert.Message);
                alert.Answer(true);
            };
            ScreenLock.Lock();
            Assert.Equal(DefaultReceiveItemsResult.Success, device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup()));
            Assert.Equal(coins + 3 * bag.GetRewardCount(ItemId.Coin), OnlineDevice.Coins);
            Assert.Equal((3, true), (items.WaitingFor(AurikHelper.UserId!).Length, ScreenLock.IsLock));
            Assert.Equal(4, host.TakeErrors().Count);
        });
    }

    [Fact]
    public void ADeviceThatCannotSaveLeavesTheItemsOnTheServer()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Fire, "Fire", 2);
            Preferences.Close();
            Assert.Equal(DefaultReceiveItemsResult.ReceiveItemFail, device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup()));
            Assert.Single(server.Get<ItemService>().WaitingFor(AurikHelper.UserId!));
        });
    }
}

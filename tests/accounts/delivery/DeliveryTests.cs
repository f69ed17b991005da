/*
 * Claims gifts from a test server with a headless game and compares the wallet with what the
 * server still holds. Some tests call ShowDefaultReceiveItemsPopup directly, others start the game
 * and tap through its dialogs, with StartWithGift or SendGiftToOpenGame placing a gift before or
 * after the first list is answered. Faults have to be set before the call they are meant for:
 * CutBefore loses the request, CutAfter only the answer to a claim that the server has carried
 * out. LoseListAfterClaim then hides the outcome until a test sets Otherwise back to null.
 */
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
            // The bag has to contain coins, as the coin balance is what proves below that a shop
            // gift was paid out.
            var bag = BrimwellContext.Instance.shopItems.First(item => item.GetRewardCount(ItemId.Coin) > 0);
            (string Type, string Id, int Count)[] gifts =
            [
                ("shop", bag.id, 3), ("inventory", ItemId.Fire, 2),
                ("pet", "cat", 1), ("shop", "gone", 1), ("inventory", ItemId.Coin, -5),
            ];
            // Only the first two gifts can be granted. The pet, the unknown shop id and the
            // negative count must be neither shown nor claimed.
            Array.ForEach(gifts, gift => items.Give(AurikHelper.UserId!, gift.Type, gift.Id, "Gift", gift.Count));
            var coins = OnlineDevice.Coins;

            // Refusing the offer comes first, to show that it claims nothing: all five gifts still
            // wait, and the screen lock has been released again.
            Alerts.Presenter = alert => alert.Answer(false);
            Assert.Equal(DefaultReceiveItemsResult.UserCancelled, device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup()));
            Assert.Equal((5, false), (items.WaitingFor(AurikHelper.UserId!).Length, ScreenLock.IsLock));

            Alerts.Presenter = alert =>
            {
                Assert.Equal("- [shop] Gift : 3\n- [inventory] Gift : 2\n", alert.Message);
                alert.Answer(true);
            };
            // The lock is held before the offer this time. The claim must leave it as it was
            // found, so it is still locked afterwards, while the refused offer above ended
            // unlocked.
            ScreenLock.Lock();
            Assert.Equal(DefaultReceiveItemsResult.Success, device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup()));
            // The gift count multiplies the contents of the bag: 3 bags of 100 coins, for example,
            // would pay 300. The gift of -5 coins must not lower the sum.
            Assert.Equal(coins + 3 * bag.GetRewardCount(ItemId.Coin), OnlineDevice.Coins);
            Assert.Equal((3, true), (items.WaitingFor(AurikHelper.UserId!).Length, ScreenLock.IsLock));
            // Three gifts that cannot be granted, met in each of the two offers, make 3 * 2 = 6
            // errors. Taking them also clears them from the host's record.
            Assert.Equal(6, host.TakeErrors().Count);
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
            // With its storage closed the device cannot record what it receives. The claim has to
            // fail before the server lets go of the gift, or the gift would be in neither place.
            Preferences.Close();
            Assert.Equal(DefaultReceiveItemsResult.ReceiveItemFail, device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup()));
            Assert.Single(server.Get<ItemService>().WaitingFor(AurikHelper.UserId!));
        });
    }

    [Fact]
    public void LivesReachThePostAndAGarbledCountSpoilsNeitherTheGameNorTheItemsBehindIt()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            HeartSystem.Init(null);
            var coins = OnlineDevice.Coins;
            // The two huge counts come first on purpose, so that a failure on either of them would
            // show in the hearts and the package that follow.
            foreach (var (type, id, count) in new[]
            {
                ("inventory", ItemId.InfiniteMinutes, int.MaxValue), ("shop", "bundle5", int.MaxValue),
                ("inventory", ItemId.FreeHeart, 3), ("inventory", "gift_pkg", 1),
            })
            {
                server.Get<ItemService>().Give(AurikHelper.UserId!, type, id, "Gift", count);
            }

            Assert.Equal(DefaultReceiveItemsResult.Success, device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup()));
            Assert.Equal(3, HeartPostOffice.PostCount);
            // An uncapped int.MaxValue of minutes would be over a million days, so this range
            // holds only if the count was cut down before it was granted.
            Assert.InRange(HeartSystem.GetRemainInfiniteTime.TotalDays, 36, 37);
            // The bundle is paid SentGift.MostCount times at 3500 coins each. Multiplying 3500 by
            // the count as sent would overflow an int.
            Assert.Equal(coins + 3500 * SentGift.MostCount + 35, OnlineDevice.Coins);
        });
    }

    [Fact]
    public void AnUnansweredClaimOutlastsTheLoginOfAnotherAccount()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            // The stored login is kept as it is, because becoming another device replaces it and
            // the test has to return to the first account later.
            var login = Preferences.GetString(LoginRecord.Key);
            server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Fire, "Fire", 2);
            // The server carries out this claim and only its answer is lost, so the gift is off
            // the server's list while the device has not paid it.
            device.Order("/items/ReceiveMultipleItems", Fault.CutAfter);
            LoseListAfterClaim(server);
            Assert.Equal(DefaultReceiveItemsResult.ReceiveItemFail, device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup()));

            server.Faults.Otherwise = null;
            device.BecomeAnotherDevice();
            // The open claim belongs to the first account. Paying it into the wallet of the
            // account now logged in would give the fire to the wrong player.
            Assert.Equal(0, Wallet.GetItemCount(ItemId.Fire));
            // The first account's record is put back and the login held in memory is dropped with
            // it, so that the restart goes by the stored record.
            Preferences.SetString(LoginRecord.Key, login);
            AurikHelper.Info = null;
            device.Restart();
            device.Restart();
            Assert.Equal(2, Wallet.GetItemCount(ItemId.Fire));
            host.TakeErrors();
        });
    }

    /// <summary>
    /// Its items are in the other device's save if that was quicker, and then come with it. Otherwise they are still owed here.
    /// </summary>
    [Theory]
    [InlineData(SelectDataPopupHandler.Server, false, 70 + 50)]
    [InlineData(SelectDataPopupHandler.Server, true, 70)]
    [InlineData(SelectDataPopupHandler.Device, true, 30 + 50)]
    public void WhatAnUnansweredClaimWasForArrivesOnce(string choice, bool isTakenElsewhere, int coins)
    {
        // With a balance of 30 here, 70 elsewhere and a gift of 50, the server's save gives 70 +
        // 50 = 120 if the gift is not in it and 70 if it is. Keeping the device's save gives 30 +
        // 50 = 80 even though the other device took the gift, because that device's save is then
        // discarded.
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server) { Choice = choice };
            device.SignInUnlessSignedIn();
            OnlineDevice.Coins = 30;
            // The 30 coins must be in the cloud before the other device plays on, so that its 70
            // counts as later progress.
            device.AwaitSaved();
            server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Coin, "Coins", 50);
            // For the other device to take the gift, the claim must not reach the server, hence
            // CutBefore. With CutAfter the server has already handed the gift out, and TakeAll
            // below finds nothing.
            device.Order("/items/ReceiveMultipleItems", isTakenElsewhere ? Fault.CutBefore : Fault.CutAfter);
            LoseListAfterClaim(server);
            Assert.Equal(DefaultReceiveItemsResult.ReceiveItemFail, device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup()));

            server.Faults.Otherwise = null;
            var taken = server.Get<ItemService>().TakeAll(AurikHelper.UserId!);
            // These entries are how a save tells which gifts it contains: one mark for each
            // claimed id, and one for the 50 coins paid. They are passed on only when the other
            // device really took the gift.
            Holding[] notes = [.. taken.Select(item => new Holding($"mark:claimed {item._id}", 1)), new("mark:paid B quibcoin", 50)];
            device.PlayElsewhere(70, isTakenElsewhere ? notes : []);
            device.Restart();
            // The player is asked exactly once which save to keep. A second question would mean
            // that settling the claim had upset the choice.
            Assert.Equal((1, coins), (device.TimesAsked, OnlineDevice.Coins));
            host.TakeErrors();
        });
    }

    /// <summary>
    /// The claim never arrived, and the second device took the gift. That it is gone from the list makes it nobody's: it comes with
    /// the save of whoever has it.
    /// </summary>
    /// <param name="isQuestionClosed">The first knows of the other save, and its player has not chosen yet.</param>
    /// <param name="coinsElsewhere">As many as here when the gift has been spent, and then there is no question.</param>
    [Theory]
    [InlineData(false, 30 + 50)]
    [InlineData(true, 30 + 50)]
    [InlineData(false, 30)]
    public void AGiftThatTheSecondDeviceTookIsNotPaidByTheFirst(bool isQuestionClosed, int coinsElsewhere)
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            device.SignInUnlessSignedIn();
            OnlineDevice.Coins = 30;
            device.AwaitSaved();
            server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Coin, "Coins", 50);
            // The request is lost on its way, so the gift stays on the server for the second
            // device, and the first cannot tell this from a lost answer.
            device.Order("/items/ReceiveMultipleItems", Fault.CutBefore);
            LoseListAfterClaim(server);
            Assert.Equal(DefaultReceiveItemsResult.ReceiveItemFail, device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup()));

            var taken = server.Get<ItemService>().TakeAll(AurikHelper.UserId!);
            // The mark in the second device's save is the evidence that the gift went there. The
            // balance alone cannot show it: in the last case it is 30, the same as here, because
            // the gift has been spent.
            device.PlayElsewhere(coinsElsewhere, [.. taken.Select(item => new Holding($"mark:claimed {item._id}", 1))]);
            server.Faults.Otherwise = null;
            // The restart lets this device meet the other save before the retries begin. Without
            // it the device learns that it was displaced while it is running, which is why
            // TimesDisplaced is 1 below instead of 0.
            if (isQuestionClosed)
            {
                device.Restart();
            }

            // Long enough for all that has failed to be tried again.
            device.Await(Frame.Delay(60));
            // The gift has vanished from the list, which must not be read as proof that this
            // device's claim succeeded. A wrong conclusion would show as 30 + 50 = 80 coins.
            Assert.Equal((30, isQuestionClosed ? 0 : 1), (OnlineDevice.Coins, device.TimesDisplaced));

            // Taking the server's save brings the second device's balance as it stands, 80 or 30.
            // Paying the gift on top of it would give 130 or 80.
            device.Choice = SelectDataPopupHandler.Server;
            device.Restart();
            device.Await(Frame.Delay(60));
            Assert.Equal(coinsElsewhere, OnlineDevice.Coins);
            host.TakeErrors();
        });
    }

    [Fact]
    public void AfterALongAbsenceTheSaveNamesEachOfTheManyGifts()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            device.SignInUnlessSignedIn();
            for (var gift = 0; gift < 40; gift++)
            {
                server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Coin, "Coins", 1);
            }

            // The ids are read before the claim, since claimed gifts leave the server's list and
            // could not be looked up afterwards.
            var waiting = server.Get<ItemService>().WaitingFor(AurikHelper.UserId!);
            Assert.Equal(DefaultReceiveItemsResult.Success, device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup()));
            // One mark is needed for each of the 40 ids. If older marks were dropped to save room,
            // another device could no longer tell that those gifts are in this save.
            Assert.All(waiting, gift => Assert.True(Wallet.GetItemCount($"mark:claimed {gift._id}") > 0));
        });
    }

    [Theory]
    [InlineData(null)]
    [InlineData(Fault.CutBefore)]
    public void ASlowItemServerLeavesTheMapOpenAndItsAnswerInterruptsNoLevel(Fault? onTheWayToTheMap)
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/cloud", "/items");
            // The first list stays unanswered until Release, so the game has to reach a usable map
            // without it.
            var list = server.Faults.Hold("/items/LoadItems");
            host.StartAt(12);
            host.UntilReal(() => list.HasArrived);
            // The gift can only be given now, because the user id it is addressed to comes from
            // the login during the start.
            server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Fire, "Fire", 2);
            Assert.False(ScreenLock.IsLock);
            host.EnterLevel(LevelTool.AllLevels[11]);
            list.Release();
            // The released answer travels in real time, not in game time. The pause and the extra
            // second of play give a wrongly timed offer the chance to appear before the check that
            // there is none.
            host.AwaitReal(Task.Delay(200));
            host.Run(1);
            Assert.Null(Sight.Dialog);

            // In the second case the next request for the list fails as well, and the offer must
            // still come up on the map.
            if (onTheWayToTheMap is { } fault)
            {
                server.Faults.Next("/items/LoadItems", fault);
            }

            host.EnterMap();
            host.UntilReal(() => Screen.Tappable("receive") != null);
            host.Click("receive");
            host.UntilReal(() => Wallet.GetItemCount(ItemId.Fire) == 2);
            host.TakeErrors();
        });
    }

    [Fact]
    public void AGiftThatWaitsForTheMapKeepsNothingElseWaiting()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            SendGiftToOpenGame(host, server);
            host.EnterLevel(LevelTool.AllLevels[11]);
            // The gift cannot be offered during a level. If the sync waited for that offer, this
            // line would never return, because the map is entered only after it.
            host.AwaitReal(CloudStartup.SyncAgain());
            host.EnterMap();
            host.UntilReal(() => Screen.Tappable("receive") != null);
        });
    }

    [Fact]
    public void WhatIsSentToAnOpenWindowIsOfferedToWhoeverReturnsToIt()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            SendGiftToOpenGame(host, server);
            host.SetFocused(false);
            // One second longer than Presence.Patience, so that the absence counts as one. Nothing
            // may open while the window is out of focus.
            host.Run(Presence.Patience.TotalSeconds + 1);
            Assert.Null(Sight.Dialog);
            host.SetFocused(true);
            host.UntilReal(() => Screen.Tappable("receive") != null);

            // A later return finds the same offer open, and its failure is told once. The first belongs to the question itself.
            for (var returns = 0; returns < 2; returns++)
            {
                host.SetPaused(true);
                host.SetPaused(false);
            }

            server.Faults.Next("/items/ReceiveMultipleItems", Fault.CutBefore);
            host.Click("receive");
            host.UntilReal(() => Screen.Shows("No connection"));
            host.Run(1);
            // The one popup left is the failure message, with no second message and no offer
            // behind it.
            Assert.Single(Scene.OpenPopups);
            host.TakeErrors();
        });
    }

    [Fact]
    public void AGiftThatTheOtherDeviceHasTakenIsNoFaultOfTheLine()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            StartWithGift(host, server);
            // The gift disappears while its offer is on the screen. The claim gets through and
            // brings nothing, which has to be told apart from a lost connection.
            server.Get<ItemService>().TakeAll(AurikHelper.UserId!);
            host.Click("receive");
            host.UntilReal(() => Screen.Shows("Your other device has\nreceived this gift."));
            Assert.Equal(0, Wallet.GetItemCount(ItemId.Fire));
        });
    }

    [Fact]
    public void AClaimWithoutAnAnswerSaysSoAndIsMadeUpForInTheSameSitting()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            StartWithGift(host, server);
            server.Faults.Next("/items/ReceiveMultipleItems", Fault.CutAfter);
            LoseListAfterClaim(server);
            host.Click("receive");
            host.UntilReal(() => Screen.Shows("No connection"));
            server.Faults.Otherwise = null;
            // The server has carried out the claim, but the device does not know it and must not
            // pay on a guess.
            Assert.Equal(0, Wallet.GetItemCount(ItemId.Fire));
            host.Click("OK");
            // Once the list can be loaded again, the open claim is settled without a restart. The
            // exact count of 2 also shows that it was not paid twice.
            host.UntilReal(() => Wallet.GetItemCount(ItemId.Fire) == 2);
            host.TakeErrors();
        });
    }

    /// <summary>
    /// Brings the game to an open offer of two fires. The first list is held until the login has
    /// produced a user id to give to; released after that, it already contains the gift.
    /// </summary>
    static void StartWithGift(HeadlessHost host, Server server)
    {
        server.Connect("/accounts", "/cloud", "/items");
        var list = server.Faults.Hold("/items/LoadItems");
        host.StartAt(12);
        host.UntilReal(() => list.HasArrived);
        server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Fire, "Fire", 2);
        list.Release();
        host.UntilReal(() => Screen.Tappable("receive") != null);
    }

    /// <summary>
    /// Waits until the login and the startup work are finished before it gives the fires. The list
    /// loaded at the start therefore lacks them, and only a later look, on entering the map or
    /// returning to the window, can find them.
    /// </summary>
    static void SendGiftToOpenGame(HeadlessHost host, Server server)
    {
        server.Connect("/accounts", "/cloud", "/items");
        host.StartAt(12);
        host.UntilReal(() => AurikHelper.IsReady && CloudStartup.Work.IsCompleted);
        server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Fire, "Fire", 2);
    }

    // Or it would tell at once what came of the claim.
    static void LoseListAfterClaim(Server server) => server.Faults.Otherwise = path =>
        path == "/items/LoadItems" && server.CallsTo("/items/ReceiveMultipleItems").Count > 0 ? Fault.CutBefore : null;
}

using StandIn;

namespace Tests;

// The first computer's window is left open while the player goes on at the second, and then returns to it.
public sealed partial class TwoDevicesTests
{
    /// <summary>
    /// Small enough to stay visible in a sum: 100 coins, a gift of 50 and these make 157, so a
    /// missing or doubled part can be told from the total.
    /// </summary>
    const int WonElsewhere = 7;

    static int Coins => Wallet.GetItemCount(ItemId.Coin);

    /// <param name="isOnScreen">The offer was open when the player left.</param>
    [Theory]
    [InlineData("delivery", false)]
    [InlineData("delivery", true)]
    [InlineData("message", false)]
    public void AGiftIsOfferedWhereThePlayerGoesOn(string source, bool isOnScreen)
    {
        using var folder = new TempFolder();
        var coins = 0;
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 12);
            SignIn(host, choice: null);
            coins = Coins;
            // With the offer on screen, the gift comes first and the account moves on afterwards.
            // Otherwise the account has already moved on when the gift is sent, and the window
            // learns of both on its return.
            if (isOnScreen)
            {
                Send(source);
                host.SetPaused(true);
                host.SetPaused(false);
                host.UntilReal(() => Hurry(host) && Screen.Tappable("receive") != null);
                PlayElsewhere(WonElsewhere);
            }
            else
            {
                host.SetPaused(true);
                PlayElsewhere(WonElsewhere);
                Send(source);
                host.SetPaused(false);
            }

            AwaitEnd(host);
            host.Run(1);
            Assert.False(Screen.Shows("No connection"));
            // AwaitEnd presses the gift's button if it is offered, yet nothing may be credited in
            // this window. The gift has to be left for the next start.
            Assert.Equal(coins, Coins);
            host.Click("QuitGame");
        }, folder.Path);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: null, waits: false);
            // TakeGift only presses buttons and returns false, so the sum alone ends the wait:
            // from 100 coins it is 100 + 7 + 50 = 157. A gift that was lost lets the wait run out.
            host.UntilReal(() => Hurry(host) && (Coins == coins + WonElsewhere + 50 || TakeGift(host)));
        }, folder.Path);
    }

    /// <param name="choice">Without one nothing but the payment has happened here, and there is none to make.</param>
    /// <param name="isAnswerLost">The account's save holds the payment, and this device cannot know.</param>
    [Theory]
    [InlineData("bundle1", null, false)]
    [InlineData("bundle1", null, true)]
    [InlineData("bundle1", "KeepServer", false)]
    [InlineData("bundle1", "KeepDevice", false)]
    [InlineData("message", null, false)]
    public void WhatWasPaidInAWindowLeftBehindComesAlongOnce(string source, string? choice, bool isAnswerLost)
    {
        using var folder = new TempFolder();
        var isBundle = source == "bundle1";
        // What the payment brings: coins, pieces of ItemId.Fire and minutes of endless hearts.
        var (coins, boosters, minutes) = isBundle ? (150, 1, 60) : (50, 0, 0);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 12);
            SignIn(host, choice: null);
            if (isBundle)
            {
                StorePopupHandler.Show();
                Tap(host, $"Buy {source}");
            }
            else
            {
                Send(source);
                host.SetPaused(true);
                host.SetPaused(false);
            }

            var button = isBundle ? "Buy" : "OK";
            host.UntilReal(() => Hurry(host) && Screen.Tappable(button) != null);
            if (isAnswerLost)
            {
                // The upload is carried out but its answer is cut off, so the account holds the
                // payment while this device has to take it for unsent.
                server.Faults.Next("/cloud/UpdateData", Fault.CutAfter);
                host.Click(button);
                var cloud = server.Get<CloudService>();
                // The doubled brace stands for a single one, so the text sought is "250}", a
                // number that closes its object; 2500 would not match. Only after that may the
                // account go on, or the edit would miss the payment.
                host.UntilReal(() => cloud.ObjectsOf(AurikHelper.UserId!)[CloudRecords.WalletKey].Contains($"{100 + coins}}}"));
                PlayElsewhere(WonElsewhere);
            }
            else
            {
                // Here the account goes on before the button is pressed, so the payment is made in
                // a window that is already out of date.
                PlayElsewhere(WonElsewhere);
                host.Click(button);
                AwaitEnd(host);
            }

            Assert.Equal(100 + coins, Coins);
            host.TakeErrors();
            // Something won here that was not paid for sets this save apart from the account's,
            // and so brings up the choice. Without a choice the amount is zero.
            Payout.Pay(ItemId.Rainbow, choice == null ? 0 : 1);
        }, folder.Path);
        // The first start answers the question, if there is one. The second must find the same
        // sums, or the payment was booked twice.
        foreach (var isChosen in (bool[])[false, true])
        {
            Fresh.Run(host =>
            {
                Start(host, nextLevel: null, waits: false);
                if (!isChosen && choice != null)
                {
                    Tap(host, choice);
                    Tap(host, "Confirm");
                }

                Settle(host);
                Assert.True(MirrowenHelper.IsEverythingSaved);
                // For the bundle this is 257, or 250 if the device's save is kept: the coins won
                // elsewhere go with the save that was turned down, the paid ones stay.
                Assert.Equal(100 + coins + (choice == "KeepDevice" ? 0 : WonElsewhere), Coins);
                Assert.Equal(boosters, Wallet.GetItemCount(ItemId.Fire));
                // The last argument is a tolerance of five minutes, as the endless hearts run down
                // while the game is played.
                Assert.Equal(minutes, HeartSystem.GetRemainInfiniteTime.TotalMinutes, 5.0);
            }, folder.Path);
        }
    }

    /// <summary>The calendar pays by itself, and what it pays here would be a second save to choose from.</summary>
    [Fact]
    public void TheNewDayGreetsNobodyWhoseAccountHasGoneOnElsewhere() => Fresh.Run(host =>
    {
        Start(host, nextLevel: 4);
        SignIn(host, choice: null);
        Days.TookGift(day: 1, daysAgo: 0);
        host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
        host.SetPaused(true);
        PlayElsewhere(WonElsewhere);
        // The day turns while the window is paused, so the gift of day 2 is due when the player
        // returns.
        host.Clock.Advance(TimeSpan.FromDays(1));
        // Held before the return, so the window stays without an answer for the eight seconds in
        // which a greeting could appear.
        var late = server.Faults.Hold("/cloud/UpdateData");
        host.SetPaused(false);
        host.UntilReal(() => Hurry(host) && late.HasArrived);
        host.Run(8);
        Assert.Null(Scene.currentPopup);
        late.Release();
        AwaitEnd(host);
        // Day 2 was not taken here and is still to be had where the player goes on.
        Assert.Equal(1, DailyReward.LastGotDay);
    });

    // Until it hears of the other device, this one cannot know what the account holds.
    static void AwaitEnd(HeadlessHost host) => host.UntilReal(() =>
    {
        host.Step(10);
        return Screen.Tappable("QuitGame") != null || TakeGift(host);
    });

    /// <summary>
    /// A delivery is addressed to the signed-in player, so SignIn has to come first; a message
    /// names no player. Both bring 50 coins.
    /// </summary>
    void Send(string source)
    {
        if (source == "delivery")
        {
            server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Coin, "Coins", 50);
        }
        else
        {
            server.Get<ControlService>().Send("A gift", "For you", "inventory", ItemId.Coin, "50");
        }
    }

    /// <returns>False, for a condition that waits for something else.</returns>
    static bool TakeGift(HeadlessHost host)
    {
        string[] buttons = ["receive", "OK"];
        // One button at most is pressed per call, and none once "QuitGame" can be tapped, so the
        // end stays on screen for AwaitEnd to see.
        if (Screen.Tappable("QuitGame") == null && Array.Find(buttons, name => Screen.Tappable(name) != null) is { } button)
        {
            host.Click(button);
        }

        return false;
    }

    /// <summary>
    /// Needs a signed-in player whose wallet has been uploaded. The coins are added to the entry
    /// that is there; a wallet without a coin entry would gain nothing.
    /// </summary>
    void PlayElsewhere(int coins) => server.Get<CloudService>().Edit(AurikHelper.UserId!, objects =>
    {
        var holdings = CloudRecords.Parse<Holding[]>(objects[CloudRecords.WalletKey]);
        objects[CloudRecords.WalletKey] = new UserWalletData(
            [.. holdings.Select(item => item.id == ItemId.Coin ? item with { count = item.count + coins } : item)]).ToJsonStr();

        // Each upload brings its own time.
        var game = CloudRecords.Parse<UserGameData>(objects[CloudRecords.GameKey]);
        game.lastSyncTime = game.lastSyncUtc = game.lastSyncOrigin = "";
        objects[CloudRecords.GameKey] = game.ToJsonStr();
    });
}

/*
 * Checks that messages from the control service appear as dialogs on the map, once each, and pay
 * what they hold. One test sends a table of messages through a test server and compares the
 * player's holdings before and after each OK. The others hand a message straight to ControlCenter
 * at a bad moment and expect the dialog to wait.
 */
using StandIn;

namespace Tests;

public class MessageGiftTests
{
    /// <summary>The text before the message's own says what it must pay.</summary>
    static readonly (string Title, string Source, string Item, string Amount, int Coins, int Posts, int Minutes)[] Messages =
    [
        ("Notice", "", "", "", 0, 0, 0),
        ("Coins", "inventory", "quibcoin", "7", 7, 0, 0),
        ("Money", "shop", "gamemoney", "7", 7, 0, 0),
        ("Bundle", "shop", "gift", "2", 70, 0, 60),
        ("Package", "", "gift_pkg", "2", 70, 0, 60),
        ("Push", "", "gift_push", "5", 35, 0, 30),
        ("Lives", "", "freeheart", "3", 0, 3, 0),
        ("Minutes", "", "heart_infinite_minutes", "60", 0, 0, 60),
        ("Unknown", "", "unicorn", "1", 0, 0, 0),
        ("Nowhere", "attic", "quibcoin", "1", 0, 0, 0),
        ("Garbled", "", "quibcoin", "abc", 0, 0, 0),
    ];

    static (int Coins, int Posts, int Minutes) Held =>
        (Wallet.GetItemCount(ItemId.Coin), HeartPostOffice.PostCount, (int)HeartSystem.GetRemainInfiniteTime.TotalMinutes);

    [Fact]
    public void EachMessageIsShownOnceAndPaysWhatItHolds()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        // In the table, two gifts pay 2 * 35 = 70 coins and 2 * 30 = 60 minutes, but a push with
        // amount 5 pays a single gift of 35 and 30.
        foreach (var message in Messages)
        {
            server.Get<ControlService>().Send(message.Title, "For you & me", message.Source, message.Item, message.Amount);
        }

        // Both starts share the server and the folder. The second must show no dialog and log no
        // error, which proves that messages are remembered as seen.
        for (var start = 0; start < 2; start++)
        {
            Fresh.Run(host =>
            {
                server.Connect("/control");
                host.StartAt(3);
                Fetch(host);
                foreach (var (title, _, _, _, coins, posts, minutes) in start == 0 ? Messages : [])
                {
                    host.Until(() => Screen.Shows(title) && Screen.Shows("For you & me"));
                    // Fetching again while the dialog is open must not bring the same message
                    // twice.
                    Fetch(host);
                    var before = Held;
                    host.Click("OK");
                    host.Until(() => !Screen.Shows(title));
                    Assert.Equal((title, before.Coins + coins, before.Posts + posts), (title, Held.Coins, Held.Posts));
                    // Time runs on and Held cuts off part minutes, so a gift of 60 may show as 59.
                    Assert.InRange(Held.Minutes - before.Minutes, minutes - 1, minutes);
                }

                Fetch(host);
                host.Run(2);
                Assert.Null(Sight.Dialog);
                Assert.Equal(start == 0 ? 3 : 0, host.TakeErrors().Count);
            }, folder.Path);
        }
    }

    [Fact]
    public void WhatArrivesDuringTheTitleWaitsForTheMap() => Fresh.Run(host =>
    {
        // Subscribed before StartAt, so that the message arrives while the game is still starting.
        Platform.OnCompleteInitialize += progress =>
        {
            ControlCenter.InvokeMessageCallback(new() { idx = "1", title = "Early", desc = "For you" });
            return StartupSteps.Done(progress);
        };
        host.StartAt(3);
        Assert.Null(Sight.Dialog);
        host.Until(() => Screen.Shows("Early"));
    });

    [Fact]
    public void WhatArrivesInThePanelsWaitsForTheMap() => Fresh.Run(host =>
    {
        host.StartAt(30);
        host.Click(nameof(LeaderboardBadge));
        host.Until(() => Director.AnySocialCanvasActive);
        ControlCenter.InvokeMessageCallback(new() { idx = "1", title = "Hello", desc = "For you" });
        host.Run(2);
        Assert.Null(Sight.Dialog);
        host.Escape();
        host.Until(() => Screen.Shows("Hello"));
    });

    /// <summary>The player minimises the game and returns.</summary>
    static void Fetch(HeadlessHost host)
    {
        // A download already running has to end first, so that the pause and return can start a
        // new one.
        host.UntilReal(() => !ControlCenter.isDataDownLoading);
        host.SetPaused(true);
        host.SetPaused(false);
        host.UntilReal(() => !ControlCenter.isDataDownLoading);
        host.Run(1.5f);
    }
}

namespace Tests;

// The player is at the one computer this evening and at the other the next. Only one of them ever goes on, so nothing is asked.
public sealed partial class TwoDevicesTests
{
    /// <summary>Both have just begun, so nothing was asked when the second signed in either.</summary>
    [Fact]
    public void TwoNewComputersWithOneNameAreOneAccount()
    {
        using TempFolder first = new(), second = new();
        string[] folders = [first.Path, second.Path];
        foreach (var folder in folders)
        {
            Fresh.Run(
                host =>
                {
                    Start(host, nextLevel: 4);
                    SignIn(host, choice: null);
                },
                folder);
        }

        var coins = 100;
        foreach (var folder in (string[])[.. folders, .. folders])
        {
            Fresh.Run(host => coins = WinAnEvening(host, coins), folder);
        }
    }

    /// <summary>The calendar's is owed in the account too, and a video's only on the computer that was left.</summary>
    [Theory]
    [InlineData(ItemId.SuperGuide)]
    [InlineData(ItemId.Fire)]
    public void AGiftOverWhichTheWindowClosedIsPaidOnceAndIsNoOtherSave(string gift)
    {
        using TempFolder first = new(), second = new();
        var coins = 0;
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            Days.TookGift(day: 1, daysAgo: 1);
            SignIn(host, choice: null);
        }, first.Path);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 12);
            SignIn(host, "KeepServer");
        }, second.Path);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: null, waits: false);
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
            if (gift == ItemId.SuperGuide)
            {
                host.UntilPopup(RewardBoxPopupHandler.Name);
            }
            else
            {
                PlayGift.Keep(gift);
            }

            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
            coins = Coins;
        }, first.Path);
        foreach (var folder in (string[])[second.Path, first.Path, second.Path])
        {
            Fresh.Run(host => coins = WinAnEvening(host, coins), folder);
        }

        Fresh.Run(host =>
        {
            WinAnEvening(host, coins);
            Assert.Equal(1, Wallet.GetItemCount(gift));
        }, first.Path);
    }

    /// <summary>The calendar pays by itself. Before the account is heard of, that would be another save, and a question.</summary>
    /// <param name="answerSeconds">The title outlasts the short ones, so that the map need not change before the player.</param>
    /// <param name="onTheMap">What the map shows first of the coins that were won elsewhere.</param>
    /// <param name="atTheGreeting">On a dead line the player is greeted all the same.</param>
    [Theory]
    [InlineData(0.3, WonElsewhere, WonElsewhere)]
    [InlineData(3, 0, WonElsewhere)]
    [InlineData(SlowLine.Never, 0, 0)]
    public void TheMapGreetsThePlayerWithWhatWasWonElsewhere(double answerSeconds, int onTheMap, int atTheGreeting)
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            Days.TookGift(day: 1, daysAgo: 1);
            SignIn(host, choice: null);
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
            PlayElsewhere(WonElsewhere);
        }, folder.Path);
        Fresh.Run(host =>
        {
            server.Connect(timeOutSec: 15);
            _ = new SlowLine(server) { Seconds = answerSeconds };
            host.Start(new QuibBloomGame());
            host.Until(() => Scene.currentScene != null);
            Assert.Equal(100 + onTheMap, Coins);
            host.UntilPopup(DailyPopupHandler.Name);
            Assert.Equal(100 + atTheGreeting, Coins);
        }, folder.Path);
    }

    int WinAnEvening(HeadlessHost host, int coins)
    {
        Start(host, nextLevel: null, waits: false);
        host.UntilReal(() => Hurry(host) && (MirrowenHelper.IsEverythingSaved || Scene.IsPopupOpen(SelectDataPopupHandler.Name)));
        Assert.False(Scene.IsPopupOpen(SelectDataPopupHandler.Name));
        Settle(host);
        Assert.Equal(coins, Coins);
        Payout.Pay(ItemId.Coin, WonElsewhere);
        host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
        return Coins;
    }
}

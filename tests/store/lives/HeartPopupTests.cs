/*
 * Drives the popup that sells or gives lives, and the post popup whose gifts are lives, by
 * clicking their buttons in a headless game. Open prepares the wallet and the lives first and then
 * opens the popup, and the tests compare the popup's result with HeartSystem, Wallet and
 * HeartPostOffice. Those three are static state, so a test body runs inside Fresh.Run and sets
 * what it depends on. Time passes through HeartSystemTests.Pass, which moves the clock and then
 * runs frames.
 */
using Zintra.Promotion;

namespace Tests;

public class HeartPopupTests
{
    /// <summary>
    /// Gains the difference to the wanted balance, which is negative when the wallet holds more, so
    /// coins is the exact amount afterwards. The lives are set before the popup exists, so it opens
    /// on them.
    /// </summary>
    static OpenPopup Open(HeadlessHost host, int lives, int coins = 100, string name = "HeartPopup")
    {
        BareGame.StartToFirstScene(host);
        Wallet.Gain(ItemId.Coin, coins - Wallet.GetItemCount(ItemId.Coin));
        HeartSystem.CurrentCount = lives;
        return new(host, name);
    }

    /// <summary>
    /// One life of five leaves four missing, shown as 36, or 9 coins a life. Half an hour later
    /// three are missing, so the 27 coins just suffice and none remain. A price fixed at opening
    /// would fail here.
    /// </summary>
    [Fact]
    public void ARefillCostsWhatIsMissingAtThatMoment() => Fresh.Run(host =>
    {
        var popup = Open(host, lives: 1, coins: 27);
        Assert.True(Screen.Shows("36"));
        HeartSystemTests.Pass(host, HeartSystem.GainMinutes);
        Assert.False(Screen.Shows("36"));
        host.Click("Refill");
        Assert.Equal(HeartPopupHandler.Result.BUY, popup.Result());
        Assert.Equal((5, 0), (HeartSystem.CurrentCount, Wallet.GetItemCount(ItemId.Coin)));
    });

    /// <summary>
    /// Three missing lives cost 27, so 26 is one coin short. Closing the store must return to the
    /// same open popup with nothing taken.
    /// </summary>
    [Fact]
    public void TooFewCoinsLeadToTheStore() => Fresh.Run(host =>
    {
        var popup = Open(host, lives: 2, coins: 26);
        host.Click("Refill");
        Assert.True(Scene.IsPopupOpen("StorePopup"));
        host.Click("Close");
        host.Run(1);
        Assert.Equal((true, 2, 26), (popup.IsOpen, HeartSystem.CurrentCount, Wallet.GetItemCount(ItemId.Coin)));
    });

    [Theory]
    [InlineData("OK", HeartPopupHandler.Result.BUY)]
    [InlineData("Close", HeartPopupHandler.Result.CLOSE)]
    public void OnceTheLivesHaveFilledUpNothingIsSoldAndOkGoesOn(string button, HeartPopupHandler.Result result) =>
        Fresh.Run(host =>
        {
            var popup = Open(host, lives: 0, coins: 0);
            host.Click("Refill");
            host.Click("Buy bundle1");
            host.Click("Buy");
            host.Click("Close");
            host.Until(() => Scene.currentPopup?.Name == "HeartPopup" && Scene.IsSettled);
            // The ?? falls through to the second button, so the assertion holds only when neither
            // can be tapped.
            Assert.Null(Screen.Tappable("Refill") ?? Screen.Tappable("Video"));
            host.Click(button);
            Assert.Equal(result, popup.Result());
        });

    /// <summary>
    /// OK cannot be tapped at zero lives. Once time has brought one, it ends the popup with BUY,
    /// the same result as a purchase.
    /// </summary>
    [Fact]
    public void WhoeverCameForALifeGoesOnWithTheOneThatTimeHasBrought() => Fresh.Run(host =>
    {
        var popup = Open(host, lives: 0);
        Assert.Null(Screen.Tappable("OK"));
        HeartSystemTests.Pass(host, HeartSystem.GainMinutes);
        host.Click("OK");
        Assert.Equal((HeartPopupHandler.Result.BUY, 1), (popup.Result(), HeartSystem.CurrentCount));
    });

    [Fact]
    public void AVideoGivesOneLife() => Fresh.Run(host =>
    {
        var popup = Open(host, lives: 0);
        host.Click("Video");
        host.Click(VideoCard.CloseName);
        Assert.Equal((HeartPopupHandler.Result.BUY, 1), (popup.Result(), HeartSystem.CurrentCount));
    });

    /// <summary>
    /// The first video brings the life and the second the booster, so one life is left. The button
    /// counts levels from one and levelNumber from zero, hence 22 and 21. The failure in the streak
    /// is what makes the booster be offered.
    /// </summary>
    [Fact]
    public void TwoVideosTakeAPlayerWithoutLivesFromTheMapIntoALevelWithABooster() => Fresh.Run(host =>
    {
        host.StartAt(23);
        host.Run(3);
        Scene.CloseAllPopups();
        HeartSystem.CurrentCount = 0;
        FreeBooster.Instance.FailCountInStreak = 1;
        foreach (var button in (string[])["Level 22", "Play", "Video", "Collect", "Watch", "Collect"])
        {
            host.Click(button);
        }

        host.UntilPopup("RewardItemPopup");
        host.UntilAiming();
        Assert.Equal((21, 1), (PlaySceneHandler.Current!.puzzleCtrl.Level!.levelNumber, HeartSystem.CurrentCount));
    });

    [Fact]
    public void WithoutAConnectionTheVideoIsNotTried() => Fresh.Run(host =>
    {
        var popup = Open(host, lives: 0);
        // The scripted video would complete if it were started, so a count still at zero shows
        // that it was not.
        ScriptedVideo.Use(Video.Result.COMPLETE_SHOW, isReachable: false);
        host.Click("Video");
        Assert.True(Scene.IsPopupOpen("AlertPopup"));
        host.Click("Close");
        host.Run(2);
        Assert.Equal((true, 0, null), (popup.IsOpen, HeartSystem.CurrentCount, Screen.Tappable("Video")));
    });

    [Fact]
    public void AGiftMovesBeforeItFliesAndWaitsWhileTheLivesAreFull() => Fresh.Run(host =>
    {
        HeartPostOffice.Add(3);
        Open(host, lives: 4, name: "HeartPostPopup");
        host.Click("Get");
        Assert.Equal((5, 2), (HeartSystem.CurrentCount, HeartPostOffice.PostCount));
        // The state has changed already, while the display does not yet say MAX.
        Assert.False(Screen.Shows("MAX"));

        // With five lives the second gift stays in the post and the lives popup opens instead.
        // Gifts added meanwhile still get their rows: 2 + 2 = 4.
        host.Click("Get");
        Assert.True(Scene.IsPopupOpen("HeartPopup"));
        Assert.Equal((2, 2), (HeartPostOffice.PostCount, World.Root.GetAll<HeartPostRow>().Count()));
        HeartPostOffice.Add(2);
        Assert.Equal(4, World.Root.GetAll<HeartPostRow>().Count());
    });

    [Fact]
    public void ThePostsRowsAreCappedAndDoNotPileUp() => Fresh.Run(host =>
    {
        HeartPostOffice.Add(int.MaxValue);
        Open(host, lives: 1, name: "HeartPostPopup");
        // Leaving the scene with the popup open and opening it again would show twice the rows if
        // the old ones stayed.
        Scene.ChangeTo("WorldScene");
        host.Until(() => Scene.IsSettled && Scene.currentPopup == null);
        _ = new OpenPopup(host, "HeartPostPopup");
        Assert.Equal(HeartPostOffice.MaxPosts, World.Root.GetAll<HeartPostRow>().Count());
    });
}

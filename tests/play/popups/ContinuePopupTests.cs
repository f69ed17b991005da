/*
 * Plays the popup that sells five more moves after a lost level and checks its outcomes: bought,
 * given up, timed out or earned by a video. Nearly all tests run inside Fresh.Run, open the popup
 * on a started game, act through clicks, keys and simulated seconds, and then compare
 * OpenPopup.Result with the screen and the wallet. The countdown starts at 10, so the seconds
 * given to host.Run are measured against it, and changing one can turn a purchase into a STOP. The
 * theory about the warning needs no host, since it builds RunStakes directly.
 */
using Zintra.Promotion;
using static QuibBloom.ContinuePopupHandler;

namespace Tests;

public class ContinuePopupTests
{
    /// <summary>
    /// The wallet starts with 100 coins, so the four prices leave 100, 65, 30 and 0. The last row
    /// also shows that a price equal to the whole balance can be paid.
    /// </summary>
    [Theory]
    [InlineData("TRY_FIRST", 0, 0, 0)]
    [InlineData("TRY_1", 35, 0, 0)]
    [InlineData("TRY_2", 70, 1, 0)]
    [InlineData("TRY_3_OR_MORE", 100, 1, 1)]
    public void PlayingOnCostsItsPriceOnceAndIsSaved(string tryKind, int price, int fire, int lightning)
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            var popup = Open(host, Enum.Parse<TryKind>(tryKind));
            Assert.Equal(100, Wallet.GetItemCount(ItemId.Coin));
            var button = Screen.Tappable("Play on")!;
            Assert.Contains(price == 0 ? "Free" : $"{price}", button.GetAll<Label>().Select(label => label.Text));
            // Both clicks go to the button found before the purchase. If the second one paid
            // again, TRY_1 would leave 30 coins instead of 65 in the run below.
            host.Click(button);
            host.Click(button);
            Assert.Equal(RESULT.ADD_FIVE_MOVE, popup.Result());
        }, folder.Path);
        // Starts again on the same folder, so the coins, the items and the day of the purchase
        // have to come from what the first run stored.
        Fresh.Run(host =>
        {
            BareGame.StartToFirstScene(host);
            string[] items = [ItemId.Coin, ItemId.Fire, ItemId.Lightning];
            Assert.Equal([100 - price, fire, lightning], items.Select(Wallet.GetItemCount));
            // The free first try spends no coins, so it must not count as a continue paid for
            // today.
            Assert.Equal(price > 0, HasContinueWithCoinToday);
        }, folder.Path);
    }

    [Fact]
    public void TheClockRunsOnThroughTheWarningAndIgnoresTheBackKey() => Fresh.Run(host =>
    {
        var popup = Open(host, TryKind.TRY_1);
        Assert.Contains("10", Screen.Texts);
        // The back key must neither close the popup nor bring up the warning; three seconds later
        // the clock simply shows 10 - 3 = 7.
        host.Escape();
        host.Run(3);
        Assert.Contains("7", Screen.Texts);
        Assert.False(Screen.Shows("Give up?"));

        host.Click("Close");
        // With the 3 seconds above this makes 9.3 of 10, so the warning is still open. The next
        // 0.7 reach the end, and a warning left unanswered counts as giving up.
        host.Run(6.3);
        Assert.True(Screen.Shows("Give up?") && popup.IsOpen);
        host.Run(0.7);
        Assert.False(popup.IsOpen);
        Assert.Equal(RESULT.STOP, popup.Result());
    });

    [Fact]
    public void ADoubleClickOnlyWarnsTheNextCloseGivesUpAndTheNextOpeningStartsOver() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        // The second round opens the popup anew in the same game: its clock must be back at 10,
        // and the warning from the first round must be gone.
        for (var opening = 0; opening < 2; opening++)
        {
            var popup = new OpenPopup(host, "ContinuePopup", new Param { tryKind = TryKind.TRY_1 });
            Assert.True(Screen.Shows("5 more moves") && Screen.Texts.Contains("10") && !Screen.Shows("Give up?"));
            // A fixed point keeps the second click on the spot of the first, whatever the warning
            // does to the layout.
            var close = Screen.Tappable("Close")!.WorldBounds.Center;
            host.Click(close);
            // A second click after only 0.3 seconds must not confirm the warning. After another
            // 1.5 seconds a single close does.
            host.Run(0.3);
            host.Click(close);
            host.Run(1.5);
            Assert.True(popup.IsOpen);
            host.Click("Close");
            host.Run(0.3);
            Assert.False(popup.IsOpen);
            Assert.Equal(RESULT.STOP, popup.Result());
        }
    });

    [Fact]
    public void APurchaseInTheLastMomentStillCounts() => Fresh.Run(host =>
    {
        var popup = Open(host, TryKind.TRY_1);
        // Leaves half a second on the clock, so the purchase has to win over a countdown that ends
        // right after it.
        host.Run(9.5);
        host.Click("Play on");
        Assert.Equal(RESULT.ADD_FIVE_MOVE, popup.Result());
        Assert.Equal(65, Wallet.GetItemCount(ItemId.Coin));
    });

    [Fact]
    public void TheClockWaitsWhileThePlayerFetchesCoins() => Fresh.Run(host =>
    {
        var popup = Open(host, TryKind.TRY_3_OR_MORE);
        // One coin less leaves 99 against a price of 100, so the click below opens the store
        // instead of paying.
        Wallet.Use(ItemId.Coin, 1);
        host.Click("Play on");
        // Three times the countdown passes in the store, and the popup must still be there beneath
        // it.
        host.Run(30);
        Assert.Equal(["ContinuePopup", "StorePopup"], Scene.OpenPopups);

        // 99 + 401 = 500, the balance that the popup must show once the store is closed.
        Wallet.Gain(ItemId.Coin, 401);
        host.Escape();
        host.UntilPopup("ContinuePopup");
        host.Run(5);
        Assert.Contains("500", Screen.Texts);
        host.Click("Play on");
        Assert.Equal(RESULT.ADD_FIVE_MOVE, popup.Result());
    });

    /// <summary>
    /// In each row 2.5 seconds run before the disturbance and 5 after it. That is 7.5 of 10, so the
    /// popup must still be open; 3 more make 10.5 and end it. The 60 seconds in between must not
    /// count.
    /// </summary>
    [Theory]
    [InlineData("another window")]
    [InlineData("a window over it")]
    [InlineData("a message")]
    [InlineData("a lock")]
    public void TheClockWaitsWhileThePlayerCannotAnswer(string reason) => Fresh.Run(host =>
    {
        var popup = Open(host, TryKind.TRY_1);
        host.Run(2.5);
        Disturb(true);
        host.Run(60);
        Disturb(false);
        host.Run(5);
        Assert.True(popup.IsOpen);
        host.Run(3);
        Assert.Equal(RESULT.STOP, popup.Result());

        // True brings the reason about and false takes it away again. The cases guarded by "when
        // isOn" have to stand before the ones that undo them, and the default case releases the
        // lock.
        void Disturb(bool isOn)
        {
            switch (reason)
            {
                case "another window":
                    host.SetFocused(!isOn);
                    break;
                case "a window over it":
                    host.SetCovered(isOn);
                    break;
                case "a message" when isOn:
                    NativeInterface.ShowAlert("Not saved", "The disk is full.", "OK", _ => { });
                    break;
                case "a message":
                    host.Click("OK");
                    break;
                case "a lock" when isOn:
                    ScreenLock.Lock();
                    break;
                default:
                    ScreenLock.Unlock();
                    break;
            }
        }
    });

    [Fact]
    public void CoinsThatComeLateAreCountedAtOnce() => Fresh.Run(host =>
    {
        _ = Open(host, TryKind.TRY_1);
        Wallet.Gain(ItemId.Coin, 150);
        host.Run(0.5);
        Assert.Contains("250", Screen.Texts);
    });

    /// <summary>
    /// Only the first row meets all the conditions; each other row changes a single one, so a
    /// failure points at the condition that broke.
    /// </summary>
    [Theory]
    [InlineData("TRY_1", "", true)]
    [InlineData("TRY_FIRST", "", false)]
    [InlineData("TRY_2", "", false)]
    [InlineData("TRY_1", "disabled", false)]
    [InlineData("TRY_1", "payer", false)]
    [InlineData("TRY_1", "paid today", false)]
    [InlineData("TRY_1", "early level", false)]
    public void TheVideoIsOfferedOnlyForAFirstPaidTry(string tryKind, string obstacle, bool isOffered) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        ContinueVideoGuide.OnLevelStartWithoutContinue(obstacle == "early level" ? 3 : 30);
        Platform.TotalPurchaseCount = obstacle == "payer" ? 1 : 0;
        // Yesterday's date lets the video through and today's blocks it, so a continue paid for on
        // an earlier day is no obstacle.
        var paidOn = DeviceTimeController.Instance.Today.AddDays(obstacle == "paid today" ? 0 : -1);
        Preferences.SetString(ContinueWithCoinTodayKey, $"{paidOn:yyyy-MM-dd}");
        _ = new OpenPopup(host, "ContinuePopup", new Param(false, false, Enum.Parse<TryKind>(tryKind), obstacle == "disabled"));
        Assert.Equal(isOffered, Screen.Tappable("ContinueVideo") != null);
    });

    [Fact]
    public void AWatchedVideoGivesThreeMovesHoweverLongItTook() => Fresh.Run(host =>
    {
        // Level 30 is late enough for the video to be offered, as the theory above shows with 3 as
        // the early one.
        ContinueVideoGuide.OnLevelStartWithoutContinue(30);
        var popup = Open(host, TryKind.TRY_1);
        host.Click("ContinueVideo");
        // Twice the countdown passes during the video, and the answer must still be the three
        // moves and not STOP.
        host.Run(20);
        host.Click(VideoCard.CloseName);
        Assert.Equal(RESULT.ADD_THREE_MOVE, popup.Result());
    });

    /// <summary>
    /// In the last row the video itself would succeed, so its alert can come only from isReachable
    /// being false.
    /// </summary>
    [Theory]
    [InlineData(null, true, "LoadFail")]
    [InlineData("LOAD_TIMEOUT", true, "LoadFail")]
    [InlineData("SHOW_FAILED", true, "ShowFail")]
    [InlineData("COMPLETE_SHOW", false, "RequestFail")]
    public void AFailedVideoIsExplainedAndTheClockGoesOn(string? result, bool isReachable, string alert) => Fresh.Run(host =>
    {
        ContinueVideoGuide.OnLevelStartWithoutContinue(30);
        var popup = Open(host, TryKind.TRY_1);
        ScriptedVideo.Use(result == null ? null : Enum.Parse<Video.Result>(result), isReachable);
        host.Click("ContinueVideo");
        // Longer than the whole countdown, so the clock has to wait until the alert is answered.
        host.Run(15);
        Assert.True(Screen.Shows(AlertPopupInfoList.Instance[alert]!.title));

        host.Click("OK");
        // Play on is still there after these 8 seconds, so the STOP below comes from the clock
        // running out and not from the failed video.
        host.Run(8);
        Assert.NotNull(Screen.Tappable("Play on"));
        Assert.Equal(RESULT.STOP, popup.Result());
    });

    /// <summary>
    /// QuestStored is always 10. With 5 more got, a target of 20 is still open and only the "5" is
    /// lost, while a target of 15 would be met and is shown as "15/15". Nothing got, no quest or no
    /// season gives null, even if a count is passed in.
    /// </summary>
    [Theory]
    [InlineData(true, 0, null, 5, false, 9, null, null, "a life\nif")]
    [InlineData(true, 0, 20, 0, true, 0, null, null, "a life\nif")]
    [InlineData(true, 0, 20, 5, false, 9, "5", null, "a life and\neverything")]
    [InlineData(true, 0, 20, 5, true, 9, "5", "9", "a life and\neverything")]
    [InlineData(true, 0, 15, 5, true, 9, "15/15", null, "today's quest")]
    [InlineData(false, 0, 20, 0, true, 9, null, "9", "your progress\nin this level")]
    [InlineData(true, 1, null, 0, false, 0, null, null, "a life and the level won")]
    [InlineData(true, 8, null, 0, false, 0, null, null, "a life and all 8 levels")]
    [InlineData(false, 8, null, 0, false, 0, null, null, "lose\nall 8 levels")]
    public void TheWarningNamesWhatIsLost(
        bool hasLife, int wonLevels, int? target, int got, bool inSeason, int seasonGot,
        string? questLoss, string? seasonLoss, string warning)
    {
        var stakes = new RunStakes(hasLife, wonLevels)
        {
            Quest = target is { } count ? new DailyQuest { missionCount = count } : null,
            QuestStored = 10,
            QuestGot = got,
            Season = inSeason ? new SeasonPassInfo() : null,
            SeasonGot = seasonGot,
        };
        Assert.Equal((questLoss, seasonLoss), (stakes.QuestLoss, stakes.SeasonLoss));
        // Only a part of the warning is compared, but with its line breaks, so moving a break in
        // the text fails here too.
        Assert.Contains(warning, stakes.Warning);
    }

    /// <summary>
    /// The game must have reached its first scene before the popup can be shown. Only tryKind is
    /// set here; tests that need other parameters create the OpenPopup themselves.
    /// </summary>
    static OpenPopup Open(HeadlessHost host, TryKind tryKind)
    {
        BareGame.StartToFirstScene(host);
        return new OpenPopup(host, "ContinuePopup", new Param { tryKind = tryKind });
    }
}

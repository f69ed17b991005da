/*
 * Plays the daily gift calendar through its popup while the test moves the clock. Days.TookGift or
 * old preference keys set up an earlier claim, the clock is moved before or after the popup opens,
 * and buttons are clicked by caption. The tests then compare the last day claimed with what the
 * player holds. One test starts the game several times on the same folder, to follow a gift that
 * was still unpaid when the game ended.
 */
namespace Tests;

public class CalendarTests
{
    [Fact]
    public void AWeekOfVisitsPaysEachGiftOnceAndThenOpensQuestAndWheel() => Fresh.Run(host =>
    {
        DailyReward.ResetAndStart();
        host.StartAt(53);
        foreach (var gift in DailyRewardSetting.Instance.list)
        {
            // Wheel and quest stay shut as long as a gift of the week is unclaimed.
            Assert.False(DailySpin.IsAvailable() || DailyQuestEvent.IsAvailable());
            var before = Holding(gift.itemId);
            host.Click("Claim");
            Assert.Equal((gift.day, before + gift.count), (DailyReward.LastGotDay, Holding(gift.itemId)));
            host.Click("OK");
            // The popup has to be gone before the map is entered again, or the check for a second
            // opening would find the old one.
            host.Until(() => Scene.currentPopup == null);
            host.EnterMap();
            host.Run(2);
            Assert.False(Scene.IsPopupOpen("DailyPopup") || DailyReward.IsExpired);
            // Entering the map on the next day opens the calendar for the next turn of the loop.
            host.Clock.Advance(TimeSpan.FromDays(1));
            host.EnterMap();
        }

        Assert.True(DailySpin.IsAvailable() && DailyQuestEvent.IsAvailable() && !DailyReward.IsPopupTiming);
    });

    [Fact]
    public void TheCalendarGreetsOnlyOnceTheTitleHasGone() => Fresh.Run(host =>
    {
        LevelTool.SetClearedUntil(LevelTool.AllLevels[52]);
        Platform.IsTOSAgreed = true;
        DailyReward.ResetAndStart();
        host.Start(new QuibBloomGame());
        host.Until(() => Scene.IsPopupOpen(DailyPopupHandler.Name));

        // Until returns as soon as the popup is open, so this catches a calendar that opens over
        // the title.
        Assert.False(LoadingScene.IsShown);
    });

    [Fact]
    public void AMissedDayWaitsForAChoice() => Fresh.Run(host =>
    {
        host.StartAt(5);
        foreach (var (choice, day) in new[] { ("Go on day4", 4), ("Restart", 1) })
        {
            // Gift 3 was taken two days ago, so yesterday's gift 4 was missed.
            Days.TookGift(3, daysAgo: 2);
            var calendar = new OpenPopup(host, "DailyPopup");
            host.Run(3);
            // Leaving without a choice must change nothing: the last day stays 3 and the calendar
            // is still due.
            host.Escape();
            calendar.Result();
            Assert.Equal((3, true), (DailyReward.LastGotDay, DailyReward.IsPopupTiming));

            calendar = new OpenPopup(host, "DailyPopup");
            host.Click(choice);
            // Going on with day 4 shows a video first, which has to be closed before the gift can
            // be claimed.
            if (day == 4)
            {
                host.Click(VideoCard.CloseName);
            }

            host.Click("Claim");
            host.Click("OK");
            calendar.Result();
            Assert.Equal((day, true), (DailyReward.LastGotDay, DailyReward.HasGotToday));
        }
    });

    [Theory]
    [InlineData("OK", 2)]
    [InlineData("Restart", 3)]
    [InlineData("Go on day4", 3)]
    public void ACalendarOnWhichTheDateGoesBackPaysNoSecondGift(string button, int daysLater) => Fresh.Run(host =>
    {
        host.StartAt(5);
        Days.TookGift(3, daysAgo: 0);
        // The popup opens on a later date and the clock then returns to the day of gift 3. One day
        // ahead offers the next gift, two days ahead a missed day; by the time of the click
        // today's gift is already taken.
        host.Clock.Advance(TimeSpan.FromDays(daysLater - 1));
        var calendar = new OpenPopup(host, "DailyPopup");
        host.Clock.Advance(TimeSpan.FromDays(1 - daysLater));
        host.Click(button);
        if (button.StartsWith("Go on"))
        {
            host.Click(VideoCard.CloseName);
        }

        host.Run(2);
        // The popup may have closed by itself or may still wait for OK.
        if (calendar.IsOpen)
        {
            host.Click("OK");
        }

        calendar.Result();
        Assert.Equal((3, true, 100), (DailyReward.LastGotDay, DailyReward.HasGotToday, Holding(ItemId.Coin)));
    });

    [Fact]
    public void ADayThatWasMissedOnlyByAWrongClockEndsNoStreak() => Fresh.Run(host =>
    {
        host.StartAt(5);
        Days.TookGift(3, daysAgo: 1);
        // Three days ahead the streak looks broken, but when Restart is clicked gift 3 is from
        // yesterday again, so day 4 is paid and not day 1.
        host.Clock.Advance(TimeSpan.FromDays(3));
        var calendar = new OpenPopup(host, "DailyPopup");
        host.Clock.Advance(TimeSpan.FromDays(-3));
        host.Click("Restart");
        host.Click("Claim");
        host.Click("OK");
        calendar.Result();
        Assert.Equal((4, true), (DailyReward.LastGotDay, DailyReward.HasGotToday));
    });

    [Fact]
    public void AnOldSaveGoesOnAndTheBackKeyCannotOutrunTheGift() => Fresh.Run(host =>
    {
        host.StartAt(5);
        // Old keys count from zero: REWARD_3 means that day 4 was taken and day 5 is next, while
        // REWARD_6 ends the week, so day 1 follows.
        foreach (var (lastOldKey, day) in new[] { (3, 5), (6, 1) })
        {
            // Without the newer keys only the old one tells the last day, also in the second
            // round, after the first has claimed.
            Preferences.DeleteKey(DailyReward.LastGotDayKey);
            Preferences.DeleteKey(DailyReward.LastGotDateKey);
            Preferences.SetString($"REWARD_{lastOldKey}", "REWARD");
            Assert.Equal(lastOldKey == 6, DailyReward.IsExpired);

            var calendar = new OpenPopup(host, "DailyPopup");
            host.Escape();
            host.Click("Claim");
            host.Click("OK");
            calendar.Result();
            Assert.Equal((day, -1, false), (DailyReward.LastGotDay, DailyReward.OldGotDay, DailyReward.IsExpired));
        }
    });

    [Fact]
    public void AGameThatEndsOnTheOpenBoxPaysAtTheNextStartAndOnlyThen()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            DailyReward.ResetAndStart();
            host.StartAt(5);
            host.Until(() => Screen.Tappable("Claim") != null);
            // The box is open but its coins are not yet in the wallet when the host ends.
            Assert.Equal(100, Holding(ItemId.Coin));
        }, folder.Path);
        // The first start pays the 20 coins that were owed; the second must leave the sum at 120.
        for (var start = 0; start < 2; start++)
        {
            Fresh.Run(host =>
            {
                host.StartAt(5);
                host.Run(2);
                Assert.Equal((120, null), (Holding(ItemId.Coin), Scene.currentPopup));
            }, folder.Path);
        }
    }

    /// <summary>
    /// Infinite hearts are held as remaining time, so they are compared in whole minutes.
    /// </summary>
    static int Holding(string itemId) => itemId == ItemId.InfiniteMinutes
        ? (int)Math.Round(HeartSystem.GetRemainInfiniteTime.TotalMinutes)
        : Wallet.GetItemCount(itemId);
}

/*
 * Plays the map across midnights, absences and restarts, and checks which popup comes, in which
 * order and how often. A test usually records the last gift, starts the game at a level, moves the
 * clock with PassMidnight or Leave and waits until a popup opens or the map is calm. PassMidnight
 * keeps the game running over the change of day, whereas Leave takes the focus away while time
 * passes. Tests of a restart give two or more runs the same folder, so that the later ones find
 * what the first has saved.
 */
namespace Tests;

/// <summary>What greets the player on the map, in a game that is left open for days or was closed in the middle.</summary>
public class GreetingTests
{
    const string Calendar = "DailyPopup";
    const string Wheel = "DailySpinPopup";

    static readonly TimeSpan Night = TimeSpan.FromHours(14);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ANewDayOnTheMapBringsItsGiftOnceThePlayerIsThere(bool isThere) => Fresh.Run(host =>
    {
        Days.TookGift(2, daysAgo: 0);
        host.StartAt(12);
        // Without the focus the new day must not open the calendar; it has to wait until the focus
        // returns.
        host.SetFocused(isThere);
        PassMidnight(host);
        host.Run(3);
        Assert.Equal(isThere, Scene.IsPopupOpen(Calendar));

        host.SetFocused(true);
        host.UntilPopup("RewardBoxPopup");
        host.Click("Claim");
        host.Click("OK");
        host.Until(() => Sight.IsCalmMap);
        Assert.Equal(3, DailyReward.LastGotDay);
        // Five hours later it is still the same day, so the gift already taken must not be offered
        // again.
        Leave(host, TimeSpan.FromHours(5));
        host.Run(5);
        Assert.Null(Scene.currentPopup);
    });

    /// <summary>
    /// The second value names the button that closes what the first has opened; null stands for the
    /// escape key.
    /// </summary>
    [Theory]
    [InlineData("Level 12", "Close")]
    [InlineData("LeaderboardBadge", null)]
    [InlineData("Menu", "Menu")]
    public void TheDaysGiftWaitsUntilThePlayerIsDone(string opens, string? closes) => Fresh.Run(host =>
    {
        Days.TookGift(2, daysAgo: 0);
        host.StartAt(12);
        host.Click(opens);
        host.Run(1);
        PassMidnight(host);
        host.Run(3);
        Assert.False(Scene.IsPopupOpen(Calendar));
        if (closes == null)
        {
            host.Escape();
        }
        else
        {
            host.Click(closes);
        }

        host.Until(() => Scene.IsPopupOpen(Calendar));
    });

    /// <summary>Two saves may have been compared until then, and the player has gone to another panel.</summary>
    [Theory]
    [InlineData("LeaderboardBadge")]
    [InlineData("Settings", "Game services")]
    public void WhatIsLateInGreetingWaitsForThePanelToClose(params string[] opened) => Fresh.Run(host =>
    {
        Days.TookGift(2, daysAgo: 0);
        host.StartAt(12);
        Array.ForEach(opened, button => host.Click(button));
        host.Run(1);
        PassMidnight(host);
        // The greeting is started directly and not awaited, so it runs while the panels are still
        // open.
        WorldSceneHandler.Instance.QueuePopups().Forget();
        // Each opened panel takes one escape. With Settings and the panel on top of it, the
        // calendar must still be absent after the first.
        foreach (var _ in opened)
        {
            host.Run(3);
            Assert.False(Scene.IsPopupOpen(Calendar));
            host.Escape();
        }

        host.Until(() => Scene.IsPopupOpen(Calendar));
    });

    /// <summary>The notices need no account, and so may come while two saves are still compared.</summary>
    [Fact]
    public void WhatIsLateInGreetingWaitsForTheNoticesToBeRead() => Fresh.Run(host =>
    {
        Days.TookGift(2, daysAgo: 0);
        host.StartAt(12);
        // The notice opens before the greeting is started, so the calendar has to queue behind it
        // until OK is pressed.
        NativeInterface.ShowAlert("Hello", "For you", "OK", null);
        PassMidnight(host);
        WorldSceneHandler.Instance.QueuePopups().Forget();
        host.Run(3);
        Assert.False(Scene.IsPopupOpen(Calendar));
        host.Click("OK");
        host.Until(() => Scene.IsPopupOpen(Calendar));
    });

    [Fact]
    public void AMissedDayThatWasClosedIsNotBroughtUpAgainOnTheSameDay() => Fresh.Run(host =>
    {
        Days.TookGift(2, daysAgo: 0);
        host.StartAt(12);
        // Three nights are 42 hours, so more than a day has gone by since the gift.
        Leave(host, 3 * Night);
        host.UntilPopup(Calendar);
        host.Escape();
        host.Until(() => Sight.IsCalmMap);
        // Closing the calendar without claiming has to be remembered, or this second return would
        // open it again.
        Leave(host, TimeSpan.FromHours(2));
        host.Run(5);
        Assert.Null(Scene.currentPopup);
    });

    [Fact]
    public void ACalendarThatWaitsBehindAnotherGreetingStaysShutWhenTheDateGoesBack() => Fresh.Run(host =>
    {
        Days.TookGift(2, daysAgo: 0);
        host.StartAt(21);
        host.Run(1);
        // Level 20 is marked as not yet rewarded, which puts its box in front of the calendar.
        LevelTool.AllLevels[19].record.isGainReward = false;
        host.Clock.Advance(TimeSpan.FromDays(1));
        host.EnterMap();
        host.UntilPopup("RewardBoxPopup");
        // The calendar is already waiting when the date goes back. It has to be checked again when
        // its turn comes: the gift for day 2 was taken on this very date.
        host.Clock.Advance(TimeSpan.FromDays(-1));
        host.Click("Claim");
        host.Until(() => Sight.IsCalmMap);
        Assert.Equal(2, DailyReward.LastGotDay);
    });

    [Theory]
    [InlineData("2026-11-30T20:00:00Z", "ChristmasPassUnlockPopup")]
    [InlineData("2027-08-31T20:00:00Z", "SeasonPassPopup")]
    public void WhatWaitsBehindAnotherGreetingEndsWithItsSeason(string evening, string announcement)
    {
        Assert.Equal(announcement, NextAfter(days: 0));
        // A hundred days pass while the box is open, so the announcement behind it has run out by
        // the time the box is claimed.
        Assert.Null(NextAfter(days: 100));

        string? NextAfter(int days)
        {
            string? next = null;
            // Each call plays a fresh game, so the second result owes nothing to the first.
            Fresh.Run(host =>
            {
                host.Clock.Now = DateTimeOffset.Parse(evening);
                DailyQuestEvent.HasShownTutorial = true;
                host.StartAt(62);
                host.Run(1);
                Scene.CloseAllPopups();
                LevelTool.AllLevels[19].record.isGainReward = false;
                // Fourteen hours after 20:00 it is 10:00 on the first day of the new month, when
                // the season has begun.
                Leave(host, Night);
                host.UntilPopup("RewardBoxPopup");
                host.Clock.Advance(TimeSpan.FromDays(days));
                host.Click("Claim");
                host.Run(3);
                next = Scene.currentPopup?.Name;
            });
            return next;
        }
    }

    [Fact]
    public void TheWheelIsOfferedOnceADayInOneLongRunAndAfterARestart()
    {
        // Both runs use this folder, so the second one knows which wheels the first has shown.
        using var folder = new TempFolder();
        Fresh.Run(
            host =>
            {
                Days.TookGift(DailyReward.MaxDay, daysAgo: 30);
                DailySpin.ShownUnlockPopup = true;
                host.StartAt(36);
                CloseWheel(host);
                Leave(host, TimeSpan.FromHours(3));
                host.EnterMap();
                host.Run(3);
                Assert.Null(Scene.currentPopup);
                Leave(host, Night);
                host.UntilPopup(Wheel);
                // Midnight passes while a wheel is open. The first call below closes that one, and
                // the second waits for the wheel of the new day.
                PassMidnight(host);
                CloseWheel(host);
                CloseWheel(host);
            },
            folder.Path);
        Fresh.Run(
            host =>
            {
                // The clock moves on by 42 hours, which has to fall on the day whose wheel was
                // closed last. A wheel here would mean that the restart forgot it.
                host.Clock.Now += TimeSpan.FromDays(2) - TimeSpan.FromHours(6);
                host.StartAt(36);
                host.Run(2);
                Assert.Null(Scene.currentPopup);
            },
            folder.Path);

        // Waiting for a calm map makes sure that the wheel is gone before the next call looks for
        // one.
        static void CloseWheel(HeadlessHost host)
        {
            host.UntilPopup(Wheel);
            host.Escape();
            host.Until(() => Sight.IsCalmMap);
        }
    }

    [Fact]
    public void ASeasonThatBeginsWhileTheGameIsOpenIsAnnounced() => Fresh.Run(host =>
    {
        host.Clock.Now = new(2026, 11, 30, 20, 0, 0, TimeSpan.Zero);
        DailyQuestEvent.HasShownTutorial = true;
        host.StartAt(62);
        host.Run(1);
        // Before the night there must be no badge; otherwise finding it at the end would prove
        // nothing.
        Assert.Null(Screen.Tappable(nameof(SeasonPassBadge)));
        Leave(host, Night);
        // The pass is announced before the challenge, and the map is calm only after both have
        // been answered.
        host.AnswerPopup("ChristmasPassUnlockPopup", null);
        host.AnswerPopup("ChristmasChallengeOpenPopup", null);
        host.Until(() => Sight.IsCalmMap);
        host.Click(nameof(SeasonPassBadge));
        host.UntilPopup("SeasonPassPopup");
    });

    [Fact]
    public void AWindowClosedOnTheLastShotOfAnEpisodeCostsNeitherItsBoxNorItsSaleNorTheDaysGift()
    {
        using var folder = new TempFolder();
        Fresh.Run(
            host =>
            {
                Days.TookGift(2, daysAgo: 1);
                host.StartAt(20);
                Scene.CloseAllPopups();
                // Set again after the start, so that day 3 is due whatever the start has done to
                // the record.
                DailyReward.LastGotDay = 2;
                DailyReward.LastGotDate = DailyReward.Today.AddDays(-1);
                host.EnterLevel(LevelTool.AllLevels[19].Rebuild("r r", moves: 3));
                // The run ends with the level, before the map can hand out anything. What is owed
                // exists only in the folder.
                host.PlayLevel();
            },
            folder.Path);
        Fresh.Run(
            host =>
            {
                host.Clock.Now += TimeSpan.FromHours(1);
                host.Start(new QuibBloomGame());
                // The order is part of the check: the episode's box first, then the calendar, then
                // the sale's badge on the calm map.
                host.UntilPopup("RewardBoxPopup");
                Assert.True(Screen.Shows("Episode cleared!"));
                host.Click("Claim");
                host.Until(() => Scene.IsPopupOpen(Calendar));
                host.Click("Claim");
                host.Click("OK");
                host.Until(() => Sight.IsCalmMap);
                Assert.NotNull(Screen.Tappable(nameof(EpisodeClearBundleBadge)));
                // Entering the map once more must bring nothing, since both gifts have been
                // collected.
                host.EnterMap();
                host.Run(2);
                Assert.Null(Scene.currentPopup);
            },
            folder.Path);
    }

    [Fact]
    public void TheGiftForUpdatingOutlastsAWindowThatWasClosedOnTheTitle()
    {
        using var folder = new TempFolder();
        Fresh.Run(
            host =>
            {
                Preferences.SetString("InstallVersion", "1.0.0");
                Platform.IsTOSAgreed = true;
                host.Start(new QuibBloomGame());
                // The first run stops as soon as the game is ready to play, before it enters the
                // map.
                host.Until(() => Director.IsReadyToPlay);
            },
            folder.Path);
        // The popup is due in the first of these two runs and must be gone in the second, which
        // proves that it is given once.
        foreach (var popup in new[] { UpdatePopupHandler.Name, null })
        {
            Fresh.Run(
                host =>
                {
                    host.StartAt(9);
                    host.Run(1);
                    Assert.Equal(popup, Scene.currentPopup?.Name);
                },
                folder.Path);
        }
    }

    static void PassMidnight(HeadlessHost host)
    {
        // The clock is set two seconds before midnight, so the four seconds below end about two
        // seconds into the new day.
        host.Clock.Now = host.Clock.Now.Date.AddDays(1).AddSeconds(-2);
        host.Move(default);
        host.Run(4);
    }

    /// <summary>
    /// The game gets a second without focus on each side of the jump, so it sees the loss, the new
    /// time and the return as separate events.
    /// </summary>
    static void Leave(HeadlessHost host, TimeSpan time)
    {
        host.SetFocused(false);
        host.Run(1);
        host.Clock.Advance(time);
        host.Run(1);
        host.SetFocused(true);
    }
}

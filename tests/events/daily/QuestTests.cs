/*
 * Covers the daily quest from the level that opens it to its claim, its change at midnight and the
 * log of its costs. Most tests open the events, start the game near level 53 and rewrite today's
 * quest or its count, so that the outcome does not depend on which quest the day has. Wins come
 * from the Win helper, which reports a clear to the play scene without a shot. The clock starts on
 * a Wednesday, and twelve hours more lead into Thursday.
 */
namespace Tests;

public class QuestTests
{
    static int Coins => Wallet.GetItemCount(ItemId.Coin);

    /// <summary>
    /// Pairs of rows stand on both sides of each threshold: the pig opens at 12, the wheel at 15
    /// and the quest at 47. The gift state is the same in each row, so the level alone makes the
    /// difference.
    /// </summary>
    [Theory]
    [InlineData(11, false, false, false)]
    [InlineData(12, true, false, false)]
    [InlineData(14, true, false, false)]
    [InlineData(15, true, true, false)]
    [InlineData(46, true, true, false)]
    [InlineData(47, true, true, true)]
    public void PigWheelAndQuestOpenOnTheirLevels(int nextLevel, bool pig, bool wheel, bool quest) => Fresh.Run(host =>
    {
        LevelTool.SetClearedUntil(LevelTool.AllLevels[nextLevel - 1]);
        Days.TookGift(7, daysAgo: 1);
        Assert.Equal((pig, wheel, quest), (PiggyBank.IsAvailable(), DailySpin.IsAvailable(), DailyQuestEvent.IsAvailable()));
    });

    [Fact]
    public void WithoutANewLevelThereIsNoQuestButAnAchievedOneIsKept() => Fresh.Run(host =>
    {
        Days.OpenAll();
        // The level passed in stays uncleared itself, so one new level is left here until its
        // record is set by hand below.
        LevelTool.SetClearedUntil(LevelTool.AllLevels[^1]);
        Assert.True(DailyQuestEvent.IsAvailable());
        LevelTool.AllLevels[^1].record.isClear = true;
        Assert.False(DailyQuestEvent.IsAvailable());
        // The largest int reaches any target, so the quest counts as achieved whatever today's
        // target is.
        DailyQuestEvent.MissionCount = int.MaxValue;
        Assert.True(DailyQuestEvent.IsClearPopupTiming());
    });

    [Fact]
    public void FirstClearsFillTheQuestAndTheMapThenOffersItsReward() => Fresh.Run(host =>
    {
        Days.OpenAll();
        DailyQuestEvent.HasShownTutorial = false;
        var quest = DailyQuestEvent.TodayQuest!;
        quest.mission = DailyQuestEvent.Mission.ThreeStar;
        quest.missionCount = 2;
        host.StartAt(53);
        host.Click("Hint");
        host.Until(() => Screen.Shows("0/2"));
        host.Click("Close");

        // Level 52 was already cleared by the start at 53, and level 53 gets two stars, so neither
        // counts. The second win on 54 is no first clear, and 56 would be a third success but the
        // count stops at the target of 2.
        foreach (var (level, stars, count) in new[] { (52, 3, 0), (53, 2, 0), (54, 3, 1), (54, 3, 1), (55, 3, 2), (56, 3, 2) })
        {
            Win(host, level, stars);
            Assert.Equal(count, DailyQuestEvent.MissionCount);
        }

        var before = Coins;
        host.EnterMap();
        host.Until(() => Scene.IsSettled && Scene.IsPopupOpen("DailyQuestPopup"));
        host.Click("Claim");
        // Claims a second time while the popup is still closing; the coins below must show one
        // reward.
        Scene.currentPopup!.Send(nameof(DailyQuestPopupHandler.OnClickClaim));
        host.Until(() => Scene.currentPopup == null && !ScreenLock.IsLock);
        Assert.Equal(before + quest.rewardCount, Coins);
        Assert.Null(Screen.Tappable(nameof(DailyQuestBadge)));

        host.Clock.Advance(TimeSpan.FromHours(12));
        host.Click(nameof(DailyQuestBadge));
        host.Until(() => Screen.Shows("Thursday Quest") && Screen.Shows("0/"));
    });

    [Fact]
    public void AnOpenQuestGivesWayToThatOfTheNewDay() => Fresh.Run(host =>
    {
        Days.OpenAll();
        host.StartAt(53);
        DailyQuestEvent.MissionCount = 1;
        _ = new OpenPopup(host, "DailyQuestPopup");
        Assert.True(Screen.Shows("Wednesday Quest") && Screen.Shows("1/"));
        // The popup stays open across midnight and has to change in place to the new day's quest,
        // its count back at 0.
        host.Clock.Advance(TimeSpan.FromHours(12));
        host.Run(0.1);
        Assert.True(Screen.Shows("Thursday Quest") && Screen.Shows("0/") && DailyQuestEvent.HasShownPopupToday);
    });

    [Fact]
    public void AClaimAfterMidnightPaysYesterdayOnceAndLeavesToday() => Fresh.Run(host =>
    {
        Days.OpenAll();
        host.StartAt(53);
        // Worked out once, before the loop, because both attempts must end on the same total: the
        // first pays, the second finds yesterday already claimed. Turning the clock back 13 hours
        // makes it yesterday again for the second attempt.
        var expected = Coins + DailyQuestEvent.TodayQuest!.rewardCount;
        DailyQuestEvent.MissionCount = int.MaxValue;
        for (var attempt = 0; attempt < 2; attempt++)
        {
            var popup = new OpenPopup(host, "DailyQuestPopup");
            host.Clock.Now = host.Clock.Now.AddHours(13);
            host.Click("Claim");
            popup.Result();
            Assert.Equal((expected, false), (Coins, DailyQuestEvent.HasGotRewardToday));
            host.Clock.Now = host.Clock.Now.AddHours(-13);
        }
    });

    /// <summary>
    /// The record holds what was used during play: 2 fires show as -2 although 5 were gained, and
    /// the coins show -30 because the 5 spent on the map are left out. It goes out as one event,
    /// with commas for the bars, once a win on a later day is followed by the map.
    /// </summary>
    [Fact]
    public void TheDaysCostsAreRecordedOnLeavingPlayAndSentOnALaterDay() => Fresh.Run(host =>
    {
        Days.OpenAll();
        DailyQuestEvent.TodayQuest!.mission = DailyQuestEvent.Mission.ThreeStar;
        DailyQuestEvent.TodayQuest.missionCount = 2;
        host.StartAt(53);
        Win(host, 53, stars: 3);
        Wallet.Gain(ItemId.Fire, 5);
        Wallet.Use(ItemId.Fire, 2);
        Win(host, 54, stars: 3);
        Wallet.Use(ItemId.Coin, 30);
        host.EnterMap();
        Wallet.Use(ItemId.Coin, 5);
        Win(host, 55, stars: 3);
        Assert.Equal("1|ThreeStar|1|0/0/-2/0/0|0/0/0/0/0|0|-30", Preferences.GetString("DQLog"));

        host.EnterMap();
        var events = new EventSpy();
        host.Clock.Advance(TimeSpan.FromDays(1));
        Win(host, 56, stars: 1);
        host.EnterMap();
        Assert.Equal(["1,ThreeStar,1,0/0/-2/0/0,0/0/0/0/0,0,-30"], events.Of("DailyQuest"));
    });

    static void Win(HeadlessHost host, int level, int stars)
    {
        // A scene change has to wait for the previous one to settle. The level is numbered from 1,
        // hence the index one lower.
        host.Until(() => Scene.IsSettled);
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(LevelTool.AllLevels[level - 1]));
        host.Until(() => !Scene.IsSceneChanging);
        PlaySceneHandler.Current!.OnClear(new ScoreInfo { star = stars });
    }
}

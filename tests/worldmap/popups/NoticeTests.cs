/*
 * Plays through the notice popups: the apology with its rollback, the rating request, the update
 * notice, the small message, and the alert when other popups are about to open by themselves. Most
 * tests open a popup through its handler's name, click by label and wait on Scene.currentPopup.
 * ApproachOpeningOf brings the game to the point where a given popup is about to appear, and
 * ClearedEpisode and ClearedLevel build the finished progress that the rollback is measured
 * against.
 */
using QuibBloom.Data;
using static Tests.OverlayStage;

namespace Tests;

public class NoticeTests
{
    static Root Root => DataContainer<Root>.Data;

    [Fact]
    public void TheApologyIsPaidOnceEvenIfTheGameEndsDuringItsShower()
    {
        // Both runs share this folder, so the second one starts from whatever the first had saved
        // when it ended.
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Enter(host);
            Open(host, SorryPopupHandler.Name);
            host.Click("OK");
            // The first run ends here, right after the tap and without waiting for the popup to
            // close, which stands for a game that is quit during the shower.
            Assert.Null(Screen.Tappable("OK"));
        }, folder.Path);

        Fresh.Run(host =>
        {
            Enter(host);
            Open(host, SorryPopupHandler.Name);
            host.Click("OK");
            host.Until(() => Scene.currentPopup == null);
            // OK was clicked in both runs, so a second payment would push the total beyond 500.
            Assert.Equal(500, Wallet.GetItemCount(ItemId.Coin));
            Assert.True(SorryPopupHandler.IsNeedSyncReset());
        }, folder.Path);
    }

    /// <summary>
    /// The rollback covers the indices 83 to 88. With 83 episodes the last index is 82 and nothing
    /// may change, with 85 only 83 and 84 are reset, and with 90 all six are, while 89 behind them
    /// stays cleared.
    /// </summary>
    [Theory]
    [InlineData(83)]
    [InlineData(85)]
    [InlineData(90)]
    public void TheRollbackResetsThoseOfItsSixEpisodesThatExist(int episodes) => Fresh.Run(host =>
    {
        DataContainer<Root>.Data = new([.. Enumerable.Range(0, episodes).Select(ClearedEpisode)], [], []);
        Enter(host);
        Open(host, SorryPopupHandler.Name);
        host.Click("OK");
        host.Until(() => Scene.currentPopup == null && !ScreenLock.IsLock);

        foreach (var episode in Root.packages)
        {
            var isReset = episode.index is >= 83 and <= 88;
            // The first episode of the range stays open so that the player can go on from there.
            // Index 82 gives (false, true), 83 gives (false, false) and 84 gives (true, false).
            Assert.Equal((isReset && episode.index != 83, !isReset), (episode.record.locked, episode.record.isClear));
            // The same holds for levels: episode 83 keeps its first level open and locks its
            // second, [false, true], while 84 to 88 lock both and untouched episodes lock none.
            Assert.Equal([isReset && episode.index != 83, isReset], episode.levels.Select(level => level.record.locked));
            Assert.All(episode.levels.Select(level => level.record), record =>
                Assert.Equal(isReset ? (false, 0, 0) : (true, 3, 900), (record.isClear, record.starCount, record.bestScore)));
        }
    });

    [Theory]
    [InlineData("Rate now", true)]
    [InlineData("Close", false)]
    public void OnlyARatingEndsTheAsking(string button, bool rates) => Fresh.Run(host =>
    {
        LevelTool.SetClearedUntil(LevelTool.AllLevels[20]);
        object? result = null;
        Open(host, RatePopupHandler.Name, onClose: answer => result = answer);
        host.Click(button);
        // The result starts as null, so this wait ends only when the popup reports an answer;
        // closing without one would not pass.
        host.Until(() => result != null);

        // After a rating the result is true and the popup is no longer due; after Close the result
        // is false and it is still due.
        Assert.Equal((rates, !rates), (result, Review.IsPopupTiming()));
    });

    /// <summary>
    /// A parameter is appended only if it is a string: null and the number 7 leave the news as it
    /// is, without an error.
    /// </summary>
    [Theory]
    [InlineData(null, "")]
    [InlineData(7, "")]
    [InlineData(" Now!", " Now!")]
    public void TheUpdateNoticeAppendsOnlyATextAndIgnoresTheBackKey(object? param, string appended) => Fresh.Run(host =>
    {
        Open(host, StoreUpdatePopupHandler.Name, param);
        // Half a second after the back key the text must still be on screen, so only the button
        // below closes the notice.
        host.Escape();
        host.Run(0.5);
        const string news = "New version is now available!\nUpdate from Google Play\n& enjoy Quib Bloom more!";
        Assert.Contains(news + appended, Screen.Texts);

        host.Click("Update now");
        host.Until(() => Scene.currentPopup == null);
    });

    [Fact]
    public void AMessageFromTheRightStaysReadableAndClosesOnAnyTap() => Fresh.Run(host =>
    {
        Open(host, SmallMessagePopupHandler.Name, new SmallMessagePopupHandler.Param
        {
            facePosition = SmallMessagePopupHandler.FacePosition.Right,
            faceIcon = "wolf",
            message = "Catch\\nme",
        });
        var text = World.Find<Label>()!;
        // The message arrives with a backslash and an "n" as two characters and has to be shown
        // with a real line break. A world scale of one excludes a layout that mirrors the text
        // along with the face.
        Assert.Equal(("Catch\nme", Vector2.One), (text.Text, text.WorldScale));
        Assert.True(World.Find("Face")!.WorldPosition.X > text.WorldPosition.X);

        host.Click(new Vector2(5, -9));
        host.Until(() => Scene.currentPopup == null);
    });

    /// <summary>"No connection" after a gift, say, which comes when its answer does.</summary>
    [Theory]
    [InlineData("DailyQuestPopup")]
    [InlineData("SeasonPassPopup")]
    [InlineData("SeasonPassUnlockPopup")]
    [InlineData("RewardBoxPopup")]
    [InlineData("BundlePopup")]
    public void ANoticeIsReadBeforeWhatOpensByItself(string popup) => Fresh.Run(host =>
    {
        host.StartInSeason(Seasons.Winter, nextLevel: 53);
        Days.OpenAll();
        ApproachOpeningOf(popup, host);
        AlertPopupHandler.Show("RequestFail");
        // Looks every 0.2 s instead of once at the end, so that a popup which covers the alert
        // only for a while is caught as well.
        for (var end = Time.Now + 5; Time.Now < end; host.Run(0.2))
        {
            Assert.Equal(AlertPopupHandler.Name, Scene.OpenPopups.Last());
        }

        host.Click("OK");
        // The popup has to be postponed, not dropped, so it must still come once the alert is
        // gone.
        host.UntilPopup(popup);
    });

    /// <summary>Such as the question which of two saves to keep, over which the player is asked once more.</summary>
    [Theory]
    [InlineData("DailyQuestPopup")]
    [InlineData("SeasonPassPopup")]
    public void NothingOpensByItselfOverAPopupThatHasOpenedAnother(string popup) => Fresh.Run(host =>
    {
        host.StartInSeason(Seasons.Winter, nextLevel: 53);
        Days.OpenAll();
        ApproachOpeningOf(popup, host);
        Scene.ShowPopup(SettingPopupHandler.Name);
        AlertPopupHandler.Show("RequestFail");
        host.Run(5);
        host.Click("OK");
        host.Run(2);
        // Closing the alert is not enough: the settings beneath it are still open, and for two
        // seconds nothing may cover them. The awaited popup comes only after they are closed too.
        Assert.Equal(SettingPopupHandler.Name, Scene.OpenPopups.Last());

        host.Click("Close");
        host.UntilPopup(popup);
    });

    /// <summary>
    /// Stops just short of the popup's opening, so the caller can put an alert in its way. A name
    /// without a case does nothing, so a new row in the theories above needs its own case here.
    /// </summary>
    static void ApproachOpeningOf(string popup, HeadlessHost host)
    {
        switch (popup)
        {
            case DailyQuestPopupHandler.Name:
                DailyQuestEvent.MissionCount = int.MaxValue;
                DailyQuestBadge.ReservedCount = 1;
                host.EnterMap();
                // The count falls to zero when the map has taken up the reservation, so the
                // opening is already under way when the caller goes on.
                host.Until(() => DailyQuestBadge.ReservedCount == 0);
                break;
            case SeasonPassPopupHandler.Name:
                SeasonPass.RenewMissionCount(SeasonPass.CurrentStep!.maxMissionCount);
                host.EnterMap();
                host.Until(() => SeasonPass.ReservedCount == 0);
                break;
            case SeasonPassUnlockPopupHandler.Name:
                SeasonPass.RenewMissionCount(SeasonPass.CurrentStep!.maxMissionCount);
                // CurrentStep is read again for this call, so the count given is that of the step
                // reached by then.
                SeasonPass.RenewMissionCount(SeasonPass.CurrentStep!.maxMissionCount);
                SeasonPassPopupHandler.Show(new() { isLevelUpAnim = true, lastStep = SeasonPass.Current!.steps[1] });
                break;
            case RewardBoxPopupHandler.Name:
                Days.TookGift(day: 2, daysAgo: 1);
                DailyPopupHandler.Show();
                break;
            case BundlePopupHandler.Name:
                ClearPopupHandler.Show(new(LevelTool.AllLevels[52], new ScoreInfo(), IsFirstClear: true));
                break;
        }
    }

    /// <summary>
    /// The name counts from one, so index 83 becomes "Episode84".
    /// </summary>
    static Package ClearedEpisode(int index) => new()
    {
        name = $"Episode{index + 1}",
        record = new() { locked = false, isClear = true },
        levels = [ClearedLevel(), ClearedLevel()],
    };

    static Level ClearedLevel() => new() { record = new() { locked = false, isClear = true, starCount = 3, bestScore = 900 } };
}

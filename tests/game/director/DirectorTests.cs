/*
 * Runs the game's director in a headless host and checks what it decides: which episode is open,
 * whether a banner is shown, whether the main theme plays, and what gained items pay out. The
 * episode test puts small data in place of the shipped levels, while the others start a bare game
 * up to its first scene. The item test runs twice on one folder, so that its second run reads what
 * the first has saved.
 */
namespace Tests;

public class DirectorTests
{
    [Fact]
    public void AnEpisodeOpensWhenTheOneBeforeIsPlayedThroughAndTheStarsSuffice() => Fresh.Run(host =>
    {
        // Episodes of two levels each, at 0, 3 and 6 stars, so levels 2 and 4 are the first ones
        // behind a price.
        var episodes = Enumerable.Range(0, 3)
            .Select(i => new Data.Package { name = $"E{i}", unLockStarCount = i * 3, levels = [new(), new()] }).ToArray();
        DataContainer<Data.Root>.Data = new Data.Root(episodes, [], []);
        (int Level, int Stars, int Episode, int Next)[] clears =
            [(0, 1, 0, 1), (1, 1, 0, 2), (0, 3, 1, 2), (2, 3, 1, 3), (3, 1, 2, 4), (4, 1, 2, 5), (5, 1, 2, 5)];
        // After levels 0 and 1 are cleared there are only 2 stars, so episode 0 stays current.
        // Replaying level 0 for 3 stars makes 4 and opens episode 1. Level 2 brings the total to
        // 7, enough for episode 2, but that waits until level 3 is cleared too. After the last
        // level, the next one stays 5.
        foreach (var clear in clears)
        {
            var record = LevelTool.AllLevels[clear.Level].record;
            record.isClear = true;
            record.starCount = clear.Stars;
            Director.CheckUnlockEpisode();
            Assert.Equal((clear.Episode, clear.Next), (Director.GetCurrentPackage().index, Director.GetNextLevelNum()));
        }
    });

    [Theory]
    [InlineData(540, 960, true)]
    [InlineData(720, 960, false)]
    public void OnlyANarrowWindowHasABannerUntilTheAdsAreBoughtAway(int width, int height, bool banner) => Fresh.Run(host =>
    {
        host.Resize(width, height);
        BareGame.StartToFirstScene(host);
        Assert.Equal((true, banner), (AdManager.Instance.Running, SpriteBannerAnchor.IsBannerActive));

        // The purchase must take effect at once, with no restart or change of scene between.
        Wallet.Gain(ItemId.AdFree, 1);
        Assert.False(AdManager.Instance.Running || SpriteBannerAnchor.IsBannerActive);
    });

    [Fact]
    public void TheMusicFollowsItsSwitchAndIsNotRestartedWhileItPlays() => Fresh.Run(host =>
    {
        var starts = 0;
        // Subscribed before the start, so that the first play is counted. The extra BGMSetting
        // call must then leave the count at 1.
        Audio.Played += clip => starts += clip.Name == Director.MainTheme ? 1 : 0;
        BareGame.StartToFirstScene(host);
        Director.BGMSetting();
        Assert.Equal(1, starts);

        // After 0.6 seconds the theme has stopped, whereas after 0.1 it is still fading, which is
        // the case tried below.
        Assert.False(PlaysAfterSwitching(false, seconds: 0.6));
        Assert.True(PlaysAfterSwitching(true, seconds: 1));

        // Switched on again while it still fades out.
        PlaysAfterSwitching(false, seconds: 0.1);
        Assert.True(PlaysAfterSwitching(true, seconds: 1));

        bool PlaysAfterSwitching(bool isOn, double seconds)
        {
            ZNSoundHelper.EnableBGM = isOn;
            Director.BGMSetting();
            host.Run(seconds);
            return ZNSoundHelper.IsPlaying(Director.MainTheme);
        }
    });

    [Fact]
    public void ItemsPayOutWhenGainedAndNotWhenTheWalletLoads()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            BareGame.StartToFirstScene(host);
            Wallet.Gain(ItemId.PiggyBankControl, 1);
            // One piggy bank item pays 500 coins. If loading paid it again, the second run would
            // find 1000.
            Assert.Equal(500, Wallet.GetItemCount(ItemId.Coin));
            Wallet.Gain("infinite_heart", 30);
            Wallet.Gain(ItemId.InfiniteMinutes, 15);
            // Gains of 30 and 15 leave 30 minutes, not 45. Precision 0 rounds away the time that
            // has passed since.
            Assert.Equal(30, HeartSystem.GetRemainInfiniteTime.TotalMinutes, precision: 0);
            Assert.NotEqual(0, Scene.currentScene!.Get<BareGame.EmptyScene>()!.Syncs);
            Assert.False(CommonTool.HasUsedCoin);
        }, folder.Path);

        Fresh.Run(host =>
        {
            BareGame.StartToFirstScene(host);
            Assert.Equal(500, Wallet.GetItemCount(ItemId.Coin));
            Assert.InRange(HeartSystem.GetRemainInfiniteTime.TotalMinutes, 29, 31);
            // Only spending sets HasUsedCoin. The 500 coins gained before have left it false.
            Wallet.Use(ItemId.Coin, 1);
            Assert.True(CommonTool.HasUsedCoin);
        }, folder.Path);
    }
}

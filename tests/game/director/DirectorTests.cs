namespace Tests;

public class DirectorTests
{
    [Fact]
    public void AnEpisodeOpensWhenTheOneBeforeIsPlayedThroughAndTheStarsSuffice() => Fresh.Run(host =>
    {
        var episodes = Enumerable.Range(0, 3)
            .Select(i => new Data.Package { name = $"E{i}", unLockStarCount = i * 3, levels = [new(), new()] }).ToArray();
        DataContainer<Data.Root>.Data = new Data.Root(episodes, [], []);
        (int Level, int Stars, int Episode, int Next)[] clears =
            [(0, 1, 0, 1), (1, 1, 0, 2), (0, 3, 1, 2), (2, 3, 1, 3), (3, 1, 2, 4), (4, 1, 2, 5), (5, 1, 2, 5)];
        foreach (var clear in clears)
        {
            var record = LevelTool.AllLevels[clear.Level].record;
            (record.isClear, record.starCount) = (true, clear.Stars);
            Director.CheckUnlockEpisode();
            Assert.Equal((clear.Episode, clear.Next), (Director.GetCurrentPackage().index, Director.GetNextLevelNum()));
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
            Assert.Equal(500, Wallet.GetItemCount(ItemId.Coin));
            Wallet.Gain("infinite_heart", 30);
            Wallet.Gain(ItemId.InfiniteMinutes, 15);
            Assert.Equal(30, HeartSystem.GetRemainInfiniteTime.TotalMinutes, precision: 0);
            Assert.NotEqual(0, Scene.currentScene!.Get<BareGame.EmptyScene>()!.Syncs);
            Assert.False(CommonTool.HasUsedCoin);
        }, folder.Path);

        Fresh.Run(host =>
        {
            BareGame.StartToFirstScene(host);
            Assert.Equal(500, Wallet.GetItemCount(ItemId.Coin));
            Assert.InRange(HeartSystem.GetRemainInfiniteTime.TotalMinutes, 29, 31);
            Wallet.Use(ItemId.Coin, 1);
            Assert.True(CommonTool.HasUsedCoin);
        }, folder.Path);
    }
}

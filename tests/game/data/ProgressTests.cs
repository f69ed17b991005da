/*
 * Checks how progress is saved and how levels are found by it. Each test plays inside Fresh.Run,
 * and runs that are given the same folder follow each other like restarts of the game, so their
 * order matters. Within a run the tests change records through LevelTool.AllLevels or put raw
 * texts into Preferences, then compare the answers of LevelTool and the sums of the root with what
 * should follow.
 */
namespace Tests;

public class ProgressTests
{
    /// <summary>
    /// Asked for anew at each use, so that no run holds on to the data of the one before.
    /// </summary>
    static Data.Root Root => DataContainer<Data.Root>.Data;

    [Fact]
    public void SavingALevelWritesOneSmallRecordThatOutlivesTheRun()
    {
        using var temp = new TempFolder();
        Fresh.Run(host =>
        {
            var level = LevelTool.AllLevels[12];
            level.record.isClear = true;
            level.record.starCount = 3;
            level.record.bestScore = 12_340;
            // Changed but not saved, as SaveContext is called on level 12 alone. The next run must
            // therefore count 3 stars and not 5.
            LevelTool.AllLevels[13].record.starCount = 2;
            level.SaveContext();
        }, temp.Path);

        Fresh.Run(host =>
        {
            // An episode has ten levels here, so number 12 is the third of Episode2. No other
            // level may have left a record.
            Assert.Equal(["packages.Episode2.levels.2"],
                LevelTool.AllLevels.Select(level => level.key!).Where(Preferences.HasKey));
            Assert.InRange(Preferences.GetString("packages.Episode2.levels.2")!.Length, 1, 120);
            Assert.Equal((3, 1, 1), (Root.StarCount(), Root.ClearLevelCount(), Root.PerfectStarCount()));
            Assert.Equal(12_340, LevelTool.AllLevels[12].record.bestScore);
        }, temp.Path);
    }

    [Fact]
    public void OldSavesLoadAndADamagedRecordCostsOnlyItself() => Fresh.Run(host =>
    {
        // Stands for an older save: the unknown "vibration" is ignored, the null version is read
        // as an empty string, and the missing bgm and notice stay on.
        Preferences.SetString("options", """{"sfx":false,"currentVersion":null,"vibration":{"on":true}}""");
        Preferences.SetString("packages.Episode1", """{"isClear":false}""");
        // Cut off in the middle. The level falls back to a fresh record, so it is open, uncleared
        // and the next to play, while the two stars of its neighbour still count.
        Preferences.SetString("packages.Episode1.levels.0", """{"isClear":tr""");
        Preferences.SetString("packages.Episode1.levels.1", """{"tries":[1,2],"starCount":2,"isClear":true}""");

        var options = Root.options.record;
        Assert.Equal((true, false, true, ""), (options.bgm, options.sfx, options.notice, options.currentVersion));
        Assert.Equal(2, Root.StarCount());
        Assert.False(LevelTool.AllLevels[0].record.locked);
        Assert.Equal(0, Director.GetNextLevelNum());
        Assert.Contains("packages.Episode1.levels.0", Assert.Single(host.TakeErrors()));
    });

    /// <summary>
    /// With nothing cleared, the last cleared level is given as level 0. GetLastClearedLevel2 does
    /// not simply add one: after 0, 1 and 5 it gives 2, yet after 9 alone, the end of the first
    /// episode, it gives 10.
    /// </summary>
    [Theory]
    [InlineData(new int[0], 0, 0, 0)]
    [InlineData(new[] { 0 }, 1, 0, 1)]
    [InlineData(new[] { 0, 1, 5 }, 2, 5, 2)]
    [InlineData(new[] { 9 }, 0, 9, 10)]
    public void LevelsAreFoundByProgress(int[] cleared, int firstUncleared, int lastCleared, int next) => Fresh.Run(host =>
    {
        Array.ForEach(cleared, number => LevelTool.AllLevels[number].record.isClear = true);

        Assert.Equal(firstUncleared, LevelTool.GetFirstUnClearedLevel().levelNumber);
        Assert.Equal(lastCleared, LevelTool.GetLastClearedLevel().levelNumber);
        Assert.Equal(next, LevelTool.GetLastClearedLevel2().levelNumber);
    });

    [Fact]
    public void AfterTheLastLevelComesTheFirst() => Fresh.Run(host =>
    {
        var all = LevelTool.AllLevels;
        all[^1].record.isClear = true;

        Assert.Equal((all[^1], all[0]), (LevelTool.GetLastClearedLevel(), LevelTool.GetLastClearedLevel2()));
    });

    [Fact]
    public void NeighboursCrossEpisodesButNeverLeadOutOfAnEventPack() => Fresh.Run(host =>
    {
        var all = LevelTool.AllLevels;
        var events = Root.eventPacks[0].levels;

        Assert.Equal((all[10], all[9]), (LevelTool.GetNext(all[9]), LevelTool.GetPrev(all[10])));
        // Both ends of the list give null instead of going round, and the last event level does
        // not lead on to the ordinary ones.
        Assert.All([LevelTool.GetPrev(all[0]), LevelTool.GetNext(all[^1]), LevelTool.GetNext(events[^1])], Assert.Null);
        Assert.Same(events[1], LevelTool.GetNext(events[0]));
        Assert.Equal((true, false), (LevelTool.IsLastLevelInPack(all[9]), LevelTool.IsLastLevelInPack(all[10])));
        Assert.Equal((true, false), (LevelTool.IsEventLevel(events[0]), LevelTool.IsEventLevel(all[0])));
    });

    [Fact]
    public void TheDevelopersShortcutAndTheResetAreBothSaved()
    {
        using var temp = new TempFolder();
        Fresh.Run(host =>
        {
            Assert.Equal(0, LevelTool.GetLastUnlockPackIdx());
            // Nothing is saved explicitly here, so the shortcut has to do that itself for the next
            // run to see it.
            LevelTool.SetClearedUntil(LevelTool.AllLevels[24]);
        }, temp.Path);
        Fresh.Run(host =>
        {
            // Levels 0 to 23 are cleared with three stars each, which makes 72. That completes two
            // packs of ten and opens the third, whose index is 2.
            Assert.Equal((24, 72, 2),
                (LevelTool.GetFirstUnClearedLevel().levelNumber, Root.StarCount(), LevelTool.GetLastUnlockPackIdx()));
            Assert.Equal([true, true, false], Root.packages[..3].Select(pack => pack.record.isClear));
            LevelTool.InitClearState();
        }, temp.Path);
        Fresh.Run(host =>
        {
            Assert.Equal((0, 0), (Root.StarCount(), LevelTool.GetLastUnlockPackIdx()));
            // The reset must not lock the first pack, or there would be nothing left to play.
            Assert.False(Root.packages[0].record.locked);
        }, temp.Path);
    }
}

namespace QuibBloom;

public sealed partial class Director
{
    /// <summary>The last unlocked episode; the last of all when every one is locked.</summary>
    public static Data.Package GetCurrentPackage() =>
        Array.FindLast(Root.packages, pack => !pack.record.locked) ?? Root.packages[^1];

    /// <summary>
    /// The number (from 0) of the level to play next: the current episode's first uncleared one, the one after its last when it
    /// is cleared, and the game's last when nothing is left.
    /// </summary>
    public static int GetNextLevelNum()
    {
        var levels = GetCurrentPackage().levels;
        return Array.Find(levels, level => !level.record.isClear)?.levelNumber
            ?? Math.Min(levels[^1].levelNumber + 1, LevelTool.AllLevels.Count - 1);
    }

    /// <summary>Opens each episode whose predecessor is played to its end and whose price in stars is met.</summary>
    public static void CheckUnlockEpisode()
    {
        var stars = Root.StarCount();
        foreach (var (previous, pack) in Root.packages.Zip(Root.packages.Skip(1)))
        {
            if (pack.record.locked && previous.levels[^1].record.isClear && stars >= pack.unLockStarCount)
            {
                Unlock(pack);
            }
        }
    }

    /// <summary>Enters the first scene: the first level until it is cleared, the world map from then on.</summary>
    public static void MoveToPlayScene()
    {
        if (!Root.userdata.record.isFirstPlay)
        {
            Root.userdata.record.isFirstPlay = true;
            Root.userdata.SaveContext();
        }

        AchievementReporter.FirstPlay();
        DataSyncLoadingHandler.Hide();
        var first = LevelTool.AllLevels[0];
        if (first.record.isClear)
        {
            Scene.ChangeTo(WorldSceneHandler.SceneName, new WorldSceneHandler.Param());
            return;
        }

        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(first));
    }

    /// <summary>Names the level that the play scene will play, and its episode with it.</summary>
    public static void SetCurrentLevel(Data.Level level)
    {
        Root.currentPackage = LevelTool.GetPack(level);
        Root.currentLevel = level;
    }

    // An update may have brought episodes that the player has earned already.
    static void InitCurrentLevel()
    {
        CheckUnlockEpisode();
        SetCurrentLevel(LevelTool.GetFirstUnClearedLevel());
    }

    static void Unlock(Data.Package pack)
    {
        pack.record.locked = false;
        pack.levels[0].record.locked = false;
        pack.levels[0].SaveContext(ignoreOnSave: true);
        pack.SaveContext();
        AchievementReporter.ClearPackage();
    }
}

using QuibBloom.Data;

namespace QuibBloom;

/// <summary>Finds levels and episodes by their order and by the player's progress.</summary>
public static class LevelTool
{
    public const int MaxStars = 3;

    static Root Root => DataContainer<Root>.Data;

    /// <summary>The levels of the regular episodes; a level's <c>levelNumber</c> is its index here.</summary>
    public static IReadOnlyList<Level> AllLevels => Root.AllLevels;

    public static bool AllLevelsAreCleared => GetFirstUnClearedLevel().record.isClear;

    /// <summary>The episode or event pack that holds the level. A level of the editor is in the pack being played.</summary>
    public static Package GetPack(Level level) => level.Pack ?? Root.currentPackage;

    public static bool IsEventLevel(Level level) => level.Pack is { IsEvent: true };

    public static bool IsLastLevelInPack(Level level) => GetPack(level).levels is [.., var last] && last == level;

    /// <summary>The player's progress leads to it. Other progress may come from the account at any time.</summary>
    public static bool IsReached(Level level) =>
        Profile.IsEnableCheat || GetPrev(level) is not { record.isClear: false };

    public static Level? GetPrev(Level level) => Neighbour(level, -1);

    public static Level? GetNext(Level level) => Neighbour(level, 1);

    /// <summary>The last level when all are cleared.</summary>
    public static Level GetFirstUnClearedLevel() => Root.AllLevels.Find(level => !level.record.isClear) ?? AllLevels[^1];

    /// <summary>The first level when none is cleared.</summary>
    public static Level GetLastClearedLevel() => Root.AllLevels.FindLast(level => level.record.isClear) ?? AllLevels[0];

    /// <summary>"From level 30 on": that level, by its number on the map, has been won, or a later one.</summary>
    public static bool HasCleared(int number) => GetLastClearedLevel().levelNumber + 1 >= number;

    /// <summary>"At level 15": the player stands at that level, by its number on the map, or beyond.</summary>
    public static bool HasReached(int number) => Director.GetNextLevelNum() + 1 >= number;

    /// <summary>The first uncleared level that directly follows a cleared one; the first level when there is none.</summary>
    public static Level GetLastClearedLevel2() =>
        Root.AllLevels.Find(level => !level.record.isClear && GetPrev(level) is { record.isClear: true }) ?? AllLevels[0];

    /// <summary>The index of the episode before the first locked one; the last index when none is locked.</summary>
    public static int GetLastUnlockPackIdx()
    {
        var firstLocked = Array.FindIndex(Root.packages, pack => pack.record.locked);
        return firstLocked < 0 ? Root.packages.Length - 1 : Math.Max(firstLocked - 1, 0);
    }

    /// <summary>
    /// For developers: clears every level before this one with three stars and opens the way to it. No box on it is left shut.
    /// </summary>
    public static void SetClearedUntil(Level target)
    {
        var targetPack = GetPack(target);
        foreach (var level in AllLevels.Take(target.levelNumber))
        {
            level.record.locked = false;
            level.record.isClear = true;
            level.record.starCount = MaxStars;
            level.record.isGainReward = true;
            level.SaveContext(ignoreOnSave: true);
        }

        foreach (var pack in Root.packages.Take(targetPack.index + 1))
        {
            pack.record.locked = false;
            pack.record.isClear |= pack != targetPack;
            pack.SaveContext(ignoreOnSave: true);
        }

        target.record.locked = false;
        target.SaveContext();
    }

    /// <summary>Resets the progress of all episodes and their levels to a new player's.</summary>
    public static void InitClearState()
    {
        foreach (var pack in Root.packages)
        {
            pack.record = new() { locked = !pack.IsOpenAtStart };
            pack.SaveContext(ignoreOnSave: true);
        }

        foreach (var level in AllLevels)
        {
            level.record = new() { locked = level.levelNumber > 0 };
            level.SaveContext(ignoreOnSave: true);
        }

        Preferences.Save();
    }

    static Level? Neighbour(Level level, int step) => level.Pack is { IsEvent: false }
        ? AllLevels.ElementAtOrDefault(level.levelNumber + step)
        : GetPack(level).levels.ElementAtOrDefault(level.num + step);
}

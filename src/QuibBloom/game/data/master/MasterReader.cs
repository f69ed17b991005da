/*
 * Turns the bytes of a master file back into a Root, one nested message at a time. Read walks the
 * top-level fields with a MessageReader and hands each embedded message to ReadPackage or
 * ReadAchievement, and ReadPackage passes its levels on to ReadLevel. Each nested reader is
 * bounded to its own message, while the outer one already stands behind it. Broken input surfaces
 * as an InvalidDataException, which MasterFile.Load wraps with the path. Field numbers without a
 * case are stepped over.
 */
using QuibBloom.Data;
using static QuibBloom.MasterSchema;

namespace QuibBloom;

/// <summary>Decodes the messages of <see cref="MasterSchema"/>.</summary>
static class MasterReader
{
    public static Root Read(byte[] bytes)
    {
        List<Package> packages = [], eventPacks = [];
        List<Achievement> achievements = [];
        var levelCount = -1;
        var reader = new MessageReader(bytes, 0, bytes.Length);
        // The version has to be the first field, so that nothing is decoded under a wrong schema.
        // Next runs first because Field and Int hold nothing useful before it; empty input makes
        // it return false and is refused here too.
        if (!reader.Next() || (RootField)reader.Field != RootField.Version || reader.Int != MasterSchema.Version)
        {
            throw new InvalidDataException($"it is not of version {MasterSchema.Version}");
        }

        try
        {
            while (reader.Next())
            {
                switch ((RootField)reader.Field)
                {
                    // Packages and levels get their index from the order in which they stand in
                    // the file.
                    case RootField.Package: packages.Add(ReadPackage(reader.Message)); break;
                    case RootField.EventPack: eventPacks.Add(ReadPackage(reader.Message)); break;
                    case RootField.Achievement: achievements.Add(ReadAchievement(reader.Message)); break;
                    case RootField.LevelCount: levelCount = reader.Int; break;
                }
            }
        }
        catch (InvalidDataException error)
        {
            // A package joins the list only once it is decoded whole, so the number counts levels
            // of complete packages: a break in the third package, after two of 20 levels, reports
            // level 40.
            throw new InvalidDataException($"{error.Message}, after level {CountLevels(packages)}", error);
        }

        // A count that never came is still -1 and fails the first test, as does a file that
        // declares no levels. Event packs are left out of the comparison, so the writer's count
        // must leave them out as well.
        if (levelCount <= 0 || levelCount != CountLevels(packages))
        {
            throw new InvalidDataException($"it ends early, after level {CountLevels(packages)}");
        }

        return new Root(packages.ToArray(), eventPacks.ToArray(), achievements.ToArray());
    }

    static Package ReadPackage(MessageReader reader)
    {
        // A field that is absent keeps the value the new Package starts with; if a single-valued
        // field comes twice, the last one wins.
        var pack = new Package();
        List<Level> levels = [];
        while (reader.Next())
        {
            switch ((PackageField)reader.Field)
            {
                case PackageField.Name: pack.name = reader.Text; break;
                case PackageField.UnlockStarCount: pack.unLockStarCount = reader.Int; break;
                case PackageField.UnlockCoinCount: pack.unLockCoinCount = reader.Int; break;
                case PackageField.Theme: pack.theme = reader.Text; break;
                case PackageField.BoxState: pack.boxState = reader.Text; break;
                case PackageField.Level: levels.Add(ReadLevel(reader.Message)); break;
            }
        }

        pack.levels = levels.ToArray();
        return pack;
    }

    static Achievement ReadAchievement(MessageReader reader)
    {
        var achievement = new Achievement();
        while (reader.Next())
        {
            switch ((AchievementField)reader.Field)
            {
                case AchievementField.Title: achievement.title = reader.Text; break;
                case AchievementField.Method: achievement.successmethod = reader.Text; break;
                case AchievementField.Target: achievement.successtarget = reader.Text; break;
                case AchievementField.Count: achievement.successcount = reader.Int; break;
                case AchievementField.Key: achievement.achievementkey = reader.Text; break;
            }
        }

        return achievement;
    }

    static Level ReadLevel(MessageReader reader)
    {
        var level = new Level();
        // Values are set through these two locals and never assigned back, so they must refer to
        // the level's own objects.
        var clear = level.clearCondition;
        var board = level.boardCondition;
        while (reader.Next())
        {
            switch ((LevelField)reader.Field)
            {
                case LevelField.Author: level.author = reader.Text; break;
                // Hands over the slice of the file's bytes still packed; nothing is unpacked while
                // loading.
                case LevelField.Layout: level.PackedBubbles = reader.Bytes; break;
                case LevelField.IsHard: level.isHardLevel = reader.Bool; break;
                case LevelField.MoveCount: clear.moveCount = reader.Int; break;
                case LevelField.IsAllBurst: clear.isAllBurst = reader.Bool; break;
                case LevelField.IsGetBaby: clear.isGetBaby = reader.Bool; break;
                case LevelField.BabyCount: clear.getBabyCount = reader.Int; break;
                case LevelField.IsKillWolf: clear.isKillWolf = reader.Bool; break;
                case LevelField.WolfTurn: clear.wolfTurn = reader.Int; break;
                case LevelField.WolfBubbleCount: clear.wolfBubbleCount = reader.Int; break;
                case LevelField.IsGetCarrot: clear.isGetCarrot = reader.Bool; break;
                case LevelField.CarrotCount: clear.getCarrotCount = reader.Int; break;
                case LevelField.CarrotTotalCount: clear.carrotTotalCount = reader.Int; break;
                // Repeated fields carry one element each, so the array grows in file order.
                case LevelField.Color: Append(ref board.color, reader.Int); break;
                case LevelField.StartColor: Append(ref board.startColor, reader.Int); break;
                case LevelField.StarScore: Append(ref board.starScore, reader.Int); break;
                case LevelField.Item: Append(ref board.item, reader.Int); break;
            }
        }

        return level;
    }

    static int CountLevels(List<Package> packages)
    {
        var count = 0;
        packages.ForEach(pack => count += pack.levels.Length);
        return count;
    }

    /// <summary>
    /// Adds one element at the end and creates the array if there is none: null becomes [4], then
    /// [4, 7]. The whole array is copied each time, which suits short lists only.
    /// </summary>
    static void Append(ref int[]? values, int value)
    {
        Array.Resize(ref values, (values?.Length ?? 0) + 1);
        values[^1] = value;
    }
}

using ProtoBuf;
using QuibBloom.Data;
using static QuibBloom.MasterSchema;

namespace QuibBloom;

/// <summary>Decodes the messages of <see cref="MasterSchema"/> field by field, which spares start-up a generated serialiser.</summary>
static class MasterReader
{
    public static Root Read(byte[] bytes)
    {
        List<Package> packages = [], eventPacks = [];
        List<Achievement> achievements = [];
        var levelCount = -1;
        var reader = ProtoReader.State.Create(new MemoryStream(bytes), model: null);
        if ((RootField)reader.ReadFieldHeader() != RootField.Version || reader.ReadInt32() != MasterSchema.Version)
        {
            throw new InvalidDataException($"it is not of version {MasterSchema.Version}");
        }
        while (reader.ReadFieldHeader() is > 0 and var field)
        {
            switch ((RootField)field)
            {
                case RootField.Package: packages.Add(ReadPackage(ref reader)); break;
                case RootField.EventPack: eventPacks.Add(ReadPackage(ref reader)); break;
                case RootField.Achievement: achievements.Add(ReadAchievement(ref reader)); break;
                case RootField.LevelCount: levelCount = reader.ReadInt32(); break;
                default: reader.SkipField(); break;
            }
        }
        if (levelCount <= 0 || levelCount != packages.Sum(pack => pack.levels.Length))
        {
            throw new InvalidDataException($"it ends early, after {packages.LastOrDefault()?.name ?? "its version"}");
        }
        return new Root([.. packages], [.. eventPacks], [.. achievements]);
    }

    static Package ReadPackage(ref ProtoReader.State reader)
    {
        var pack = new Package();
        List<Level> levels = [];
        var message = reader.StartSubItem();
        try
        {
            while (reader.ReadFieldHeader() is > 0 and var field)
            {
                switch ((PackageField)field)
                {
                    case PackageField.Name: pack.name = reader.ReadString(); break;
                    case PackageField.UnlockStarCount: pack.unLockStarCount = reader.ReadInt32(); break;
                    case PackageField.UnlockCoinCount: pack.unLockCoinCount = reader.ReadInt32(); break;
                    case PackageField.Theme: pack.theme = reader.ReadString(); break;
                    case PackageField.BoxState: pack.boxState = reader.ReadString(); break;
                    case PackageField.Level: levels.Add(ReadLevel(ref reader)); break;
                    default: reader.SkipField(); break;
                }
            }
            reader.EndSubItem(message);
        }
        catch (Exception error) when (MasterFile.IsDamage(error))
        {
            throw new InvalidDataException($"it breaks off in level {levels.Count + 1} of {pack.name}", error);
        }
        pack.levels = [.. levels];
        return pack;
    }

    static Achievement ReadAchievement(ref ProtoReader.State reader)
    {
        var achievement = new Achievement();
        var message = reader.StartSubItem();
        while (reader.ReadFieldHeader() is > 0 and var field)
        {
            switch ((AchievementField)field)
            {
                case AchievementField.Title: achievement.title = reader.ReadString(); break;
                case AchievementField.Method: achievement.successmethod = reader.ReadString(); break;
                case AchievementField.Target: achievement.successtarget = reader.ReadString(); break;
                case AchievementField.Count: achievement.successcount = reader.ReadInt32(); break;
                case AchievementField.Key: achievement.achievementkey = reader.ReadString(); break;
                default: reader.SkipField(); break;
            }
        }
        reader.EndSubItem(message);
        return achievement;
    }

    static Level ReadLevel(ref ProtoReader.State reader)
    {
        var level = new Level();
        var (clear, board) = (level.clearCondition, level.boardCondition);
        var message = reader.StartSubItem();
        while (reader.ReadFieldHeader() is > 0 and var field)
        {
            switch ((LevelField)field)
            {
                case LevelField.Author: level.author = reader.ReadString(); break;
                case LevelField.Layout: level.PackedBubbles = reader.AppendBytes((byte[]?)null); break;
                case LevelField.IsHard: level.isHardLevel = reader.ReadBoolean(); break;
                case LevelField.MoveCount: clear.moveCount = reader.ReadInt32(); break;
                case LevelField.IsAllBurst: clear.isAllBurst = reader.ReadBoolean(); break;
                case LevelField.IsGetBaby: clear.isGetBaby = reader.ReadBoolean(); break;
                case LevelField.BabyCount: clear.getBabyCount = reader.ReadInt32(); break;
                case LevelField.IsKillWolf: clear.isKillWolf = reader.ReadBoolean(); break;
                case LevelField.WolfTurn: clear.wolfTurn = reader.ReadInt32(); break;
                case LevelField.WolfBubbleCount: clear.wolfBubbleCount = reader.ReadInt32(); break;
                case LevelField.IsGetCarrot: clear.isGetCarrot = reader.ReadBoolean(); break;
                case LevelField.CarrotCount: clear.getCarrotCount = reader.ReadInt32(); break;
                case LevelField.CarrotTotalCount: clear.carrotTotalCount = reader.ReadInt32(); break;
                case LevelField.Color: Append(ref board.color, reader.ReadInt32()); break;
                case LevelField.StartColor: Append(ref board.startColor, reader.ReadInt32()); break;
                case LevelField.StarScore: Append(ref board.starScore, reader.ReadInt32()); break;
                case LevelField.Item: Append(ref board.item, reader.ReadInt32()); break;
                default: reader.SkipField(); break;
            }
        }
        reader.EndSubItem(message);
        return level;
    }

    static void Append(ref int[]? values, int value) => values = [.. values ?? [], value];
}

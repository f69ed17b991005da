/*
 * Builds the master file from the inside out: each Write overload lists its object's fields with
 * their numbers, and Message encodes that list to bytes, which the enclosing message then embeds
 * as one length-prefixed field. MasterReader must accept what is written here, so a new field
 * needs an entry in MasterSchema and a case there.
 */
using System.Text;
using QuibBloom.Data;
using static QuibBloom.MasterSchema;

namespace QuibBloom;

/// <summary>Encodes the game data as the messages of <see cref="MasterSchema"/>.</summary>
static class MasterWriter
{
    /// <summary>
    /// The version goes first because the reader checks it before anything else, and the level
    /// count last so that it is lost when the end is cut off.
    /// </summary>
    public static byte[] Write(Root root) => Message<RootField>(
    [
        (RootField.Version, MasterSchema.Version),
        .. root.packages.Select(pack => (RootField.Package, (object?)Write(pack))),
        .. root.eventPacks.Select(pack => (RootField.EventPack, (object?)Write(pack))),
        .. root.achievements.Select(achievement => (RootField.Achievement, (object?)Write(achievement))),
        (RootField.LevelCount, root.AllLevels.Count),
    ]);

    static byte[] Write(Package pack) => Message<PackageField>(
    [
        (PackageField.Name, pack.name),
        (PackageField.UnlockStarCount, pack.unLockStarCount),
        (PackageField.UnlockCoinCount, pack.unLockCoinCount),
        (PackageField.Theme, pack.theme),
        (PackageField.BoxState, pack.boxState),
        .. pack.levels.Select(level => (PackageField.Level, (object?)Write(level))),
    ]);

    static byte[] Write(Achievement achievement) => Message<AchievementField>(
    [
        (AchievementField.Title, achievement.title),
        (AchievementField.Method, achievement.successmethod),
        (AchievementField.Target, achievement.successtarget),
        (AchievementField.Count, achievement.successcount),
        (AchievementField.Key, achievement.achievementkey),
    ]);

    static byte[] Write(Level level) => Message<LevelField>(
    [
        (LevelField.Author, level.author),
        (LevelField.Layout, PackedLayout.Pack(level.bubbles)),
        (LevelField.IsHard, level.isHardLevel),
        (LevelField.MoveCount, level.clearCondition.moveCount),
        (LevelField.IsAllBurst, level.clearCondition.isAllBurst),
        (LevelField.IsGetBaby, level.clearCondition.isGetBaby),
        (LevelField.BabyCount, level.clearCondition.getBabyCount),
        (LevelField.IsKillWolf, level.clearCondition.isKillWolf),
        (LevelField.WolfTurn, level.clearCondition.wolfTurn),
        (LevelField.WolfBubbleCount, level.clearCondition.wolfBubbleCount),
        (LevelField.IsGetCarrot, level.clearCondition.isGetCarrot),
        (LevelField.CarrotCount, level.clearCondition.getCarrotCount),
        (LevelField.CarrotTotalCount, level.clearCondition.carrotTotalCount),
        .. Repeated(LevelField.Color, level.boardCondition.color),
        .. Repeated(LevelField.StartColor, level.boardCondition.startColor),
        .. Repeated(LevelField.StarScore, level.boardCondition.starScore),
        .. Repeated(LevelField.Item, level.boardCondition.item),
    ]);

    /// <summary>
    /// Gives one field per element, so null and an empty array both write nothing and look the same
    /// to the reader.
    /// </summary>
    static IEnumerable<(LevelField, object?)> Repeated(LevelField field, int[]? values) =>
        (values ?? []).Select(value => (field, (object?)value));

    /// <summary>
    /// Zero, false and empty text are written out, but a null value is left out. Values other than
    /// int, bool, string or byte[] fail at the cast.
    /// </summary>
    static byte[] Message<TField>(List<(TField Field, object? Value)> fields) where TField : struct, Enum
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        foreach (var (field, value) in fields)
        {
            // The low three bits hold the wire type: field 2 with bytes gives 2 << 3 | 2 = 18. The
            // unboxing works only for enums based on int.
            var tag = (int)(object)field << 3;
            if (value is int or bool)
            {
                writer.Write7BitEncodedInt(tag | MessageReader.VarintWire);
                // Widening to 64 bits gives a negative number ten bytes, as protocol buffers
                // expect; the reader cuts it back to the same int.
                writer.Write7BitEncodedInt64(Convert.ToInt32(value));
            }
            else if ((value is string text ? Encoding.UTF8.GetBytes(text) : (byte[]?)value) is { } bytes)
            {
                writer.Write7BitEncodedInt(tag | MessageReader.BytesWire);
                writer.Write7BitEncodedInt(bytes.Length);
                writer.Write(bytes);
            }
        }

        return stream.ToArray();
    }
}

namespace QuibBloom;

/// <summary>
/// The field numbers of the master file's protocol-buffers messages. A number is never reused; a reader skips those that it does
/// not know, and <see cref="Version"/> rises only when an old reader would misread a new file.
/// </summary>
static class MasterSchema
{
    public const int Version = 1;

    /// <summary>
    /// The format cannot tell a file cut between two fields from a whole one, so the last field counts the levels.
    /// </summary>
    public enum RootField { Version = 1, Package = 2, EventPack = 3, Achievement = 4, LevelCount = 15 }

    public enum PackageField { Name = 1, UnlockStarCount = 2, UnlockCoinCount = 3, Theme = 4, BoxState = 5, Level = 6 }

    public enum AchievementField { Title = 1, Method = 2, Target = 3, Count = 4, Key = 5 }

    /// <summary>The board condition's arrays are repeated fields; the layout is a <see cref="PackedLayout"/>.</summary>
    public enum LevelField
    {
        Author = 1,
        Layout = 2,
        IsHard = 3,
        MoveCount = 4,
        IsAllBurst = 5,
        IsGetBaby = 6,
        BabyCount = 7,
        IsKillWolf = 8,
        WolfTurn = 9,
        WolfBubbleCount = 10,
        IsGetCarrot = 11,
        CarrotCount = 12,
        CarrotTotalCount = 13,
        Color = 14,
        StartColor = 15,
        StarScore = 16,
        Item = 17,
    }
}

namespace QorvPlatform.Strevik.Template;

/// <summary>Who is ranked.</summary>
public enum Group
{
    Players,
    Team,
    Friends,
}

/// <summary>From where. The service has no hall of fame, so the screen offers none.</summary>
public enum SubGroup
{
    Global,
    Local,
    HallOfFame,
}

/// <summary>For a game that brings a list of its own.</summary>
public interface ILeaderboardDataBridge
{
    Group GroupType { get; }

    Task<List<ILeaderboardItemData>?> GetLeaderboardItemDatas(SubGroup subGroupType);
}

public interface ILeaderboardItemData
{
    int Rank { get; }
}

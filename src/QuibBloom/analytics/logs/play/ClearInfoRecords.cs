namespace QuibBloom;

/// <summary>How a play ended.</summary>
public enum WinInfo
{
    CANCEL = -1,
    FAIL = 0,
    WIN = 1,
}

/// <summary>How much of one mission is left.</summary>
public sealed record ClearMissionInfo(string Name = "", int Count = 0);

/// <summary>What is collected during a play.</summary>
public sealed class ClearInfoDataMain
{
    public int earnMoveCount;
    public int continueCount;
    public string? assetBundleVersion;
    public string? dynamicDifficulty;

    /// <summary>Fixed at a pause, because the record may be sent by a later run.</summary>
    public string? stageName;
    public string? narrowness;
    public List<string> usedItems = [];
    public HashSet<string> inventoryItems = [];
    public string? failReason;
    public string customData = "";
}

/// <param name="IsLastLv">A first try, for which there are no earlier stars.</param>
/// <param name="playStart">Game time.</param>
public sealed record ClearInfoDataOnStart(
    int previousStar, bool IsLastLv, int givenMove, ClearMissionInfo[]? startMissionInfo, float playStart);

/// <param name="playEnd">Game time.</param>
public sealed record ClearInfoDataOnFinish(
    WinInfo winInfo, int currentStar, int leftMove, ClearMissionInfo[]? finishMissionInfos, int endScore, float playEnd);

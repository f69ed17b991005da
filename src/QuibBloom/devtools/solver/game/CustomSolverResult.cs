namespace QuibBloom;

/// <summary>How one play ended, the automatic player's or a tester's.</summary>
public sealed class CustomSolverResult : SheetRow
{
    public int levelIndex;
    public bool isCleared;
    public int tryCount;
    public int moveCount;
    public int remainMoveCount;
    public int startMoveCount;
    public int remainMissionCount;
    public int originMissionCount;

    public static HeaderRow Header { get; } = new(
        "LevelIndex", "IsCleared", "TryCount", "MoveCount", "RemainMoveCount", "StartMoveCount", "RemainMissionCount",
        "OriginMissionCount");

    public override string[] GetValue() => Cells(
        levelIndex, isCleared, tryCount, moveCount, remainMoveCount, startMoveCount, remainMissionCount, originMissionCount);
}

/// <summary>Titles for rows with shuffles and cascades. They do not fit a <see cref="CustomSolverResult"/>.</summary>
public sealed class SolverSheetHeader() : HeaderRow(
    "RepoId", "LevelIndex", "TryNumber", "EndResult", "InitialMoveCount", "UsedMoveCount", "ShuffleCount", "LeftMissions",
    "LeftEntities", "MoveCoordinates", "CascadeCount", "MaxCascadeCount");

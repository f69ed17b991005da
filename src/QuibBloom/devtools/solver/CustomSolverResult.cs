namespace QuibBloom;

/// <summary>How one play of the automatic player ended.</summary>
public sealed class CustomSolverResult
{
    public int levelIndex;
    public bool isCleared;
    public int tryCount;
    public int moveCount;
    public int remainMoveCount;
    public int startMoveCount;
    public int remainMissionCount;
    public int originMissionCount;
}

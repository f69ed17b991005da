namespace Puzzle;

/// <summary>A level's moves and mission.</summary>
public sealed class ClearCondition
{
    public int moveCount = 40;
    public bool isAllBurst = true;
    public bool isGetBaby;
    public int getBabyCount;
    public bool isKillWolf;

    /// <summary>The wolf attacks after every so many shots.</summary>
    public int wolfTurn;

    public int wolfBubbleCount;
    public bool isGetCarrot;
    public int getCarrotCount;
    public int carrotTotalCount;
}

namespace Puzzle;

/// <summary>The kinds of bubble. The numbers stand in the level files.</summary>
public enum BubbleType
{
    Normal = 0,
    Metal = 1,
    Ice = 2,
    Spike = 3,
    Morph = 4,
    Lightning = 5,
    Firecracker = 6,
    Fire = 7,
    Rainbow = 8,
    Cloud = 9,
    Wood = 10,
    Duo = 11,
    GhostEnable = 20,
    GhostDisable = 21,
    SpikeEnable = 30,
    SpikeDisable = 31,
    Event = 50,
    Plus = 60,
    Minus = 61,
    Paint = 62,
    Baby = 1000,
    Wolf = 1100,
    WolfNeighbor = 1101,
    Carrot = 1200,
}

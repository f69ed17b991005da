using static Puzzle.BubbleType;

namespace Puzzle;

/// <summary>The families into which the kinds of bubble fall.</summary>
public static class BubbleKinds
{
    /// <summary>Has to go before a board counts as cleared.</summary>
    public static bool IsBreakable(this BubbleType type) =>
        type is not (Metal or Spike or SpikeEnable or SpikeDisable or Rainbow or Cloud or Wood) && !type.IsExplosive();

    public static bool IsBlocker(this BubbleType type) =>
        type is not (Normal or Lightning or Firecracker or Fire or Rainbow or Baby or Wolf or Carrot);

    /// <summary>Carries a colour in play, even if it cannot be matched at the moment.</summary>
    public static bool HasColor(this BubbleType type) =>
        type is Normal or Ice or Morph or Duo or GhostEnable or GhostDisable or Event or Plus or Minus or Paint or Baby;

    public static bool IsExplosive(this BubbleType type) => type is Lightning or Firecracker or Fire;

    /// <summary>Nothing pops it; it can only fall.</summary>
    public static bool IsIndestructible(this BubbleType type) =>
        type is Metal or Spike or SpikeEnable or SpikeDisable or Wolf or WolfNeighbor;
}

namespace Puzzle;

/// <summary>A level's colours, star thresholds and boosters.</summary>
public sealed class BoardCondition
{
    public int[]? color;

    /// <summary>The first bubbles of the shooter, in order.</summary>
    public int[]? startColor;

    public int[]? starScore;

    /// <summary>Three <see cref="BubbleItems"/>.</summary>
    public int[]? item;
}

namespace Puzzle;

/// <summary>The numbers of the rules. Lengths are in cells. Every level's moves were measured with these.</summary>
public static class Rules
{
    public const int MatchSize = 3;
    public const int FireRings = 2;
    public const int FirecrackerPops = 5;
    public const int PlusMinusMoves = 2;
    public const int StreakSteps = 6;

    /// <summary>The lowest rows, which every window shows.</summary>
    public const int RowsInView = 11;

    /// <summary>With so many moves left, both ready bubbles are dealt to match.</summary>
    public const int LastMoves = 6;

    /// <summary>How far beyond its bounce the guide's tail lets a person foresee a shot.</summary>
    public const float GuideReach = 5.5f;

    /// <summary>The number, on the map, of the level that teaches the streak gauge.</summary>
    public const int FirstGaugeLevel = 21;

    /// <summary>Less than a whole cell, so that a shot slips through a gap that looks wide enough.</summary>
    public const double HitDistance = 0.85;

    /// <summary>How far from the middle a bubble's centre is when its edge touches a wall.</summary>
    public const double Wall = (Coordinate.width - 1) / 2.0;

    /// <summary>The flattest aim, 8° above the horizontal, in radians from straight up.</summary>
    public const float MaxAngle = 82 * MathF.PI / 180;

    /// <summary>From the lowest row down to the shooter.</summary>
    public const float RestGap = 3.15f;

    /// <summary>From the ceiling down to the shooter while the board is short: eleven rows and the gap.</summary>
    public const float Headroom = (RowsInView - 1) * Coordinate.RowPitch + RestGap;
}

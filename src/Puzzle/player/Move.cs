namespace Puzzle;

/// <summary>Which of the bubbles at hand is shot.</summary>
public enum Ammo { Current, Next, Reward }

/// <summary>A player's decision. The angle is in radians from straight up, positive to the right.</summary>
public readonly record struct Move(float Angle, Ammo Ammo)
{
    public Turn PlayOn(Round round)
    {
        if (Ammo == Ammo.Next)
        {
            round.Swap();
        }

        return Ammo == Ammo.Reward ? round.ShootReward(Angle) : round.Shoot(Angle);
    }
}

/// <summary>A move and what it is worth, roughly in bubbles removed.</summary>
/// <param name="Width">The span of angles that lands in the same cell.</param>
/// <param name="IsGood">It pops, collects or drops something.</param>
/// <param name="MovesLost">What the Minus bubbles that it pops take.</param>
public readonly record struct ScoredShot(
    Move Move, float Value, float Width, Landing Landing, bool IsGood, int MovesLost = 0);

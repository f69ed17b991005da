namespace Puzzle;

/// <summary>The means of an <see cref="AutoPlayer"/>.</summary>
/// <param name="Tremor">The deviation of the hand, in degrees.</param>
/// <param name="Lapses">The share of moves on which it takes the second best shot; as often it forgets the swap.</param>
/// <param name="NeedsGuide">It takes only shots that the guide shows and that stay in view.</param>
/// <param name="IsStraight">It never shoots off a wall while a straight shot is open.</param>
/// <param name="IsRash">It tries the best shot even where its hand will hardly bring it off.</param>
public sealed record Skill(float Tremor, float Lapses, bool NeedsGuide, bool IsStraight = false, bool IsRash = false);

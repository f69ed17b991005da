using static Puzzle.BubbleType;

namespace Levels;

/// <summary>The kinds of one level. Normal stands for a bubble of two set colours.</summary>
/// <param name="Lead">The kind that the level is built around: it stands in the first view and all the way up.</param>
/// <param name="Guests">Each of these gets a figure or two.</param>
sealed record Cast(BubbleType? Lead, BubbleType[] Guests)
{
    public static readonly BubbleType[] Helpers = [Fire, Firecracker, Lightning, Rainbow, Plus];

    static readonly BubbleType[] Walls = [Metal, Spike, SpikeEnable, Wood, Ice];
    static readonly BubbleType[] Coats = [Ice, Morph, GhostEnable, Duo, Normal, Minus, Paint];

    public BubbleType[] All => Lead is { } lead ? [lead, .. Guests] : Guests;

    public BubbleType Wall => All.FirstOrDefault(Walls.Contains, Metal);

    public BubbleType? Coat => All.Intersect(Coats).Cast<BubbleType?>().FirstOrDefault();

    /// <param name="mayFloat">The level opens on a drawing, which a cloud could hold.</param>
    public static Cast For(LevelPlan plan, Random random, bool mayFloat)
    {
        if (plan.Lesson is { HasHint: true })
        {
            return new(plan.Lead, []);
        }

        // One obstacle at first, four at the end of the map.
        var wanted = (int)(1 + 3 * plan.Progress + random.NextDouble() * 0.8);
        var own = plan.Character.Kinds.Where(plan.Knows).Where(kind => kind != plan.Lead).ToList();
        var others = random.Shuffled(Walls.Union(Coats).Concat(mayFloat ? [Cloud] : []).Where(plan.Knows));
        var obstacles = own.Union(others).Except(Helpers).Where(kind => kind != plan.Lead)
            .Take(wanted - (Helpers.Contains(plan.Lead!.Value) ? 0 : 1));
        var helpers = own.Intersect(Helpers).ToList();
        if (helpers.Count == 0 && !Helpers.Contains(plan.Lead.Value) && random.Next(3) == 0)
        {
            helpers.Add(random.Pick([.. Helpers.Where(plan.Knows)]));
        }

        return new(plan.Lead, [.. obstacles, .. helpers]);
    }
}

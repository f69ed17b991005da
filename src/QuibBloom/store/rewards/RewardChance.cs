namespace QuibBloom;

/// <summary>One row of a table from which a reward is drawn.</summary>
public readonly record struct RewardChance(string ItemId, int Count, int Weight)
{
    public static (string itemId, int count) Draw(RewardChance[] table)
    {
        var ticket = Chance.Range(0, table.Sum(row => row.Weight));
        var drawn = table.FirstOrDefault(row => (ticket -= row.Weight) < 0, table[^1]);
        return (drawn.ItemId, drawn.Count);
    }
}

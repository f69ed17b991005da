namespace QuibBloom;

/// <summary>The whole strip as numbers: one slot for each episode, and an empty one for the land beyond the last level.</summary>
sealed class MapLayout
{
    public const float ComingSoonPaddingFromLevel = 5;

    const float ComingSoonPaddingFromTop = 5;

    readonly float[] heights;
    readonly int[] firstLevels;

    public MapLayout(Data.Package[] episodes)
    {
        Episodes = episodes;
        Plans = new UnitPlan[episodes.Length + 1];
        heights = new float[Plans.Length];
        firstLevels = new int[Plans.Length];
        for (var slot = 0; slot < Plans.Length; slot++)
        {
            Plans[slot] = new UnitPlan(slot, LevelsOf(slot).Length, RegionOf(slot), RegionOf(slot + 1));
            if (slot > 0)
            {
                heights[slot] = heights[slot - 1] + Plans[slot - 1].Length;
                firstLevels[slot] = firstLevels[slot - 1] + Plans[slot - 1].Buttons.Length;
            }
        }

        Length = PlaceOf(firstLevels[^1] - 1).Y + ComingSoonPaddingFromLevel + ComingSoonPaddingFromTop;
    }

    public Data.Package[] Episodes { get; }
    public UnitPlan[] Plans { get; }

    /// <summary>How far the map scrolls.</summary>
    public float Length { get; }

    public float HeightOf(int slot) => heights[slot];

    public int FirstLevelOf(int slot) => firstLevels[slot];

    public Data.Level[] LevelsOf(int slot) => slot < Episodes.Length ? Episodes[slot].levels : [];

    public int SlotAt(float y) => LastEpisodeFrom(heights, y);

    public int SlotOf(int levelIndex) => LastEpisodeFrom(firstLevels, levelIndex);

    /// <summary>A level's button on the strip; a number beyond the ends counts as the first or the last level.</summary>
    public Vector2 PlaceOf(int levelIndex)
    {
        levelIndex = Math.Clamp(levelIndex, 0, firstLevels[^1] - 1);
        var slot = SlotOf(levelIndex);
        return Plans[slot].Buttons[levelIndex - firstLevels[slot]] + new Vector2(0, heights[slot]);
    }

    Region RegionOf(int slot) => slot < Episodes.Length ? Region.Of(Episodes[slot].GetTheme(), slot) : RegionOf(slot - 1);

    int LastEpisodeFrom<T>(T[] starts, T value) where T : INumber<T>
    {
        var slot = Episodes.Length - 1;
        while (slot > 0 && starts[slot] > value)
        {
            slot--;
        }

        return slot;
    }
}

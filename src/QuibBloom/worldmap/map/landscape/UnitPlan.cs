namespace QuibBloom;

/// <summary>Where everything stands in one slot of the map. The slot's number is its seed, so it always looks the same.</summary>
sealed class UnitPlan
{
    const float RisePerLevel = 1.55f;

    // The view must fit into three units wherever its middle is.
    const float LeastLength = 20;

    public UnitPlan(int slot, int levelCount, Theme theme, Theme themeAbove)
    {
        var chance = new Random(slot * 7919 + 3);
        (Slot, Kit, KitAbove) = (slot, ThemeKit.Of(theme), ThemeKit.Of(themeAbove));
        Length = Math.Max(LeastLength, Trail.FirstButtonY + RisePerLevel * (levelCount - 1) + Trail.LastButtonMargin);
        Trail = levelCount == 0 ? null : new Trail(levelCount, Length, slot == 0 ? -1 : Trail.Overlap, chance);
        Terraces = PlaceTerraces(chance);
        Props = new Planter(this, chance).Plant();
    }

    public int Slot { get; }
    public ThemeKit Kit { get; }
    public ThemeKit KitAbove { get; }
    public float Length { get; }

    /// <summary>Null in the land beyond the last level.</summary>
    public Trail? Trail { get; }

    public Vector2[] Buttons => Trail?.Buttons ?? [];

    /// <summary>The heights of the steps in the ground. The last is the border with the next unit.</summary>
    public float[] Terraces { get; }

    /// <summary>From the top down, which is from back to front.</summary>
    public Prop[] Props { get; }

    // Between two turns, which leaves the room inside each turn to a landmark.
    float[] PlaceTerraces(Random chance)
    {
        var bends = Trail?.Bends ?? [];
        List<float> heights = [];
        for (var i = 1 + chance.Next(2); i < bends.Length; i += chance.Next(4) == 0 ? 1 : 2)
        {
            heights.Add((bends[i - 1].Y + bends[i].Y) / 2);
        }

        return [.. heights, Length];
    }
}

/// <summary>One thing that stands on the map. A negative width of its scale mirrors it.</summary>
readonly record struct Prop(Art Art, Vector2 Foot, Vector2 Scale, float Sway)
{
    // The pictures keep this much below the foot for its shadow.
    const float FootMargin = 24 / Art.PixelsPerUnit;

    /// <summary>From the foot up to the picture's middle.</summary>
    public float Lift => (Art.Size.Y / 2 - FootMargin) * Scale.Y;

    public Rect Area => Rect.Around(Foot + new Vector2(0, Lift), Art.Size * Scale.Y);
}

namespace QuibBloom;

/// <summary>Where everything stands in one slot of the map. The slot's number is its seed, so it always looks the same.</summary>
sealed class UnitPlan
{
    const float WindHeight = 1.6f;
    const float WindOnset = 5;

    public UnitPlan(int slot, int levelCount, Region region, Region regionAbove)
    {
        var chance = new Random(slot * 7919 + 3);
        Slot = slot;
        Region = region;
        RegionAbove = regionAbove;
        Trail = levelCount == 0 ? null : new Trail(levelCount, slot == 0 ? -1 : Trail.Overlap, chance);
        Crossings = [.. Trail?.Crossings ?? [], new(new(0, Length))];
        Props = new Planter(this, chance).Plant();
    }

    public int Slot { get; }
    public Region Region { get; }
    public Region RegionAbove { get; }
    public ThemeKit Kit => Region.Kit;
    public float Length => Trail?.Length ?? Trail.LeastLength;
    public string Name => Region.Names[Region.ReturnOf(Slot) % Region.Names.Length];

    /// <summary>Null in the land beyond the last level.</summary>
    public Trail? Trail { get; }

    public Vector2[] Buttons => Trail?.Buttons ?? [];

    /// <summary>The last is the border with the next unit.</summary>
    public Crossing[] Crossings { get; }

    /// <summary>From the top down, which is from back to front.</summary>
    public Prop[] Props { get; }

    /// <summary>Beside the playfield, terraces and rivers wind. The border cannot: it hides the join of two grounds.</summary>
    public float HeightOf(in Crossing crossing, float x)
    {
        var beyond = Math.Abs(x) - Region.Terrace.Size.X;
        var share = crossing.Place.Y < Length ? Ease.InOutSine.At(Math.Clamp(beyond / WindOnset, 0, 1)) : 0;
        return crossing.Place.Y + share * WindHeight * MathF.Sin(x * 0.36f + crossing.Place.Y * 0.21f + Slot);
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

namespace QuibBloom;

/// <summary>Baby quibs as decoration.</summary>
public static class Babies
{
    /// <summary>One of a pair that hops for joy. The left one is quicker, so that the two never fall into step.</summary>
    public static Sprite Cheering(Vector2 position, float width, float tilt, float hop = 0.15f) => new("baby-happy")
    {
        Position = position,
        Width = width,
        Rotation = tilt,
        Components = { new AnimateUpDown { offset = new(0, hop), duration = position.X < 0 ? 0.36f : 0.42f } },
    };
}

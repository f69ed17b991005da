namespace QuibBloom;

/// <summary>Baby quibs as decoration.</summary>
public static class Babies
{
    /// <summary>One of a pair that hops for joy. The left one is quicker, so that the two never fall into step.</summary>
    public static Sprite Cheering(Vector2 position, float width, float tilt, float? hop = null)
    {
        var bobbing = new AnimateUpDown { duration = position.X < 0 ? 0.36f : 0.42f };
        bobbing.offset = new(0, hop ?? bobbing.offset.Y);
        return new("baby-happy") { Position = position, Width = width, Rotation = tilt, Components = { bobbing } };
    }
}

namespace QuibBloom;

/// <summary>A hint's target on the wall, where a shot bounces.</summary>
/// <param name="start">Where the shot sets out, from here.</param>
/// <param name="end">Where it hits, from here.</param>
sealed class HintBounce(Vector2 start, Vector2 end) : SceneObject("HintTarget")
{
    const float DotGap = 0.62f;

    /// <summary>In the order in which the shot passes them; the bubble in the sling stays free.</summary>
    public IEnumerable<Vector2> Dots => Leg(start).SkipLast(1).Reverse().Append(Vector2.Zero).Concat(Leg(end));

    static IEnumerable<Vector2> Leg(Vector2 to)
    {
        var count = (int)MathF.Round(to.Length() / DotGap);
        return Enumerable.Range(1, count).Select(step => to * step / count);
    }
}

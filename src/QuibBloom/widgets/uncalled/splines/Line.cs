namespace QuibBloom;

/// <summary>A straight guide between two local points, for laying things out.</summary>
public sealed class Line : Component
{
    public Vector2 p0;
    public Vector2 p1;
}

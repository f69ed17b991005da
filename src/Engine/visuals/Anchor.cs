namespace Engine;

/// <summary>
/// Sticks to a point of the playfield's edge, however tall the window is. Its parent must stand unscaled at the origin.
/// </summary>
public class Anchor : SceneObject
{
    readonly Vector2 edge;

    /// <summary>From -1 (left, bottom) to 1 (right, top) on each axis.</summary>
    public Anchor(float x, float y)
    {
        edge = new(x, y);
        Follow();
        Components.Add(new Ticker(Follow));
    }

    /// <summary>Moves it away from its point; tween this in place of the position.</summary>
    public Vector2 Offset
    {
        get;
        set
        {
            field = value;
            Follow();
        }
    }

    void Follow() => Position = edge * View.Size / 2 + Offset;
}

namespace QuibBloom;

/// <summary>Lets the rows of a list melt into the field around it, at either end while there is more that way.</summary>
public sealed class MeltingEdges : SceneObject
{
    const float Depth = 0.45f;

    readonly ScrollView list;
    readonly Box? above;
    readonly Box below;

    /// <param name="top">The field's colour at the list's upper edge; null where something hangs over that edge.</param>
    /// <param name="bottom">The same at its lower edge.</param>
    public MeltingEdges(ScrollView list, Color? top, Color bottom)
    {
        this.list = list;
        above = top is { } color ? Add(new Box(default, color) { BottomColor = color with { A = 0 }, Pivot = new(0.5f, 1) }) : null;
        below = Add(new Box(default, bottom with { A = 0 }) { BottomColor = bottom, Pivot = new(0.5f, 0) });
        Components.Add(new Ticker(Follow));
    }

    /// <summary>Of the rows, where the list itself reaches into the field's round corners.</summary>
    public float? Width { get; init; }

    void Follow()
    {
        var window = list.Bounds;
        var (before, after) = (list.Offset, list.MaxOffset - list.Offset);
        Melt(above, window.Top, list.IsFromEnd ? after : before);
        Melt(below, window.Bottom, list.IsFromEnd ? before : after);

        void Melt(Box? edge, float y, float hidden)
        {
            if (edge != null)
            {
                edge.Position = new(window.Center.X, y);
                edge.Size = new(Width ?? window.Width, Depth);
                edge.Alpha = Math.Clamp(hidden / Depth, 0, 1);
            }
        }
    }
}

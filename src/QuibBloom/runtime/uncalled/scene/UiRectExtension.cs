namespace QorvModule;

/// <summary>Where a control lies in the world.</summary>
public static class UiRectExtension
{
    /// <summary>A group has no rectangle of its own, so it gives the one around its active children.</summary>
    public static Rect GetBounds(this SceneObject rt) => rt.Extent.Transform(rt.WorldMatrix);
}

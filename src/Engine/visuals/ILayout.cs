namespace Engine;

/// <summary>An object that places its children. It does so by itself once a step while it is in the world.</summary>
public interface ILayout
{
    void Arrange();
}

public static class Layouts
{
    /// <summary>Arranges every layout at and below the object, inner ones first, so that it can be measured at once.</summary>
    public static void ArrangeAll(this SceneObject top)
    {
        foreach (var child in top.Children)
        {
            if (child.Active)
            {
                child.ArrangeAll();
            }
        }

        (top as ILayout)?.Arrange();
    }
}

/// <summary>Keeps a layout arranged from its very first picture on.</summary>
public sealed class LayoutKeeper(ILayout layout) : Component
{
    protected override void OnEnable() => layout.Arrange();

    protected override void LateUpdate() => layout.Arrange();
}

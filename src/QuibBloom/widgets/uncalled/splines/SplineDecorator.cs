namespace QuibBloom;

/// <summary>Lines a spline with objects at even distances.</summary>
public sealed class SplineDecorator(BezierSpline spline) : Component
{
    /// <summary>How often the row of <see cref="items"/> is repeated.</summary>
    public int frequency;

    public bool lookForward;
    public Func<SceneObject>[] items = [];
    public Vector2 offset;

    /// <summary>Called by whoever has filled in the fields; unlike a component's own Build, it never runs by itself.</summary>
    public new void Build()
    {
        var count = frequency * items.Length;

        // On a closed spline the end is the start, which has its object already.
        var gaps = spline.loop || count == 1 ? count : count - 1;
        for (var i = 0; i < count; i++)
        {
            var along = (float)i / gaps;
            var item = items[i % items.Length]();
            item.Name = FormattableString.Invariant($"{item.Name}_{i}");
            item.Position = spline.GetPointByDistance(along) + offset;
            if (lookForward)
            {
                item.Rotation = spline.GetHeading(along);
            }

            item.SetParent(Object, keepWorldPlacement: true);
        }
    }

    public void Clear() => Object.DestroyChildren();
}

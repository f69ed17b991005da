namespace QorvPlatform.Tessar.Ui;

/// <summary>How a pooled row finds the screen that listens to it.</summary>
public static class Extensions
{
    /// <summary>From the parent to the top; the object itself is left out.</summary>
    public static IEnumerable<SceneObject> TraverseParents(this SceneObject start)
    {
        for (var parent = start.Parent; parent != null; parent = parent.Parent)
        {
            yield return parent;
        }
    }

    public static T? GetComponentInParentRecursive<T>(this SceneObject start) where T : class => start.Parent?.GetInParents<T>();
}

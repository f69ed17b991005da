using Walk = QorvPlatform.Tessar.Ui.Extensions;

namespace QorvPlatform.Strevik.Template;

/// <summary>The team screens' walk up the tree, and a search by name.</summary>
public static class Extensions
{
    public static IEnumerable<SceneObject> TraverseParents(this SceneObject start) => Walk.TraverseParents(start);

    public static T? GetComponentInParentRecursive<T>(this SceneObject start) where T : class =>
        Walk.GetComponentInParentRecursive<T>(start);

    public static SceneObject? FindParentRecursive(this SceneObject start, string name) =>
        Walk.TraverseParents(start).FirstOrDefault(parent => parent.Name == name);
}

namespace Zintra;

/// <summary>One-coordinate changes of a scene object's placement. The world is flat: depth is the drawing order.</summary>
public static class TransformExt
{
    public static void SetLocalPositionX(this SceneObject tr, float x) => tr.X = x;

    public static void SetLocalPositionY(this SceneObject tr, float y) => tr.Y = y;

    /// <summary>A greater depth is further back.</summary>
    public static void SetLocalPositionZ(this SceneObject tr, int z) => tr.Order = -z;

    public static void AddLocalPositionX(this SceneObject tr, float x) => tr.X += x;

    public static void AddLocalPositionY(this SceneObject tr, float y) => tr.Y += y;

    public static void AddLocalPositionZ(this SceneObject tr, int z) => tr.Order -= z;

    public static void SetLocalPositionXY(this SceneObject tr, float x, float y) => tr.Position = new Vector2(x, y);

    public static void SetLocalScaleXY(this SceneObject tr, float x, float y) => tr.Scale = new Vector2(x, y);

    /// <summary>The component on the child at a path of names such as "panel/title", or nothing.</summary>
    public static T? GetChildComponentNamed<T>(this SceneObject parent, string path) where T : class
    {
        var node = parent;
        foreach (var name in path.Split('/'))
        {
            node = node?.Children.FirstOrDefault(child => child.Name == name);
        }

        return node?.Get<T>();
    }
}

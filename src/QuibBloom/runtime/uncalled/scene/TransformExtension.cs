namespace QorvModule.Utility;

/// <summary>Small tools for the tree of scene objects.</summary>
public static class TransformExtension
{
    /// <summary>The names from the top of the object's tree down to itself, the world's root aside.</summary>
    public static string GetFullName(this SceneObject trans) =>
        trans.Parent is { } parent && parent != World.Root ? $"{parent.GetFullName()}/{trans.Name}" : trans.Name;

    public static void SetDefault(this SceneObject trans)
    {
        trans.Position = Vector2.Zero;
        trans.Scale = Vector2.One;
        trans.Rotation = 0;
    }
}

namespace QuibBloom;

/// <summary>A layout that was drawn up for one size and is shown at another.</summary>
public sealed class ScaledCanvas(Vector2 size, Vector2 referenceSize) : Space(size.X, size.Y)
{
    public Vector2 ReferenceSize { get; } = referenceSize;
}

/// <summary>Positions in the measure that a <see cref="ScaledCanvas"/> was drawn up for. Its height scales both axes.</summary>
public static class CanvasPositionUtils
{
    public static Vector2 ConvertToCanvasPosition(Vector2 worldPosition, ScaledCanvas? canvas)
    {
        if (canvas == null)
        {
            EngineLog.Error("ConvertToCanvasPosition: canvas is null");
            return worldPosition;
        }

        return AdjustCanvasPositionToRealCanvasSize(canvas, canvas.ToLocal(worldPosition));
    }

    public static Vector2 AdjustCanvasPositionToRealCanvasSize(SceneObject rect, Vector2 position) =>
        position / GetCanvasRealSizeRatio(rect).Y;

    public static Vector2 GetCanvasRealSizeRatio(SceneObject rect) =>
        GetHighestComponentInHierarchy<ScaledCanvas>(rect) is { } canvas ? canvas.Size / canvas.ReferenceSize : Vector2.One;

    /// <summary>The first of the kind in the whole tree that the object belongs to, the world's other trees aside.</summary>
    public static T? GetHighestComponentInHierarchy<T>(SceneObject member) where T : class =>
        member.Parent is { } parent && parent != World.Root
            ? GetHighestComponentInHierarchy<T>(parent)
            : member.GetInChildren<T>();
}

namespace QorvModule.UI.Extensions;

/// <summary>The edge from which a table's rows or columns are laid out.</summary>
public enum ItemAlign
{
    LeftOrTop,
    RightOrBottom,
}

/// <summary>A row of a vertical table, or a column of a horizontal one.</summary>
/// <param name="startIdx">Its first item.</param>
/// <param name="endIdx">Its last item.</param>
/// <param name="Lead">How far its near edge lies from the content's start.</param>
/// <param name="Length">Along the way that the table scrolls.</param>
/// <param name="Breadth">Across it.</param>
public readonly record struct CellGroup(int startIdx, int endIdx, float Lead, float Length, float Breadth)
{
    /// <summary>Its cells, while it has any.</summary>
    public SceneObject?[]? items { get; init; }

    public bool isShown => items != null;

    public float End => Lead + Length;
}

namespace QorvModule;

/// <summary>A label's place in the drawing order, which counts among its siblings only.</summary>
public static class TextLabelExtension
{
    public static void SetSortingOrder(this Label textMesh, int order) => textMesh.Order = order;

    public static int GetSortingOrder(this Label textMesh) => textMesh.Order;
}

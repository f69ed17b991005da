namespace Engine;

/// <summary>Puts its active children on the middles of equal cells, row by row from the top left.</summary>
public class Grid : SceneObject, ILayout
{
    public Grid(int columns, Vector2 cell, float spacing = 0)
    {
        Columns = columns;
        Cell = cell;
        Spacing = new(spacing);
        Components.Add(new LayoutKeeper(this));
    }

    public int Columns { get; set => field = Math.Max(1, value); }
    public Vector2 Cell { get; set; }
    public Vector2 Spacing { get; set; }

    /// <summary>Where a row that is not full stands: 0 at the left, 0.5 in the middle.</summary>
    public float ShortRowPivot { get; set; } = 0.5f;

    public override Rect Bounds => Rect.Around(Vector2.Zero, SizeFor(CountActive()));

    public void Arrange()
    {
        var count = CountActive();
        var pitch = Cell + Spacing;
        var corner = (SizeFor(count) - Cell) / 2;
        var index = 0;
        foreach (var child in Children)
        {
            if (child.Active)
            {
                var (row, column) = Math.DivRem(index++, Columns);
                var missing = Math.Max(0, (row + 1) * Columns - count);
                child.Position = new((column + missing * ShortRowPivot) * pitch.X - corner.X, corner.Y - row * pitch.Y);
            }
        }
    }

    Vector2 SizeFor(int count) =>
        count == 0 ? Vector2.Zero : new Vector2(Columns, (count + Columns - 1) / Columns) * (Cell + Spacing) - Spacing;

    int CountActive()
    {
        var count = 0;
        foreach (var child in Children)
        {
            count += child.Active ? 1 : 0;
        }

        return count;
    }
}

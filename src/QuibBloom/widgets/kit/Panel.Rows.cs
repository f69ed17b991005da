namespace QuibBloom;

public sealed partial class Panel : ILayout
{
    const float RowGap = 0.3f;

    // What the banner and a character on it need above the frame, and as much below.
    const float ScreenMargin = 3;

    Stack? column;

    /// <summary>A panel that takes its height from its <see cref="Rows"/>.</summary>
    public Panel(string? title, Action? close = null, float width = 8.9f) : this(title, 2 * Margin, close, width)
    {
    }

    /// <summary>
    /// Stacked from the top, inactive ones leaving no gap. Once there is a row, the height follows them; rows that would outgrow
    /// the screen shrink. Put whatever pulses or spins into a <see cref="Space"/>, or the panel would breathe with it.
    /// </summary>
    public ChildList Rows => Column.Children;

    public float RowSpacing
    {
        get => Column.Spacing;
        set => Column.Spacing = value;
    }

    Stack Column
    {
        get
        {
            if (column == null)
            {
                column = Add(new Stack(Axis.Vertical, RowGap) { Name = "Rows", Pivot = 0 });
                Components.Add(new LayoutKeeper(this));
            }

            return column;
        }
    }

    public void Arrange()
    {
        if (column == null)
        {
            return;
        }

        column.ArrangeAll();
        var frame = TopMargin + Margin;
        column.Zoom = Math.Min(1, (View.Height - ScreenMargin - frame) / Math.Max(column.Length, 0.01f));
        Size = Size with { Y = column.Length * column.Zoom + frame };
        column.Y = Top;
    }
}

/*
 * Gives the pad's tabs a shared column and the helpers that make their rows, fields, lists and
 * notes in matching sizes. A derived view calls base.Build to put the column into its object and
 * then fills it through Rows.
 */
namespace QorvModule.CheatPad;

/// <summary>What a tab shows: a column of rows from the top of the pad's view area.</summary>
public abstract class PadView : ZNRecycler
{
    public const float Width = 8.9f;
    public const float Height = 11.9f;

    /// <summary>The room for a control beside its caption.</summary>
    public const float ControlWidth = 5.6f;

    const float RowHeight = 0.85f;
    const float FieldZoom = 0.8f;
    const float DisabledAlpha = 0.45f;

    /// <summary>
    /// Half of 11.9 is 5.95, which is the top edge of a view centred on zero.
    /// </summary>
    readonly Stack column = new(Axis.Vertical, 0.1f) { Pivot = 0, Y = Height / 2 };

    protected ChildList Rows => column.Children;

    public static Space Row(string caption, SceneObject control)
    {
        // The caption gets 8.9 - 5.6 = 3.3 from the left edge at -4.45. The control is centred at
        // 1.65, so its 5.6 reach from -1.15 to the right edge at 4.45.
        var label = Label.Plain(caption, Lettering.Note, Width - ControlWidth);
        label.X = -Width / 2;
        control.X = (Width - ControlWidth) / 2;
        return new Space(Width, RowHeight) { Children = { label, control } };
    }

    /// <summary>
    /// Made 5.6 / 0.8 = 7 wide, so that it fills the control's room again after the zoom.
    /// </summary>
    public static TextField Field(string name) => new(ControlWidth / FieldZoom) { Name = name, Zoom = FieldZoom };

    public static Dropdown List(string name, params IEnumerable<string> options) =>
        new(ControlWidth / FieldZoom, options) { Name = name, Zoom = FieldZoom };

    public static void SetInteractable(TouchArea control, bool isInteractable)
    {
        control.Interactable = isInteractable;
        control.Alpha = isInteractable ? 1 : DisabledAlpha;
    }

    protected static Stack Side(params SceneObject[] buttons) => new(Axis.Horizontal, 0.3f) { Children = { buttons } };

    /// <summary>
    /// The height follows the number of lines: two take 0.55 * 2 + 0.2 = 1.3, three take 1.85.
    /// </summary>
    protected static Space Note(string text, int lines = 2) => new(Width, 0.55f * lines + 0.2f)
    {
        Children = { new Label(text, Lettering.Note) { Wraps = true, MaxWidth = Width } },
    };

    protected override void Build() => Object.Add(column);
}

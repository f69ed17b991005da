/*
 * Holds a list of options and the index of the chosen one, and shows that option's text in its
 * caption. Options and Selected work as a pair: setting the options runs Selected again, which
 * fits the index to the new list and rewrites the caption. A tap hands the choosing to a
 * DropdownList, which reports back through Choose.
 */
namespace QuibBloom;

/// <summary>Shows one of several texts, and lists them all at a tap.</summary>
public sealed class Dropdown : GameButton
{
    internal const float Padding = 0.32f;

    internal static readonly TextStyle Style = new(0.5f, Palette.DarkInk);

    const float Height = 1.06f;
    const float ArrowRoom = 0.85f;

    readonly Label caption;

    public Dropdown(float width, params IEnumerable<string> options) : base(new(width, Height))
    {
        caption = Label.Plain("", Style, width - Padding - ArrowRoom);
        caption.X = Padding - width / 2;
        var arrow = new Sprite("chevron") { X = (width - ArrowRoom) / 2 - 0.1f };
        Children.Add([new Sprite("field") { Size = Size }, caption, arrow]);
        Options = [.. options];
    }

    /// <summary>Setting them keeps the chosen place, as far as they reach.</summary>
    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            field = value;
            Selected = Selected;
        }
    }

    /// <summary>Lets code leave it blank.</summary>
    public bool AllowsNone { get; set; }

    /// <summary>-1 for none.</summary>
    public int Selected
    {
        get;
        set
        {
            // The upper bound is applied last, so an empty list gives -1 even where none is not
            // allowed. With three options, 5 becomes 2.
            field = Math.Min(Math.Max(value, AllowsNone ? -1 : 0), Options.Count - 1);
            caption.Text = field < 0 ? "" : Options[field];
        }
    }

    /// <summary>The chosen option.</summary>
    public string Text => caption.Text;

    public Action<int>? Changed { get; set; }

    /// <summary>
    /// The list's way in. Unlike setting Selected, it calls Changed, though only if the index
    /// really moved.
    /// </summary>
    internal void Choose(int index)
    {
        var before = Selected;
        Selected = index;
        if (Selected != before)
        {
            Changed?.Invoke(Selected);
        }
    }

    protected override void OnClick()
    {
        base.OnClick();
        if (Options.Count > 0)
        {
            Keyboard.GiveFocus(World.Add(new DropdownList(this)));
        }
    }
}

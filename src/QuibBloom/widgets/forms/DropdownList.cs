/*
 * Lays the owner's options out as a scrolling column of row buttons over a touch area that covers
 * the window. Hovering and the arrow keys move one shared mark; a click or Enter passes a row's
 * index to the owner. Ending the keyboard focus is how it closes, whether by a choice or by a
 * click beside the plate.
 */
namespace QuibBloom;

/// <summary>
/// A dropdown's open list. It stands on top of the whole world, so that no mask cuts it, and lasts as long as it has the focus.
/// </summary>
sealed class DropdownList : TouchArea, IKeyboardFocus
{
    const float RowHeight = 0.85f;
    const float Rim = 0.16f;

    // The half row says that there is more.
    const float MostRows = 7.5f;

    readonly Dropdown owner;
    /// <summary>
    /// Taken once at opening. It must be above zero, or the clamp in Mark throws; the dropdown
    /// opens no list when it has no options.
    /// </summary>
    readonly int count;
    readonly ScrollView scroll;
    readonly Sprite highlight = new("well");
    int marked;

    public DropdownList(Dropdown owner)
    {
        this.owner = owner;
        count = owner.Options.Count;
        Order = int.MaxValue;
        Wide = CoversWindow = true;
        Clicked = Keyboard.EndFocus;
        scroll = new ScrollView(new(owner.Size.X - 2 * Rim, Math.Min(count, MostRows) * RowHeight))
        {
            ContentLength = count * RowHeight,
            Elastic = false,
        };
        // Has to come before the rows are made, since Row takes each button's size from the
        // highlight.
        highlight.Size = new(scroll.Size.X, RowHeight);
        scroll.Content.Children.Add([highlight, .. owner.Options.Select(Row)]);
        Place(Add(new Sprite("field-focus") { Size = scroll.Size + new Vector2(2 * Rim), Children = { scroll } }));
        Mark(owner.Selected);
        // Puts the middle of the marked row at the middle of the view.
        scroll.Offset = (marked + 0.5f) * RowHeight - scroll.Size.Y / 2;
        Components.Add(new Ticker(() => Interactable = owner is { ActiveInHierarchy: true, Interactable: true }));
    }

    public void OnKey(KeyStroke stroke)
    {
        if (stroke.Key is Key.Up or Key.Down)
        {
            Mark(marked + (stroke.Key == Key.Up ? -1 : 1));
            // Scrolls just far enough to show the whole marked row. In a view 6.375 high at offset
            // 0, going down to row 8 gives 9 * 0.85 - 6.375 = 1.275.
            scroll.Offset = Math.Min(Math.Max(scroll.Offset, (marked + 1) * RowHeight - scroll.Size.Y), marked * RowHeight);
        }
        else if (stroke.Key == Key.Enter)
        {
            Choose(marked);
        }
    }

    public void OnFocusLost() => Destroy();

    GameButton Row(string option, int index)
    {
        var label = Label.Plain(option, Dropdown.Style, owner.Size.X - 2 * Dropdown.Padding);
        label.X = Dropdown.Padding - owner.Size.X / 2;
        return new GameButton(highlight.Size)
        {
            Name = option,
            Y = -(index + 0.5f) * RowHeight,
            Hovered = _ => Mark(index),
            Clicked = () => Choose(index),
            Children = { label },
        };
    }

    // Under the dropdown where there is room, else above it.
    void Place(Sprite plate)
    {
        var button = owner.WorldBounds;
        plate.Zoom = owner.WorldScale.Y;
        var half = plate.Height * plate.Zoom / 2;
        // Above the dropdown, the height is capped so that the plate's top edge does not pass the
        // top of the view.
        var y = button.Bottom - 2 * half >= View.Bottom ? button.Bottom - half : Math.Min(button.Top + half, View.Top - half);
        plate.Position = new(button.Center.X, y);
        plate.Alpha = 0;
        plate.FadeTo(1, 0.08f).Unscaled();
    }

    void Mark(int index)
    {
        marked = Math.Clamp(index, 0, count - 1);
        highlight.Y = -(marked + 0.5f) * RowHeight;
    }

    void Choose(int index)
    {
        // Focus ends before the owner is told, so that a Changed callback can give the keyboard to
        // something else and not lose it again.
        Keyboard.EndFocus();
        owner.Choose(index);
    }
}

namespace QuibBloom;

/// <summary>
/// A place to type, named after its placeholder. What is typed is never read as tags. Like every control here it calls back
/// only for what the player does, not for what code sets, and is made denser by <see cref="SceneObject.Zoom"/>.
/// </summary>
public sealed partial class TextField : TouchArea, IKeyboardFocus
{
    const double DoubleClickSeconds = 0.4;

    readonly TextDraft draft;
    readonly TextFieldView view;
    string composition = "";
    (double Time, int Index) lastPress = (double.MinValue, 0);

    /// <param name="width">From edge to edge.</param>
    /// <param name="placeholder">Stands in the field while it is empty.</param>
    /// <param name="lines">How many show. With more than one, the text wraps.</param>
    public TextField(float width, string placeholder = "", int lines = 1)
    {
        Name = placeholder == "" ? nameof(TextField) : placeholder;
        draft = new TextDraft { HasLines = lines > 1 };
        view = Add(new TextFieldView(width, lines));
        Size = view.Size;
        Placeholder = placeholder;
        Pressed = Press;
        Dragged = point => draft.MoveTo(IndexAt(view.Text.ToLocal(point)), selecting: true);
        Components.Add(new Ticker(Show));
    }

    public string Text
    {
        get => draft.Text;
        set
        {
            draft.Text = value ?? "";
            composition = "";
            Show();
        }
    }

    /// <summary>Nothing is typed but spaces, nor is a syllable open that leaving the field would add.</summary>
    public bool IsBlank => string.IsNullOrWhiteSpace(Text + composition);

    public string Placeholder { get => view.Placeholder.Text; set => view.Placeholder.Text = value; }

    /// <inheritdoc cref="TextDraft.Limit"/>
    public int Limit { get => draft.Limit; set => draft.Limit = value; }

    /// <inheritdoc cref="TextDraft.Filter"/>
    public Func<char, bool>? Filter { get => draft.Filter; set => draft.Filter = value; }

    /// <summary>Lets the player type on after Enter, as in a chat.</summary>
    public bool KeepsFocus { get; set; }

    public Action<string>? Changed { get; set; }

    /// <summary>Enter. In a field of several lines that has no such callback, and with Shift, Enter breaks the line.</summary>
    public Action<string>? Submitted { get; set; }

    /// <summary>The player has left the field, in whatever way. Not called when the field itself goes away.</summary>
    public Action<string>? Ended { get; set; }

    public bool IsFocused => Keyboard.Focus == this;

    public string Selection => draft.Selection;

    Rect? IKeyboardFocus.Caret => view.Caret.WorldBounds;

    /// <summary>Takes the keyboard with all text selected.</summary>
    public void Focus()
    {
        Keyboard.GiveFocus(this);
        draft.SelectAll();
    }

    void IKeyboardFocus.OnText(string text)
    {
        composition = "";
        Edit(() => draft.Insert(text));
    }

    void IKeyboardFocus.OnComposition(string text)
    {
        if (text != "")
        {
            Edit(() => draft.Delete());
        }

        composition = text;
    }

    void IKeyboardFocus.OnFocusLost()
    {
        // A Hangul word's last syllable is still open when the player reaches for a button.
        var open = composition;
        composition = "";
        if (ActiveInHierarchy)
        {
            Edit(() => draft.Insert(open));
            Ended?.Invoke(Text);
        }
    }

    void Edit(Action change)
    {
        var before = Text;
        change();
        Show();
        if (Text != before)
        {
            Changed?.Invoke(Text);
        }
    }

    void Press(Vector2 point)
    {
        var index = IndexAt(view.Text.ToLocal(point));
        draft.MoveTo(index, selecting: IsFocused && Keyboard.IsHeld(Key.Shift));
        if (IsFocused && index == lastPress.Index && Time.UnscaledNow - lastPress.Time < DoubleClickSeconds)
        {
            draft.SelectWord();
        }

        lastPress = (Time.UnscaledNow, index);
        Keyboard.GiveFocus(this);
    }

    // The nearest line counts first, or a click beside a short line would land in a longer one.
    int IndexAt(Vector2 point) => draft.Stops.MinBy(index =>
    {
        var away = Vector2.Abs(view.Text.CaretPlace(index) - point);
        return (MathF.Round(away.Y, 3), away.X);
    });

    void Show() => view.Show(draft, composition, IsFocused, Interactable);
}

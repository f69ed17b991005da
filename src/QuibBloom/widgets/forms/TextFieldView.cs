/*
 * Draws a text draft with its caret, selection and unfinished input inside a masked window. Show
 * compares text, caret, anchor and focus with what it last drew, and only on a difference refills
 * the label, rebuilds the marks and slides the sheet that carries them all. The blink is worked
 * out at each call, so the caret blinks only while Show keeps being called.
 */
namespace QuibBloom;

/// <summary>What is seen of a <see cref="TextField"/>. The text slides so that the caret stays in sight.</summary>
sealed class TextFieldView : Sprite
{
    public const float LineHeight = TextSize * 1.2f;

    const float TextSize = 0.52f;
    const float CaretWidth = 0.05f;
    const double BlinkSeconds = 0.53;

    static readonly Vector2 Padding = new(0.32f, 0.22f);
    static readonly TextStyle Style = new(TextSize, Palette.DarkInk) { LineHeight = LineHeight / TextSize };

    readonly Vector2 window;
    readonly SceneObject sheet = new("Sheet");
    readonly SceneObject marks = new("Marks");
    (string Text, int Caret, int Anchor, bool IsFocused) shown = ("", -1, -1, false);
    Vector2 scroll;
    double blinkStart;

    public TextFieldView(float width, int lines) : base("field")
    {
        window = new(width - 2 * Padding.X, lines * LineHeight);
        Size = window + 2 * Padding;
        // Wrapping a caret's width early leaves room for the caret after a full line; a single
        // line does not wrap and scrolls sideways instead.
        Text = Label.Plain("", Style, lines > 1 ? window.X - CaretWidth : float.MaxValue, lines: int.MaxValue);
        Placeholder = Label.Plain("", Style with { Fill = Palette.FaintInk }, window.X, lines);
        Text.PivotY = Placeholder.PivotY = 1;
        sheet.Children.Add([marks, Placeholder, Text, Caret]);
        Children.Add(new Mask(window + new Vector2(0.2f, 0.06f)) { Children = { sheet } });
    }

    public Label Text { get; }
    public Label Placeholder { get; }
    public Box Caret { get; } = new(new(CaretWidth, LineHeight * 0.9f), Palette.GoodInk);

    public void Show(TextDraft draft, string composition, bool isFocused, bool isEnabled)
    {
        Alpha = isEnabled ? 1 : 0.55f;
        var text = composition == "" ? draft.Text : draft.Text.Insert(draft.Caret, composition);
        var next = (text, Caret: draft.Caret + composition.Length, draft.Anchor, isFocused);
        if (next != shown)
        {
            shown = next;
            blinkStart = Time.UnscaledNow;
            Image = isFocused ? "field-focus" : "field";
            Text.Text = text;
            Placeholder.Active = text == "";
            Caret.Position = Text.CaretPlace(next.Caret);
            // With the caret at 3, nothing selected and two letters being composed, 3 to 5 is
            // underlined and the caret stands at 5. Without focus the empty range only clears old
            // marks.
            Mark(isFocused ? draft.Start : 0, isFocused ? draft.End + composition.Length : 0, underlines: composition != "");
            Slide(isFocused ? Caret.Position : Text.CaretPlace(0));
        }

        // Hidden in odd periods: 0.6 s after a change the quotient is 1. Each change restarts the
        // count, so the caret stays visible during typing.
        Caret.Active = isFocused && draft.Start == draft.End && (int)((Time.UnscaledNow - blinkStart) / BlinkSeconds) % 2 == 0;
    }

    void Mark(int start, int end, bool underlines)
    {
        marks.DestroyChildren();
        if (start == end)
        {
            return;
        }

        // Both ends count, so 2 to 5 gives four caret places; each line they fall on gets one box,
        // from its leftmost place to its rightmost.
        foreach (var line in Enumerable.Range(start, end - start + 1).Select(Text.CaretPlace).GroupBy(place => place.Y))
        {
            var left = line.Min(place => place.X);
            var size = new Vector2(line.Max(place => place.X) - left, underlines ? CaretWidth : LineHeight);
            marks.Add(new Box(size, underlines ? Palette.GoodInk : Palette.Lime.WithAlpha(0.6f))
            {
                Pivot = Vector2.Zero,
                Position = new(left, line.Key - LineHeight / 2),
            });
        }
    }

    void Slide(Vector2 caret)
    {
        var end = Text.CaretPlace(Text.Text.Length);
        // Caret places lie mid-line, hence the half line heights. Wrapped text gets width 0, which
        // keeps its sideways scroll at 0.
        var length = new Vector2(window.Y > LineHeight ? 0 : end.X, LineHeight / 2 - end.Y);
        // Moves only as far as needed to bring in the caret line's lower edge: with three lines in
        // the window and the caret on the fifth, 3.12 - 1.872 = 1.248, two lines.
        scroll = Vector2.Max(scroll, new Vector2(caret.X, LineHeight / 2 - caret.Y) - window);
        scroll = Vector2.Min(scroll, new(caret.X, -LineHeight / 2 - caret.Y));
        // Zero is applied last, because text shorter than the window makes length - window
        // negative.
        scroll = Vector2.Max(Vector2.Zero, Vector2.Min(scroll, length - window));
        sheet.Position = new(-window.X / 2 - scroll.X, window.Y / 2 + scroll.Y);
    }
}

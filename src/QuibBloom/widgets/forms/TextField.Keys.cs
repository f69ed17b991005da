/*
 * Turns key strokes into changes of the draft while the field has the keyboard. Strokes that alter
 * text go through Edit, which redraws and calls Changed if the text differs; those that only move
 * the caret or selection act on the draft directly, and the ticker shows the result. GoalOf works
 * out where a caret key leads, and Enter and Tab can move the focus away.
 */
namespace QuibBloom;

public sealed partial class TextField
{
    // Farther than any line is long.
    const float LineEnd = 10_000;

    void IKeyboardFocus.OnKey(KeyStroke stroke)
    {
        // Until an input method has finished, the keys are its own.
        if (composition != "")
        {
            return;
        }

        switch (stroke)
        {
            // The first matching case wins, so this one must stand before the plain Enter. A field
            // of one line submits even with Shift.
            case { Key: Key.Enter } when draft.HasLines && (Submitted == null || stroke.Shift):
                Edit(() => draft.Insert("\n"));
                break;
            case { Key: Key.Enter }:
                Submit();
                break;
            case { Key: Key.Tab }:
                FocusNeighbour(stroke.Shift ? -1 : 1);
                break;
            case { Key: Key.Backspace or Key.Delete }:
                Edit(() => draft.Delete(stroke.Key == Key.Delete ? 1 : -1, byWord: stroke.Control));
                break;
            case { Key: Key.A, Control: true }:
                draft.SelectAll();
                break;
            // With nothing selected the stroke does nothing, and the clipboard keeps what it had.
            case { Key: Key.C, Control: true } when Selection != "":
                Application.Clipboard = Selection;
                break;
            case { Key: Key.X, Control: true } when Selection != "":
                // Copied before the deletion, which empties the selection.
                Application.Clipboard = Selection;
                Edit(() => draft.Delete());
                break;
            case { Key: Key.V, Control: true }:
                Edit(() => draft.Insert(Application.Clipboard));
                break;
            case var _ when GoalOf(stroke) is { } index:
                draft.MoveTo(index, selecting: stroke.Shift);
                break;
        }
    }

    /// <summary>
    /// Order matters: an arrow without Shift first collapses a selection to its edge, even with
    /// Control, and Control with Home or End is tested before the plain keys. Null means that the
    /// key moves no caret.
    /// </summary>
    int? GoalOf(KeyStroke stroke) => stroke switch
    {
        { Key: Key.Left, Shift: false } when Selection != "" => draft.Start,
        { Key: Key.Right, Shift: false } when Selection != "" => draft.End,
        { Key: Key.Left } => draft.Beside(-1, byWord: stroke.Control),
        { Key: Key.Right } => draft.Beside(1, byWord: stroke.Control),
        { Key: Key.Home, Control: true } => 0,
        { Key: Key.End, Control: true } => Text.Length,
        { Key: Key.Home } => IndexBesideCaret(-LineEnd, 0),
        { Key: Key.End } => IndexBesideCaret(LineEnd, 0),
        { Key: Key.Up } => IndexBesideCaret(0, TextFieldView.LineHeight),
        { Key: Key.Down } => IndexBesideCaret(0, -TextFieldView.LineHeight),
        _ => null,
    };

    /// <summary>
    /// IndexAt prefers the nearest line, so a huge x stays on the caret's line, and Up on the first
    /// line leaves the caret where it is.
    /// </summary>
    int IndexBesideCaret(float x, float y) => IndexAt(view.Text.CaretPlace(draft.Caret) + new Vector2(x, y));

    void Submit()
    {
        // Read before the focus ends, because an Ended callback may change the field.
        var text = Text;
        if (!KeepsFocus)
        {
            Keyboard.EndFocus();
        }

        Submitted?.Invoke(text);
    }

    void FocusNeighbour(int direction)
    {
        List<TextField> fields = [.. Screen.TappableAreas.OfType<TextField>()];
        if (fields.IndexOf(this) is >= 0 and var own)
        {
            // Adding the count keeps the remainder from going negative: from field 0 of 3,
            // Shift+Tab gives (0 - 1 + 3) % 3 = 2.
            fields[(own + direction + fields.Count) % fields.Count].Focus();
        }
    }
}

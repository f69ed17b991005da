/*
 * Base of the panel's forms, with factories for captioned rows, text and number fields, lists and
 * buttons. A control gets a reader and a writer: input calls the writer, while a ticker added by
 * Following calls the reader and refreshes the control. Values therefore live in the conditions
 * alone, and no form has to be told of a change. Commands run through the scene's Attempt.
 */
namespace QuibBloom;

/// <summary>Rows of captioned controls. Each control keeps showing its value, whoever changes that.</summary>
abstract class FormColumn : Stack
{
    public const float Width = 16.4f;

    /// <summary>
    /// 16.4 - 3.7 leaves 12.7 for controls. A third is (12.7 - 0.4) / 3 = 4.1 and two thirds are
    /// 8.4, so one of each with a gap fills the row.
    /// </summary>
    protected const float ControlsWidth = Width - CaptionWidth;
    protected const float Third = (ControlsWidth - 2 * Gap) / 3;
    protected const float TwoThirds = 2 * Third + Gap;

    const float CaptionWidth = 3.7f;
    const float RowHeight = 1.2f;
    const float Gap = 0.2f;

    protected FormColumn(EditSceneHandler scene) : base(Axis.Vertical, 0.14f)
    {
        // Set before the derived constructor's body runs, which reads Values and Index while it
        // builds its rows.
        Editor = scene;
        Pivot = 0;
    }

    protected EditSceneHandler Editor { get; }

    protected EditLevelConditions Values => Editor.conditions;

    /// <summary>The file of the level on the board.</summary>
    protected int Index => Values.levelNumber - 1;

    protected static T Following<T>(T control, Action<T> show) where T : SceneObject
    {
        control.Components.Add(new Ticker(() => show(control)));
        return control;
    }

    /// <summary>
    /// The text is also read at once, so its source must be ready when the form is built.
    /// </summary>
    protected static Label Note(Func<string> text, float width) =>
        Following(Label.Plain(text(), Lettering.Body with { Size = 0.5f }, width), label => label.Text = text());

    protected static TextField Text(string name, Func<string> get, Action<string> set, float width = Third) =>
        Following(new TextField(width, name) { Changed = set }, field =>
        {
            // A field in use is left alone, or the ticker would overwrite what is being typed.
            if (!field.IsFocused && field.Text != get())
            {
                field.Text = get();
            }
        });

    protected static TextField Number(string name, Func<int> get, Action<int> set)
    {
        // Text that isn't a number, such as an emptied field, stores 0, which shows once the field
        // loses focus.
        var field = Text(name, () => $"{get()}", text => set(int.TryParse(text, out var number) ? number : 0));
        field.Filter = char.IsAsciiDigit;
        // Seven digits reach 9999999, well within an int; the filter admits no minus sign.
        field.Limit = 7;
        return field;
    }

    protected static Dropdown Choice(
        string name, Func<IEnumerable<string>> options, Func<int> get, Action<int> set, float width = Third) =>
        Following(new Dropdown(width) { Name = name, Changed = set }, list =>
        {
            // The options are compared by content and replaced only on a difference. This comes
            // before the selection, whose index refers to the new list.
            if (!list.Options.SequenceEqual(options()))
            {
                list.Options = [.. options()];
            }

            list.Selected = get();
        });

    protected Dropdown LevelChoice(string name, Func<int> get, Action<int> set) =>
        Choice(name, () => Enumerable.Range(1, Values.levelLength).Select(number => $"Level {number}"), get, set);

    protected TextButton Command(string caption, Action run, ButtonColor color = ButtonColor.Blue, float width = Third) =>
        new(caption, color, width) { Clicked = () => Editor.Attempt(run) };

    protected Space Row(string caption, params SceneObject[] controls)
    {
        // The controls start right after the caption: 3.7 - 8.2 = -4.5 from the middle of the row.
        var line = new Stack(Axis.Horizontal, Gap) { Pivot = 0, X = CaptionWidth - Width / 2 };
        line.Children.Add(controls);
        var label = new Label(caption, Lettering.Body) { Align = TextAlign.Left, X = -Width / 2, MaxWidth = CaptionWidth - Gap };
        return Add(new Space(Width, RowHeight) { Children = { label, line } });
    }

    protected void Heading(string text) => Add(new Space(Width, 1)
    {
        Children =
        {
            new Label(text, Lettering.Heading) { Align = TextAlign.Left, X = -Width / 2 },
            new Box(new(Width, 0.05f), Palette.Sand) { Y = -0.45f },
        },
    });
}

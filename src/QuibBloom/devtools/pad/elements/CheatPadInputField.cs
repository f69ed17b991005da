/*
 * Puts a text field beside its caption and keeps the text as a string preference under the key, if
 * there is one.
 */
namespace QorvModule.CheatPad;

public sealed class CheatPadInputField(string caption, string? key = null) : CheatPadElement(key)
{
    public readonly TextField inputField = PadView.Field(caption);

    public string Text
    {
        get => inputField.Text;
        set => inputField.Text = value;
    }

    public override bool Interactable
    {
        get => inputField.Interactable;
        set => PadView.SetInteractable(inputField, value);
    }

    /// <summary>
    /// IfStored has found the key already, so the empty text is just the fallback that GetString
    /// asks for.
    /// </summary>
    public override void Load() => IfStored(name => Text = Preferences.GetString(name, "")!);

    public override void Save() => IfKeyed(name => Preferences.SetString(name, Text));

    protected override void Build() => Object.Add(PadView.Row(caption, inputField));
}

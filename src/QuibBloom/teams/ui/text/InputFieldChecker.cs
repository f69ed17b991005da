namespace QorvPlatform.Tessar.Ui;

/// <summary>Empties the text field that it is on when that gets a character which the fonts cannot draw.</summary>
public sealed class InputFieldChecker : Component
{
    TextField Field => (TextField)Object;

    protected override void Awake()
    {
        Field.Changed += Check;
        Field.Ended += Check;
    }

    void Check(string text)
    {
        if (!Fonts.CanDraw(text))
        {
            MessageBoxAnim.Show(Literals.Messages.not_support_character);
            Field.Text = "";
            Field.Changed?.Invoke("");
        }
    }
}

namespace QorvPlatform.Tessar.Ui;

/// <summary>
/// Asks for the name by which teams know the player, and closes with it. Opened with true it has no close button;
/// opened with a text it starts from that.
/// </summary>
[Template(Name)]
public sealed class InputNamePopup : BasePopupHandler
{
    public const string Name = "InputNamePopup";

    const int LongestName = 16;
    const float Width = 7.4f;

    readonly TextButton okButton = TeamKit.TeamButton("OK", ButtonColor.Orange, 4.2f);
    readonly TextField inputField = new(Width, "Your name") { Limit = LongestName };
    readonly IconText errorMessage = new(Lettering.Note with { Fill = Palette.Crimson }, Width);
    CloseButton quitButton = null!;
    bool isForce;

    public enum ValidateResult
    {
        OK,
        BadWord,
        Occupied,
        TooShort,
    }

    public static ValidateResult ValidateName(string value) =>
        WordFilter.Objects(value) ? ValidateResult.BadWord
        : PlayerText.IsTooShort(value) ? ValidateResult.TooShort
        : ValidateResult.OK;

    /// <summary>Ends with the new name; with null when the player gave none.</summary>
    public static async Task<string?> ShowAsync() => await PopupUtility.ShowAsync(Name) as string;

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        isForce = param as bool? ?? isForce;
        inputField.Text = param as string ?? "";
        quitButton.Active = !isForce;
        OnInputFieldChanged(inputField.Text);
    }

    public override void OnDidEnter(object? param) => inputField.Focus();

    public void OnInputFieldChanged(string text)
    {
        var result = ValidateName(text);
        okButton.SetUsable(result == ValidateResult.OK, ButtonColor.Orange);
        errorMessage.Active = result != ValidateResult.OK;
        errorMessage.Text = "<sprite=5> "
            + (result == ValidateResult.TooShort ? Literals.Messages.three_characters_needed : Literals.Messages.invalid_name);
    }

    public void OnClickOK()
    {
        if (okButton.Interactable)
        {
            var name = inputField.Text.Trim();
            TeamDBController.Instance.ChangeNameAsync(name).Forget();
            PopupUtility.Close(name);
        }
    }

    /// <summary>This game has no crown league, so the popup keeps its look.</summary>
    public void SetCrownLeagueTheme()
    {
    }

    protected override void Build()
    {
        okButton.Clicked = OnClickOK;
        inputField.Changed = OnInputFieldChanged;
        inputField.Submitted = _ => OnClickOK();
        inputField.KeepsFocus = true;
        inputField.AddComponent<InputFieldChecker>();
        var question = new Label("What should your\nteammates call you?", Lettering.Body);
        var errorRoom = new Space(Width, 0.4f) { Children = { errorMessage } };
        var panel = AddPanel("Hello!", 8.9f, question, inputField, errorRoom, okButton);
        panel.Crest.Add(new Sprite("quib-wave") { Y = 1.75f });
        quitButton = panel.CloseButton;
    }
}

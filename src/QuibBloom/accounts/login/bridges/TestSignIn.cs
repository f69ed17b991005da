namespace QorvPlatform.Aurik;

/// <summary>
/// What a desktop has in place of a social network's login: a dialog that takes any name as the player's id there.
/// An id alone opens the account that it is linked to, so only a stand-in server's configuration switches this on.
/// </summary>
public sealed class TestSignIn : Component
{
    public const string Setting = "UseTestSignIn";

    const int LongestName = 24;

    readonly TextField field = new(7.2f, "Name") { Limit = LongestName };
    readonly TextButton signIn = new("Sign in", ButtonColor.Grey, 3.5f) { Name = "TestSignIn", Interactable = false };
    readonly Action<string?> answer;
    string? name;

    TestSignIn(Action<string?> answer) => this.answer = answer;

    public static bool IsOn => Configuration.Get(Setting, false);

    /// <param name="answer">Called once with the name; with null when the player cancels or this is switched off.</param>
    public static void Ask(Action<string?> answer)
    {
        if (IsOn)
        {
            World.Keep(new SceneObject(nameof(TestSignIn)) { Order = Layer.SystemDialogs }).AddComponent(new TestSignIn(answer));
        }
        else
        {
            answer(null);
        }
    }

    protected override void Build()
    {
        field.Changed = _ => ShowWhetherNamed();
        field.Submitted = _ => Confirm();
        signIn.Clicked = Confirm;
        var cancel = new TextButton("Cancel", ButtonColor.Blue, 3.5f) { Clicked = Object.Destroy };
        Object.Add(new SystemDialog("Sign in", 9.2f) { Escaped = Object.Destroy }).Panel.Rows.Add(
        [
            new Label("Test sign-in: no real account is used", Lettering.Body) { MaxWidth = 7.6f },
            field,
            new Label("The same name on another device\nfinds the same progress.", Lettering.Note),
            new Stack(Axis.Horizontal, 0.3f) { Children = { cancel, signIn } },
        ]);
    }

    protected override void Start() => field.Focus();

    protected override void OnEnable() => Application.PauseChanged += OnPause;

    protected override void OnDisable() => Application.PauseChanged -= OnPause;

    // However the dialog goes, the login behind it must not wait for ever.
    protected override void OnDestroy() => answer(name);

    // A bridge gives up on a login that is still open when the game comes back.
    void OnPause(bool paused) => Object.Destroy();

    void ShowWhetherNamed()
    {
        signIn.Interactable = !string.IsNullOrWhiteSpace(field.Text);
        signIn.Color = signIn.Interactable ? ButtonColor.Green : ButtonColor.Grey;
    }

    void Confirm()
    {
        if (signIn.Interactable)
        {
            name = field.Text.Trim();
            Object.Destroy();
        }
    }
}

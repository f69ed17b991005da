/*
 * Shows a one-button notice that ends the game, under a root object kept across scenes. The root's
 * Show creates the notice, hands it the callback and only then activates it. A click runs the
 * callback first and quits afterwards.
 */
namespace QorvModule.ZNConsent;

/// <summary>Holds the notice above everything else, the other dialogs included, whatever becomes of the scene.</summary>
[Template(Name)]
public sealed class SessionExpiredRootPopup : Component
{
    public const string Name = "SessionExpired/SessionExpiredRoot";

    public static SessionExpiredRootPopup Instantiate() => World.Keep(Templates.Build(Name)).Get<SessionExpiredRootPopup>()!;

    public void Show(Action quitCallback)
    {
        var popup = Templates.Create(SessionExpiredQuitPopup.Name, Object).Get<SessionExpiredQuitPopup>()!;
        popup.Initialize(quitCallback);
        popup.Show();
    }

    /// <summary>
    /// Two above the root of the deletion dialogs, which sits at Layer.SystemDialogs itself.
    /// </summary>
    protected override void Build() => Object.Order = Layer.SystemDialogs + 2;
}

/// <summary>Says that the session is over. Its one button quits.</summary>
[Template(Name)]
public sealed class SessionExpiredQuitPopup : Component
{
    public const string Name = "SessionExpired/SessionExpiredQuit";

    readonly TextButton okBtn = AccountDialog.Button("QuitGame", ButtonColor.Green);
    Action? OnDidClickOk;

    public void Initialize(Action onDidClickOk) => OnDidClickOk += onDidClickOk;

    public void Show() => Object.Active = true;

    protected override void Build()
    {
        okBtn.Clicked = () =>
        {
            OnDidClickOk?.Invoke();
            // Comes after the callback, which is the caller's chance to destroy the root and
            // release its screen lock.
            Application.Quit();
        };
        AccountDialog.Build(Object, "SessionTitle", "quib-wave", AccountDialog.Text("SessionText", 3), okBtn);
    }
}

/*
 * Unfolds a row of buttons over a dimmed backdrop, with entries that depend on the scene named in
 * Show. Build adds the entries together with their conditions, and OnEnterPopup stores the scene
 * name before it resets and toggles the menu, because those conditions read it. Closing goes
 * through the menu: OnClickClose folds it, and its Closed callback then closes the popup. While
 * the consent form is open, doubleLock is up as a blocker.
 */
namespace QuibBloom;

/// <summary>The row of switches that slides out of the menu button. Takes the name of the scene that opens it.</summary>
[Template(Name)]
public sealed class MenuPopupHandler : Popup
{
    public const string Name = "MenuPopup";

    readonly Backdrop bg = new() { Blurs = false, Dim = Palette.Night.WithAlpha(0.55f) };
    readonly FoldOutMenu menu = new();
    readonly IconButton changeConsentButton = new("icon-shield", ButtonColor.Blue) { Name = "AdConsent", Y = -1.7f };
    readonly Curtain doubleLock = new();
    string sceneName = "";

    public override PopupKind Kind => PopupKind.Clear;

    /// <summary>Whether the blocker for the consent form is up.</summary>
    public bool EnableTouch
    {
        get => doubleLock.Active;
        set => doubleLock.Active = value;
    }

    bool IsInPlay => sceneName == PlaySceneHandler.SceneName;

    bool IsOnMap => sceneName == WorldSceneHandler.SceneName;

    public static void Show(string sceneName, Action? onClose = null, PopupOpening? via = null) =>
        Open(Name, sceneName, onClose, via);

    public override void OnEnterPopup(object param)
    {
        // A param that is not a string, null included, becomes an empty name instead of throwing.
        sceneName = param as string ?? "";
        menu.Button.Icon.Image = IsInPlay ? "icon_menu" : "icon_list";
        bg.Active = true;
        EnableTouch = false;
        changeConsentButton.Active = Platform.IsEU();
        menu.Reset();
        menu.Toggle();
    }

    public void OnClickClose()
    {
        // Toggle goes both ways, so without this check a call on a folded menu would unfold it
        // again.
        if (menu.isOpened)
        {
            menu.Toggle();
        }
    }

    public override void OnEscape() => OnClickClose();

    public void OnClickFeedBack()
    {
        Help.ShowHelp();
        OnClickClose();
    }

    public void OnClickExit()
    {
        bg.Active = false;
        if (IsInPlay)
        {
            OnClickClose();
            // The method is named by a string, so the compiler won't notice if the scene's
            // OnClickExit is renamed.
            Scene.SendMessage<IGameScene>("OnClickExit");
        }
    }

    public void OnClickAchievement()
    {
        if (GameService.IsOffered)
        {
            GooglePlayPopupHandler.Show();
        }
    }

    public void OnClickChangeConsentStatus()
    {
        // The blocker goes up before the form and comes down in its callback. OnEnterPopup lowers
        // it too, so one left standing does not carry over to the next opening.
        EnableTouch = true;
        ZNConsentHelper.ShowOptOutAdsSetting(() => EnableTouch = false);
    }

    protected override void Build()
    {
        var feedback = new IconButton("icon-help", ButtonColor.Blue) { Name = "Help", Clicked = OnClickFeedBack };
        var exit = new IconButton("icon-leave", ButtonColor.Pink) { Name = "Leave", Clicked = OnClickExit };
        menu.Add(SettingSwitch.Music());
        menu.Add(SettingSwitch.Effects());
        // The conditions are lambdas because the scene name can differ at each opening; a plain
        // bool would be fixed when the menu is built.
        menu.Add(SettingSwitch.Notice(), () => IsOnMap);
        menu.Add(feedback, () => IsOnMap && Help.IsAvailable);
        menu.Add(exit, () => IsInPlay || IsOnMap);
        menu.Button.Name = "Close";
        menu.Closed = () => Close();
        changeConsentButton.Clicked = OnClickChangeConsentStatus;
        menu.Object.Add(changeConsentButton);
        Object.Children.Add([bg, new Anchor(-1, 1) { Offset = new(0.85f, -0.85f), Children = { menu } }, doubleLock]);
        // The popup itself does not slide. Its opening lasts as long as the menu's own move, and
        // its closing can be short because the menu has folded first.
        Object.Components.Add(new PopupAnimation
        {
            openDirection = PopupAnimation.Direction.None,
            closeDirection = PopupAnimation.Direction.None,
            openDuration = FoldOutMenu.MoveSeconds,
            closeDuration = 0.08f,
        });
    }
}

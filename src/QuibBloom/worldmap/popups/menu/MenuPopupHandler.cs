/*
 * Slides a row of buttons out from under the menu button and folds it back before closing.
 * OnEnterPopup picks the buttons by scene name, puts them all back to the start and runs Slide.
 * Every way of closing goes through OnClickClose, which runs FoldIn: the same slide with a gap of
 * zero, then Close. Two curtains block touches, one during slides and one while the consent form
 * is open.
 */
namespace QuibBloom;

/// <summary>The row of switches that slides out of the menu button. Takes the name of the scene that opens it.</summary>
[Template("MenuPopup")]
public sealed class MenuPopupHandler : Popup
{
    const float Step = 1.7f;
    const float SlideSeconds = 0.2f;
    const float PlateHeight = 1.55f;

    readonly Backdrop bg = new() { Blurs = false, Dim = Color.Hex(0x0c1c3e, 0.55f) };
    /// <summary>
    /// With the pivot on its left edge and X half a height to the left, the folded plate is a
    /// square centred on the menu button, from -0.775 to 0.775, and grows only to the right.
    /// </summary>
    readonly Sprite plate = new("toast") { X = -PlateHeight / 2, Pivot = new(0, 0.5f) };
    readonly IconButton menu = new("icon_menu") { Name = "Close" };
    readonly SettingSwitch bgm = SettingSwitch.Music();
    readonly SettingSwitch sfx = SettingSwitch.Effects();
    readonly SettingSwitch notice = SettingSwitch.Notice();
    readonly IconButton feedback = new("icon-help", ButtonColor.Blue) { Name = "Help" };
    readonly IconButton exit = new("icon-leave", ButtonColor.Pink) { Name = "Leave" };
    readonly IconButton changeConsentButton = new("icon-shield", ButtonColor.Blue) { Name = "AdConsent", Y = -Step };
    readonly Curtain curtain = new();
    readonly Curtain doubleLock = new();
    IconButton[] items = [];
    string sceneName = "";
    /// <summary>
    /// Keeps a second close request from starting another fold, and tells Slide to leave the
    /// curtain up at its end.
    /// </summary>
    bool isFoldingIn;

    public override PopupKind Kind => PopupKind.Clear;

    /// <summary>Whether the blocker for the consent form is up.</summary>
    public bool EnableTouch
    {
        get => doubleLock.Active;
        set => doubleLock.Active = value;
    }

    /// <summary>
    /// A parameter that is not a string becomes an empty name, which falls to the last arm: music
    /// and effects only.
    /// </summary>
    public override void OnEnterPopup(object param)
    {
        sceneName = param as string ?? "";
        items = sceneName switch
        {
            "PlayScene" => [bgm, sfx, exit],
            "WorldScene" => [bgm, sfx, notice, feedback, exit],
            _ => [bgm, sfx],
        };
        // Covers all five entries and not just the chosen ones, so that those left out are hidden
        // and each starts at X 0, beneath the menu button.
        foreach (var entry in (IconButton[])[bgm, sfx, notice, feedback, exit])
        {
            (entry.Active, entry.X) = (items.Contains(entry), 0);
        }

        menu.Icon.Image = sceneName == "PlayScene" ? "icon_menu" : "icon_list";
        (bg.Active, EnableTouch, isFoldingIn) = (true, false, false);
        changeConsentButton.Active = Platform.IsEU();
        plate.Size = new(PlateHeight);
        Array.ForEach([bgm, sfx, notice], entry => entry.Refresh());
        StartRoutine(Slide(Step));
    }

    /// <summary>
    /// A fold may begin while the row is still sliding out, so the running routine is stopped
    /// first; otherwise it would go on to lift the curtain by itself.
    /// </summary>
    public void OnClickClose()
    {
        if (!isFoldingIn)
        {
            isFoldingIn = true;
            StopAllRoutines();
            StartRoutine(FoldIn());
        }
    }

    public void OnEscape() => OnClickClose();

    public void OnClickFeedBack()
    {
        NotAvailable.ShowHelpOrTell();
        OnClickClose();
    }

    /// <summary>
    /// In the play scene the row starts folding and the scene is told at once, without waiting for
    /// the popup to close.
    /// </summary>
    public void OnClickExit()
    {
        bg.Active = false;
        if (sceneName == "PlayScene")
        {
            OnClickClose();
            Scene.SendMessage<IGameScene>("OnClickExit");
        }
    }

    public void OnClickAchievement()
    {
        if (!ApplicationUtil.IsAppleStore)
        {
            Scene.ShowPopup("GooglePlayPopup");
        }
    }

    /// <summary>
    /// The blocker goes up before the form is asked for and comes down only in its callback.
    /// </summary>
    public void OnClickChangeConsentStatus()
    {
        EnableTouch = true;
        ZNConsentHelper.ShowOptOutAdsSetting(() => EnableTouch = false);
    }

    protected override void Build()
    {
        (menu.Clicked, bg.Clicked) = (OnClickClose, OnClickClose);
        (feedback.Clicked, exit.Clicked) = (OnClickFeedBack, OnClickExit);
        changeConsentButton.Clicked = OnClickChangeConsentStatus;
        var row = new Anchor(-1, 1)
        {
            Offset = new(0.85f, -0.85f),
            Children = { plate, changeConsentButton, exit, feedback, notice, sfx, bgm, menu },
        };
        Object.Children.Add([bg, row, curtain, doubleLock]);
        Object.Components.Add(new PopupAnimation
        {
            openDirection = PopupAnimation.Direction.None,
            closeDirection = PopupAnimation.Direction.None,
            openDuration = SlideSeconds,
            closeDuration = 0.08f,
        });
    }

    /// <summary>
    /// A gap of 1.7 spreads the entries and a gap of 0 gathers them. Three entries go to 1.7, 3.4
    /// and 5.1, and the plate grows to 1.55 + 1.7 * 3 = 6.65. Older tweens are killed first so that
    /// two do not pull at the same entry, and the plate starts from its present width, so a fold
    /// begun halfway does not jump.
    /// </summary>
    IEnumerator Slide(float gap)
    {
        curtain.Active = true;
        Tweens.KillOf(this);
        for (var i = 0; i < items.Length; i++)
        {
            items[i].MoveXTo(gap * (i + 1), SlideSeconds).Target(this);
        }

        var width = PlateHeight + gap * items.Length;
        yield return Tween.Value(plate.Size.X, width, SlideSeconds, x => plate.Size = new(x, PlateHeight)).Target(this);
        curtain.Active = isFoldingIn;
    }

    IEnumerator FoldIn()
    {
        yield return Slide(0);
        Close();
    }
}

/*
 * Lays out the settings popup and decides on entry which rows this player sees. Build hooks the
 * buttons to their handlers and stacks the rows; OnEnterPopup then sets which of them are active
 * and arranges the panel around the result. The account rows are handled in the other half of the
 * class, which supplies SetFaceBookButton and the click handlers for login, id and deletion. Both
 * halves share isDeleteAccount, which blocks escape while a deletion is under way.
 */
namespace QuibBloom;

/// <summary>The settings: three switches, and the ways to the player's account, to support and to the ad consent.</summary>
[Template(Name)]
public sealed partial class SettingPopupHandler : Popup
{
    public const string Name = "SettingPopup";

    const float RowWidth = 7.2f;
    const float SwitchGap = 2.25f;

    readonly TextButton facebookConnect = new("Connect", ButtonColor.Green, RowWidth);
    readonly TextButton facebookDisConnect = new("Disconnect", ButtonColor.Pink, RowWidth);
    readonly TextButton googleButton = new("Game services", ButtonColor.Blue, RowWidth) { Icon = "icon-gamepad" };
    readonly TextButton support = new("Support", ButtonColor.Blue, RowWidth) { Icon = "icon-help" };
    readonly TextButton changeConsentButton = new("Ad consent", ButtonColor.Blue, RowWidth) { Icon = "icon-shield" };
    readonly GameButton aurikIdCopyButton = new(new(RowWidth, 0.9f)) { Name = "CopyId" };
    /// <summary>
    /// The id gets at most 7.2 - 1.4 = 5.8 of the row, which leaves room for the copy icon at x =
    /// 3.05.
    /// </summary>
    readonly Label aurikIdCopyText = new("", Lettering.Note) { X = -0.3f, MaxWidth = RowWidth - 1.4f, Rich = false };
    readonly GameButton deleteAccount = new(new(4, 0.75f)) { Name = "DeleteAccount" };
    readonly Curtain doubleLock = new() { Active = false };
    readonly Panel panel;
    /// <summary>
    /// The order matters: BuildSwitches pairs these with its captions by position.
    /// </summary>
    readonly SettingSwitch[] switches = [SettingSwitch.Music(), SettingSwitch.Effects(), SettingSwitch.Notice()];

    /// <summary>
    /// The panel is made here because a field initializer cannot refer to OnClickClose, an instance
    /// method.
    /// </summary>
    public SettingPopupHandler() => panel = new Panel("Settings", OnClickClose) { Y = -0.7f, RowSpacing = 0.24f };

    /// <summary>True while the cover that swallows all taps lies over the popup, despite its name.</summary>
    public bool EnableTouch
    {
        get => doubleLock.Active;
        set => doubleLock.Active = value;
    }

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        SetBtn();
        SetAchievementButton();
        SetFaceBookButton();
        support.Active = Help.IsAvailable;
        deleteAccount.Active = AccountDeletionHelper.IsAvailable;
        changeConsentButton.Active = Platform.IsEU();
        // Each opening starts uncovered and with no deletion under way, whatever values the two
        // had before.
        isDeleteAccount = EnableTouch = false;
        // Has to come last, since the arrangement depends on the rows that the steps above
        // switched on or off.
        SetButtonIOS();
    }

    public override void OnEscape()
    {
        // Escape is ignored during a deletion, so that the popup stays until the run has shown its
        // outcome.
        if (!isDeleteAccount)
        {
            Close();
        }
    }

    /// <summary>A sign-out may end long after it was asked for, and a sign-in may bring the first id.</summary>
    public override void OnAfterSync() => SetFaceBookButton();

    public void OnClickClose() => Close();

    public void OnClickContact() => Help.ShowHelp();

    public void OnClickAchievement() => GooglePlayPopupHandler.Show();

    public void OnClickChangeConsentStatus()
    {
        // The cover goes up before the consent form is asked for. The other way round, a form that
        // calls back at once would have its "false" overwritten, and the cover would stay.
        EnableTouch = true;
        ZNConsentHelper.ShowOptOutAdsSetting(() => EnableTouch = false);
    }

    /// <summary>Shows the three switches as they are set.</summary>
    public void SetBtn() => Array.ForEach(switches, setting => setting.Refresh());

    protected override void Build()
    {
        // One handler serves both buttons: it looks at the login state itself, so it need not know
        // which was tapped.
        facebookConnect.Clicked = facebookDisConnect.Clicked = OnClickFacebook;
        googleButton.Clicked = OnClickAchievement;
        support.Clicked = OnClickContact;
        deleteAccount.Clicked = OnClickDeleteAccount;
        deleteAccount.Add(new Label("<u>Delete account</u>", Lettering.Note));
        changeConsentButton.Clicked = OnClickChangeConsentStatus;
        aurikIdCopyButton.Clicked = OnClickAurikIdCopyButton;
        aurikIdCopyButton.Children.Add(
        [
            new Sprite("well") { Size = aurikIdCopyButton.Size },
            aurikIdCopyText,
            new Sprite("icon-copy") { X = RowWidth / 2 - 0.55f, Width = 0.55f },
        ]);
        panel.Crest.Add(new Sprite("quib-wave") { Width = 2.9f, Y = 1.9f });
        panel.Rows.Add(
        [
            BuildSwitches(), facebookConnect, facebookDisConnect, googleButton, support, changeConsentButton,
            aurikIdCopyButton, deleteAccount,
        ]);
        Object.Children.Add([panel, doubleLock]);
    }

    void SetAchievementButton() => googleButton.Active = GameService.IsOffered;

    /// <summary>Closes the panel up around this player's rows: Apple's store has one less, and others can too.</summary>
    void SetButtonIOS() => panel.Arrange();

    SceneObject BuildSwitches()
    {
        var well = new Sprite("well") { Size = new(RowWidth, 2.75f) };
        // Starting at -2.25 and moving on by 2.25, the three switches stand at -2.25, 0 and 2.25,
        // evenly about the middle of the well.
        var x = -SwitchGap;
        // Zip stops at the shorter list, so a switch added without a caption would silently be
        // missing from the popup.
        foreach (var (setting, caption) in switches.Zip(["Music", "Sounds", "Notices"]))
        {
            setting.Position = new(x, 0.3f);
            setting.Zoom = 1.35f;
            well.Children.Add([setting, new Label(caption, Lettering.Body with { Size = 0.48f }) { X = x, Y = -0.86f }]);
            x += SwitchGap;
        }

        return well;
    }
}

/*
 * Runs the dialogs of an account deletion under one kept object and reports the player's decision
 * through a callback: true from the confirm dialog, false when the consent dialog is closed or the
 * root itself is cancelled. The result notices are opened separately, each with its own click
 * handler. While enabled, the root is on the cancel stack and has a cheat pad tab.
 */
namespace QorvModule.ZNConsent;

/// <summary>Holds the deletion dialogs of one operation above the screen lock, and leads from one to the next.</summary>
[Template(Name)]
public sealed class AccountDeletionRootPopup : AccountDeletionPopupBase, ICheatPadViewCreator
{
    public const string Name = "AccountDeletion/AccountDeletionConsentRoot";

    Action<bool>? isAgreeCallback;

    public static AccountDeletionRootPopup Instantiate() => World.Keep(Templates.Build(Name)).Get<AccountDeletionRootPopup>()!;

    public void Show(Action<bool> isAgreeCallback)
    {
        this.isAgreeCallback = isAgreeCallback;
        ShowConsentPopup();
    }

    public void ShowFailPopup(Action onClick) =>
        ShowNotice(Open<AccountDeletionFailPopup>(AccountDeletionFailPopup.Name), onClick);

    public void ShowOpenPopup(Action onClick) =>
        ShowNotice(Open<AccountDeletionOpenPopup>(AccountDeletionOpenPopup.Name), onClick);

    /// <summary>
    /// Skips ShowNotice, so a click does not remove this notice; what follows is left to onClick.
    /// </summary>
    public void ShowCompletePopup(Action onClick) =>
        Open<AccountDeletionCompletePopup>(AccountDeletionCompletePopup.Name).Initialize(onClick);

    public override void Cancel() => isAgreeCallback?.Invoke(false);

    public string GetTabTitle() => "AccountDeletion";

    public string GetTemplateName() => AccountDeletionCheatView.Name;

    protected override void Build() => Object.Order = Layer.SystemDialogs;

    protected override void OnEnable()
    {
        base.OnEnable();
        CheatPadManager.Instance.CheatPadObject?.AddCheatPadView(this, GetTemplateName(), isOn: false);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        CheatPadManager.Instance.CheatPadObject?.RemoveCheatPadView(GetTemplateName());
    }

    // A game that ends with its dialogs open takes them down in no particular order.
    protected override void Awake() => Application.Quitting += AccountDeletionHelper.Dispose;

    /// <summary>
    /// Undoes the subscription made in Awake; otherwise each root created would leave one more
    /// Dispose call on the event.
    /// </summary>
    protected override void OnDestroy() => Application.Quitting -= AccountDeletionHelper.Dispose;

    static void ShowNotice(AccountDeletionNotice notice, Action onClick)
    {
        // Registered first, so the notice is told to go before onClick runs and perhaps opens
        // something else.
        notice.Initialize(() => HidePopup(notice));
        notice.Initialize(onClick);
    }

    static void HidePopup(AccountDeletionPopupBase popup) => popup.Object.Destroy();

    void ShowConsentPopup()
    {
        var consentPopup = Open<AccountDeletionConsentPopup>(AccountDeletionConsentPopup.Name);
        // Agreeing leaves this dialog in place beneath the confirm dialog; only closing it
        // destroys it and reports false.
        consentPopup.Initialize(ShowConfirmPopup, () =>
        {
            HidePopup(consentPopup);
            Cancel();
        });
    }

    void ShowConfirmPopup()
    {
        var confirmPopup = Open<AccountDeletionConfirmPopup>(AccountDeletionConfirmPopup.Name);
        // Closing reports nothing: the player is back at the consent dialog, whose ticks are
        // untouched, and can agree again.
        confirmPopup.Initialize(() => isAgreeCallback?.Invoke(true), () => HidePopup(confirmPopup));
    }

    T Open<T>(string template) where T : AccountDeletionPopupBase => Templates.Create(template, Object).Get<T>()!;
}

/*
 * Builds one-button dialogs that report a result, where the button and a back action both run
 * Cancel and so the same handlers. Nothing in the dialog closes it: whoever opens it passes
 * handlers to Initialize, and these decide what follows. The concrete notices differ only in their
 * texts, picture and template name.
 */
namespace QorvModule.ZNConsent;

/// <summary>Says how the deletion ended, over one button.</summary>
public abstract class AccountDeletionNotice(string titleKey, string textKey, string okKey, string quib) : AccountDeletionPopupBase
{
    readonly TextButton okBtn = AccountDialog.Button(okKey, ButtonColor.Green);
    Action? OnDidClickOk;

    /// <summary>
    /// Adds to the handlers already there, so several calls run in the order they were made.
    /// </summary>
    public void Initialize(Action onDidClickOk) => OnDidClickOk += onDidClickOk;

    public override void Cancel() => OnDidClickOk?.Invoke();

    protected override void Build()
    {
        okBtn.Clicked = Cancel;
        AccountDialog.Build(Object, titleKey, quib, AccountDialog.Text(textKey, 2.4f), okBtn);
    }
}

[Template(Name)]
public sealed class AccountDeletionFailPopup() : AccountDeletionNotice("DeleteFailTitle", "DeleteFailText", "Ok", "quib-sad")
{
    public const string Name = "AccountDeletion/AccountDeletionFail";
}

[Template(Name)]
public sealed class AccountDeletionOpenPopup() : AccountDeletionNotice("DeleteTitle", "DeleteOpenText", "Ok", "quib-idle")
{
    public const string Name = "AccountDeletion/AccountDeletionOpen";
}

[Template(Name)]
public sealed class AccountDeletionCompletePopup()
    : AccountDeletionNotice("DeleteDoneTitle", "DeleteDoneText", "QuitGame", "quib-wave")
{
    public const string Name = "AccountDeletion/AccountDeletionComplete";
}

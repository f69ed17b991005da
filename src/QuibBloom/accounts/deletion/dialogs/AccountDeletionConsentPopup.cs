/*
 * Requires two notices to be ticked before the base dialog's Continue button works; a change to
 * either toggle re-evaluates MayAgree, which the base reads for the button's look and again on the
 * click.
 */
namespace QorvModule.ZNConsent;

/// <summary>Two notices to tick. The playfield is upright in every window, so there is one layout.</summary>
[Template(Name)]
public sealed class AccountDeletionConsentPopup() : AccountDeletionQuestion("Continue")
{
    public const string Name = "AccountDeletion/AccountDeletionConsent.portrait";

    readonly ConsentToggle dataNoticeToggle = new("DeleteData", AccountDialog.InnerWidth);
    readonly ConsentToggle subscribeNoticeToggle = new("DeleteSubscription", AccountDialog.InnerWidth);

    protected override bool MayAgree => dataNoticeToggle.IsOn && subscribeNoticeToggle.IsOn;

    public void CheckToggleStatus() => ShowWhetherMayAgree();

    protected override void Build()
    {
        // With only one of the two ticked, MayAgree stays false and the button grey.
        dataNoticeToggle.Changed = subscribeNoticeToggle.Changed = CheckToggleStatus;
        BuildDialog(AccountDialog.Text("DeleteText", 2.3f), dataNoticeToggle, subscribeNoticeToggle);
    }
}

/*
 * Brings the dialogs about signing in, cloud data, account deletion and expired sessions onto the
 * screen. Samples finds the marked methods by their attribute and calls one with a host. Each
 * leads, directly or through another method, to Dialog, which starts the game, opens the dialog
 * and gives it time to appear. Whatever the dialog may read as it opens, such as the culture or a
 * setting, is therefore set before that call.
 */
using System.Globalization;
using Tests;

namespace Look;

static class AccountSamples
{
    const string SyncTime = "2027-03-09 18:42:07";

    [Sample(DatasyncNotiPopupHandler.Name)]
    static void Notice(HeadlessHost host) => Popup(host, DatasyncNotiPopupHandler.Name, null);

    [Sample(FacebookDatasyncPopupHandler.Name)]
    static void Invitation(HeadlessHost host) => Popup(host, FacebookDatasyncPopupHandler.Name, null);

    [Sample(FacebookResultPopupHandler.Name)]
    static void Connected(HeadlessHost host)
    {
        // Stays up until the method ends, since the login and the sync below need it.
        using var server = TestServer.Start();
        server.Connect("/accounts", "/cloud");
        Dialog(host, () =>
        {
            // Kept and not awaited yet: the login opens a dialog that has to be answered first.
            var login = AurikHelper.SocialLogin(LoginBridge.TYPE.FACEBOOK);
            host.UntilReal(() => SystemDialog.IsAnyOpen);
            host.Run(0.5);
            host.Click("Name");
            host.Type("Ann\n");
            host.AwaitReal(login);
            host.AwaitReal(MirrowenHelper.Sync());
            SocialLogin.ShowResult(true);
        });
    }

    /// <summary>
    /// Sets the login type without a login or a sync. Disconnected opens the same popup with the
    /// same parameter, so this type alone tells the two apart.
    /// </summary>
    [Sample(FacebookResultPopupHandler.Name + "/unsaved")]
    static void Unsaved(HeadlessHost host)
    {
        AurikHelper.LoggedInType = LoginBridge.TYPE.FACEBOOK;
        Popup(host, FacebookResultPopupHandler.Name, true);
    }

    [Sample(FacebookResultPopupHandler.Name + "/disconnected")]
    static void Disconnected(HeadlessHost host) => Popup(host, FacebookResultPopupHandler.Name, true);

    [Sample(FacebookResultPopupHandler.Name + "/failed")]
    static void Failed(HeadlessHost host) => Popup(host, FacebookResultPopupHandler.Name, false);

    [Sample(SelectDataPopupHandler.Name)]
    static void Choice(HeadlessHost host) => Popup(host, SelectDataPopupHandler.Name, new SelectDataPopupHandler.Param
    {
        serverCoin = "12,480",
        serverStar = "1,034",
        serverBooster = "26",
        lastSyncTime = SyncTime,
        deviceCoin = "40",
        deviceStar = "9",
        deviceBooster = "0",
    });

    /// <summary>
    /// Reached by way of the button in Choice, whose Dialog has already given it a second to
    /// appear.
    /// </summary>
    [Sample(SelectDataConfirmPopupHandler.Name)]
    static void Confirmation(HeadlessHost host)
    {
        Choice(host);
        host.Click("KeepServer");
        host.Run(1);
    }

    [Sample(nameof(TestSignIn))]
    static void SignIn(HeadlessHost host)
    {
        Configuration.Set(TestSignIn.Setting, true);
        Dialog(host, () => TestSignIn.Ask(_ => { }));
    }

    [Sample(AccountDeletionRootPopup.Name)]
    static void Deletion(HeadlessHost host) => Dialog(host, () => AccountDeletionHelper.Show());

    [Sample(AccountDeletionRootPopup.Name + "/de")]
    static void DeletionInGerman(HeadlessHost host)
    {
        // CurrentCulture governs numbers and dates, CurrentUICulture the choice of texts, so both
        // change, and before the dialog opens.
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new("de-DE");
        Deletion(host);
    }

    [Sample(AccountDeletionRootPopup.Name + "/ja")]
    static void DeletionInJapanese(HeadlessHost host)
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new("ja-JP");
        Deletion(host);
    }

    [Sample(AccountDeletionConfirmPopup.Name)]
    static void TypedWord(HeadlessHost host)
    {
        Deletion(host);
        host.Click("DeleteData");
        host.Click("DeleteSubscription");
        host.Click("Continue");
        // Continue leads on to the popup that takes the word, which must be there before the
        // typing. No newline follows the word, unlike the name in Connected, so it stands entered
        // but not confirmed.
        host.Run(0.5);
        host.Type("DELETE");
    }

    [Sample(AccountDeletionFailPopup.Name)]
    static void DeletionFailed(HeadlessHost host) => Dialog(host, () => AccountDeletionHelper.ShowFailPopup(default));

    [Sample(AccountDeletionOpenPopup.Name)]
    static void DeletionOpen(HeadlessHost host) => Dialog(host, () => AccountDeletionHelper.ShowOpenPopup());

    [Sample(AccountDeletionOpenPopup.Name + "/de")]
    static void DeletionOpenInGerman(HeadlessHost host)
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new("de-DE");
        DeletionOpen(host);
    }

    [Sample(AccountDeletionCompletePopup.Name)]
    static void Deleted(HeadlessHost host) => Dialog(host, () => AccountDeletionHelper.ShowCompleteAndQuitPopup());

    [Sample(SessionExpiredRootPopup.Name)]
    static void Expired(HeadlessHost host) => Dialog(host, () => SessionExpiredHelper.Show());

    static void Popup(HeadlessHost host, string name, object? param) => Dialog(host, () => Scene.ShowPopup(name, param));

    /// <summary>
    /// The first second lets the level settle before anything opens over it, the other lets the
    /// dialog come in. The action may itself step the host, as in Connected.
    /// </summary>
    static void Dialog(HeadlessHost host, Action open)
    {
        host.StartAt(7);
        host.Run(1);
        open();
        host.Run(1);
    }
}

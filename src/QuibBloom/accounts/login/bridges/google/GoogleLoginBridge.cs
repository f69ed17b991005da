/*
 * Logs in through the GoogleSignIn client and keeps a record of who that was. Login answers from
 * the stored Info when there is one; otherwise it starts the client's sign-in, and on success
 * Remember copies the client's values into Info, which stores them too. The answer is whether Info
 * is set, so true means that there is a record to take UniqueId from.
 */
using QorvPlatform.GoogleSignInClient;

namespace QorvPlatform.Aurik;

/// <summary>The Google login. Once it has a record it counts as logged in and shows nothing more.</summary>
public sealed class GoogleLoginBridge : LoginBridge
{
    /// <summary>
    /// The id token and the server auth code are blanked in the stored copy; the email, id and
    /// display name outlast a restart.
    /// </summary>
    readonly StoredLogin<LoginInfo> info =
        new("GO_LB_INFO", nameof(GoogleLoginBridge), login => login with { idToken = "", serverAuthCode = "" });

    public override string BridgeName { get; set; } = "GOOGLE";

    public override bool IsReady => true;

    public override bool IsCurrentPlatformSupported => GoogleSignIn.Instance is { IsCurrentPlatformSupported: true };

    public override TYPE Type => TYPE.GOOGLE;

    public override string? UniqueId => info.IdBy(login => login.id);

    public LoginInfo? Info
    {
        get => info.Value;
        set => info.Value = value;
    }

    public override void Login(Action<bool>? callback)
    {
        var client = GoogleSignIn.Instance;
        client?.SetDebugMode(true);
        Debugger.Assert(callback != null, "callback is null");
        // There is no client once its singleton has ended. The answer is then true with a record
        // and false without one.
        if (Info != null || client == null)
        {
            callback?.Invoke(Info != null);
            return;
        }

        client.SignIn(result =>
        {
            if (result.state == GoogleSignIn.Result.STATE.SUCCEED)
            {
                EngineLog.Guard(() => Remember(client));
            }

            callback?.Invoke(Info != null);
        });
    }

    public override void Logout()
    {
        Debugger.Verbose("GoogleLoginBridge :: Logout !!");
        // The record goes first and needs no client; the sign-out is left out when there is none.
        Reset();
        GoogleSignIn.Instance?.SignOut();
    }

    public override void Reset() => info.Reset();

    void Remember(GoogleSignIn client)
    {
        var login = new LoginInfo(client.Email, client.Id, client.IdToken, client.ServerAuthCode, client.DisplayName);
        Debugger.Verbose($"GoogleSignIn::Login::email {login.email}");
        Debugger.Verbose($"GoogleSignIn::Login::id {login.id}");
        Debugger.Verbose($"GoogleSignIn::Login::displayName {login.displayName}");
        Info = login;
    }

    public sealed record LoginInfo(string? email, string? id, string? idToken, string? serverAuthCode, string? displayName);
}

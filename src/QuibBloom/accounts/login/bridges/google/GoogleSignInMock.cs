/*
 * Gives empty values and logs the calls, as a base from which GoogleSignInTest overrides what it
 * needs.
 */
namespace QorvPlatform.GoogleSignInClient;

/// <summary>A plugin that only logs, and never reports.</summary>
public class GoogleSignInMock : GoogleSignIn.Interface
{
    public override string? Email => "";

    public override string? Id => "";

    public override string? IdToken => "";

    public override string? ServerAuthCode => "";

    public override string? DisplayName => "";

    /// <summary>
    /// A client that waits on this stays connecting, since no message ends it; a subclass that is
    /// to sign in must override it.
    /// </summary>
    public override void SignIn() => Debugger.Verbose("GoogleSignInMock::SignIn (print log only)");

    public override void SignOut() => Debugger.Verbose("GoogleSignInMock::SignOut (print log only)");

    public override void SetDebugMode(bool isEnable) => Debugger.Verbose("GoogleSignInMock::SetDebugMode (print log only)");
}

/*
 * Passes each member on to a static Java method of the plugin class and keeps no state on this
 * side. SignIn gives no outcome itself, as that reaches the GoogleSignIn object as a message.
 */
namespace QorvPlatform.GoogleSignInClient;

/// <summary>The sign-in plugin of a phone.</summary>
public sealed class GoogleSignInAndroid : GoogleSignIn.Interface
{
    const string PluginClass = "com.qorvplatform.GoogleSignIn.GoogleSignInPlugin";

    public override string? Email => Call("getEmail");

    public override string? Id => Call("getId");

    public override string? IdToken => Call("getIdToken");

    public override string? ServerAuthCode => Call("getServerAuthCode");

    public override string? DisplayName => Call("getDisplayName");

    public override void SignIn() => Call("signIn");

    public override void SignOut() => Call("signOut");

    public override void SetDebugMode(bool isEnable) => Call("setDebugMode", isEnable);

    /// <summary>
    /// A result that is not a string becomes null. There must be a current host, which GoogleSignIn
    /// checks before it makes this plugin.
    /// </summary>
    static string? Call(string method, params object[] arguments) =>
        AndroidHost.Current!.System.CallStatic(PluginClass, method, arguments) as string;
}

/*
 * Drives the Google and Facebook login bridges through success, cancellation, failure and late
 * answers. LogIn collects what the login callback reports, so a list of one value proves that the
 * bridge answered once and not twice. ScriptedSdk keeps Facebook's callback until the test calls
 * Answer, and serves graph requests from Reply at once. The tests also read Preferences to see
 * that tokens stay out of the stored login.
 */
using System.Reflection;
using QorvPlatform.GoogleSignInClient;

namespace Tests;

public class BridgeTests
{
    [Fact]
    public void TheGoogleBridgeAnswersOnceHoweverItsPluginDoes() => Fresh.Run(host =>
    {
        var bridge = new GoogleLoginBridge();

        // Switched off, the test sign-in cancels before its call has returned.
        Assert.Equal([false], LogIn(host, bridge, () => { }));
        // From here on the sign-in shows its dialog, and the answer depends on what is clicked.
        Configuration.Set(TestSignIn.Setting, true);
        Assert.Equal([false], LogIn(host, bridge, () => host.Click("Cancel")));
        Assert.Equal([true], LogIn(host, bridge, () => Enter(host, " Ann ")));
        // A second bridge finds the stored login and succeeds without opening a dialog.
        Assert.Equal([true], LogIn(host, new GoogleLoginBridge(), () => Assert.False(SystemDialog.IsAnyOpen)));
        // The name was typed with spaces around it and must be trimmed, or one person could end up
        // with two ids.
        Assert.Equal("Ann", bridge.UniqueId);

        // Assigning Info writes it to Preferences, so the tokens are set here to show that they
        // are left out of the stored text.
        bridge.Info = bridge.Info! with { idToken = "secret", serverAuthCode = "secret" };
        Assert.DoesNotContain("secret", Preferences.GetString("GO_LB_INFO"));
        bridge.Logout();
        Assert.Null(new GoogleLoginBridge().UniqueId);

        // The phone's plugin, where there is no phone, throws.
        var client = GoogleSignIn.Instance!;
        // The plugin sits in a private field of the client, so reflection is needed to put the
        // Android one in its place.
        typeof(GoogleSignIn).GetField("_interface", BindingFlags.NonPublic | BindingFlags.Instance)!
            .SetValue(client, new GoogleSignInAndroid());
        List<GoogleSignIn.Result.STATE> states = [];
        client.SignIn(result => states.Add(result.state));
        // A few steps let the failure arrive and would also reveal a second answer.
        host.Step(3);
        Assert.Equal([GoogleSignIn.Result.STATE.FAILED], states);
    });

    [Fact]
    public void TheFacebookBridgeGivesUpAfterAResumeAndStoresNoToken() => Fresh.Run(host =>
    {
        var sdk = new ScriptedSdk();
        var bridge = new FacebookLoginBridge(sdk);
        var success = new FacebookLoginResult(new AccessToken("secret", "42", DateTime.MaxValue));
        Assert.Equal([false], LogIn(host, bridge, () =>
        {
            // A resume without an answer starts the wait for giving up. The success that comes
            // after 3.2 seconds is too late and must not add a true to the list.
            bridge.OnApplicationPause(false);
            host.Run(3.2);
            sdk.Answer(success);
        }));
        Assert.Equal([false], LogIn(host, bridge, () => sdk.Answer(new(null))));
        // Facebook accepts the login here but the graph request fails, and a login without its
        // profile data counts as failed.
        sdk.Reply = new("no network", "");
        Assert.Equal([false], LogIn(host, bridge, () => sdk.Answer(success)));
        Assert.Null(bridge.UniqueId);

        sdk.Reply = new(null, """{"data":{"url":"there"}}""");
        Assert.Equal([true], LogIn(host, bridge, () => sdk.Answer(success)));
        Assert.Equal("""{"token":"","userId":"42","picture":"there"}""", Preferences.GetString("FB_LB_INFO"));

        // The second friend has no name and must still be listed, as only the ids are asked for.
        sdk.Reply = new(null, """{"data":[{"id":"7","name":"Bo"},{"id":"8"}]}""");
        AurikHelper.AddLoginBridge(bridge);
        AurikHelper.LoggedInType = bridge.Type;
        Assert.Equal(["7", "8"], host.Await(AurikHelper.GetFriends()));
    });

    /// <summary>
    /// Starts a login, lets the game run so that a dialog can open, performs the given action and
    /// runs on to catch late answers. The list holds one entry for each time the callback was
    /// called.
    /// </summary>
    static List<bool> LogIn(HeadlessHost host, LoginBridge bridge, Action meanwhile)
    {
        List<bool> answers = [];
        bridge.Login(answers.Add);
        host.Run(0.4);
        meanwhile();
        host.Run(0.2);
        return answers;
    }

    static void Enter(HeadlessHost host, string name)
    {
        host.Type(name);
        host.Click(nameof(TestSignIn));
    }

    /// <summary>
    /// Answer is null until a login has begun, so a test may call it only from the action it passes
    /// to LogIn.
    /// </summary>
    sealed class ScriptedSdk : IFacebookLogin
    {
        public Action<FacebookLoginResult?> Answer { get; private set; } = null!;

        public GraphResult Reply { get; set; } = new(null, "{}");

        public bool IsLoggedIn => true;

        public void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookLoginResult?> callback) =>
            Answer = callback;

        public void Graph(string path, Action<GraphResult> callback) => callback(Reply);

        public void LogOut()
        {
        }
    }
}

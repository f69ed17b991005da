namespace QorvPlatform.Aurik;

/// <summary>The SDK's login on a desktop, which asks the <see cref="TestSignIn"/>. It knows no pictures or friends.</summary>
public sealed class TestFacebookLogin : IFacebookLogin
{
    public bool IsLoggedIn { get; private set; }

    public void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookLoginResult?> callback) =>
        TestSignIn.Ask(name =>
        {
            IsLoggedIn = name != null;
            callback(name == null ? null : new(new AccessToken($"test-{Guid.NewGuid():N}", name, DateTime.MaxValue)));
        });

    public void Graph(string path, Action<GraphResult> callback) => callback(new(null, "{}"));

    public void LogOut() => IsLoggedIn = false;
}

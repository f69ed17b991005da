/*
 * Uses the name from the dialog as both id and display name until the sign-out.
 */
namespace QorvPlatform.GoogleSignInClient;

/// <summary>The plugin of a desktop, which asks the <see cref="TestSignIn"/>.</summary>
public sealed class GoogleSignInTest : GoogleSignInMock
{
    string? name;

    public override string? Id => name;

    public override string? DisplayName => name;

    public override void SignIn() => TestSignIn.Ask(answer =>
    {
        // Set before the message goes, because the login reads Id after a success.
        name = answer;
        Object.Send(answer == null ? nameof(GoogleSignIn.OnSignInUserCancel) : nameof(GoogleSignIn.OnSignInSuccessed));
    });

    public override void SignOut() => name = null;
}

namespace QorvPlatform.Aurik;

/// <summary>The calls that the login makes of the Facebook SDK. Each callback comes once.</summary>
public interface IFacebookLogin
{
    bool IsLoggedIn { get; }

    /// <param name="permissions">What the player is asked to allow.</param>
    /// <param name="callback">Gets null when the player cancels.</param>
    void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookLoginResult?> callback);

    /// <summary>A GET of the Graph API.</summary>
    void Graph(string path, Action<GraphResult> callback);

    void LogOut();
}

public sealed record FacebookLoginResult(AccessToken? AccessToken);

public sealed record AccessToken(string TokenString, string UserId, DateTime ExpirationTime);

/// <param name="Error">Null or empty when there is none.</param>
/// <param name="RawResult">The reply's JSON.</param>
public sealed record GraphResult(string? Error, string RawResult);

namespace Zintra.SocialAPI;

/// <summary>The calls that posting makes of the Facebook SDK. Each callback comes once, on the main thread.</summary>
public interface IFacebookPublishing
{
    bool IsLoggedIn { get; }

    void LogInWithPublishPermissions(IReadOnlyList<string> permissions, Action<GraphResult> callback);

    void Graph(string path, HttpMethod method, Action<GraphResult> callback, GraphForm? form = null);

    void FeedShare(FeedPost post, Action<GraphResult> callback);
}

public sealed record GraphForm(IReadOnlyDictionary<string, string> Fields, GraphFile? File = null);

public sealed record GraphFile(string Field, string FileName, byte[] Content);

public sealed record FeedPost(
    string ToId, Uri? Link, string LinkName, string LinkCaption, string LinkDescription, Uri Picture, string MediaSource);

/// <summary>A desktop has no such SDK: nobody can log in, and so nothing is ever posted.</summary>
public sealed class NoFacebookPublishing : IFacebookPublishing
{
    static readonly GraphResult Refusal = new("There is no Facebook on this device.", """{"is_logged_in":false}""");

    public bool IsLoggedIn => false;

    public void LogInWithPublishPermissions(IReadOnlyList<string> permissions, Action<GraphResult> callback) => callback(Refusal);

    public void Graph(string path, HttpMethod method, Action<GraphResult> callback, GraphForm? form = null) => callback(Refusal);

    public void FeedShare(FeedPost post, Action<GraphResult> callback) => callback(Refusal);
}

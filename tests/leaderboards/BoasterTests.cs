/*
 * Checks that Boaster gets the publishing permission before it posts and that each operation
 * reports how it went. Network takes the place of the Facebook SDK: it notes each call as a line
 * of text and answers from Status and Reply. The static Answer starts an operation and runs the
 * host until its callback comes, so the tests read like plain calls.
 */
using SkiaSharp;
using Zintra.SocialAPI;

namespace Tests.Leaderboards;

public class BoasterTests
{
    const string Picture = "https://example.invalid/quib.png";

    [Fact]
    public void NothingIsPostedUntilThePermissionIsGranted() => Fresh.Run(host =>
    {
        Assert.False(Answer(host, Boaster.FacebookReadyToPublish));
        var network = new Network { Status = "declined" };
        Boaster.Sdk = network;
        Assert.False(Answer(host, done => Boaster.FacebookPost("Hi", Picture, done)));
        // A declined permission is revoked and asked for once more; then the post is given up
        // without a share.
        Assert.Equal(["login", "GET /me/permissions", "DELETE /me/permissions", "login", "GET /me/permissions"], network.Calls);

        network.Status = "granted";
        Assert.True(Answer(host, Boaster.FacebookReadyToPublish));
        network.Calls.Clear();
        Assert.True(Answer(host, done => Boaster.FacebookPost("Hi", Picture, done)));
        Assert.Equal(["share Hi"], network.Calls);
        Assert.DoesNotContain(host.Log, line => line.Text.Contains(Network.Token));
    });

    [Fact]
    public void EachPostTellsHowItWentEvenWithoutAReply() => Fresh.Run(host =>
    {
        var network = new Network();
        Boaster.Sdk = network;
        using var pixels = SKImage.Create(new SKImageInfo(2, 2));
        Action<Action<bool>>[] posts =
        [
            done => Boaster.FacebookPost("Hi", Picture, done),
            done => Boaster.FacebookPostImage(new("quib", pixels), "Hi", done),
            done => Boaster.FacebookLikePage("page", done),
        ];
        (GraphResult? Reply, bool[] Told)[] cases =
        [
            (new(null, "{}"), [true, true, true]),
            (new(null, """{"cancelled":true}"""), [false, true, true]),
            (new("500", "<html>"), [false, false, false]),
            (null, [false, false, false]),
        ];
        // A cancelled reply fails only the share. In the last row no reply comes at all, and each
        // operation has to give up by itself within the 400 seconds that Answer allows.
        foreach (var (reply, told) in cases)
        {
            network.Reply = reply;
            Assert.Equal(told, posts.Select(post => Answer(host, post)));
        }

        Assert.Contains("POST me/photos [message, Hi] image quib.png", network.Calls);
        network.Calls.Clear();
        // Both are turned down before the SDK is called, and only one of the two logs an error.
        Assert.False(Answer(host, done => Boaster.FacebookPostImage(null, "Hi", done)));
        Assert.False(Answer(host, done => Boaster.FacebookPost("Hi", "no address", done)));
        Assert.Empty(network.Calls);
        Assert.Single(host.TakeErrors());
    });

    static bool Answer(HeadlessHost host, Action<Action<bool>> start)
    {
        var answer = new TaskCompletionSource<bool>();
        // SetResult takes one result and throws on a second call.
        start(answer.SetResult);
        return host.Await(answer.Task, seconds: 400);
    }

    sealed class Network : IFacebookPublishing
    {
        public const string Token = "secret-token";

        public List<string> Calls { get; } = [];
        public string Status { get; set; } = "granted";
        public GraphResult? Reply { get; set; } = new(null, "{}");
        public bool IsLoggedIn { get; private set; }

        /// <summary>
        /// Built anew at each read, so a changed Status counts from the next request on.
        /// </summary>
        GraphResult Permissions => new(null, $$"""{"data":[{"permission":"publish_actions","status":"{{Status}}"}]}""");

        public void LogInWithPublishPermissions(IReadOnlyList<string> permissions, Action<GraphResult> callback)
        {
            IsLoggedIn = true;
            Answer("login", new(null, $$"""{"is_logged_in":true,"access_token":"{{Token}}"}"""), callback);
        }

        /// <summary>
        /// Missing parts leave only spaces, which Trim takes off the end, as in "GET
        /// /me/permissions". Single throws unless a form has exactly one field. A GET is answered
        /// with the permissions, whatever Reply holds.
        /// </summary>
        public void Graph(string path, HttpMethod method, Action<GraphResult> callback, GraphForm? form = null) => Answer(
            $"{method} {path} {form?.Fields.Single()} {form?.File?.Field} {form?.File?.FileName}".Trim(),
            method == HttpMethod.Get ? Permissions : Reply,
            callback);

        public void FeedShare(FeedPost post, Action<GraphResult> callback) =>
            Answer($"share {post.LinkDescription}", Reply, callback);

        void Answer(string call, GraphResult? reply, Action<GraphResult> callback)
        {
            Calls.Add(call);
            // Without a reply the call is noted but its callback never comes. Otherwise the
            // callback goes through Frame.Post and does not run inside the call itself.
            if (reply != null)
            {
                Frame.Post(() => callback(reply));
            }
        }
    }
}

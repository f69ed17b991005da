/*
 * Publishes messages, images and likes through Sdk, each as a coroutine started by a public
 * method. Each one first yields to coFacebookReadyForPublish and gives up with false if fbInit is
 * still not set. The request's answer lands in a Reply, which the coroutine yields on until it has
 * come or its time is up. Message and image posts also record their outcome in the shared fbCancel
 * and fbDone, so two operations running at once would overwrite each other's flags.
 */
using System.Text.Json;
using SkiaSharp;

namespace Zintra.SocialAPI;

/// <summary>Posts to the player's feed, after making sure that they are logged in and allow it. Every wait has an end.</summary>
public static partial class Boaster
{
    const string RecoverPoint = "fb";
    /// <summary>
    /// Limits Graph requests and the wait for the login state; dialogs wait for a person and get
    /// the longer DialogSeconds.
    /// </summary>
    const float ReplySeconds = 30;
    const float DialogSeconds = 300;

    /// <summary>The outcome of the operation in progress.</summary>
    public static bool fbCancel, fbDone;

    /// <summary>A phone's launcher replaces the stand-in.</summary>
    public static IFacebookPublishing Sdk { get; set; } = new NoFacebookPublishing();

    public static void FacebookPost(string message, string pictureUrl, Action<bool>? callback) =>
        TaskManager.StartRoutine(coFacebookPostMessage(message, pictureUrl, callback));

    /// <summary>The image's name, with ".png", is that of the uploaded file.</summary>
    public static void FacebookPostImage(NamedImage? img, string message, Action<bool>? callback) =>
        TaskManager.StartRoutine(coFacebookPostImage(img, message, callback));

    public static void FacebookLikePage(string url, Action<bool>? callback) =>
        TaskManager.StartRoutine(coFacebookLikePage(url, callback));

    /// <summary>There is no microblog any more; the callback is never called.</summary>
    public static void Twit(string message, Action<bool>? callback)
    {
    }

    /// <summary>Empty for a reply that is no JSON object.</summary>
    public static Dictionary<string, object?> parseResult(string? res)
    {
        try
        {
            return SimpleJsonConverter.Deserialize<Dictionary<string, object?>>(res ?? "") ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    static IEnumerator coFacebookPostMessage(string message, string pictureUrl, Action<bool>? callback)
    {
        yield return coFacebookReadyForPublish(null);
        // The picture's address is checked only after the login, so a relative or malformed one
        // still lets the login run before the callback gets false.
        if (!fbInit || !Uri.TryCreate(pictureUrl, UriKind.Absolute, out var picture))
        {
            callback?.Invoke(false);
            yield break;
        }

        // Cleared again here because the login, or an earlier operation, may have left them
        // raised.
        fbCancel = fbDone = false;
        Platform.SetRecoverPoint(RecoverPoint);
        var share = new Reply(DialogSeconds);
        Sdk.FeedShare(new("", null, "", "", message, picture, ""), share.Take);
        yield return share;
        fbDone = share.IsGood;
        fbCancel = !share.IsGood || share["cancelled"] is true;
        // A share that the player cancels can come back without an error, so the result follows
        // fbCancel and not fbDone. A timeout leaves no good reply and also gives false.
        callback?.Invoke(!fbCancel);
    }

    static IEnumerator coFacebookPostImage(NamedImage? img, string message, Action<bool>? callback)
    {
        // Checked before the login, so that the player is not asked to log in for nothing.
        if (img == null)
        {
            EngineLog.Error("FacebookPostImage Fail : image is null");
            callback?.Invoke(false);
            yield break;
        }

        yield return coFacebookReadyForPublish(null);
        fbCancel = fbDone = false;
        if (fbInit)
        {
            yield return facebookUploadImage(message, img, imageId => EngineLog.Info($"_imageID  : {imageId}"));
        }

        // Without permission the upload is skipped, and the fbDone cleared above reports the
        // failure.
        callback?.Invoke(fbDone);
    }

    static IEnumerator facebookUploadImage(string message, NamedImage image, Action<string> callback)
    {
        using var png = image.Pixels.Encode(SKEncodedImageFormat.Png, 100);
        var file = new GraphFile("image", image.Name + ".png", png.ToArray());
        var upload = Ask("me/photos", HttpMethod.Post, new(new Dictionary<string, string> { ["message"] = message }, file));
        yield return upload;
        // Runs before the flags are set, and gets an empty text when the upload has failed.
        callback($"{upload["id"]}");
        fbDone = upload.IsGood;
        fbCancel = !upload.IsGood;
    }

    static IEnumerator coFacebookLikePage(string url, Action<bool>? callback)
    {
        yield return coFacebookReadyForPublish(null);
        if (!fbInit)
        {
            callback?.Invoke(false);
            yield break;
        }

        var like = Ask("/me/og.likes", HttpMethod.Post, new(new Dictionary<string, string> { ["object"] = url }));
        yield return like;
        EngineLog.Info(like.RawResult);
        // The answer goes straight to the callback; this request leaves fbDone and fbCancel alone.
        callback?.Invoke(like.IsGood);
    }

    /// <summary>
    /// Returns without waiting, so the caller has to yield on the reply before reading it.
    /// NoFacebookPublishing answers within the call, and its reply is done at once.
    /// </summary>
    static Reply Ask(string path, HttpMethod method, GraphForm? form = null)
    {
        var reply = new Reply(ReplySeconds);
        Sdk.Graph(path, method, reply.Take, form);
        return reply;
    }

    public sealed record NamedImage(string Name, SKImage Pixels);

    /// <summary>A wait for one answer of the SDK. One that comes too late goes nowhere.</summary>
    sealed class Reply(float seconds) : IWait
    {
        readonly IWait patience = Wait.Seconds(seconds);
        GraphResult? result;

        /// <summary>
        /// Done does not mean answered: after a timeout result is still null and IsGood is false.
        /// </summary>
        public bool IsDone => result != null || patience.IsDone;

        /// <summary>It has come, and without an error.</summary>
        public bool IsGood => result != null && string.IsNullOrEmpty(result.Error);

        public string RawResult => result?.RawResult ?? "";

        /// <summary>
        /// Null stands alike for a failed or missing answer, an unreadable one and an absent key.
        /// The text is parsed anew at each lookup.
        /// </summary>
        public object? this[string key] => IsGood ? parseResult(RawResult).GetValueOrDefault(key) : null;

        public void Take(GraphResult answer) => result = answer;
    }
}

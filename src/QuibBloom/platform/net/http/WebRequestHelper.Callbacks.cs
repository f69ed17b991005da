/*
 * Runs HTTP requests that report through callbacks rather than a returned task. Each public form
 * builds a transfer, or passes on to a form that does, and gives it to Start with the dispatcher
 * that fits the callback's type. Start launches WaitForRequest and hands out the id. When the wait
 * ends, the dispatcher reads the transfer as headers, text, bytes or a bundle and calls back with
 * that and the error.
 */
namespace QorvModule.Network;

// The forms that return an id for StopRequest and call back exactly once, also when they are stopped.
public static partial class WebRequestHelper
{
    public static int Head(string url, float timeout, HeadCallback? callback) =>
        Start(new HttpTransfer(HttpMethod.Head, url), timeout, callback, null, InternalHeadCallback);

    public static int Get(string url, float timeout, GetCallback? callback, ProgressCallback? progress) =>
        Start(new HttpTransfer(HttpMethod.Get, url), timeout, callback, progress, InternalGetCallback);

    /// <summary>
    /// Both methods are bound before anything is sent, so a null receiver throws here, unlike a
    /// null callback, which is just not called.
    /// </summary>
    public static int Get(string url, float timeout, IWebRequestReceiver receiver) =>
        Get(url, timeout, receiver.ReceiveWebResponse, receiver.ProgressDownload);

    public static int Post(string url, string? data, float timeout, PostStringCallback? callback, ProgressCallback? progress)
    {
        var transfer = CreatePostRequest(url, BodyOf(data), ContentType(TEXT_PLAIN));
        return Start(transfer, timeout, callback, progress, InternalPostStringCallback);
    }

    public static int Post(string url, string? data, float timeout, IWebRequestReceiver receiver) =>
        Post(url, data, timeout, receiver.ReceiveWebResponse, receiver.ProgressDownload);

    public static int Post(string url, byte[]? data, float timeout, PostBinaryCallback? callback, ProgressCallback? progress)
    {
        var transfer = CreatePostRequest(url, data, ContentType(APP_OCTET_STREAM));
        return Start(transfer, timeout, callback, progress, InternalPostBinaryCallback);
    }

    public static int DownloadContentBundle(
        string url, float timeout, ContentBundleCallback? callback, ProgressCallback? progress) =>
        DownloadContentBundle(url, null, timeout, callback, progress);

    /// <param name="hash">The bundle's version; one that has been fetched before comes from the disk.</param>
    public static int DownloadContentBundle(
        string url, UInt128? hash, float timeout, ContentBundleCallback? callback, ProgressCallback? progress) =>
        Start(new ContentBundleTransfer(url, hash), timeout, callback, progress, InternalDownloadContentBundleCallback);

    public static int DownloadContentBundle(string url, float timeout, IContentBundleDownloadReceiver receiver) =>
        DownloadContentBundle(url, null, timeout, receiver);

    public static int DownloadContentBundle(string url, UInt128? hash, float timeout, IContentBundleDownloadReceiver receiver) =>
        DownloadContentBundle(url, hash, timeout, receiver.ReceiveDownload, receiver.ProgressDownload);

    static int Start<T>(HttpTransfer www, float timeout, T? callback, ProgressCallback? progress, Action<WebResult<T>> dispatch)
        where T : Delegate
    {
        // The awaitable forms draw on the same counter, which keeps the ids in runningReqs apart.
        // Counting up before use makes the first id 2.
        var reqId = ++nextReqId;
        // Run goes on synchronously up to its first real wait. A request that is still running can
        // therefore be stopped as soon as the caller has the id, while one that is done at once
        // calls back before Start returns.
        Run().Forget();
        return reqId;

        async Task Run() => dispatch(await WaitForRequest(new WebResult<T>(www, callback, progress), timeout, reqId));
    }

    /// <summary>
    /// With a null callback the arguments are not evaluated either, so the reply is not read.
    /// </summary>
    static void InternalHeadCallback(WebResult<HeadCallback> result) =>
        result.callback?.Invoke(result.Error, result.Payload(HeadersOf));

    static void InternalGetCallback(WebResult<GetCallback> result) =>
        result.callback?.Invoke(result.Error, result.Payload(TextOf));

    static void InternalPostStringCallback(WebResult<PostStringCallback> result) =>
        result.callback?.Invoke(result.Error, result.Payload(TextOf));

    static void InternalPostBinaryCallback(WebResult<PostBinaryCallback> result) =>
        result.callback?.Invoke(result.Error, result.Payload(BytesOf));

    /// <summary>
    /// The cast holds because DownloadContentBundle, which starts a ContentBundleTransfer, is what
    /// passes this dispatcher. After a stop or time-out the lambda is skipped and the bundle is
    /// null.
    /// </summary>
    static void InternalDownloadContentBundleCallback(WebResult<ContentBundleCallback> result) =>
        result.callback?.Invoke(result.Error, result.Payload(www => ((ContentBundleTransfer)www).Bundle));
}

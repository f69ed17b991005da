namespace QorvPlatform;

// The forms that return an id for StopRequest and call back exactly once, also when they are stopped.
public static partial class WebRequestHelper
{
    public static int Head(string url, float timeout, HeadCallback? callback) =>
        Start(new HttpTransfer(HttpMethod.Head, url), timeout, HeadersOf, (error, resp) => callback?.Invoke(error, resp), null);

    public static int Get(string url, float timeout, GetCallback? callback, ProgressCallback? progress) =>
        Start(new HttpTransfer(HttpMethod.Get, url), timeout, TextOf, (error, resp) => callback?.Invoke(error, resp), progress);

    public static int Get(string url, float timeout, IWebRequestReceiver receiver) =>
        Get(url, timeout, receiver.ReceiveWebResponse, receiver.ProgressDownload);

    public static int Post(string url, string? data, float timeout, PostStringCallback? callback, ProgressCallback? progress)
    {
        var transfer = CreatePostRequest(url, BodyOf(data), ContentType(TEXT_PLAIN));
        return Start(transfer, timeout, TextOf, (error, resp) => callback?.Invoke(error, resp), progress);
    }

    public static int Post(string url, string? data, float timeout, IWebRequestReceiver receiver) =>
        Post(url, data, timeout, receiver.ReceiveWebResponse, receiver.ProgressDownload);

    public static int Post(string url, byte[]? data, float timeout, PostBinaryCallback? callback, ProgressCallback? progress)
    {
        var transfer = CreatePostRequest(url, data, ContentType(APP_OCTET_STREAM));
        return Start(transfer, timeout, BytesOf, (error, resp) => callback?.Invoke(error, resp), progress);
    }

    public static int DownloadContentBundle(
        string url, float timeout, ContentBundleCallback? callback, ProgressCallback? progress) =>
        DownloadContentBundle(url, null, timeout, callback, progress);

    /// <param name="hash">The bundle's version; one that has been fetched before comes from the disk.</param>
    public static int DownloadContentBundle(
        string url, UInt128? hash, float timeout, ContentBundleCallback? callback, ProgressCallback? progress)
    {
        var transfer = new ContentBundleTransfer(url, hash);
        return Start(transfer, timeout, _ => transfer.Bundle, (error, bundle) => callback?.Invoke(error, bundle), progress);
    }

    public static int DownloadContentBundle(string url, float timeout, IContentBundleDownloadReceiver receiver) =>
        DownloadContentBundle(url, null, timeout, receiver);

    public static int DownloadContentBundle(string url, UInt128? hash, float timeout, IContentBundleDownloadReceiver receiver) =>
        DownloadContentBundle(url, hash, timeout, receiver.ReceiveDownload, receiver.ProgressDownload);

    static int Start<T>(
        HttpTransfer transfer, float timeout, Func<HttpTransfer, T> payload, Action<WebRequestError, T?> callback,
        ProgressCallback? progress)
    {
        var reqId = ++nextReqId;
        Dispatch().Forget();
        return reqId;

        async Task Dispatch()
        {
            var outcome = await WaitForRequest(transfer, timeout, reqId, progress);
            if (outcome == CustomError.None)
            {
                callback(transfer.Error, payload(transfer));
            }
            else
            {
                callback(WebRequestError.NoReply(outcome == CustomError.Cancel ? CANCELED : TIME_OUT), default);
            }
        }
    }
}

/*
 * Sends HEAD, GET and POST requests that a caller awaits, and returns the error next to the
 * payload. The public methods end in Answer, which has WaitForRequest send the transfer and watch
 * it, then reads the reply through a function such as TextOf. Server errors and time-outs come
 * back as values, so the error has to be looked at before the payload. The body, header and reader
 * helpers also serve the callback forms, and CreatePostRequest the senders outside this class.
 */
using System.Net;
using System.Text;

namespace QorvModule.Network;

/// <summary>
/// HTTP for the main thread. Time-outs are seconds without any download progress, and end the wait but not the request.
/// Nothing is logged or retried here. This file holds the awaitable forms, which throw when they are stopped.
/// </summary>
public static partial class WebRequestHelper
{
    /// <summary>
    /// Reaches a callback as the error's text with isNetworkError set, just as TIME_OUT does, so
    /// only the text tells the two apart.
    /// </summary>
    public const string CANCELED = "canceled";
    public const string TIME_OUT = "timeout";
    public const string CONTENT_TYPE = "Content-Type";
    public const string TEXT_PLAIN = "text/plain";
    public const string APP_OCTET_STREAM = "application/octet-stream";

    public static async Task<(WebRequestError error, Dictionary<string, string>? headers)> Head(string url, float timeout) =>
        await Answer(new HttpTransfer(HttpMethod.Head, url), timeout, HeadersOf);

    public static async Task<(WebRequestError error, string? text)> Get(string url, float timeout) =>
        await Answer(new HttpTransfer(HttpMethod.Get, url), timeout, TextOf);

    public static Task<(WebRequestError error, string? text)> Post(
        string url, string? data, float timeout, IReadOnlyDictionary<string, string>? headers = null) =>
        Post(url, BodyOf(data), timeout, headers);

    public static Task<(WebRequestError error, string? text)> PostForGzip(
        string url, string? uriFormData, float timeout, IReadOnlyDictionary<string, string>? headers = null) =>
        Post(url, PackedBodyOf(uriFormData), timeout, headers);

    /// <param name="headers">Sent without additions; only when null is the body declared as plain text.</param>
    public static async Task<(WebRequestError error, string? text)> Post(
        string url, byte[]? rawData, float timeout, IReadOnlyDictionary<string, string>? headers) =>
        await Answer(CreatePostRequest(url, rawData, headers ?? ContentType(TEXT_PLAIN)), timeout, TextOf);

    /// <summary>
    /// Leaving out the headers argument selects this overload, with a binary content type and the
    /// reply as bytes. Passing one, even null, selects the overload that returns text.
    /// </summary>
    public static async Task<(WebRequestError error, byte[]? bytes)> Post(string url, byte[]? data, float timeout) =>
        await Answer(CreatePostRequest(url, data, ContentType(APP_OCTET_STREAM)), timeout, BytesOf);

    internal static Dictionary<string, string> ContentType(string type) => new() { [CONTENT_TYPE] = type };

    internal static HttpTransfer CreateTextPost(
        string url, string text, bool isPacked, IReadOnlyDictionary<string, string> headers) =>
        CreatePostRequest(url, isPacked ? PackedBodyOf(text) : BodyOf(text), headers);

    /// <summary>After a time-out the transfer goes on, and its sender can see what becomes of it.</summary>
    /// <inheritdoc cref="WaitForRequest"/>
    internal static Task<(WebRequestError error, string? text)> Send(
        HttpTransfer transfer, float timeout, ProgressCallback progress, Func<bool> isTimeUp) =>
        Answer(transfer, timeout, TextOf, progress, isTimeUp);

    internal static HttpTransfer CreatePostRequest(string url, byte[]? data, IReadOnlyDictionary<string, string> headers)
    {
        var transfer = new HttpTransfer(HttpMethod.Post, url, data);
        transfer.SetHeaders(headers);
        return transfer;
    }

    /// <summary>
    /// Null and "" both mean no body at all. Other text is counted in bytes, not characters: "é"
    /// becomes two.
    /// </summary>
    static byte[]? BodyOf(string? text) => string.IsNullOrEmpty(text) ? null : Encoding.UTF8.GetBytes(text);

    static byte[]? PackedBodyOf(string? text) => string.IsNullOrEmpty(text) ? null : GZipCompressor.Compress(text);

    /// <summary>
    /// Like the other readers, runs through Payload, which skips it after a stop or time-out, so a
    /// transfer that is still under way is not read.
    /// </summary>
    static Dictionary<string, string> HeadersOf(HttpTransfer transfer) => transfer.ResponseHeaders;

    static string TextOf(HttpTransfer transfer) => transfer.Text;

    static byte[] BytesOf(HttpTransfer transfer) => transfer.Bytes;

    static async Task<(WebRequestError, T?)> Answer<T>(
        HttpTransfer transfer, float timeout, Func<HttpTransfer, T> payload,
        ProgressCallback? progress = null, Func<bool>? isTimeUp = null)
    {
        // The id is not given to the caller, so CancelAllRequest is what can stop this wait. No
        // callback is set; Delegate merely satisfies the type constraint.
        var result = await WaitForRequest(
            new WebResult<Delegate>(transfer, progressCallback: progress), timeout, ++nextReqId, isTimeUp);
        // Only a stop is thrown. A time-out returns an error with the text "timeout" and a default
        // payload, which is null for text, bytes and headers.
        return result.customError == CustomError.Cancel
            ? throw new WebException("Canceled", WebExceptionStatus.RequestCanceled)
            : (result.Error, result.Payload(payload));
    }
}

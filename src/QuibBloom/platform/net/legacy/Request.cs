/*
 * Sends GET, PUT and POST requests, either as a routine with an optional success callback or as a
 * task that yields the reply's text. Both ways hand a factory to WithPendingHeaders, which builds
 * the transfer, adds the headers gathered by SetHeader and empties their store. That store is
 * shared by all requests here, so headers must be set before the request they belong to, and the
 * first transfer built takes them all. Succeeded then logs the error or lets the reply through.
 */
using System.Net;
using System.Text;

namespace Zintra;

/// <summary>Plain requests without ids or idle time-outs. A failure is logged; its callback is not called.</summary>
public static class Request
{
    /// <summary>
    /// Limits the JSON form of PostAsync; the form-encoded one passes infinity and so sets no
    /// limit.
    /// </summary>
    const double JsonTimeoutSeconds = 15;

    static readonly OrderedDictionary<string, string> tempHeaders = [];

    /// <summary>For the next request only. A name that is already waiting throws.</summary>
    public static void SetHeader(string name, string value) => tempHeaders.Add(name, value);

    public static void GET(string url, Action<string>? callback = null)
    {
        Debugger.Verbose($"Request.Get url : {url}");
        Start(() => new HttpTransfer(HttpMethod.Get, url), "Request::GET success!", callback);
    }

    public static void PUT(string url, byte[] data, Action<string>? callback = null)
    {
        Debugger.Verbose($"Request.Put url : {url}");
        Debugger.Verbose($"Request.Put data : {data}");
        StartPut(url, "PUT", data, callback);
    }

    public static void PUT(string url, string method, byte[] data, Action<string>? callback = null)
    {
        Debugger.Verbose($"Request.Put({method}) url : {url}");
        Debugger.Verbose($"Request.Put({method}) data : {data}");
        StartPut(url, method, data, callback);
    }

    public static void POST(string url, IReadOnlyDictionary<string, string> form, Action<string>? callback = null)
    {
        Debugger.Verbose($"Request.Post url : {url}");
        Debugger.Verbose($"Request.Post form: {form}");
        Start(() => FormPost(url, form), "Form upload complete!", callback);
    }

    /// <returns>The reply, or an empty text on any failure.</returns>
    public static async Task<string> PostAsync(string url, IReadOnlyDictionary<string, string> form)
    {
        Debugger.Verbose($"Request.PostAsync url : {url}");
        return await WaitForRequestPostAsyncInternal(() => FormPost(url, form), double.PositiveInfinity);
    }

    /// <returns>The reply, or an empty text on any failure.</returns>
    public static async Task<string> PostAsync(string url, string postData)
    {
        Debugger.Verbose($"Request.PostAsync url : {url}");
        return await WaitForRequestPostAsyncInternal(() => TextPost(url, postData, "application/json"), JsonTimeoutSeconds);
    }

    /// <summary>
    /// Escapes names and values before joining, so that a "&amp;" or "=" inside them cannot split a
    /// field: the name "a b" with the value "1&amp;2" gives "a+b=1%262". An empty form gives "".
    /// </summary>
    internal static string FormEncode(IReadOnlyDictionary<string, string> form) =>
        string.Join('&', form.Select(entry => $"{WebUtility.UrlEncode(entry.Key)}={WebUtility.UrlEncode(entry.Value)}"));

    static HttpTransfer FormPost(string url, IReadOnlyDictionary<string, string> form) =>
        TextPost(url, FormEncode(form), "application/x-www-form-urlencoded");

    static HttpTransfer TextPost(string url, string body, string type) =>
        WebRequestHelper.CreatePostRequest(url, Encoding.UTF8.GetBytes(body), WebRequestHelper.ContentType(type));

    /// <summary>
    /// Takes a factory, not a finished transfer, so that an exception while building is raised
    /// inside the try and the headers are still cleared.
    /// </summary>
    static HttpTransfer WithPendingHeaders(Func<HttpTransfer> create)
    {
        try
        {
            var transfer = create();
            transfer.SetHeaders(tempHeaders);
            return transfer;
        }
        finally
        {
            // Also when the address is bad: a token meant for one server must not travel to the next.
            tempHeaders.Clear();
        }
    }

    /// <summary>
    /// The method name is turned into an HttpMethod inside the factory, so a malformed one also
    /// throws where the waiting headers get cleared.
    /// </summary>
    static void StartPut(string url, string method, byte[] data, Action<string>? callback) =>
        Start(() => new HttpTransfer(new HttpMethod(method), url, data), "Request::PUT success!", callback);

    static void Start(Func<HttpTransfer> create, string successLine, Action<string>? callback)
    {
        TaskManager.StartRoutine(Steps());

        IEnumerator Steps()
        {
            // An iterator's body does not run when Steps is called, only when the routine is first
            // advanced. The waiting headers are taken at that moment.
            var transfer = WithPendingHeaders(create);
            yield return transfer.SendAsync();
            if (Succeeded(transfer))
            {
                Debugger.Verbose(successLine);
                callback?.Invoke(transfer.Text);
            }
        }
    }

    static async Task<string> WaitForRequestPostAsyncInternal(Func<HttpTransfer> create, double limitSeconds)
    {
        // Comes before the first await, so the headers are already taken when the caller gets its
        // task and may be set anew for another request.
        var transfer = WithPendingHeaders(create);
        EngineLog.Info("<color=red>send</color>");
        await transfer.SendAsync(limitSeconds);
        EngineLog.Info("<color=red>sended</color>");
        return Succeeded(transfer) ? transfer.Text : "";
    }

    /// <summary>
    /// Logs as well as answers, so a second call for one failed transfer would log its error twice.
    /// </summary>
    static bool Succeeded(HttpTransfer transfer)
    {
        if (transfer.Error.IsFailure)
        {
            // The text cannot be null here, since IsFailure is true only for a text that is not
            // blank.
            Debugger.Error(transfer.Error.text!);
        }

        return !transfer.Error.IsFailure;
    }
}

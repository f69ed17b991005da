/*
 * Posts the cloud save's requests with two shared header tables, one for JSON and one for packed
 * forms. PostJson and PostForm build the body, write the API key into their table and pass on to
 * CallRestApiForJson or CallRestApiForGzip. Both of these send through RestCall and finish in
 * ReadReply, which logs the reply, checks for an expired session and only then reads the result.
 */
namespace QorvPlatform.Mirrowen;

/// <summary>The cloud save's calls: small ones as JSON, those with game data as a packed form. Null is no usable reply.</summary>
public static class Backend
{
    static readonly Dictionary<string, string> headersForJson = WebRequestHelper.ContentType("application/json");

    /// <summary>
    /// Both entries describe the body that PostForGzip is given to send; PostForm adds the API key
    /// to the same table before each call.
    /// </summary>
    static readonly Dictionary<string, string> headersForGzip = new()
    {
        [WebRequestHelper.CONTENT_TYPE] = "application/x-www-form-urlencoded",
        ["Content-Encoding"] = "gzip",
    };

    static readonly string? apiRootUrl;
    static readonly float timeOutSec;

    // Read once, at the first use: a session belongs to one environment.
    static Backend()
    {
        apiRootUrl = MirrowenConfig.Url;
        timeOutSec = MirrowenConfig.TimeOutSec;
    }

    public static Task<LoadDataIfNotEqualResult?> LoadDataIfNotEqual(string? apiKey, LoadDataIfNotEqualParam param) =>
        PostJson<LoadDataIfNotEqualResult>(apiKey, "/LoadDataIfNotEqual", param, nameof(LoadDataIfNotEqualParam));

    /// <summary>
    /// The last argument is only the name shown in the log.
    /// </summary>
    public static Task<UpdateDeviceIdResult?> UpdateDeviceId(string? apiKey, UpdateDeviceIdParam param) =>
        PostJson<UpdateDeviceIdResult>(apiKey, "/UpdateDeviceId", param, "UpdateDevicId");

    public static Task<ReplaceDataIfNotEqualResult?> ReplaceDataIfNotEqual(string? apiKey, ReplaceDataIfNotEqualParam param) =>
        PostForm<ReplaceDataIfNotEqualResult>(apiKey, "/ReplaceDataIfNotEqual", param, line => $"<color=cyan>{line}</color>");

    public static Task<UpdateDataResult?> UpdateData(string? apiKey, UpdateDataParam param) =>
        PostForm<UpdateDataResult>(apiKey, "/UpdateData", param, line => line);

    /// <summary>
    /// Adds the header or overwrites it, so setting the same name again does not throw. The table
    /// is shared, so the value stays for later JSON calls until it is replaced.
    /// </summary>
    public static void SetHeaderForJson(string name, string value) => headersForJson[name] = value;

    public static void SetHeaderForGzip(string name, string value) => headersForGzip[name] = value;

    public static async Task<T?> CallRestApiForJson<T>(string apiUrl, string paramJsonStr) where T : class
    {
        var (error, body) = await RestCall.Send(WebRequestHelper.Post(apiUrl, paramJsonStr, timeOutSec, headersForJson));
        return ReadReply<T>(apiUrl, error, body, unreadable: null);
    }

    public static async Task<T?> CallRestApiForGzip<T>(string apiUrl, string uriFormData) where T : class
    {
        var (error, body) = await RestCall.Send(WebRequestHelper.PostForGzip(apiUrl, uriFormData, timeOutSec, headersForGzip));
        // The form calls hand RestCall.Read a message that names the address; the JSON calls hand
        // it null.
        return ReadReply<T>(apiUrl, error, body, $"{apiUrl}::fail deserialize : ");
    }

    static T? ReadReply<T>(string apiUrl, WebRequestError error, string? body, string? unreadable) where T : class
    {
        // Comes before the expiry check, so a reply that ends in null for an expired session is
        // still logged.
        RestCall.LogReply("Mirrowen", apiUrl, error, body);
        // An expired session looks to the caller like any other missing result: the body is not
        // read as T at all.
        return SessionExpiry.CheckAnywhere(body) ? null : RestCall.Read<T>("Mirrowen", error, body, unreadable);
    }

    /// <summary>
    /// Not async, so a serialising failure is thrown at the call itself. The key has to be in the
    /// table before CallRestApiForJson hands the table over.
    /// </summary>
    static Task<T?> PostJson<T>(string? apiKey, string path, object param, string logName) where T : class
    {
        var json = SimpleJsonConverter.Serialize(param);
        Debugger.Verbose($"Mirrowen :: Backend :: {logName} param : {json}");
        SetHeaderForJson(RestCall.KeyHeader, apiKey ?? "");
        return CallRestApiForJson<T>(apiRootUrl + path, json);
    }

    /// <summary>
    /// The mark function decorates log lines only, such as the colour tags of
    /// ReplaceDataIfNotEqual; the form is sent without them.
    /// </summary>
    static Task<T?> PostForm<T>(string? apiKey, string path, object param, Func<string, string> mark) where T : class
    {
        Debugger.Verbose(mark($"transform to uriForm : from {path[1..]}"));
        var form = param.ToUriString();
        Debugger.Verbose("------------ after transform to uriForm");
        Debugger.Verbose(mark($"Mirrowen :: Backend :: {path[1..]} param : {form}"));
        SetHeaderForGzip(RestCall.KeyHeader, apiKey ?? "");
        return CallRestApiForGzip<T>(apiRootUrl + path, form);
    }
}

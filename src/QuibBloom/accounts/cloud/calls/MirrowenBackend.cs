/*
 * Posts the cloud save's requests through two shared clients, one for JSON and one for packed
 * forms. PostJson and PostForm turn the parameter into text, put the API key on their client and
 * hand over to the CallRestApi methods, which post, log and read the reply. The key must be set
 * before the post, because it travels as a header of the client and not as an argument. The form
 * calls can also report an answer that comes too late.
 */
namespace QorvPlatform.Mirrowen;

/// <summary>The cloud save's calls: small ones as JSON, those with game data as a packed form. Null is no usable reply.</summary>
public static class Backend
{
    const string Name = "Mirrowen";

    static readonly RestClient jsonClient;
    static readonly RestClient gzipClient;
    static readonly string? apiRootUrl;

    // Read once, at the first use: a session belongs to one environment.
    static Backend()
    {
        // Static initialisers run before this body, so Line is already set when both clients take
        // it.
        apiRootUrl = MirrowenConfig.Url;
        jsonClient = new(MirrowenConfig.TimeOutSec)
        {
            Line = Line,
            Questions = ["/LoadDataIfNotEqual"],
            RepliesAreOwnData = true,
        };
        gzipClient = new(MirrowenConfig.TimeOutSec) { Line = Line, RepliesAreOwnData = true, SendsPackedForms = true };
    }

    /// <inheritdoc cref="ServiceLine"/>
    internal static ServiceLine Line { get; } = new(Name);

    public static Task<LoadDataIfNotEqualResult?> LoadDataIfNotEqual(string? apiKey, LoadDataIfNotEqualParam param) =>
        PostJson<LoadDataIfNotEqualResult>(apiKey, "/LoadDataIfNotEqual", param, nameof(LoadDataIfNotEqualParam));

    /// <summary>
    /// The last argument goes only into the log line, not into the request.
    /// </summary>
    public static Task<UpdateDeviceIdResult?> UpdateDeviceId(string? apiKey, UpdateDeviceIdParam param) =>
        PostJson<UpdateDeviceIdResult>(apiKey, "/UpdateDeviceId", param, "UpdateDevicId");

    /// <param name="late">Hears of an answer that comes when the time for it is out.</param>
    public static Task<ReplaceDataIfNotEqualResult?> ReplaceDataIfNotEqual(
        string? apiKey, ReplaceDataIfNotEqualParam param, Action<ReplaceDataIfNotEqualResult>? late = null) =>
        PostForm(apiKey, "/ReplaceDataIfNotEqual", param, line => $"<color=cyan>{line}</color>", late);

    /// <inheritdoc cref="ReplaceDataIfNotEqual"/>
    public static Task<UpdateDataResult?> UpdateData(
        string? apiKey, UpdateDataParam param, Action<UpdateDataResult>? late = null) =>
        PostForm(apiKey, "/UpdateData", param, line => line, late);

    public static void SetHeaderForJson(string name, string value) => jsonClient.SetHeader(name, value);

    public static void SetHeaderForGzip(string name, string value) => gzipClient.SetHeader(name, value);

    public static async Task<T?> CallRestApiForJson<T>(string apiUrl, string paramJsonStr) where T : class =>
        (await jsonClient.Post(apiUrl, paramJsonStr)).Log(Name).Read<T>(Name, unreadable: null);

    /// <summary>
    /// Passes no late handler, so a caller of this overload gets its answer only from the returned
    /// task.
    /// </summary>
    public static Task<T?> CallRestApiForGzip<T>(string apiUrl, string uriFormData) where T : class =>
        CallRestApiForGzip<T>(apiUrl, uriFormData, null);

    /// <summary>
    /// Not async itself: if serialising fails, the exception is thrown at the call and not stored
    /// in the task.
    /// </summary>
    static Task<T?> PostJson<T>(string? apiKey, string path, object param, string logName) where T : class
    {
        var json = SimpleJsonConverter.Serialize(param);
        Debugger.Verbose($"Mirrowen :: Backend :: {logName} param : {json}");
        // A null key is sent as empty text, which also replaces the key of an earlier call.
        SetHeaderForJson(RestClient.KeyHeader, apiKey ?? "");
        return CallRestApiForJson<T>(apiRootUrl + path, json);
    }

    static async Task<T?> CallRestApiForGzip<T>(string apiUrl, string uriFormData, Action<T>? late) where T : class
    {
        var reply = await gzipClient.Post(apiUrl, uriFormData);
        // Not awaited, so the caller gets its result without waiting for a late answer, which can
        // reach it only through the callback.
        reply.PassOnLate(Name, late).Forget();
        return reply.Log(Name).Read<T>(Name);
    }

    /// <summary>
    /// The mark function touches only log lines, not the form that is sent. The slice drops the
    /// leading slash for the log: "/UpdateData" is logged as UpdateData, while the address keeps
    /// the slash.
    /// </summary>
    static Task<T?> PostForm<T>(string? apiKey, string path, object param, Func<string, string> mark, Action<T>? late) where T : class
    {
        Debugger.Verbose(mark($"transform to uriForm : from {path[1..]}"));
        var form = param.ToUriString();
        Debugger.Verbose("------------ after transform to uriForm");
        Debugger.Verbose(mark($"Mirrowen :: Backend :: {path[1..]} param : {form}"));
        SetHeaderForGzip(RestClient.KeyHeader, apiKey ?? "");
        return CallRestApiForGzip(apiRootUrl + path, form, late);
    }
}

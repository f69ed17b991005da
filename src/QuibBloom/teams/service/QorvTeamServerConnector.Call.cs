/*
 * Sends one request to the team service and turns whatever comes of it into a code and a reply.
 * Ask wraps CallRestApi and lets the caller's codeOf translate a refusal; Tell is Ask for calls
 * that need nothing but the code. A reply that cannot be had becomes the default struct, whose
 * null result then counts as a refusal without a reason.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace QorvPlatform.Tessar.Database.MarqelServer;

static partial class QorvTeamServerConnector
{
    /// <summary>
    /// Matches the key's value, so that "apikey":"ab\"c" is logged as "apikey":"". The first
    /// alternative takes a backslash together with the character after it, so an escaped quote does
    /// not end the match. The JSON must have no space after the colon.
    /// </summary>
    [GeneratedRegex("""(?<="apikey":")(\\.|[^"\\])*""")]
    private static partial Regex KeyValue { get; }

    /// <summary>
    /// Hands operation on by itself, or the log would name Tell and not the public method that was
    /// called.
    /// </summary>
    static async Task<DBResult> Tell(
        string? apiKey, string url, object request, Func<string?, DBErrorCode> codeOf, [CallerMemberName] string operation = "")
        => new((await Ask<Response>(apiKey, url, request, codeOf, operation)).Code);

    static async Task<(DBErrorCode Code, T Reply)> Ask<T>(
        string? apiKey, string url, object request, Func<string?, DBErrorCode> codeOf, [CallerMemberName] string operation = "")
        where T : struct, ITeamResponse
    {
        T reply = default;
        try
        {
            reply = await CallRestApi<T>(apiKey, url, request);
        }
        catch (Exception error)
        {
            Debugger.Error($"QorvTeamServerConnector :: {operation} :: error:{error.Message}");
        }

        // Without a usable reply the result is null, so codeOf(null) runs, and the tables in
        // TeamReasons answer UnknownError.
        var code = reply.result == ResponseSuccess ? DBErrorCode.None : codeOf(reply.reason);
        Debugger.Verbose($"QorvTeamServerConnector :: {operation} :: result:{new DBResult(code)}");
        return (code, reply);
    }

    static async Task TellOfEnd(Task<RestReply>? late)
    {
        if (late != null)
        {
            await late;
            LateRequestEnded?.Invoke();
        }
    }

    /// <returns>The empty record when there is no usable reply.</returns>
    static async Task<T> CallRestApi<T>(string? apiKey, string apiUrl, object requestObject) where T : struct
    {
        if (!AurikHelper.IsReady || !HasAddress)
        {
            return default;
        }

        Debugger.Assert(!string.IsNullOrEmpty(apiKey), "QorvTeamServerConnector :: CallRestApi :: apiKey is null or empty");
        // This runs before the first await, so the body is fixed by the time the caller gets its
        // task.
        var body = SimpleJsonConverter.Serialize(requestObject);
        await Frame.ToMainThread();

        var call = $"QorvTeamServerConnector :: CallRestApi :: apiUrl:{apiUrl}";
        Debugger.Verbose($"{call}, request: {KeyValue.Replace(body, "")}");
        var client = new RestClient(TimeoutSec) { Line = Line, Questions = ["/teams/list", "/teams/read", "/members/read"] };
        client.SetHeader("apikey", apiKey);
        var response = await client.Post(apiUrl, body);
        // Not awaited, so that the caller has its answer without waiting for the late request to
        // end.
        TellOfEnd(response.Late).Forget();
        Debugger.Verbose($"{call}, response: {response.Body}");
        if (response.IsSessionExpired)
        {
            return default;
        }

        if (response.Answer is not { } text)
        {
            Debugger.Error($"{call}, error.text : {response.ErrorText}, resultString : {response.Body}");
            return default;
        }

        try
        {
            var reply = SimpleJsonConverter.Deserialize<T>(text);
            Debugger.Verbose($"{call}, deserialize success : {reply}");
            return reply;
        }
        catch (JsonException failure)
        {
            // Only unreadable JSON ends here; other exceptions go up to the catch in Ask.
            Debugger.Error($"{call}, deserialize fail : {failure.Message}");
            return default;
        }
    }
}

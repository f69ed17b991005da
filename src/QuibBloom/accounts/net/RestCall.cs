using System.Text.Json;

namespace QuibBloom;

/// <summary>What the clients of our servers have in common: every way in which a call can fail ends as no reply.</summary>
public static class RestCall
{
    public const string Success = "success";
    public const string Failure = "failure";
    public const string KeyHeader = "apiKey";

    /// <summary>A request that cannot be made, with no address or a garbled session key, is a network error.</summary>
    public static async Task<(WebRequestError error, string? body)> Send(Task<(WebRequestError, string?)> request)
    {
        try
        {
            return await request;
        }
        catch (FormatException error)
        {
            return (WebRequestError.NoReply(error.Message), null);
        }
    }

    /// <summary>Only for a service whose replies hold no secret.</summary>
    public static void LogReply(string client, string apiUrl, WebRequestError error, string? body)
    {
        Debugger.Verbose($"{client} :: Backend :: apiUrl : {apiUrl}");
        Debugger.Verbose($"{client} :: Backend :: error text : {error.text}");
        Debugger.Verbose($"{client} :: Backend :: resultStr : {body}");
    }

    /// <param name="client">What the client's log lines begin with.</param>
    /// <param name="unreadable">What the assertion about an unreadable body begins with; null for none.</param>
    public static T? Read<T>(string client, WebRequestError error, string? body, string? unreadable) where T : class
    {
        if (error.IsFailure)
        {
            Debugger.Verbose($"{client} :: Backend :: error.text : {error.text}");
            return null;
        }

        if (string.IsNullOrWhiteSpace(body))
        {
            Debugger.Verbose($"{client} :: Backend :: resultStr is null or white space");
            return null;
        }

        try
        {
            return SimpleJsonConverter.Deserialize<T>(body);
        }
        catch (Exception fault)
        {
            // The parser's own message quotes the body, and some bodies hold a password.
            var place = fault is JsonException { BytePositionInLine: { } position } ? $" at byte {position}" : "";
            Debugger.Assert(unreadable == null, $"{unreadable}{fault.GetType().Name}{place}");
            return null;
        }
    }
}

using System.Text.Json;

namespace QuibBloom;

/// <summary>What came of a call to one of our servers. No record, which would print a body with a password in it.</summary>
public sealed class RestReply(string url, WebRequestError error, string? body, bool isExpired)
{
    public const string Success = "success";
    public const string Failure = "failure";

    public string? ErrorText => error.text;

    public string? Body => body;

    /// <summary>
    /// For a request whose time is out, but which the server may still carry out: what comes of it after all. Null when it is over.
    /// </summary>
    public Task<RestReply>? Late { get; init; }

    /// <summary>The call has failed, and the game is about to end.</summary>
    public bool IsSessionExpired => isExpired;

    /// <summary>The body when there is one worth reading.</summary>
    public string? Answer => isExpired || error.IsFailure || string.IsNullOrWhiteSpace(body) ? null : body;

    /// <summary>Only for a service whose replies hold no secret.</summary>
    public RestReply Log(string client)
    {
        Debugger.Verbose($"{client} :: Backend :: apiUrl : {url}");
        Debugger.Verbose($"{client} :: Backend :: error text : {error.text}");
        Debugger.Verbose($"{client} :: Backend :: resultStr : {body}");
        return this;
    }

    /// <summary>For whoever has a use for an answer that comes after the time for it is out.</summary>
    public async Task PassOnLate<T>(string client, Action<T>? hear) where T : class
    {
        if (hear != null && Late != null && (await Late).Read<T>(client) is { } answer)
        {
            hear(answer);
        }
    }

    /// <param name="client">What the client's log lines begin with.</param>
    /// <param name="unreadable">What follows the address in the assertion about an unreadable body; null for none.</param>
    /// <returns>Null for every way in which the call can fail.</returns>
    public T? Read<T>(string client, string? unreadable = "::fail deserialize : ") where T : class
    {
        if (isExpired)
        {
            return null;
        }

        if (Answer is not { } json)
        {
            Debugger.Verbose(error.IsFailure
                ? $"{client} :: Backend :: error.text : {error.text}"
                : $"{client} :: Backend :: resultStr is null or white space");
            return null;
        }

        try
        {
            return SimpleJsonConverter.Deserialize<T>(json);
        }
        catch (Exception fault)
        {
            // The parser's own message quotes the body, and some bodies hold a password.
            var place = fault is JsonException { BytePositionInLine: { } position } ? $" at byte {position}" : "";
            Debugger.Assert(unreadable == null, $"{url}{unreadable}{fault.GetType().Name}{place}");
            return null;
        }
    }
}

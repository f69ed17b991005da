namespace QuibBloom;

/// <summary>Posts to one of our servers. It never throws for a failed call, and it reports a session that has ended.</summary>
public sealed class RestClient(float timeOutSec)
{
    public const string KeyHeader = "apiKey";

    readonly Dictionary<string, string> headers = WebRequestHelper.ContentType("application/json");

    /// <summary>The bodies are form texts and travel packed; otherwise they are JSON.</summary>
    public bool SendsPackedForms
    {
        get;
        init
        {
            field = value;
            if (value)
            {
                SetHeader(WebRequestHelper.CONTENT_TYPE, "application/x-www-form-urlencoded");
                SetHeader("Content-Encoding", "gzip");
            }
        }
    }

    /// <summary>No other player's text is in the replies, so the words of an ended session count wherever they stand.</summary>
    public bool RepliesAreOwnData { get; init; }

    /// <summary>It goes with every later call.</summary>
    public void SetHeader(string name, string? value) => headers[name] = value ?? "";

    /// <param name="opensSession">The call needs no session, so its refusal does not end the one that there is.</param>
    public async Task<RestReply> Post(string url, string body, bool opensSession = false)
    {
        var (error, text) = await Send(url, body);
        var isExpired = !opensSession
            && (RepliesAreOwnData ? SessionExpiry.HoldsPhrase(text) : SessionExpiry.IsTold(error, text));
        if (isExpired)
        {
            SessionExpiry.Report();
        }

        return new RestReply(url, error, text, isExpired);
    }

    async Task<(WebRequestError error, string? text)> Send(string url, string body)
    {
        try
        {
            return await (SendsPackedForms
                ? WebRequestHelper.PostForGzip(url, body, timeOutSec, headers)
                : WebRequestHelper.Post(url, body, timeOutSec, headers));
        }
        catch (FormatException error)
        {
            // No address, or a garbled session key.
            return (WebRequestError.NoReply(error.Message), null);
        }
    }
}

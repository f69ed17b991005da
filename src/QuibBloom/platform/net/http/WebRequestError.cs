namespace QorvModule.Network;

/// <summary>How a request ended. A reply that came but could not be used has a text and neither flag.</summary>
/// <param name="isNetworkError">No reply came, or nobody waited for it any longer.</param>
/// <param name="isHttpError">The server answered with an error status; its body is delivered all the same.</param>
/// <param name="text">Null on success.</param>
public readonly record struct WebRequestError(bool isNetworkError, bool isHttpError, string? text)
{
    /// <summary>Nobody waits any longer, which says nothing about the server.</summary>
    internal static WebRequestError TimeOut { get; } = NoReply(WebRequestHelper.TIME_OUT);

    public bool IsFailure => !string.IsNullOrWhiteSpace(text);

    internal static WebRequestError NoReply(string text) => new(true, false, text);
}

using System.Text.Json;

namespace QuibBloom;

/// <summary>The texts that any of our servers may answer with.</summary>
public static class ResponseMessages
{
    public const string SessionExpired = "Invalid authentication credentials";
}

/// <summary>
/// The one rule by which every client tells that the session has ended. Replies carry other players' names and messages, so
/// the phrase counts only where a server would put it: a player of that name must not be able to close somebody's game.
/// </summary>
public static class SessionExpiry
{
    /// <summary>Tells the account, which ends the game. Calls of a session that the player has ended get here too.</summary>
    public static void Report()
    {
        Debugger.Verbose("Session Expired !!");
        if (!string.IsNullOrEmpty(AurikHelper.SessionKey))
        {
            AurikHelper.SetSessionExpire();
        }
    }

    public static bool HoldsPhrase(string? text) => text?.Contains(ResponseMessages.SessionExpired) == true;

    public static bool IsTold(WebRequestError error, string? body)
    {
        if (!HoldsPhrase(body))
        {
            return false;
        }

        if (error.isHttpError)
        {
            return true;
        }

        try
        {
            using var reply = JsonDocument.Parse(body!);
            return reply.RootElement.ValueKind switch
            {
                JsonValueKind.Object => IsRefusalForIt(reply.RootElement),
                JsonValueKind.Array => false,
                _ => true,
            };
        }
        catch (Exception unreadable) when (unreadable is JsonException or InvalidOperationException)
        {
            return true;
        }
    }

    static bool IsRefusalForIt(JsonElement reply) =>
        TextOf(reply, "result") != RestReply.Success
        && (HoldsPhrase(TextOf(reply, "reason")) || HoldsPhrase(TextOf(reply, "message")));

    static string? TextOf(JsonElement reply, string name) =>
        reply.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString() : null;
}

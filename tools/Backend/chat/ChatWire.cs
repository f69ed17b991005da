namespace StandIn;

/// <summary>One message of a team's log, as it is kept and as it is sent.</summary>
public sealed record ChatEntry(
    string _id,
    string teamId,
    string type,
    string userId,
    string userName,
    string context,
    List<string> senders,
    DateTime createdAt)
{
    public const string Normal = "n";
    public const string Notice = "s";
    public const string HeartRequest = "h";
    public const string JoinRequest = "j";

    public string extra => "";

    public DateTime updatedAt => createdAt;
}

/// <summary>A life that waits for its asker.</summary>
public sealed record StoredHeart(string _id, string userId, string senderName);

/// <summary>What the game sends to the chat.</summary>
static class ChatWire
{
    public sealed record Player(string userId);

    public sealed record Room(string teamId);

    public sealed record Visit(string teamId, string userId, string userName);

    public sealed record Message(string teamId, string type, string userId, string userName, string message);

    public sealed record Asking(string teamId, string type, string requestUserId, string requestUserName, string message);

    public sealed record Deletion(string teamId, string chatId);

    public sealed record Kick(string teamId, string userId);

    public sealed record Gift(string teamId, string requestUserId, string senderUserId, string senderUserName, string? chatId);

    public sealed record Answer(string teamId, bool result, string requestUserId);
}

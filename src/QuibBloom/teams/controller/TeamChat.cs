namespace QorvPlatform.Tessar;

/// <summary>The chat of the player's team. It changes only by what the server says, also for the player's own words.</summary>
/// <param name="onChange">Gets all messages.</param>
sealed class TeamChat(Action<List<ChatMessage>> onChange)
{
    /// <summary>Oldest first.</summary>
    public List<ChatMessage> Messages { get; set; } = [];

    public static Predicate<ChatMessage> IsHeartRequestOf(string? userId) =>
        message => message.Type == ChatType.HeartRequest && message.SenderId == userId;

    public static Predicate<ChatMessage> IsJoinRequestOf(string? userId) =>
        message => message.Type == ChatType.JoinRequest && message.SenderId == userId;

    /// <summary>A member's open request for lives, or the empty message.</summary>
    public ChatMessage HeartRequestOf(string? userId) => Messages.Find(IsHeartRequestOf(userId));

    /// <summary>The one that counts: it replaces the others, which are deleted only after it has come.</summary>
    public ChatMessage LatestHeartRequestOf(string? userId) => Messages.FindLast(IsHeartRequestOf(userId));

    /// <summary>The one that counts: any other is a copy of it, or is over.</summary>
    public ChatMessage LatestJoinRequestOf(string? userId) => Messages.FindLast(IsJoinRequestOf(userId));

    public void Report() => onChange(Messages);
}

namespace QorvPlatform;

/// <summary>A received push message, with empty parts in place of missing ones.</summary>
public sealed class FirebaseMessageArgs(FirebaseMessage message)
{
    public string NotificationTitle { get; } = message.Title ?? "";

    public string NotificationBody { get; } = message.Body ?? "";

    public Dictionary<string, string> Data { get; } = message.Data?.ToDictionary() ?? [];
}

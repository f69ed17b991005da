namespace QorvPlatform.Tessar;

public enum ChatType
{
    None,
    Normal,
    System,
    HeartRequest,
    JoinRequest,
    Kicked,
    Event,
}

/// <summary>One entry of a team's chat. Its texts are other players' and may hold anything.</summary>
public record struct ChatMessage
{
    public DateTime SendTime { get; set; }

    public string? UId { get; set; }

    /// <summary>The author; a notice of acceptance carries the accepted player's id.</summary>
    public string? SenderId { get; set; }

    public string? TeamId { get; set; }

    public string? Sender { get; set; }

    public string? Message { get; set; }

    public ChatType Type { get; set; }

    /// <summary>Who has answered this request for lives. All copies of the message share the list.</summary>
    public List<string>? HeartSenderIdList { get; set; }
}

/// <summary>A life from a teammate. Only one that was stored while the player was away has the two ids.</summary>
public record struct Heart(string? Id, string? SenderUserId, string? SenderName);

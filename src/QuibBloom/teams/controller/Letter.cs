namespace QorvPlatform.Tessar;

/// <summary>Something on its way to the chat of the player's team: an event, or a few that belong together.</summary>
/// <param name="teamId">It is given up with the team.</param>
/// <param name="send">Hands it to the line, which may be dead.</param>
sealed class Letter(string teamId, Func<Task> send)
{
    /// <summary>A server that alters what it is sent would never show it, though the line stands.</summary>
    const int MostSilences = 3;

    public string TeamId => teamId;

    /// <summary>Tells its message, which the whole team gets.</summary>
    public Predicate<ChatMessage> IsEcho { get; init; } = static _ => false;

    /// <summary>Is handed that message.</summary>
    public Action<ChatMessage>? Arrived { get; init; }

    /// <summary>For one without a message of its own: the chat shows that it has come.</summary>
    public Func<bool> HasEffect { get; init; } = static () => false;

    /// <summary>The message, while it is the player's own words and has not come back.</summary>
    public ChatMessage? Draft { get; init; }

    public int Copies { get; set; }

    /// <summary>It went out over the line that stands now.</summary>
    public bool IsOut { get; set; }

    /// <summary>When the server had it.</summary>
    public DateTime? Arrival { get; set; }

    public bool HasArrived => Arrival != null || (Copies > 0 && HasEffect());

    /// <summary>How often it got no answer over a line that did not break.</summary>
    public int Silences { get; set; }

    public bool IsHopeless => Silences == MostSilences;

    public Task Send()
    {
        Copies++;
        IsOut = true;
        return send();
    }
}

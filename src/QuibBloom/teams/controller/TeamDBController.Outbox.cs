using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

// A dead line takes an event as readily as a live one. So whatever the player does in the chat counts when it has come back,
// and is sent again when a new log shows that it never came.
public sealed partial class TeamDBController
{
    /// <summary>How long after the first copy of a message a second one may still come out of a slow server.</summary>
    static readonly TimeSpan EchoSpan = TimeSpan.FromMinutes(5);

    readonly List<Letter> outbox = [];
    readonly List<Letter> repeated = [];

    /// <summary>What the player has said and the team has not got yet, oldest first.</summary>
    public IEnumerable<ChatMessage> Unsent => outbox.Select(letter => letter.Draft).OfType<ChatMessage>();

    /// <returns><c>TransactionFail</c> when the server shows no sign of it though the line stands.</returns>
    async Task<DBResult> Post(Letter letter)
    {
        outbox.Add(letter);
        OnMyChatValueChanged.ThrottleInvoke(Chats);
        while (IsOpen() && !letter.IsHopeless)
        {
            await Frame.Until(() => !IsOpen() || MayLeave(letter));
            if (IsOpen())
            {
                await letter.Send();
                await QorvChatServerConnector.WaitForAnswerAsync(() => !IsOpen() || !letter.IsOut);
            }

            // The log tells whether it got lost or only its echo did.
            if (IsOpen() && letter.IsOut)
            {
                letter.IsOut = false;
                letter.Silences++;
                await FetchLog(isAgain: true);
            }
        }

        outbox.Remove(letter);
        OnMyChatValueChanged.ThrottleInvoke(Chats);
        return new(
            letter.HasArrived ? DBErrorCode.None
            : letter.TeamId == Standing.TeamId ? DBErrorCode.TransactionFail
            : DBErrorCode.UserNotJoinTeam);

        bool IsOpen() => !letter.HasArrived && letter.TeamId == Standing.TeamId;
    }

    // In their order, and only when the log has shown what an earlier line has carried.
    bool MayLeave(Letter letter) => QorvChatServerConnector.HasChatLog(letter.TeamId) && outbox.Find(one => !one.IsOut) == letter;

    /// <summary>Keeps the team informed, also when the line is down just now.</summary>
    /// <param name="text">The notice.</param>
    /// <param name="author">The player's own id and name, unless it is about a newcomer.</param>
    /// <param name="before">What the team has to hear first.</param>
    Task<DBResult> PostNotice(string text, (string? Id, string? Name)? author = null, Func<Task>? before = null)
    {
        var teamId = Me.MyTeamId;
        var (id, name) = author ?? (Me.MyUserId, Me.MyUserName);
        return Post(new(teamId, Send)
        {
            IsEcho = message => (message.Type, message.SenderId, message.Message) == (ChatType.System, id, text),
        });

        async Task Send()
        {
            await (before?.Invoke() ?? Task.CompletedTask);
            await QorvChatServerConnector.SendChatAsync(teamId, id, name, ChatType.System, text);
        }
    }

    void Recognise(ChatMessage message)
    {
        if (outbox.Find(letter => letter is { Copies: > 0, Arrival: null } && letter.IsEcho(message)) is { } awaited)
        {
            awaited.Arrival = message.SendTime;
            repeated.AddRange(awaited.Copies > 1 ? [awaited] : []);
        }
        else if (repeated.Exists(letter => letter.IsEcho(message) && message.SendTime - letter.Arrival < EchoSpan))
        {
            QorvChatServerConnector.DeleteChatAsync(message.TeamId, message.UId).Forget();
        }
    }
}

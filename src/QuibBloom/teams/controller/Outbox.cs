using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

/// <summary>
/// What is on its way to the team's chat. A dead line takes an event as readily as a live one, so whatever the player does there
/// counts when it has come back, and is sent again when a new log shows that it never came.
/// </summary>
/// <param name="me">The player, whose letters are given up with their team.</param>
/// <param name="chat">It shows, below what has come, what is still under way.</param>
/// <param name="fetchLog">Asks for the whole chat once more.</param>
sealed class Outbox(Func<Tessar> me, TeamChat chat, Func<Task> fetchLog)
{
    /// <summary>How long after the first copy of a message a second one may still come out of a slow server.</summary>
    public static readonly TimeSpan EchoSpan = TimeSpan.FromMinutes(5);

    readonly List<Letter> letters = [];
    readonly List<Letter> repeated = [];

    /// <summary>What the player has said and the team has not got yet, oldest first.</summary>
    public IEnumerable<ChatMessage> Drafts => letters.Select(letter => letter.Draft).OfType<ChatMessage>();

    /// <returns><c>TransactionFail</c> when the server shows no sign of it though the line stands.</returns>
    public async Task<DBResult> Post(Letter letter)
    {
        letters.Add(letter);
        chat.Report();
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
                await fetchLog();
            }
        }

        letters.Remove(letter);
        chat.Report();
        return new(
            letter.HasArrived ? DBErrorCode.None
            : letter.TeamId == me().MyTeamId ? DBErrorCode.TransactionFail
            : DBErrorCode.UserNotJoinTeam);

        bool IsOpen() => !letter.HasArrived && letter.TeamId == me().MyTeamId;
    }

    /// <summary>Keeps the team informed, also when the line is down just now.</summary>
    /// <param name="text">The notice.</param>
    /// <param name="author">The player's own id and name, unless it is about a newcomer.</param>
    /// <param name="before">What the team has to hear first.</param>
    public Task<DBResult> PostNotice(string text, (string? Id, string? Name)? author = null, Func<Task>? before = null)
    {
        var teamId = me().MyTeamId;
        var (id, name) = author ?? (me().MyUserId, me().MyUserName);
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

    /// <summary>The very same is on its way already.</summary>
    public bool Holds(ChatMessage message) => letters.Exists(letter => letter.IsEcho(message));

    /// <summary>For every message that the chat shows for the first time.</summary>
    public void Recognise(ChatMessage message)
    {
        if (letters.Find(letter => letter is { Copies: > 0, Arrival: null } && letter.IsEcho(message)) is { } awaited)
        {
            awaited.Arrival = message.SendTime;
            awaited.Arrived?.Invoke(message);
            repeated.AddRange(awaited.Copies > 1 ? [awaited] : []);
        }
        else if (repeated.Exists(letter => letter.IsEcho(message) && message.SendTime - letter.Arrival < EchoSpan))
        {
            QorvChatServerConnector.DeleteChatAsync(message.TeamId, message.UId).Forget();
        }
    }

    /// <summary>The line has ended. The next log tells what it has carried.</summary>
    public void ForgetLine() => letters.ForEach(letter => letter.IsOut = false);

    /// <summary>The chat of another team begins.</summary>
    public void ForgetCopies() => repeated.Clear();

    // In their order, and only when the log has shown what an earlier line has carried.
    bool MayLeave(Letter letter) => QorvChatServerConnector.HasChatLog(letter.TeamId) && letters.Find(one => !one.IsOut) == letter;
}

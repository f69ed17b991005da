using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

/// <summary>
/// The lives that teammates give the player. The server announces each to the player's line, or stores it while there is none, and
/// what it hands over is paid. Only what it tells a line that has died reaches nobody. But the request names its givers: whoever
/// was not heard of in the room, and is not among the stored, has given such a life.
/// </summary>
/// <param name="me">The asker.</param>
/// <param name="chat">The chat with the request.</param>
sealed class ReceivedLives(Func<Tessar> me, TeamChat chat)
{
    /// <summary>A request leaves the chat with this many givers.</summary>
    public const int MostGivers = 5;

    const string Key = "QorvTessar_AskedLives_Key_";

    /// <summary>The givers of whom the room was heard before its log came, which may show a request that the game does not know.</summary>
    readonly List<string> early = [];

    /// <summary>What this device knows of the latest request that it has sent.</summary>
    Request Asked
    {
        // An earlier version kept other things there.
        get => PreferenceUtil.GetObject<Request>(Key + me().MyUserId) is { Heard: not null } known ? known : Request.None;
        set
        {
            PreferenceUtil.SetObject(Key + me().MyUserId, value);
            Preferences.Save();
        }
    }

    /// <summary>The player's request is in the chat, and replaces any other. Some of the stored lives may be for it already.</summary>
    public void Begin(ChatMessage request)
    {
        Asked = new(request.TeamId, request.UId, request.SendTime, me().AccountReturns, [.. early], Asked.Stored);
        DeleteReplaced();
    }

    /// <summary>Once the request has been deleted, nobody can tell who has answered it.</summary>
    public void ForgetDeleted(string chatId)
    {
        if (Asked.ChatId == chatId)
        {
            Asked = Request.None;
        }
    }

    /// <summary>What was asked of any other team is over.</summary>
    public void ForgetAllBut(string teamId)
    {
        if (Asked.TeamId != null && Asked.TeamId != teamId)
        {
            Asked = Request.None;
        }
    }

    /// <summary>The room hears of every answer. Where that arrives, the line is alive, and the life has been announced.</summary>
    public void Hear(string giverId)
    {
        Asked = Asked with { Heard = [.. Asked.Heard.Union([giverId])] };
        if (!QorvChatServerConnector.HasChatLog(me().MyTeamId))
        {
            early.Add(giverId);
        }
    }

    public void Receive(HeartData heart)
    {
        me().AfterReceiveHeart(heart.senderName);
        me().AfterReceiveHeart(new Heart(heart._id, heart.userId, heart.senderName));
    }

    /// <summary>The server lists the lives that it has stored until it hears that they have arrived.</summary>
    public void Receive(List<HeartData> stored)
    {
        var unpaid = PaidHearts.TakeNew(stored);
        if (unpaid.Count > 0)
        {
            Asked = Asked with { Stored = Asked.Stored + unpaid.Count };
        }

        unpaid.ForEach(Receive);
        Acknowledge(me().MyUserId).Forget();
        if (QorvChatServerConnector.HasChatLog(me().MyTeamId))
        {
            PayUnheard(Asked).Forget();
        }

        // The server forgets the lives on hearing this, so they have to be on the disk first.
        static async Task Acknowledge(string? userId)
        {
            if (await Preferences.SaveAsync())
            {
                await QorvChatServerConnector.HeartMessageReceiveOk(userId);
            }
        }
    }

    /// <summary>A log has come. Only a list that is asked for after it has all the stored lives of those whom it names.</summary>
    public void Compare()
    {
        early.Clear();
        DeleteReplaced();
        AskForStored();
    }

    public void AskForStored()
    {
        if (me().EnableHeartSystem)
        {
            QorvChatServerConnector.CheckHeartMessageAsync(me().MyUserId).Forget();
        }
    }

    async Task PayUnheard(Request asked)
    {
        if (IsReplaced(asked))
        {
            Asked = Request.None;
            return;
        }

        // The server stores none before it has noticed that the line is dead, so the first of them were told to that.
        var givers = GiversOf(asked);
        var unheard = givers.FindAll(id => !asked.Heard.Contains(id));
        var lost = unheard.Take(unheard.Count - asked.Stored).ToArray();
        Asked = asked with { Returns = me().AccountReturns, Heard = givers, Stored = 0 };

        // On another device the player has heard of them.
        if (lost.Length > 0 && await me().IsAccountStillHere() && me().AccountReturns == asked.Returns)
        {
            Array.ForEach(lost, id => Receive(new HeartData("", "", NameOf(id))));
        }
    }

    /// <summary>Whoever answers one that stayed in the chat helps nobody, so it is deleted until it is gone.</summary>
    void DeleteReplaced()
    {
        var sentAt = Asked.SentAt;
        var replaced = chat.Messages.FindAll(TeamChat.IsHeartRequestOf(me().MyUserId)).Where(request => request.SendTime < sentAt);
        foreach (var request in replaced)
        {
            QorvChatServerConnector.DeleteChatAsync(request.TeamId, request.UId).Forget();
        }
    }

    string NameOf(string memberId) =>
        me().Membership.Team.Members?.GetValueOrDefault(memberId).UserName is { Length: > 0 } name ? name : me().MyTeamName;

    /// <summary>
    /// It has left the chat, and a newer one of the player's stands there: a late copy, or what another device has asked. Who had
    /// answered this one does not show any more, not even when the newer one has gone as well.
    /// </summary>
    bool IsReplaced(Request asked) => !chat.Messages.Exists(message => message.UId == asked.ChatId)
        && chat.LatestHeartRequestOf(me().MyUserId) is { UId: not null } latest && latest.SendTime >= asked.SentAt;

    /// <summary>Their ids, each of them empty where it is not known.</summary>
    List<string> GiversOf(Request asked)
    {
        if (chat.Messages.Find(message => message.UId == asked.ChatId) is { UId: not null } request)
        {
            return [.. request.HeartSenderIdList ?? []];
        }

        // A long chat loses its oldest messages.
        var isFilled = asked.ChatId != null && chat.Messages.Exists(message => message.SendTime < asked.SentAt);
        return isFilled ? [.. asked.Heard, .. Enumerable.Repeat("", Math.Max(0, MostGivers - asked.Heard.Count))] : asked.Heard;
    }

    /// <param name="TeamId">Where it was sent.</param>
    /// <param name="ChatId">Its message.</param>
    /// <param name="SentAt">By the server's clock.</param>
    /// <param name="Returns">How often the account had come back to this device when it last compared.</param>
    /// <param name="Heard">The ids of the givers of whom it has heard.</param>
    /// <param name="Stored">The stored lives that have come since it last compared.</param>
    sealed record Request(string? TeamId, string? ChatId, DateTime SentAt, int Returns, List<string> Heard, int Stored)
    {
        public static readonly Request None = new(null, null, default, 0, [], 0);
    }
}

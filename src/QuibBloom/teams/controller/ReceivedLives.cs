using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

/// <summary>
/// The lives that teammates give the player. Each is announced once, and over a line that has died unheard nobody hears of it.
/// But the player's request names its givers, and is gone after the last: so the chat tells which of them were never paid.
/// </summary>
/// <param name="me">The asker.</param>
/// <param name="chat">The chat with the request.</param>
sealed class ReceivedLives(Func<Tessar> me, TeamChat chat)
{
    /// <summary>A request leaves the chat with this many givers.</summary>
    public const int MostGivers = 5;

    const string Key = "QorvTessar_AskedLives_Key_";

    /// <summary>The givers of the lives that have come since the player has asked, while the chat does not show the request.</summary>
    readonly List<string> early = [];

    /// <summary>The latest request that this device has sent, or none.</summary>
    Request? Asked
    {
        get => PreferenceUtil.GetObject<Request>(Key + me().MyUserId);
        set
        {
            PreferenceUtil.SetObject(Key + me().MyUserId, value);
            Preferences.Save();
        }
    }

    /// <summary>The player is asking.</summary>
    public void Expect() => early.Clear();

    /// <summary>The player's request is in the chat.</summary>
    public void Begin(ChatMessage request) => Asked = new(request.TeamId, request.UId, request.SendTime, [.. early], []);

    /// <summary>Once the request has been deleted, nobody can tell who has answered it.</summary>
    public void ForgetDeleted(string chatId)
    {
        if (Asked?.ChatId == chatId)
        {
            Asked = null;
        }
    }

    /// <summary>What was asked of any other team is over.</summary>
    public void ForgetAllBut(string teamId)
    {
        if (Asked is { } asked && asked.TeamId != teamId)
        {
            Asked = null;
        }
    }

    public void Receive(HeartData heart)
    {
        var name = heart.senderName ?? "";
        early.Add(name);
        if (Asked is { } asked)
        {
            // A life that was found in the chat may be announced after all.
            var isFilled = asked.Paid.Count >= MostGivers;
            var isPaid = asked.Unannounced.Remove(name) || (isFilled && asked.Unannounced.Remove(""));
            asked.Paid.AddRange(isPaid ? [] : [name]);
            Asked = asked;
            if (isPaid)
            {
                return;
            }
        }

        Pay(heart);
    }

    /// <summary>The server lists the lives that it has stored until it hears that they have arrived.</summary>
    public void Receive(List<HeartData> stored)
    {
        PaidHearts.TakeNew(stored).ForEach(Receive);
        Acknowledge(me().MyUserId).Forget();

        // The server forgets the lives on hearing this, so they have to be on the disk first.
        static async Task Acknowledge(string? userId)
        {
            if (await Preferences.SaveAsync())
            {
                await QorvChatServerConnector.HeartMessageReceiveOk(userId);
            }
        }
    }

    /// <summary>For a log that has just come from the server.</summary>
    public async Task FindUnannounced()
    {
        if (Find().Length > 0 && !await me().IsAccountStillHere())
        {
            // They were announced to the player's other device.
            Asked = null;
        }

        if (Asked is { } asked && Find() is { Length: > 0 } found)
        {
            asked.Paid.AddRange(found);
            asked.Unannounced.AddRange(found);
            Asked = asked;
            Array.ForEach(found, name => Pay(new("", "", name.Length > 0 ? name : me().MyTeamName)));
        }
    }

    void Pay(HeartData heart)
    {
        me().AfterReceiveHeart(heart.senderName);
        me().AfterReceiveHeart(new Heart(heart._id, heart.userId, heart.senderName));
    }

    /// <summary>The givers whom the chat shows and whose lives the player has not got.</summary>
    string[] Find()
    {
        if (Asked is not { } asked || asked.TeamId != me().MyTeamId)
        {
            return [];
        }

        var unpaid = GiversOf(asked);
        var count = Math.Max(0, unpaid.Count - asked.Paid.Count);
        asked.Paid.ForEach(name => unpaid.Remove(name));
        return [.. unpaid.Take(count)];
    }

    /// <summary>Their names, each of them empty where it is not known.</summary>
    List<string> GiversOf(Request asked)
    {
        if (chat.Messages.Find(message => message.UId == asked.ChatId) is { UId: not null } request)
        {
            return [.. (request.HeartSenderIdList ?? []).Select(id => me().Membership.Team.Members?.GetValueOrDefault(id).UserName ?? "")];
        }

        // A long chat loses its oldest messages, and another device of the player's may have asked anew.
        var isFilled = chat.Messages.Exists(message => message.SendTime < asked.SentAt)
            && chat.HeartRequestOf(me().MyUserId).UId == null;
        return isFilled ? [.. Enumerable.Repeat("", MostGivers)] : [];
    }

    /// <param name="TeamId">Where it was sent.</param>
    /// <param name="ChatId">Its message.</param>
    /// <param name="SentAt">By the server's clock.</param>
    /// <param name="Paid">The givers whose lives the player has, by name.</param>
    /// <param name="Unannounced">Those of them that were only found in the chat.</param>
    sealed record Request(string? TeamId, string? ChatId, DateTime SentAt, List<string> Paid, List<string> Unannounced);
}

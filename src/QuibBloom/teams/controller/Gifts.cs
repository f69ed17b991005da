using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

/// <summary>The lives that the player gives. Each earns its reward when the chat shows it, and not before.</summary>
/// <param name="me">The giver.</param>
/// <param name="outbox">On their way to the team.</param>
/// <param name="chat">It shows who has answered whom.</param>
/// <param name="reward">Pays for one.</param>
sealed class Gifts(Func<Tessar> me, Outbox outbox, TeamChat chat, Action reward)
{
    /// <summary>The askers to whom a life is on its way.</summary>
    readonly HashSet<string?> underWay = [];

    /// <summary>Requests that the player has answered while the chat does not show it. The next start goes on.</summary>
    readonly OpenMatters unsent = new("QorvTessar_UnsentGifts_Key_");

    /// <summary>The askers whose life has earned nothing yet. Where the announcement is lost, the next log tells.</summary>
    readonly OpenMatters unrewarded = new("QorvTessar_UnrewardedGifts_Key_");

    /// <summary>A life is on its way, however long the line is down.</summary>
    public bool IsUnderWay(ChatMessage request) => underWay.Contains(request.SenderId);

    /// <summary>The player has answered this request, or a life is on its way.</summary>
    public bool HasAnswered(ChatMessage request) =>
        IsUnderWay(request) || IsGiver(request) || IsGiver(chat.LatestHeartRequestOf(request.SenderId));

    // A request that others have filled in the meantime is gone, and nothing is to be earned by it.
    public async Task Give(ChatMessage asked)
    {
        var teamId = me().MyTeamId;
        var askerId = asked.SenderId;
        underWay.Add(askerId);
        unrewarded.Add(askerId ?? "");
        await unsent.Pursue(asked.UId ?? "", () => outbox.Post(
            new(teamId, () => QorvChatServerConnector.SendHeartAsync(teamId, askerId)) { HasEffect = HasEffect }));
        underWay.Remove(askerId);
        chat.Report();

        bool HasEffect() => chat.LatestHeartRequestOf(askerId) is var request && (request.UId == null || IsGiver(request));
    }

    /// <summary>A life of the player's has come to somebody.</summary>
    public void Reward(string? askerId)
    {
        if (unrewarded.Contains(askerId))
        {
            unrewarded.Remove(askerId!);
            reward();
        }
    }

    /// <summary>A log tells which lives have arrived after all. A request that is gone needs none.</summary>
    public void Settle()
    {
        // An asker's older request may still be listed, and says nothing about a gift that answers the new one.
        chat.Messages.FindAll(message => IsGiver(message) && message.UId == chat.LatestHeartRequestOf(message.SenderId).UId)
            .ForEach(request => Reward(request.SenderId));
        foreach (var requestId in unsent.Unattended)
        {
            if (chat.Messages.Find(message => message.UId == requestId) is { UId: not null } request && !HasAnswered(request))
            {
                Give(request).Forget();
            }
            else
            {
                unsent.Remove(requestId);
            }
        }
    }

    bool IsGiver(ChatMessage request) => request.HeartSenderIdList?.Contains(me().MyUserId ?? "") == true;
}

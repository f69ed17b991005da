using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// Asking for lives, giving and getting them. The game's hooks run only for what the server has confirmed.
public sealed partial class TeamDBController
{
    /// <inheritdoc cref="ReceivedLives.MostGivers"/>
    public const int MaxHeartSenders = ReceivedLives.MostGivers;

    /// <inheritdoc cref="TeamChat.HeartRequestOf"/>
    public ChatMessage GetHeartMessage(string? userId) => chat.HeartRequestOf(userId);

    /// <summary>Replaces the player's open request. The wait between two requests is the screen's to keep.</summary>
    public async Task<DBResult> RequestHeartAsync()
    {
        if (RefusalWithoutTeam() is { } refusal)
        {
            return refusal;
        }

        var teamId = Me.MyTeamId;
        var myId = Me.MyUserId;
        var name = Me.MyUserName;
        var text = Me.GetHeartRequestSystemMessage(name);
        var result = await outbox.Post(new(teamId, Send) { IsEcho = TeamChat.IsHeartRequestOf(myId), Arrived = receivedLives.Begin });
        if (result.error == DBErrorCode.None)
        {
            Log(TeamLogAction.Ask_Lives);
            Me.AfterRequestHeart();
        }

        return result;

        Task Send() => QorvChatServerConnector.RequestHeartAsync(teamId, myId, name, ChatType.HeartRequest, text);
    }

    /// <summary>Does not wait for the life to arrive, which earns its reward only when the chat shows it.</summary>
    /// <returns><c>AlreadySendHeart</c> for a request that the player has answered, or is answering.</returns>
    public Task<DBResult> SendHeartAsync(ChatMessage heartMessage)
    {
        var code = RefusalWithoutTeam()?.error ?? (HasHelped(heartMessage) ? DBErrorCode.AlreadySendHeart : DBErrorCode.None);
        if (code == DBErrorCode.None)
        {
            gifts.Give(heartMessage).Forget();
        }

        return Task.FromResult(new DBResult(code));
    }

    /// <inheritdoc cref="Gifts.IsUnderWay"/>
    public bool IsHelping(ChatMessage request) => gifts.IsUnderWay(request);

    /// <inheritdoc cref="Gifts.HasAnswered"/>
    public bool HasHelped(ChatMessage request) => gifts.HasAnswered(request);

    void RewardHelp()
    {
        Me.HelpCount++;
        UploadMyTeamMemberMetaDataAsync().Forget();
        Log(TeamLogAction.Help);
        Me.AfterSendHeart();
    }

    void OnHeartCountRaised(string? requestUserId, string? senderUserId)
    {
        if (!Accepts(requestUserId, "OnHeartCountRaised : requestUserId is null or empty")
            || !Accepts(senderUserId, "OnHeartCountRaised : senderUserId is null or empty"))
        {
            return;
        }

        Debugger.Verbose($"{Tag}OnHeartCountRaised requestUserId:{requestUserId}, senderUserId: {senderUserId}");

        if (senderUserId == Me.MyUserId)
        {
            gifts.Reward(requestUserId);
        }
        else if (requestUserId == Me.MyUserId)
        {
            receivedLives.Hear(senderUserId);
        }

        // The newest: the one that it replaces is deleted only after it.
        var index = Chats.FindLastIndex(TeamChat.IsHeartRequestOf(requestUserId));
        if (index < 0 || Chats[index].HeartSenderIdList is not { } senders || senders.Contains(senderUserId))
        {
            return;
        }

        senders.Add(senderUserId);
        if (senders.Count >= MaxHeartSenders)
        {
            Chats.RemoveAt(index);
        }

        TakeOverChat(Chats);
    }

    void OnOnlineHeartReceived(HeartData heartData)
    {
        if (Accepts(heartData.senderName, "OnOnlineHeartReceived : senderName can't be null or empty"))
        {
            Debugger.Verbose($"{Tag}OnOnlineHeartReceived senderName: {heartData.senderName}");
            receivedLives.Receive(heartData);
        }
    }

    void OnOfflineHeartReceived(List<HeartData>? heartDataList)
    {
        if (Accepts(heartDataList, "OnOfflineHeartReceived : heartDataList can't be null"))
        {
            Debugger.Verbose($"{Tag}OnHeartReceived Received heart count: {heartDataList.Count}");
            receivedLives.Receive(heartDataList);
        }
    }
}

using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

// Asking for lives, giving and getting them. The game's hooks run only for what the server has confirmed.
public sealed partial class TeamDBController
{
    /// <summary>A request leaves the chat with this many givers.</summary>
    public const int MaxHeartSenders = 5;

    /// <summary>The askers to whom a life is on its way.</summary>
    readonly HashSet<string?> giftsUnderWay = [];

    /// <summary>Answered requests that have earned nothing yet. Where the echo is lost, the next log tells.</summary>
    readonly HashSet<string?> unrewardedGifts = [];

    /// <summary>A member's open request for lives, or the empty message.</summary>
    public ChatMessage GetHeartMessage(string? userId) => Chats.Find(HeartRequestOf(userId));

    /// <summary>Replaces the player's open request. The wait between two requests is the screen's to keep.</summary>
    public async Task<DBResult> RequestHeartAsync()
    {
        if (RefusalWithoutTeam() is { } refusal)
        {
            return refusal;
        }

        var name = Me.MyUserName;
        var text = Me.GetHeartRequestSystemMessage(name);
        var result = await PostAndSee(
            ChatType.HeartRequest,
            () => QorvChatServerConnector.RequestHeartAsync(Me.MyTeamId, Me.MyUserId, name, ChatType.HeartRequest, text));
        if (result.error == DBErrorCode.None)
        {
            foreach (var older in Chats.FindAll(HeartRequestOf(Me.MyUserId)).SkipLast(1))
            {
                QorvChatServerConnector.DeleteChatAsync(Me.MyTeamId, older.UId).Forget();
            }

            Log(TeamLogAction.Ask_Lives);
            Me.AfterRequestHeart();
        }

        return result;
    }

    /// <returns><c>AlreadySendHeart</c> for a request that the player has answered, or is answering.</returns>
    public async Task<DBResult> SendHeartAsync(ChatMessage heartMessage)
    {
        if (RefusalWithoutTeam() is { } refusal)
        {
            return refusal;
        }

        var askerId = heartMessage.SenderId;
        var request = Chats.FindLast(HeartRequestOf(askerId));
        if (HasHelped(heartMessage) || HasHelped(request) || !giftsUnderWay.Add(askerId))
        {
            return new(DBErrorCode.AlreadySendHeart);
        }

        unrewardedGifts.Add(request.UId);
        var code = await GiveAndSee(askerId);
        giftsUnderWay.Remove(askerId);
        if (code == DBErrorCode.None)
        {
            RewardGift(request.UId);
        }

        return new(code);
    }

    static Predicate<ChatMessage> HeartRequestOf(string? userId) =>
        message => message.Type == ChatType.HeartRequest && message.SenderId == userId;

    bool HasHelped(ChatMessage request) => request.HeartSenderIdList?.Contains(Me.MyUserId ?? "") == true;

    void RewardGift(string? requestId)
    {
        if (unrewardedGifts.Remove(requestId))
        {
            Me.HelpCount++;
            UploadMyTeamMemberMetaDataAsync().Forget();
            Log(TeamLogAction.Help);
            Me.AfterSendHeart();
        }
    }

    async Task<DBErrorCode> GiveAndSee(string? askerId)
    {
        var hasCome = false;
        QorvChatServerConnector.HeartCountRaised += See;
        var isAnswered = await EnterMyRoom()
            && await QorvChatServerConnector.SendHeartAsync(Me.MyTeamId, askerId)
            && await QorvChatServerConnector.WaitForEchoAsync(() => hasCome || !Chats.Exists(HeartRequestOf(askerId)));
        QorvChatServerConnector.HeartCountRaised -= See;

        // No echo comes for a request that others have filled in the meantime, and the line is not to blame for that.
        return hasCome ? DBErrorCode.None : isAnswered ? DBErrorCode.ReachMaxHeartSendCount : DBErrorCode.TransactionFail;

        void See(string? asker, string? giver) => hasCome |= asker == askerId && giver == Me.MyUserId;
    }

    void OnHeartCountRaised(string? requestUserId, string? senderUserId)
    {
        if (!Accepts(requestUserId, "OnHeartCountRaised : requestUserId is null or empty")
            || !Accepts(senderUserId, "OnHeartCountRaised : senderUserId is null or empty"))
        {
            return;
        }

        Debugger.Verbose($"{Tag}OnHeartCountRaised requestUserId:{requestUserId}, senderUserId: {senderUserId}");

        // The newest: the one that it replaces is deleted only after it.
        var index = Chats.FindLastIndex(HeartRequestOf(requestUserId));
        if (index < 0 || Chats[index].HeartSenderIdList is not { } senders || senders.Contains(senderUserId))
        {
            return;
        }

        senders.Add(senderUserId);
        if (senders.Count >= MaxHeartSenders)
        {
            Chats.RemoveAt(index);
        }

        OnChatMessageListUpdated(Chats);
    }

    void OnOnlineHeartReceived(HeartData heartData)
    {
        if (Accepts(heartData.senderName, "OnOnlineHeartReceived : senderName can't be null or empty"))
        {
            Debugger.Verbose($"{Tag}OnOnlineHeartReceived senderName: {heartData.senderName}");
            Receive(heartData);
        }
    }

    void OnOfflineHeartReceived(List<HeartData>? heartDataList)
    {
        if (Accepts(heartDataList, "OnOfflineHeartReceived : heartDataList can't be null"))
        {
            Debugger.Verbose($"{Tag}OnHeartReceived Received heart count: {heartDataList.Count}");
            PaidHearts.TakeNew(heartDataList).ForEach(Receive);
            Acknowledge(Me.MyUserId).Forget();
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

    void Receive(HeartData heart)
    {
        Me.AfterReceiveHeart(heart.senderName);
        Me.AfterReceiveHeart(new Heart(heart._id, heart.userId, heart.senderName));
    }
}

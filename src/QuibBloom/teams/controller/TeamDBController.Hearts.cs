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

    /// <summary>Requests that the player has answered while the chat does not show it. The next start goes on.</summary>
    readonly OpenMatters unsentGifts = new("QorvTessar_UnsentGifts_Key_");

    /// <summary>The askers whose life has earned nothing yet. Where the announcement is lost, the next log tells.</summary>
    readonly OpenMatters unrewardedGifts = new("QorvTessar_UnrewardedGifts_Key_");

    /// <summary>A member's open request for lives, or the empty message.</summary>
    public ChatMessage GetHeartMessage(string? userId) => Chats.Find(HeartRequestOf(userId));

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
        var result = await Post(new(teamId, Send) { IsEcho = HeartRequestOf(myId) });
        if (result.error == DBErrorCode.None)
        {
            foreach (var older in Chats.FindAll(HeartRequestOf(myId)).SkipLast(1))
            {
                QorvChatServerConnector.DeleteChatAsync(teamId, older.UId).Forget();
            }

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
            Give(heartMessage).Forget();
        }

        return Task.FromResult(new DBResult(code));
    }

    /// <summary>A life is on its way, however long the line is down.</summary>
    public bool IsHelping(ChatMessage request) => giftsUnderWay.Contains(request.SenderId);

    /// <summary>The player has answered this request, or a life is on its way.</summary>
    public bool HasHelped(ChatMessage request) => IsHelping(request)
        || IsGiver(request) || IsGiver(Chats.FindLast(HeartRequestOf(request.SenderId)));

    static Predicate<ChatMessage> HeartRequestOf(string? userId) =>
        message => message.Type == ChatType.HeartRequest && message.SenderId == userId;

    bool IsGiver(ChatMessage request) => request.HeartSenderIdList?.Contains(Me.MyUserId ?? "") == true;

    void RewardGift(string? askerId)
    {
        if (unrewardedGifts.Contains(askerId))
        {
            unrewardedGifts.Remove(askerId!);
            Me.HelpCount++;
            UploadMyTeamMemberMetaDataAsync().Forget();
            Log(TeamLogAction.Help);
            Me.AfterSendHeart();
        }
    }

    // A request that others have filled in the meantime is gone, and nothing is to be earned by it.
    async Task Give(ChatMessage asked)
    {
        var teamId = Me.MyTeamId;
        var askerId = asked.SenderId;
        giftsUnderWay.Add(askerId);
        unrewardedGifts.Add(askerId ?? "");
        await unsentGifts.Pursue(asked.UId ?? "", () => Post(
            new(teamId, () => QorvChatServerConnector.SendHeartAsync(teamId, askerId)) { HasEffect = HasEffect }));
        giftsUnderWay.Remove(askerId);
        OnMyChatValueChanged.ThrottleInvoke(Chats);

        bool HasEffect() => Chats.FindLast(HeartRequestOf(askerId)) is var request && (request.UId == null || IsGiver(request));
    }

    /// <summary>A log tells which lives have arrived after all. A request that is gone needs none.</summary>
    void TakeUpUnsentGifts()
    {
        foreach (var requestId in unsentGifts.Unattended)
        {
            if (Chats.Find(message => message.UId == requestId) is { UId: not null } request && !HasHelped(request))
            {
                Give(request).Forget();
            }
            else
            {
                unsentGifts.Remove(requestId);
            }
        }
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
            RewardGift(requestUserId);
        }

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

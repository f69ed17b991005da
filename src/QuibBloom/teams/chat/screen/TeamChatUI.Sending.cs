using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

// What the player does in the chat. Its effect shows when the server has told the whole room.
public sealed partial class TeamChatUI
{
    /// <summary>The requests for lives that the chat held before one that got no echo; null without such a doubt.</summary>
    HashSet<string?>? requestsBeforeDoubt;

    static IEnumerable<string?> MyRequests => Teams.Chats
        .Where(chat => chat.Type == ChatType.HeartRequest && chat.SenderId == Teams.MyData.UId)
        .Select(chat => chat.UId);

    public void OnChatTyping(string text)
    {
        if (text.Length >= MaxChatTextLength)
        {
            MessageBoxAnim.Show(Literals.Messages.chat_message_too_long);
        }
    }

    /// <summary>Enter or the send button. A click elsewhere, as when scrolling back, leaves the draft in the field.</summary>
    public void OnChatFinished(string text)
    {
        chatInputField.Text = "";
        if (WordFilter.Objects(text))
        {
            MessageBoxAnim.Show(Literals.Messages.inappropriate_message);
        }
        else if (!string.IsNullOrWhiteSpace(text))
        {
            Say(text.Trim()).Forget();
        }
    }

    public void OnClickRequestHeart()
    {
        if (Teams.GetTessar().BeforeRequestHeart(out var failMessage))
        {
            AskForLives().Forget();
        }
        else
        {
            TeamCalls.ReportRefusal(failMessage);
        }
    }

    public void OnClickDisabledAskLives() => MessageBoxAnim.Show(Literals.Messages.need_wait_to_request_heart);

    void IChatItemClickListener.OnClickSendHeart(ChatMessage message, Vector2 btnPos) => GiveLife(message).Forget();

    void IChatItemClickListener.OnClickAnswerRequestJoin(ChatMessage message, int btnIdx) =>
        Answer(message, btnIdx == TeamChatRequestJoin.Accept).Forget();

    static async Task GiveLife(ChatMessage request) =>
        TeamCalls.Report((await TeamCalls.Locked(() => Teams.SendHeartAsync(request))).error);

    static async Task Answer(ChatMessage request, bool accepts)
    {
        var result = await TeamCalls.Locked(
            () => accepts ? Teams.AcceptJoinRequestAsync(request) : Teams.DeclineJoinRequestAsync(request));
        if (accepts && result.error == DBErrorCode.TeamIsFull)
        {
            MessageBoxAnim.Show(Literals.Messages.team_is_full);
        }
        else if (accepts && result.error == DBErrorCode.AlreadyHasJoinedTeam)
        {
            // It may be this very team: another leader was quicker, or the answer to an earlier tap was lost.
            await Teams.UpdateMyInfoAsync();
            if (MemberOf(request.SenderId).UserId == null)
            {
                MessageBoxAnim.Show("This user already joined another team.");
            }
        }
        else
        {
            TeamCalls.Report(result.error, namesAnyCode: true);
        }
    }

    async Task Say(string text)
    {
        var code = (await Teams.SendNormalChatMessageAsync(text)).error;
        TeamCalls.Report(code, namesAnyCode: true);

        // "Try after a while" must not mean typing it all again.
        if (TeamCalls.IsNetworkFailure(code) && chatInputField.Text == "")
        {
            chatInputField.Text = text;
        }
    }

    async Task AskForLives()
    {
        // Without a connection the log may not have come yet, and an old request would pass for this one.
        var before = Teams.IsSocketConnected ? MyRequests.ToHashSet() : requestsBeforeDoubt;
        var code = (await TeamCalls.Locked(Teams.RequestHeartAsync)).error;
        requestsBeforeDoubt = code == DBErrorCode.TransactionFail ? before : requestsBeforeDoubt;
        if (code == DBErrorCode.None)
        {
            StartCooldown();
        }

        TeamCalls.Report(code);
    }

    // A request that went out after all brings lives like any other, and so must start the wait.
    void SettleDoubt()
    {
        if (requestsBeforeDoubt?.IsSupersetOf(MyRequests) == false)
        {
            StartCooldown();
        }
    }

    void StartCooldown()
    {
        requestsBeforeDoubt = null;
        if (!TimerManager.Instance.IsRunning(TimerTypeImpl.TeamRequestHeartCooltime))
        {
            TimerManager.Instance.AddTimer(TimerTypeImpl.TeamRequestHeartCooltime, RequestHeartCoolTime);
        }

        UpdateRequestHeartButton();
    }
}

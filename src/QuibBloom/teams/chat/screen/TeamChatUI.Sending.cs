using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

// What the player does in the chat. Its effect shows when the server has told the whole room.
public sealed partial class TeamChatUI
{
    /// <summary>A request for lives is on its way.</summary>
    bool isAsking;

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
        TeamCalls.Report((await Teams.SendHeartAsync(request)).error);

    static async Task Answer(ChatMessage request, bool accepts)
    {
        var result = await TeamCalls.Locked(
            () => accepts ? Teams.AcceptJoinRequestAsync(request) : Teams.DeclineJoinRequestAsync(request));
        if (accepts && result.error == DBErrorCode.TeamIsFull)
        {
            MessageBoxAnim.Show(Literals.Messages.team_is_full);
        }
        else if (result.error == DBErrorCode.AlreadyHasJoinedTeam)
        {
            MessageBoxAnim.Show(accepts ? "This user already joined another team." : "This user is in your team already.");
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

        // "Try after a while" must not mean typing it all again, nor cost what is being typed by now.
        if (TeamCalls.IsNetworkFailure(code))
        {
            chatInputField.Text = $"{text} {chatInputField.Text}".Trim();
        }
    }

    // No lock: it goes out when the line is back, however long that takes.
    async Task AskForLives()
    {
        isAsking = true;
        UpdateRequestHeartButton();
        var code = (await Teams.RequestHeartAsync()).error;
        isAsking = false;
        if (code == DBErrorCode.None && !TimerManager.Instance.IsRunning(TimerTypeImpl.TeamRequestHeartCooltime))
        {
            TimerManager.Instance.AddTimer(TimerTypeImpl.TeamRequestHeartCooltime, RequestHeartCoolTime);
        }

        UpdateRequestHeartButton();
        TeamCalls.Report(code);
    }
}

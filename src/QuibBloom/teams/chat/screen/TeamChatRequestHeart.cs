/*
 * Draws the chat row for a request for lives and hands a tap on its green button to the row's
 * listener. SetDataImpl fills the row from a message, chooses between the two buttons and returns
 * the height; Build connects the clicks and lays out the parts. Both share helped, which the click
 * handler checks again before it calls the listener.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>A request for lives, with how many have given one.</summary>
[Template(Name)]
public sealed class TeamChatRequestHeart : ChatMessageElement
{
    public const string Name = "Tessar_ChatHeartRequest";

    /// <summary>
    /// TeamChatUI gives the table this size for a request for lives without making a row, and
    /// SetDataImpl returns its height, so the two must stay equal.
    /// </summary>
    public static readonly Vector2 Size = new(Width, 2.25f);

    const float TextLeft = -2.75f;
    const float TextWidth = 4.6f;

    readonly Label userName = PlainAt(TextLeft, 0.65f, Lettering.Heading with { Size = 0.5f }, TextWidth);
    readonly SceneObject helpButtonsRoot = new("Buttons") { Position = new(3.25f, 0.04f) };
    readonly TextButton sendBtn = TeamButton("Help", ButtonColor.Green, 2.4f);
    readonly TextButton sendBtnDisabled = TeamButton("Sent", ButtonColor.Grey, 2.4f);
    /// <summary>
    /// The middle lies at -2.75 + 4.6 / 2 = -0.45, so that a gauge as wide as the text starts at
    /// TextLeft.
    /// </summary>
    readonly GaugeWithText gauge = new(TextWidth) { Position = new(TextLeft + TextWidth / 2, -0.46f) };
    /// <summary>
    /// As of the last SetDataImpl. A tap does not change it; the next data does.
    /// </summary>
    bool helped;

    public override float SetDataImpl(ChatMessage chatMsg)
    {
        Message = chatMsg;
        var myId = Teams.MyData.UId ?? "";
        // Without a list nobody has given yet, and the gauge stands at zero.
        var givers = chatMsg.HeartSenderIdList ?? [];
        userName.Text = GetSenderName(chatMsg);
        helped = Teams.HasHelped(chatMsg);
        var isSending = Teams.IsHelping(chatMsg);
        // Hides both buttons on the player's own request.
        helpButtonsRoot.Active = chatMsg.SenderId != myId;
        sendBtn.Active = !helped;
        sendBtnDisabled.Active = helped;
        // The sending text is seen only if HasHelped is true as well, because this button is
        // hidden otherwise.
        sendBtnDisabled.Text = isSending ? Sending : "Sent";

        // Until it has arrived, a tap would have nothing to tell.
        sendBtnDisabled.Interactable = !isSending;
        gauge.UpdateGauge(givers.Count, TeamDBController.MaxHeartSenders, instant: true);
        return Height = Size.Y;
    }

    public void OnClickSendHeart()
    {
        if (!helped)
        {
            Listener?.OnClickSendHeart(Message, sendBtn.WorldPosition);
        }
    }

    public void OnClickDisableSendHeart() => MessageBoxAnim.Show(Literals.Messages.already_helped);

    protected override void Build()
    {
        sendBtn.Clicked = OnClickSendHeart;
        sendBtnDisabled.Clicked = OnClickDisableSendHeart;
        helpButtonsRoot.Children.Add([sendBtn, sendBtnDisabled]);
        Object.Children.Add(
        [
            new Sprite("chat-card-lives") { Size = Size },
            new Sprite("img_heart") { Width = 1.5f, Position = new(-3.7f, 0.06f) },
            userName,
            new Label("is asking for lives!", Lettering.Note) { Align = TextAlign.Left, Position = new(TextLeft, 0.16f) },
            gauge,
            helpButtonsRoot,
        ]);
    }
}

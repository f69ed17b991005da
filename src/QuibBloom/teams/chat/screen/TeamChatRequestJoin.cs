/*
 * Draws the chat row for a player who wants to join, with one button to decline and one to accept.
 * Both end in the same listener call, which gets the message and the number of the button;
 * TeamChatUI turns that into the call to the server.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>Somebody who wants to come in. Only leaders and co-leaders see this.</summary>
[Template(Name)]
public sealed class TeamChatRequestJoin : ChatMessageElement
{
    public const string Name = "Tessar_ChatJoinRequest";
    /// <summary>
    /// TeamChatUI compares the number with Accept alone, so any other value declines.
    /// </summary>
    public const int Decline = 0;
    public const int Accept = 1;

    public static readonly Vector2 Size = new(Width, 1.75f);

    const float TextLeft = -4.35f;

    readonly Label userName = PlainAt(TextLeft, 0.32f, Lettering.Heading with { Size = 0.5f }, 4.1f);
    readonly TextButton declineButton = TeamButton("Decline", ButtonColor.Pink, 2.2f, ButtonSize.Small);
    readonly TextButton acceptButton = TeamButton("Accept", ButtonColor.Green, 2.2f, ButtonSize.Small);

    /// <summary>
    /// Rank is not checked here: TeamChatUI.CalculateDisplayableChats drops join requests for lower
    /// ranks before a row is made.
    /// </summary>
    public override float SetDataImpl(ChatMessage chatMsg)
    {
        Message = chatMsg;
        userName.Text = PlayerText.Line(chatMsg.Sender);
        return Height = Size.Y;
    }

    public void OnClickAccept() => Listener?.OnClickAnswerRequestJoin(Message, Accept);

    public void OnClickDecline() => Listener?.OnClickAnswerRequestJoin(Message, Decline);

    protected override void Build()
    {
        declineButton.Clicked = OnClickDecline;
        acceptButton.Clicked = OnClickAccept;
        // Ends at 4.45 and is 2.2 + 0.1 + 2.2 = 4.5 wide, so it starts at -0.05. The name may
        // reach -4.35 + 4.1 = -0.25, which leaves a gap of 0.2.
        var buttons = new Stack(Axis.Horizontal, 0.1f) { Pivot = 1, Position = new(4.45f, 0.04f) };
        buttons.Children.Add([declineButton, acceptButton]);
        Object.Children.Add(
        [
            new Sprite("chat-card-join") { Size = Size },
            userName,
            new Label("wants to join", Lettering.Note) { Align = TextAlign.Left, Position = new(TextLeft, -0.2f) },
            buttons,
        ]);
    }
}

/*
 * Draws a chat notice as a text with its time beside it, on a plate cut to fit both. SetDataImpl
 * must set the texts before it measures them, since position and plate size follow from their
 * bounds.
 */
namespace QorvPlatform.Tessar.Ui;

/// <summary>A notice of who came and went, and any message of a kind that has no row of its own.</summary>
[Template(Name)]
public sealed class TeamChatSystem : ChatMessageElement
{
    public const string Name = "Tessar_ChatSystem";

    public static readonly Vector2 Size = new(Width, 1.05f);

    const float Gap = 0.2f;

    readonly Sprite plate = new("well");
    readonly Label title = Label.Plain("", Lettering.Note with { Size = 0.36f, LineHeight = 1.05f }, 7.3f, lines: 2);
    readonly Label msg = new("", TimeStyle) { Align = TextAlign.Right, MaxWidth = 1.2f, Y = -0.02f };

    public override float SetDataImpl(ChatMessage chatMsg)
    {
        Message = chatMsg;
        title.Text = PlayerText.Clip(chatMsg.Message);
        msg.Text = GetTimeText(chatMsg);
        // With a title 4 wide and a time 0.8 wide this is 5: the title starts at -2.5, the time
        // ends at 2.5, and the plate is 5.7 wide.
        var words = title.Bounds.Width + Gap + msg.Bounds.Width;
        title.X = -words / 2;
        msg.X = words / 2;
        plate.Size = new(words + 0.7f, Math.Max(0.82f, title.Bounds.Height + 0.26f));
        return Height = Size.Y;
    }

    protected override void Build() => Object.Children.Add([plate, title, msg]);
}

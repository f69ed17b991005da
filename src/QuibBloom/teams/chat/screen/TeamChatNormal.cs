/*
 * Draws a spoken message as a bubble with name, time and text, in one of two mirrored forms. The
 * template name decides the form when the element is built, and it stays fixed while messages
 * change. SetDataImpl fills the labels, measures the text to get the height and then lets Arrange
 * place the parts, an order that matters because each step reads what the one before has set.
 */
namespace QorvPlatform.Tessar.Ui;

/// <summary>Something said: the player's own on the right, a team mate's on the left under a colour that stays theirs.</summary>
public sealed class TeamChatNormal(bool isMine) : ChatMessageElement
{
    public const string Mine = "Tessar_ChatNormal_Me";
    public const string Others = "Tessar_ChatNormal_Other";

    const float TextWidth = 6.7f;
    const int MostLines = 24;
    const float HeightWithoutText = 1.02f;
    const float Padding = 0.3f;
    const float Tail = 0.15f;
    const float AvatarWidth = 0.9f;

    /// <summary>
    /// The last entry is the player's own; others are given theirs from their id.
    /// </summary>
    static readonly (string Picture, Color Ink)[] Speakers =
    [
        ("bubble-red", Palette.Crimson), ("bubble-blue", Color.Hex(0x174fc4)), ("bubble-purple", Palette.Purple),
        ("bubble-orange", Color.Hex(0xd84d07)), ("bubble-yellow", Color.Hex(0xa87405)), ("bubble-green", Palette.GoodInk),
    ];

    readonly Sprite bg = new(isMine ? "chat-bubble-me" : "chat-bubble-other") { Pivot = new(0, 0.5f) };
    readonly Sprite avatar = new() { Width = AvatarWidth, X = (AvatarWidth - Width) / 2, Active = !isMine };
    /// <summary>
    /// The 1.9 kept free is Padding plus the widest time, 0.3 + 1.6, so name and time together fit
    /// TextWidth.
    /// </summary>
    readonly Label userName = Label.Plain("", Lettering.Note with { Size = 0.38f }, TextWidth - 1.9f);
    readonly Label msg = Label.Plain("", new TextStyle(0.48f, Palette.DarkInk), TextWidth, MostLines);
    readonly Label sendTime = new("", TimeStyle) { Align = TextAlign.Right, MaxWidth = 1.6f };

    public override float SetDataImpl(ChatMessage chatMsg)
    {
        Message = chatMsg;
        // The id alone decides the colour: "ab" sums to 0 + 1 and gives entry 1, blue. A null id
        // sums to 0 and gives the first. Reordering or resizing Speakers changes people's colours.
        var speaker = isMine ? Speakers[^1] : Speakers[(chatMsg.SenderId ?? "").Sum(sign => sign % 97) % Speakers.Length];
        avatar.Image = speaker.Picture;
        userName.Style = userName.Style with { Fill = speaker.Ink };
        userName.Text = GetSenderName(chatMsg);
        sendTime.Text = GetTimeText(chatMsg);
        Height = SetMessageTextAndCalculateSize(chatMsg).Y;
        Arrange();
        return Height;
    }

    public Vector2 SetMessageTextAndCalculateSize(ChatMessage chatMsg)
    {
        // Trailing blanks and line breaks are cut so that they add no height to the bubble. The
        // text must be set before its bounds are read below.
        msg.Text = PlayerText.Clip(chatMsg.Message).TrimEnd();
        return new(Width, HeightWithoutText + msg.Bounds.Height);
    }

    protected override void Build() => Object.Children.Add([avatar, bg, userName, sendTime, msg]);

    [Template(Mine)]
    static TeamChatNormal MakeMine() => new(isMine: true);

    [Template(Others)]
    static TeamChatNormal MakeOthers() => new(isMine: false);

    // The bubble is only as wide as its words.
    void Arrange()
    {
        // A short text must not squeeze the line above it, so name, gap and time set the least
        // width.
        var words = Math.Max(msg.Bounds.Width, userName.Bounds.Width + Padding + sendTime.Bounds.Width);
        // Words 3 wide make a bubble of 3 + 0.6 + 0.15 = 3.75.
        bg.Size = new(words + 2 * Padding + Tail, Height - 0.04f);
        // The player's bubble ends at the right edge; another's starts where the avatar column
        // stops.
        bg.X = isMine ? Width / 2 - bg.Width : AvatarWidth - Width / 2;
        // Another's tail is on the left, so the words move past it; the player's is on the right
        // and needs no shift.
        var left = bg.X + Padding + (isMine ? 0 : Tail);
        var top = Height / 2;
        avatar.Y = top - AvatarWidth / 2;
        userName.Position = new(left, top - 0.42f);
        sendTime.Position = new(left + words, top - 0.43f);
        // Half the text's height is subtracted so that its top stays 0.68 below the element's top,
        // whatever the number of lines.
        msg.Position = new(left, top - 0.68f - msg.Bounds.Height / 2);
    }
}

namespace QorvPlatform.Tessar.Ui;

public interface IChatItemClickListener
{
    /// <param name="message">The request for lives.</param>
    /// <param name="btnPos">In the world.</param>
    void OnClickSendHeart(ChatMessage message, Vector2 btnPos);

    /// <param name="message">The request to join.</param>
    /// <param name="btnIdx">1 accepts, 0 declines.</param>
    void OnClickAnswerRequestJoin(ChatMessage message, int btnIdx);
}

/// <summary>The face of one kind of chat message, centred on its origin.</summary>
public abstract class ChatMessageElement : Recycler
{
    public const float Width = SocialPanel.InnerWidth;

    /// <summary>Of what is on its way, while the line may be down.</summary>
    protected const string Sending = "Sending...";

    protected static readonly TextStyle TimeStyle = new(0.3f, Palette.FaintInk);

    public ChatMessage Message { get; protected set; }

    public float Height { get; protected set; }

    protected IChatItemClickListener? Listener => Object.GetComponentInParentRecursive<IChatItemClickListener>();

    public static string GetSenderName(ChatMessage m) =>
        PlayerText.Line(string.IsNullOrEmpty(m.Sender) ? TeamKit.MemberOf(m.SenderId).UserName?.Trim() : m.Sender);

    /// <summary>The time of day, or how many midnights ago. A clock that lags gives no negative days.</summary>
    public static string GetTimeText(ChatMessage m)
    {
        if (m.SendTime == default)
        {
            return Sending;
        }

        var sent = DateTimeWrapper.ToLocal(m.SendTime);
        var days = (DateTimeWrapper.Today - sent.Date).Days;
        return days > 0 ? $"{days}d ago" : $"{sent.Hour:D2}:{sent.Minute:D2}";
    }

    public void SetData(ChatMessage chatMsg) => SetDataImpl(chatMsg);

    /// <returns>The height that it needs.</returns>
    public abstract float SetDataImpl(ChatMessage chatMsg);
}

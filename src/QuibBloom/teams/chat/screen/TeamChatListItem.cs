/*
 * Shows one chat message by taking the element that suits its type and sender from the pool, and
 * swaps that element whenever the row is given another message.
 */
namespace QorvPlatform.Tessar.Ui;

/// <summary>A row of the chat. It holds the element that fits its message.</summary>
[Template(Name)]
public sealed class TeamChatListItem : Recycler
{
    public const string Name = "Tessar_TeamChatListItem";

    ChatMessageElement? currElement;

    public void SetData(ChatMessage chatMsg)
    {
        // Must come first: the field holds one element, and overwriting it would leave the old one
        // attached to the row.
        ReleaseElement();
        Object.Subject = chatMsg.UId;
        currElement = TeamKit.Take<ChatMessageElement>(ElementFor(chatMsg), Object);
        currElement.SetDataImpl(chatMsg);
    }

    public void Abandon()
    {
        // The element goes back by itself before the row does, so the row is not pooled with it.
        ReleaseElement();
        Pool.AbandonImmediate(Object);
    }

    /// <summary>
    /// The guarded case must stay above the plain Normal one, which would otherwise take the
    /// player's own messages too.
    /// </summary>
    static string ElementFor(ChatMessage message) => message.Type switch
    {
        ChatType.Normal when message.SenderId == TeamKit.Teams.MyData.UId => TeamChatNormal.Mine,
        ChatType.Normal => TeamChatNormal.Others,
        ChatType.HeartRequest => TeamChatRequestHeart.Name,
        ChatType.JoinRequest => TeamChatRequestJoin.Name,
        _ => TeamChatSystem.Name,
    };

    void ReleaseElement()
    {
        if (currElement != null)
        {
            Pool.AbandonImmediate(currElement.Object);
            // Cleared so that a second release does not hand the same element back twice.
            currElement = null;
        }
    }
}

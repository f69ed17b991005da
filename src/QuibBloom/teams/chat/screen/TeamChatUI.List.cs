using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

// Which messages show, and where the list stands.
public sealed partial class TeamChatUI
{
    const float GlideSeconds = 0.5f;

    /// <summary>Never shown: it only measures.</summary>
    readonly TeamChatNormal chatNormal = new(isMine: false);

    /// <summary>By text. The list is laid out at every event, also while a level is being played.</summary>
    readonly Dictionary<string, Vector2> normalSizes = [];

    List<ChatMessage> chatMsgs = [];
    MemberRank listedRank;
    DateTime listedDay;
    double glidesUntil;
    float shownHeight;
    bool wasReadingBack;
    bool isUpdateDue;
    bool isGlideDue;
    bool hasShownLog;

    bool IsReadingBack => Time.Now > glidesUntil && tableView.MaxOffset - tableView.Offset > tableView.Size.Y / 2;

    public static List<ChatMessage> CalculateDisplayableChats(List<ChatMessage>? allChats)
    {
        var leads = MyRank >= MemberRank.CoLeader;
        return allChats?.FindAll(chat => chat.Type switch
        {
            ChatType.None => false,

            // One that was lost on its way may have been sent again, and an old one without an answer is long out of sight.
            ChatType.JoinRequest => leads && chat.UId == allChats.FindLast(TeamChat.IsJoinRequestOf(chat.SenderId)).UId,
            _ => true,
        }) ?? [];
    }

    public void UpdateChat(List<ChatMessage>? chats)
    {
        isUpdateDue = tableView.IsTouched;
        if (chats == null || !Teams.IsConnected || isUpdateDue)
        {
            return;
        }

        var before = chatMsgs;
        var isReadingBack = IsReadingBack;
        listedRank = MyRank;
        listedDay = DateTimeWrapper.Today;
        hasShownLog = Teams.HasChatLog;
        chatMsgs = [.. CalculateDisplayableChats(chats).OrderBy(chat => chat.SendTime), .. Teams.Unsent];

        // Somebody else may have answered the applicant whom the player is about to answer.
        SecondClick.Expect();
        tableView.RefreshAll();
        var known = before.Select(chat => chat.UId).ToHashSet();
        var news = chatMsgs.FindAll(chat => !known.Contains(chat.UId));
        if (before.Count == 0)
        {
            ShowNewest(0);
        }
        else if (news.Count > 0)
        {
            Follow(news, isReadingBack);
        }
    }

    // Under a finger nothing moves; what has come meanwhile shows when that is lifted.
    void CatchUpAfterTouch()
    {
        if (tableView.IsTouched)
        {
            isGlideDue = !tableView.IsPressed && (isGlideDue || Time.Now < glidesUntil);
            return;
        }

        // The rows tell how many midnights ago something was said.
        if (isUpdateDue || listedDay != DateTimeWrapper.Today)
        {
            UpdateChat(Teams.Chats);
        }

        if (isGlideDue)
        {
            isGlideDue = false;
            ShowNewest(GlideSeconds);
        }
    }

    void Follow(List<ChatMessage> news, bool isReadingBack)
    {
        if (isReadingBack && news[^1].SenderId != Teams.MyData.UId)
        {
            newsButton.Active = true;
        }
        else
        {
            ShowNewest(GlideSeconds);
        }

        // Somebody has come or gone, and the summary is out of date. A panel that is shrunk away asks when it opens.
        if (Object.WorldScale != Vector2.Zero && news.Exists(chat => chat.Type == ChatType.System))
        {
            Teams.UpdateMyInfoAsync().Forget();
        }
    }

    void ShowNewest(float seconds)
    {
        newsButton.Active = false;
        glidesUntil = Time.Now + seconds;
        tableView.FocusItem(chatMsgs.Count - 1, 1, seconds);
    }

    // An opened panel shows the newest, and a window that gets lower does not hide it.
    void FollowWindow()
    {
        var height = Object.WorldScale == Vector2.Zero ? 0 : tableView.Size.Y;
        if (height != shownHeight && height > 0 && (shownHeight == 0 || !wasReadingBack))
        {
            ShowNewest(0);
        }

        shownHeight = height;
        wasReadingBack = IsReadingBack;
    }

    void BindTable()
    {
        tableView.OnGetTotalCellItemCount += TableViewOnOnGetTotalCellItemCount;
        tableView.OnGetCellItemSize += TableViewOnOnGetCellItemSize;
        tableView.OnGetCellItem += TableViewOnOnGetCellItem;
        tableView.OnReleaseCellItem += TableViewOnOnReleaseCellItem;
        tableView.OnScrolling += TableViewOnOnScrolling;
    }

    int TableViewOnOnGetTotalCellItemCount() => chatMsgs.Count;

    Vector2 TableViewOnOnGetCellItemSize(int index) => chatMsgs[index].Type switch
    {
        ChatType.Normal => SizeOfNormal(chatMsgs[index]),
        ChatType.HeartRequest => TeamChatRequestHeart.Size,
        ChatType.JoinRequest => TeamChatRequestJoin.Size,
        _ => TeamChatSystem.Size,
    };

    Vector2 SizeOfNormal(ChatMessage chat) => normalSizes.TryGetValue(chat.Message ?? "", out var size)
        ? size
        : normalSizes[chat.Message ?? ""] = chatNormal.SetMessageTextAndCalculateSize(chat);

    SceneObject TableViewOnOnGetCellItem(int index)
    {
        var row = Take<TeamChatListItem>(TeamChatListItem.Name, tableView.Content);
        row.SetData(chatMsgs.ElementAtOrDefault(index));
        return row.Object;
    }

    void TableViewOnOnReleaseCellItem(SceneObject listItem) => listItem.Get<TeamChatListItem>()?.Abandon();

    void TableViewOnOnScrolling(Vector2 position) => newsButton.Active &= IsReadingBack;
}

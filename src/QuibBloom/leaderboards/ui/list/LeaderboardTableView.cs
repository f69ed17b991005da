using QorvPlatform.Tessar.Ui;

namespace QorvPlatform.Strevik.Template;

/// <summary>A scrolling list of pooled rows. The player's own is pinned to its foot while that is out of sight.</summary>
public sealed class LeaderboardTableView : Component, IBufferObject
{
    const float ScrollSeconds = 0.5f;
    const float PinnedLift = 0.1f;

    readonly TableView tableView = SocialPanel.Table(LeaderboardGroupButtonHandler.Height, 0);
    readonly Anchor myItemsRoot = SocialPanel.AtBottom(0);
    readonly Dictionary<Group, LeaderboardItem> myItems = [];
    Group groupType = Group.Players;
    IReadOnlyList<StrevikItemData> itemDatas = [];

    /// <summary>Kept with the list: a late answer for another tab changes the helper's.</summary>
    StrevikItemData? myItemData;

    public string Name => Object.Name;

    public bool HasItems => itemDatas.Count > 0;

    public bool IsMoving => tableView.IsMoving;

    public float Offset { get => tableView.Offset; set => tableView.Offset = value; }

    public LeaderboardItem MyItem => myItems.GetValueOrDefault(groupType) ?? (myItems[groupType] = CreateMyItem());

    public void SetActiveObject(bool isActive) => Object.Active = isActive;

    public void OnChangedToFrontBuffer() => ShowFirstItem();

    public void ShowFirstItem() => tableView.FocusItem(0);

    public void OnChangedToBackBuffer() => Abandon();

    public void Abandon()
    {
        itemDatas = [];
        tableView.ClearAllCells();
        PrepareMyItem();
    }

    public void PrepareMyItem()
    {
        myItemData = null;
        myItems.Values.ForEach(item => item.Object.Active = false);
    }

    public void SetItemDatas(Group group, IReadOnlyList<StrevikItemData>? list)
    {
        groupType = group;
        UpdateData(list);
    }

    public void UpdateData(IReadOnlyList<StrevikItemData>? list) => itemDatas = list ?? [];

    public void RefreshAll() => tableView.RefreshAll(resetPos: true);

    public void ScrollToItem(int idx) => tableView.FocusItem(idx, 0, ScrollSeconds);

    public void UpdateMyItem()
    {
        PrepareMyItem();
        if (itemDatas.Count > 0 && LeaderboardDataHelper.MyLeaderboardItemData is { } mine && MyItem.CanShow(mine))
        {
            myItemData = mine;
            MyItem.SetData(mine);
            CheckAndActiveMyItem();
        }
    }

    protected override void Build()
    {
        // For good, not only while enabled: a table gives its rows back after it has been hidden.
        tableView.OnGetTotalCellItemCount += () => itemDatas.Count;
        tableView.OnGetCellItemSize += _ => LeaderboardItem.Size;
        tableView.OnGetCellItem += index => LeaderboardItem.Create(tableView.Content, groupType, itemDatas[index])!.Object;
        tableView.OnReleaseCellItem += LeaderboardItem.Destroy;
        tableView.OnScrolling += _ => CheckAndActiveMyItem();
        Object.Children.Add([tableView, myItemsRoot]);
    }

    // The window's height can change without any scrolling.
    protected override void Update() => CheckAndActiveMyItem();

    void CheckAndActiveMyItem()
    {
        if (myItemData == null)
        {
            return;
        }

        // The list ends at a round number, and the player's place may be beyond it.
        var isListed = myItemData.Rank <= itemDatas.Count;
        var place = tableView.GetGroupRect(myItemData.Rank - 1);
        MyItem.Object.Active = !isListed || !place.Overlaps(tableView.Window);

        // Where the pinned row still shows at the list's end, the last place must be able to rise above it.
        var length = -tableView.GetGroupRect(itemDatas.Count - 1).Bottom;
        var isPinnedAtEnd = !isListed || -place.Bottom < length - tableView.Size.Y;
        tableView.ContentLength = length + (isPinnedAtEnd ? LeaderboardItem.Size.Y + 2 * PinnedLift : 0);
    }

    LeaderboardItem CreateMyItem()
    {
        var item = LeaderboardItem.Create(myItemsRoot, groupType, null)!;
        item.Object.Active = false;
        item.Object.Y = LeaderboardItem.Size.Y / 2 + PinnedLift;
        item.Object.Add(new Sprite("ranks-pinned") { Size = LeaderboardItem.Size + new Vector2(0.3f, 0.34f), Order = -1 });
        return item;
    }
}

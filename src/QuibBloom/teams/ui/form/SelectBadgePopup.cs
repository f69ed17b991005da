/*
 * Lets the player pick a badge from a scrolling table of pooled buttons. Show opens the popup,
 * each entry fills the table anew, and a tap closes it with the badge's index, which reaches the
 * caller through onClose. Leaving clears the cells, so the buttons go back to the pool.
 */
namespace QorvPlatform.Tessar.Ui;

/// <summary>All the badges. It closes with the index of the one that is tapped.</summary>
[Template(Name)]
public sealed class SelectBadgePopup : BasePopupHandler
{
    public const string Name = "SelectBadgePopup";
    /// <summary>
    /// Indices run from 0 to 94. With five cells across, that makes 19 full rows.
    /// </summary>
    public const int TotalBadgeCount = 95;

    const string ButtonName = "Tessar_BadgeSelectButton";
    const float Cell = 1.72f;

    // The row that is cut off shows that there is more.
    readonly TableView tableView = new(new(5 * Cell, 7.5f * Cell));

    /// <summary>
    /// The result is an int?, so onClose has to cope with null as well as with an index.
    /// </summary>
    public static void Show(Action<int?> onClose) => Popup.Open(Name, null, onClose, PopupUtility.Show);

    public void OnClickBadge(int idx)
    {
        ZNSoundHelper.Play(TeamKit.ClickSound);
        PopupUtility.Close(idx);
    }

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        tableView.RefreshAll();
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        tableView.ClearAllCells();
    }

    protected override void Build()
    {
        tableView.OnGetTotalCellItemCount += () => TotalBadgeCount;
        tableView.OnGetCellItemSize += _ => new(Cell);
        tableView.OnGetCellItem += TakeButton;
        tableView.OnReleaseCellItem += button =>
        {
            ((TouchArea)button).Clicked = null;
            // The handler is cleared before the button goes back, so that a pooled button does not
            // keep the popup and an old index.
            Pool.AbandonImmediate(button);
        };
        tableView.Add(new MeltingEdges(tableView, Palette.Paper, Palette.Cream));
        AddPanel("Badges", 10, tableView);
    }

    [Template(ButtonName)]
    static TouchArea MakeButton() => new(new(Cell))
    {
        Components = { new Recycler(), new ButtonTweener() },
        Children = { new Sprite { Size = new(Cell - 0.12f) } },
    };

    /// <summary>
    /// The button may have shown another badge before, so both its picture and its handler are set
    /// for this index.
    /// </summary>
    SceneObject TakeButton(int index)
    {
        var button = (TouchArea)TeamKit.Take<Recycler>(ButtonName, tableView.Content).Object;
        button.GetInChildren<Sprite>()!.Art = TeamBadges.Get(index);
        button.Clicked = () => OnClickBadge(index);
        return button;
    }
}

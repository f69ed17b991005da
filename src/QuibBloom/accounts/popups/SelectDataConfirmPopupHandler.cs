/*
 * Shows the stars, coins and picture of one save and asks for a yes or no before it is kept.
 * OnEnterPopup writes a Param into controls that exist since construction, while Build only lays
 * them out, so neither needs the other to have run first. The Param's dataType picks the title,
 * the picture and the warning. The buttons, the panel's close and the escape key all end in Close
 * with either Confirmed or Cancelled.
 */
namespace QuibBloom;

/// <summary>Asks once more before one side's progress replaces the other's.</summary>
[Template(Name)]
public sealed class SelectDataConfirmPopupHandler : Popup
{
    public const string Name = "SelectDataConfirmPopup";
    public const string Confirmed = "confirm";
    public const string Cancelled = "cancel";

    static readonly TextStyle Warning = Lettering.Body with { Size = 0.5f, Fill = Palette.Crimson };

    readonly Sprite picture = new();
    readonly ProgressCounts counts = new(Axis.Horizontal);
    readonly Label lastSync = new("", Lettering.Note) { Rich = false, MaxWidth = 7.2f };
    readonly Label serverDesc = new("The progress on this device\nwill be replaced for good.", Warning);
    readonly Label deviceDesc = new("The progress saved online\nwill be replaced for good.", Warning);
    readonly Panel panel;

    /// <summary>
    /// Made in the constructor because a field initializer cannot refer to an instance method such
    /// as OnClickClose.
    /// </summary>
    public SelectDataConfirmPopupHandler() => panel = new Panel("", OnClickClose);

    public static void Show(Param side, Action<string?>? onClose = null, PopupOpening? via = null) =>
        Open(Name, side, onClose, via);

    public override void OnEnterPopup(object param)
    {
        var side = (Param)param;
        // Any dataType other than Server, even the empty default, is shown as the device's save.
        var isServer = side.dataType == SelectDataPopupHandler.Server;
        panel.Title.Text = isServer ? "Server" : "Device";
        picture.Image = isServer ? SyncPicture.Cloud : SyncPicture.Device;
        picture.Width = 3.2f;
        counts.Coins.Text = side.coinCount;
        counts.Stars.Text = side.starCount;
        lastSync.Text = side.lastSyncTime;
        // Keeping the server's save overwrites the device, so serverDesc warns about the device,
        // and the other way round. Only the server's save has a sync time to show.
        lastSync.Active = serverDesc.Active = isServer;
        deviceDesc.Active = !isServer;
    }

    /// <summary>
    /// Escape counts as a refusal and gives the same answer as the Cancel button.
    /// </summary>
    public override void OnEscape() => OnClickCancel();

    public void OnClickConfirm() => Close(Confirmed);

    public void OnClickCancel() => Close(Cancelled);

    public void OnClickClose() => OnClickCancel();

    protected override void Build()
    {
        var buttons = new Stack(Axis.Horizontal, 0.3f)
        {
            Children =
            {
                new TextButton("Cancel", ButtonColor.Blue, 3.5f) { Clicked = OnClickCancel },
                new TextButton("Confirm", ButtonColor.Green, 3.5f) { Clicked = OnClickConfirm },
            },
        };
        var question = new Label("Keep this save?", Lettering.Heading);
        panel.Rows.Add([picture, counts, lastSync, question, serverDesc, deviceDesc, buttons]);
        Object.Add(panel);
    }

    public sealed class Param
    {
        public string coinCount = "";
        public string starCount = "";
        public string lastSyncTime = "";
        public string dataType = "";
    }
}

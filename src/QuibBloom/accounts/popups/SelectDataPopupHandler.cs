/*
 * Puts the server's and the device's save side by side and lets the player keep one. OnEnterPopup
 * fills the labels from a Param, and Build places the same labels on two cards. A card's button
 * does not close this popup: it goes through Confirm, which opens SelectDataConfirmPopupHandler on
 * top. Only a confirmed answer closes this one with Server or Device as its result.
 */
namespace QuibBloom;

/// <summary>Asks whose progress to keep. Its result is <see cref="Server"/>, <see cref="Device"/> or none.</summary>
[Template(Name)]
public sealed class SelectDataPopupHandler : Popup
{
    public const string Name = "SelectDataPopup";
    public const string Server = "server";
    public const string Device = "device";

    static readonly Vector2 CardSize = new(4, 8.8f);

    readonly ProgressCounts server = new(Axis.Vertical);
    readonly ProgressCounts device = new(Axis.Vertical);
    readonly Label lastSyncTimeText = new("", Lettering.Note with { Size = 0.34f }) { Rich = false, Wraps = true };

    public static void Show(Param sides, Action<string?>? onClose = null, PopupOpening? via = null) =>
        Open(Name, sides, onClose, via);

    public override void OnEnterPopup(object param)
    {
        var sides = (Param)param;
        server.Coins.Text = sides.serverCoin;
        server.Stars.Text = sides.serverStar;
        // Boosters is non-null only because both ProgressCounts are built with Axis.Vertical. A
        // horizontal one has none, and this line would throw.
        server.Boosters!.Text = sides.serverBooster;
        device.Coins.Text = sides.deviceCoin;
        device.Stars.Text = sides.deviceStar;
        device.Boosters!.Text = sides.deviceBooster;
        // OnClickServer passes this whole text on, prefix included, so the confirming popup shows
        // it as it stands and adds no prefix of its own.
        lastSyncTimeText.Text = $"last sync : {sides.lastSyncTime}";
    }

    public override void OnEscape() => OnClickClose();

    /// <summary>
    /// Closes without a side, so a caller that compares the result with Server and Device finds
    /// that nothing was chosen.
    /// </summary>
    public void OnClickClose() => Close();

    public void OnClickServer() => Confirm(Server, server, lastSyncTimeText.Text);

    /// <summary>
    /// The device's save has no sync time, and the confirming popup hides that label for it, so an
    /// empty text is enough.
    /// </summary>
    public void OnClickDevice() => Confirm(Device, device, "");

    protected override void Build()
    {
        var cards = new Stack(Axis.Horizontal, 0.25f)
        {
            Children =
            {
                Card("Server", SyncPicture.Cloud, server, lastSyncTimeText, OnClickServer),
                Card("Device", SyncPicture.Device, device, new("to go on from here", lastSyncTimeText.Style), OnClickDevice),
            },
        };
        Object.Add(new Panel("Two saves", OnClickClose, 9.8f)
        {
            Rows = { new Label("Which one do you want to keep?", Lettering.Body), cards },
        });
    }

    /// <summary>
    /// Positions the given counts and note in place and adopts them as children, so each card needs
    /// its own instances. The button's Name carries the title, as in "KeepServer" and "KeepDevice",
    /// because both buttons have the same caption.
    /// </summary>
    static Sprite Card(string title, string picture, ProgressCounts counts, Label note, Action choose)
    {
        counts.Y = -0.15f;
        note.Y = -2.33f;
        note.MaxWidth = 3.1f;
        note.MaxHeight = 0.85f;
        return new Sprite("well")
        {
            Size = CardSize,
            Children =
            {
                new Label(title, Lettering.Heading) { Y = 3.85f },
                new Sprite(picture) { Y = 2.5f, Width = 2.5f },
                counts,
                note,
                new TextButton("Keep", ButtonColor.Green, 3.3f) { Name = $"Keep{title}", Y = -3.55f, Clicked = choose },
            },
        };
    }

    /// <summary>
    /// Reads the numbers back from the labels, so the question repeats just what the card showed
    /// and no Param has to be stored.
    /// </summary>
    void Confirm(string side, ProgressCounts counts, string lastSyncTime)
    {
        var question = new SelectDataConfirmPopupHandler.Param
        {
            coinCount = counts.Coins.Text,
            starCount = counts.Stars.Text,
            lastSyncTime = lastSyncTime,
            dataType = side,
        };
        SelectDataConfirmPopupHandler.Show(question, answer =>
        {
            // Any other answer leaves this popup as it was, and the player can choose again.
            if (answer is SelectDataConfirmPopupHandler.Confirmed)
            {
                Close(side);
            }
        });
    }

    public sealed class Param
    {
        public string serverCoin = "";
        public string serverStar = "";
        public string serverBooster = "";
        public string lastSyncTime = "";
        public string deviceCoin = "";
        public string deviceStar = "";
        public string deviceBooster = "";
    }
}

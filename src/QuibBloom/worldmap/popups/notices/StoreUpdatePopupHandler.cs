namespace QuibBloom;

/// <summary>Tells of a newer version and leads to the store. The back key does not close it.</summary>
[Template(Name)]
public sealed class StoreUpdatePopupHandler : Popup
{
    public const string Name = "StoreUpdatePopup";
    public const string APP_NAME = "Quib Bloom";

    readonly Label description = new("", Lettering.Body) { Y = -0.72f, MaxWidth = 7.3f, MaxHeight = 2.5f, Wraps = true };

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    /// <param name="param">A text to go on with, directly after the last line.</param>
    public override void OnEnterPopup(object param) => UpdateDescription(param as string);

    public void UpdateDescription(string? subMessage)
    {
        var store = ApplicationUtil.IsAppleStore ? "App Store" : "Google Play";
        description.Text = $"New version is now available!\nUpdate from {store}\n& enjoy {APP_NAME} more!{subMessage}";
    }

    public void OnClickUpdateNow()
    {
        Brimwell.OpenStore();
        Close();
    }

    public void OnCloseUpdatePopup() => Close();

    protected override void Build() => Object.Add(new Panel("Update", 10, OnCloseUpdatePopup)
    {
        Children =
        {
            new NoticePicture("logo-emblem") { Y = 2.4f },
            description,
            new TextButton("Update now", ButtonColor.Orange, 6, ButtonSize.Large) { Y = -3.3f, Clicked = OnClickUpdateNow },
        },
    });
}

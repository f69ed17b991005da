namespace QuibBloom;

/// <summary>
/// The band that warns when the moves are running low. It is slim enough to pass between the sling and the lowest row,
/// and the play goes on meanwhile.
/// </summary>
[Template(Name)]
public sealed class MoveLeftRibbonPopupHandler() : RibbonAnimation($"{Lettering.Stress}10</color> moves left!")
{
    public const string Name = "MoveLeftRibbonPopup";

    const float AboveGround = ShooterView.Height + 1.85f;
    const float Slimness = 0.56f;

    public override PopupKind Kind => PopupKind.PassThrough;

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    /// <summary>It holds nothing up: whatever the player opens meanwhile takes its place.</summary>
    public static void MakeWay()
    {
        if (Scene.IsPopupOpen(Name))
        {
            Scene.ClosePopup(Name);
        }
    }

    public override void OnEscape()
    {
        Close();
        PlaySceneHandler.Current?.OnEscape();
    }

    public override void OnEnterPopup(object param)
    {
        ZNSoundHelper.Play("play_10move");
        Ribbon.Y = Math.Max(View.Bottom, QuibBannerAnchor.GetBannerPositionY()) + AboveGround;
        ShowRibbonAnimation(() => Close());
    }

    protected override void Build()
    {
        base.Build();
        Ribbon.Zoom = Slimness;

        // No tap gets through while a popup fades, and the band has its own way in and out.
        Object.Components.Add(new PopupAnimation { openDuration = 0, closeDuration = 0 });
    }
}

namespace QuibBloom;

/// <summary>
/// The band that warns when the moves are running low. It passes below the sling, and the play goes on meanwhile.
/// </summary>
[Template(Name)]
public sealed class MoveLeftRibbonPopupHandler() : RibbonAnimation($"{Lettering.Stress}10</color> moves left!")
{
    public const string Name = "MoveLeftRibbonPopup";

    const float AboveGround = 1.75f;

    public override PopupKind Kind => PopupKind.PassThrough;

    public override void OnEnterPopup(object param)
    {
        ZNSoundHelper.Play("play_10move");
        Ribbon.Y = Math.Max(View.Bottom, QuibBannerAnchor.GetBannerPositionY()) + AboveGround;
        ShowRibbonAnimation(() => Close());
    }

    protected override void Build()
    {
        base.Build();

        // No tap gets through while a popup fades, and the band has its own way in and out.
        Object.Components.Add(new PopupAnimation { openDuration = 0, closeDuration = 0 });
    }
}

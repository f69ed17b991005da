namespace QuibBloom;

/// <summary>The band that warns when the moves are running low.</summary>
[Template("MoveLeftRibbonPopup")]
public sealed class MoveLeftRibbonPopupHandler() : RibbonAnimation($"{Lettering.Stress}10</color> moves left!")
{
    public override void OnEnterPopup(object param)
    {
        ZNSoundHelper.Play("play_10move");
        ShowRibbonAnimation(() => Close());
    }
}

/*
 * Plays a sound, dresses the band in the skin of the current level from the shared data container,
 * and hands the animation the call that closes the popup.
 */
namespace QuibBloom;

/// <summary>The band that opens a level.</summary>
[Template(Name)]
public sealed class ReadyRibbonPopupHandler() : RibbonAnimation("Ready!")
{
    public const string Name = "ReadyRibbonPopup";

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        ZNSoundHelper.Play("play_ready");
        Ribbon.Dress(PopupUiConverter.SkinOf(PopupUiConverter.KindOf(DataContainer<Data.Root>.Data.currentLevel)));
        ShowRibbonAnimation(() => Close());
    }
}

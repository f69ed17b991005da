/*
 * Shows a medal and a banner over a light and builds no button: OnEnterPopup flares the light and
 * starts the wait of two seconds that ends in Close, so a caller has nothing to do after Show.
 */
namespace QuibBloom;

/// <summary>A short cheer for an achieved quest, which goes away by itself.</summary>
[Template(Name)]
public sealed class DailyQuestClearPopupHandler : Popup
{
    public const string Name = "DailyQuestClearPopup";

    const float Seconds = 2;

    readonly PrizeLight light = new(11);

    protected override bool SlidesAudibly => false;

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        light.Flare();
        After(Seconds, () => Close());
    }

    protected override void Build() => Object.Children.Add(
    [
        light,
        new Sprite("quest-medal") { Children = { new Sprite("icon-check") { Y = 0.25f, Width = 2.2f } } },
        new PrizeBanner("Quest complete!") { Y = 4.2f },
    ]);
}

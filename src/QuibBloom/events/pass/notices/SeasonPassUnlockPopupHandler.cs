/*
 * Plays a fixed timeline that starts over at each opening. OnEnterPopup puts the stage, light and
 * padlock back to their starting state, then schedules everything by seconds counted from entry:
 * the backdrop darkens, the stage pops up, the padlock opens, the light flares, and the popup
 * closes itself. The caller's Param only picks the caption and whether the premium badge is shown.
 */
namespace QuibBloom;

/// <summary>A great lock springs open, for a step or for the premium track, and the popup closes by itself.</summary>
[Template(Name)]
public sealed class SeasonPassUnlockPopupHandler : Popup
{
    public const string Name = "SeasonPassUnlockPopup";
    public const float Seconds = 2.5f;

    const float AppearsAt = 0.5f;
    const float OpensAt = 1.5f;
    const float LeavesAt = 2;

    static readonly Color BgBlack = Color.Black.WithAlpha(0.8f);

    readonly Backdrop bg = new() { Blurs = false, Dim = BgBlack.WithAlpha(0) };
    readonly SceneObject zoomTfm = new("Stage");
    readonly PrizeLight light = new(12) { Y = 1 };
    readonly Padlock unlockStage = new(5.4f) { Y = 1.2f };
    readonly Sprite premiumBtn = new("bdg_pass") { Position = new(2.1f, -0.9f), Width = 3 };
    readonly Label caption = new("", Lettering.Outlined(1, Palette.Rust)) { Y = -3.2f };

    public override PopupKind Kind => PopupKind.Clear;

    public static void Show(Param? param = null, Action? onClose = null, PopupOpening? via = null) =>
        Open(Name, param ?? new(), onClose, via);

    public override void OnEnterPopup(object param)
    {
        // A missing or wrong parameter is asserted, then treated as a step unlock, because the
        // pattern on the next line simply fails.
        Debugger.Assert(param is Param, $"{Name} needs its parameter.");
        premiumBtn.Active = param is Param { isPremiumUnlock: true };
        caption.Text = premiumBtn.Active ? "Premium unlocked!" : "Step unlocked!";
        zoomTfm.Zoom = 0;
        light.TurnOff();
        unlockStage.Shut();
        Tween.Value(bg.Dim, BgBlack, 0.2f, dim => bg.Dim = dim).Ease(Ease.OutSine).Target(this);
        After(AppearsAt, () =>
        {
            ZNSoundHelper.Play("common_treasure");
            zoomTfm.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Target(this);
        });
        // Starts early by the length of the rattle, so that the lock springs open at OpensAt,
        // together with the sound and the light.
        After(OpensAt - Padlock.RattleSeconds, unlockStage.Open);
        After(OpensAt, () =>
        {
            ZNSoundHelper.Play("season_unlock");
            light.Flare();
        });
        After(LeavesAt, () => ZNSoundHelper.Play("popup_out"));
        After(Seconds, () => Close());
    }

    /// <summary>
    /// The darkening tween starts from the current Dim, so it must be clear again before the next
    /// opening.
    /// </summary>
    public override void OnLeavePopup() => bg.Dim = BgBlack.WithAlpha(0);

    protected override void Build()
    {
        zoomTfm.Children.Add([light, unlockStage, premiumBtn, caption]);
        Object.Children.Add([bg, zoomTfm]);
    }

    public sealed class Param
    {
        public bool isPremiumUnlock;
    }
}

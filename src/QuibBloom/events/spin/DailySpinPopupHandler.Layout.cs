/*
 * Builds the wheel's screen once and switches its look and buttons between the stages of a spin.
 * Build connects the buttons and the wheel's ticks to their handlers, Dress applies a SpinLook and
 * the current slots, and Offer makes the wheel ready with one button to press. ShowButton decides
 * which controls are active, and with them whether the player can leave.
 */
namespace QuibBloom;

public sealed partial class DailySpinPopupHandler
{
    const float ButtonY = -8.35f;

    readonly PrizeCounter counter = new();
    readonly Wheel wheel = new() { Y = 0.75f };
    readonly SpinPrize prize = new() { Order = 1 };
    readonly QuibView quib = new() { Position = new(4, -9.1f), Zoom = 0.82f };
    readonly Sprite topBackground = new() { Y = 6.85f };
    readonly Sprite bottomBackground = new() { Y = -5.2f };
    readonly Sprite banner = new() { Y = 7.05f, Width = 8.4f };
    readonly Label spinTitle = new("", Lettering.OnBanner) { Y = 0.3f, MaxWidth = 5.7f };
    readonly Label description = new("", Lettering.Outlined(0.5f, Palette.Navy)) { Y = -1.1f, MaxWidth = 5.3f };
    readonly CloseButton closeBtn = new() { Position = new(4.6f, 8.6f) };
    readonly TextButton stopBtn = MainButton("Stop");
    readonly TextButton claimBtn = MainButton("Claim");
    readonly TextButton videoBtn = MainButton("Spin");

    protected override void Build()
    {
        closeBtn.Clicked = OnClosePopup;
        stopBtn.Clicked = OnClickStop;
        claimBtn.Clicked = OnClickClaim;
        videoBtn.Clicked = OnClickVideoAds;
        videoBtn.Icon = "icon-video";
        wheel.Ticked = Tick;
        wheel.Add(prize);
        banner.Add(spinTitle);
        bottomBackground.Add(description);
        // The counter stays outside the stage, so the popup animation, whose panel is the stage,
        // does not take it along.
        var stage = new SceneObject("Stage")
        {
            Children = { topBackground, bottomBackground, Stars(), wheel, banner, quib, stopBtn, claimBtn, videoBtn, closeBtn },
        };
        Object.Children.Add([stage, counter]);
        Object.AddComponent(new PopupAnimation { panel = stage });
    }

    /// <summary>
    /// The three main buttons share one place, which works because ShowButton leaves at most one of
    /// them active.
    /// </summary>
    static TextButton MainButton(string caption) => new(caption, ButtonColor.Orange, 5.2f, ButtonSize.Large) { Y = ButtonY };

    static SceneObject Stars()
    {
        var starShine = new SceneObject("Stars");
        foreach (var place in (Vector2[])[new(-4.6f, 5), new(4.8f, 4.6f), new(-4.8f, -3.4f), new(4.6f, -3.7f)])
        {
            starShine.Add(new Sprite("fx-glint") { Position = place, Width = 0.9f, Tint = Palette.Lemon });
        }

        // Sits on the group, so one animation drives the four glints together.
        starShine.Components.Add(new AnimateFadeScale { scale = Vector2.One, duration = 0.4f, loopType = LoopType.Yoyo });
        return starShine;
    }

    void Dress(SpinLook look)
    {
        spinTitle.Text = look.Title;
        // The copy made by "with" changes only the outline and leaves the shared banner style as
        // it was.
        spinTitle.Style = spinTitle.Style with { OutlineColor = look.Outline };
        description.Text = look.Description;
        banner.Image = look.Banner;
        topBackground.Image = look.Bunting;
        bottomBackground.Image = look.Tub;
        // Reads the slots at this moment, so the odds must be loaded before Dress is called, and
        // Dress called again after they change.
        wheel.Dress(look, odds.Slots);
    }

    /// <summary>
    /// Clears away the last prize before the wheel starts again, and takes either the stop button
    /// or the video button.
    /// </summary>
    void Offer(TextButton spinButton)
    {
        prize.Active = false;
        quib.Mood = QuibMood.Calm;
        ShowButton(spinButton);
        wheel.StartDailySpin();
    }

    /// <summary>One main button at most. The way out is open only before a spin.</summary>
    void ShowButton(TextButton? shown)
    {
        stopBtn.Active = shown == stopBtn;
        claimBtn.Active = shown == claimBtn;
        videoBtn.Active = shown == videoBtn;
        // Follows from the lines above, so it must come after them. With the claim button or null
        // the close button is hidden too, which keeps the player here while the wheel runs out or
        // a prize waits.
        closeBtn.Active = stopBtn.Active || videoBtn.Active;
    }

    void Tick()
    {
        // The wheel may go on turning under another popup, but then its ticks are silent.
        if (IsOnTop && Presence.IsUndisturbed)
        {
            ZNSoundHelper.Play("aim_tick");
        }
    }
}

/*
 * Picks one of four pictures from the state of PiggyBank and sets the caption and overlays to
 * match. The constructor fits the fill bar to the icon once. Refresh reads the state anew on each
 * call while the object is active, and passes the saved share of the buyable count to SetProgress.
 */
using static System.FormattableString;

namespace QuibBloom;

/// <summary>The piggy bank: empty, filling, ready to open or full, with the coins that it holds.</summary>
public sealed class PiggyBankBadge : BaseBadge
{
    readonly SpriteProgress progress = new("bdg_piggybank_fill") { eStyle = SpriteProgress.eSTYLE.ePORTRATE, max = 1, Order = 1 };
    readonly Sprite flareEffect = new("fx-rays") { Width = 2.7f, Order = -1, Tint = Palette.Lemon };
    readonly Sprite exclamationMark;

    public PiggyBankBadge() : base(new BadgeFace("bdg_piggybank_1"))
    {
        exclamationMark = Face.AddMark("icon-alert");
        progress.Position = Face.Icon.Position;
        progress.Zoom = Face.Icon.Size.X / progress.Bounds.Width;
        flareEffect.Components.Add(new RotationLoop { speed = -0.5f });
        Face.Children.Add([progress, flareEffect]);
    }

    public override bool GetEnabled() => PiggyBank.IsAvailable();

    public override BadgePosition GetPosition() => BadgePosition.LEFT;

    public override int GetPriority() => 5;

    public override void Refresh()
    {
        if (!Object.Active)
        {
            return;
        }

        var saved = PiggyBank.SavedCoinCount;
        // The first match wins: a full bank is 4 even if it is also buyable, and 0 coins give 1.
        // Only stage 2 shows the fill bar.
        var stage = PiggyBank.IsFull() ? 4 : PiggyBank.IsBuyable() ? 3 : saved > 0 ? 2 : 1;
        Face.Icon.Image = Invariant($"bdg_piggybank_{stage}");
        Face.Caption.Text = PiggyBank.IsFull() ? "Full" : Invariant($"{saved}");
        progress.Active = stage == 2;
        flareEffect.Active = PiggyBank.IsFull();
        exclamationMark.Active = PiggyBank.IsRewardTiming();
        SetProgress(Share(saved, PiggyBank.BuyableCoinCount));
    }

    public void SetProgress(float percent)
    {
        // Savings above the buyable count would overrun the bar's max of 1.
        progress.value = Math.Clamp(percent, 0, 1);
        progress.Commit();
    }
}

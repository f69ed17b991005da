/*
 * Shows an item's number beside its icon, or the lives on a heart. RefreshText is the way in for
 * both: it reads the wallet or HeartSystem and sets which labels are active, so a slot can change
 * from one kind to the other at any refresh. The heart timer takes the counter's place and width,
 * so only one of the two may be active.
 */
using static System.FormattableString;

namespace QuibBloom;

public sealed partial class TopItemInfoOverlay
{
    /// <summary>One counter: a wallet item or the lives. It changes only when asked.</summary>
    sealed class UISet : CounterPill
    {
        const float CountSeconds = 0.3f;

        readonly NumberCounter counter;
        readonly Label heartTimer = new("", Lettering.Counter) { Components = { new HeartTimer() }, Active = false };
        readonly Label heartCount = new("", Lettering.Outlined(0.5f, Palette.Wine)) { Position = new(IconX, -0.06f) };

        public UISet() : this(new NumberCounter(Lettering.Counter))
        {
        }

        UISet(NumberCounter counter) : base(counter)
        {
            this.counter = counter;
            heartTimer.X = counter.X;
            heartTimer.MaxWidth = counter.MaxWidth;
            Children.Add([heartTimer, Icon, heartCount]);
        }

        public Sprite Icon { get; } = new() { X = IconX, Width = 1.14f, Height = 1.14f };

        public void RefreshText(string itemId, bool onAnimation)
        {
            // Matches any id with this word in it, not just TopItemInfoOverlay.Heart.
            if (itemId.Contains("heart"))
            {
                ShowLives();
                return;
            }

            Icon.Image = ItemGainAnimation.SpriteOf(itemId);
            counter.Active = true;
            // The slot may have shown lives before, so their labels are switched off.
            heartTimer.Active = false;
            heartCount.Active = false;
            counter.ShowFromCurrent(Wallet.GetItemCount(itemId), onAnimation ? CountSeconds : 0);
        }

        void ShowLives()
        {
            var isInfinite = HeartSystem.IsInfiniteOn;
            var lives = HeartSystem.CurrentCount;
            Icon.Image = isInfinite ? "heart_infinity" : "img_heart";
            // Infinite lives show the timer and no count; 0 lives show the timer with a 0 on the
            // heart; 3 lives show 3 in the counter and on the heart.
            heartTimer.Active = isInfinite || lives == 0;
            heartTimer.Get<HeartTimer>()!.Refresh();
            counter.Active = !heartTimer.Active;
            heartCount.Active = !isInfinite;
            counter.Show(lives, lives);
            heartCount.Text = Invariant($"{lives}");
        }
    }
}

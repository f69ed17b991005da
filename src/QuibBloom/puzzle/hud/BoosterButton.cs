/*
 * Draws one booster in one of two states, locked or in stock, and keeps opensAt as the sign of
 * which it is. ShowLocked and ShowStock both go through Show, which sets the mark, the caption and
 * the rays and hides the count; each then adjusts the parts that differ. Either may follow the
 * other, so ShowStock undoes the grey, the fading and the moved mark that a lock leaves behind.
 */
namespace QuibBloom;

/// <summary>A booster in its pod, with how many the player has, or the level from which it can be used.</summary>
internal sealed class BoosterButton : GameButton
{
    const float CaptionY = -0.62f;

    static readonly Vector2 Corner = new(0.56f, -0.42f);
    static readonly Vector2 AfterFree = new(0.4f, CaptionY);

    readonly Sprite rays = new("fx-rays") { Width = 2.9f, Tint = Palette.Glow, Active = false };
    readonly Sprite pod = new("slot") { Zoom = 0.96f };
    readonly Sprite icon;
    readonly CountBadge count = new() { Position = Corner };
    readonly Sprite mark = new() { Position = Corner, Width = 0.64f };
    readonly Sprite freeTag = new("tag") { Y = CaptionY, Size = new(1.5f, 0.5f) };
    readonly Label caption = new("", Lettering.Counter with { Size = 0.36f }) { Y = CaptionY };
    /// <summary>
    /// Null while the booster can be used; otherwise the level that Refuse names.
    /// </summary>
    int? opensAt;

    public BoosterButton(Booster booster) : base(new(1.7f))
    {
        Booster = booster;
        Name = booster.Id;
        icon = new Sprite(booster.Icon) { Zoom = 0.66f, Y = 0.04f };
        foreach (var part in new SceneObject[] { rays, pod, icon, freeTag, count, mark, caption })
        {
            Add(part);
        }

        rays.RotateBy(360, 8).Ease(Ease.Linear).Forever();
    }

    public Booster Booster { get; }

    public bool IsLocked => opensAt != null;

    public void ShowLocked(int firstLevel)
    {
        opensAt = firstLevel;
        Show("lock", $"Lv {firstLevel}", isOn: false);
        icon.Grey = true;
        icon.Alpha = 0.45f;
        mark.Position = new(0, 0.05f);
        freeTag.Active = false;
    }

    /// <summary>Rattles the lock and says when it opens.</summary>
    public void Refuse()
    {
        ZNSoundHelper.Play("metal_clink");
        // A second tap may come in mid-rattle. Stopping the old tween and levelling the lock keeps
        // the tilt from adding up.
        mark.KillTweens();
        mark.Rotation = 0;
        mark.PunchRotation(28, 0.5f, swings: 6);
        // Tips hang on the parent, not on the button, so this also clears one that another button
        // in the row put up.
        Parent!.GetAll<LockTip>().ToList().ForEach(tip => tip.Destroy());
        Parent.Add(new LockTip($"Unlocks at level {opensAt}", Position));
    }

    /// <param name="isOn">It sits in the sling, or the guide is lit.</param>
    public void ShowStock(int held, int free, bool isOn)
    {
        var isEndless = free == Wallet.Infinite || held == Wallet.Infinite;
        // The first match wins: in use, endless, none left, otherwise no mark. Only the last lets
        // the count show, as with 3 held and 0 free.
        var markImage = isOn ? "icon-check" : isEndless ? "icon-infinity" : free + held == 0 ? "plus" : null;
        var isFree = free > 0 && !isOn;
        Show(markImage, isFree ? "Free" : "", isOn);
        opensAt = null;
        icon.Grey = false;
        icon.Alpha = 1;
        // The tag and a mark meet when the stock is endless; the mark then shrinks and moves down
        // beside the word "Free".
        mark.Position = isFree ? AfterFree : Corner;
        mark.Width = isFree ? 0.5f : 0.64f;
        freeTag.Active = isFree;
        count.Active = mark.Image == null;
        // Free ones are shown ahead of the player's own and not added to them: 2 free and 3 held
        // read 2.
        count.Count = free > 0 ? free : held;
        caption.X = -0.26f;
    }

    void Show(string? markImage, string text, bool isOn)
    {
        mark.Image = markImage;
        caption.Text = text;
        rays.Active = isOn;
        count.Active = false;
    }
}

/*
 * Shows the wallet's count of one item beside its icon, with a glow that can flash over it. Init
 * picks the item and writes its count at once; later wallet changes appear only when Refresh is
 * called, which counts on from the number now in the text.
 */
namespace QuibBloom;

/// <summary>
/// The counter of one wallet item, coins until told otherwise. It changes only when asked, so that a fly-in can land first.
/// </summary>
[Template("TopCounter")]
public sealed class TopCounter : CounterPill
{
    const float CountSeconds = 0.2f;
    const float ShineSeconds = 0.2f;

    public readonly NumberCounter counter;

    readonly Sprite iconSprite = new() { X = IconX, Width = IconSize, Height = IconSize };
    readonly Sprite shineSprite = new("fx-dot") { X = IconX, Width = 2 * IconSize, Additive = true };
    string itemId = ItemId.Coin;
    Tween? shining;

    public TopCounter() : this(new NumberCounter(Lettering.Counter))
    {
    }

    /// <summary>
    /// The same label serves as the base plate's text and as the counter. It must be stored before
    /// Init, which refreshes through it.
    /// </summary>
    TopCounter(NumberCounter counter) : base(counter)
    {
        this.counter = counter;
        Children.Add([iconSprite, shineSprite]);
        Init(itemId, "daily_coin");
    }

    /// <summary>Where fly-ins land.</summary>
    public SceneObject IconSpriteTfm => iconSprite;

    public void Init(string itemId, string spriteName)
    {
        this.itemId = itemId;
        iconSprite.Image = spriteName;
        Refresh(isAnim: false);
        shining?.Kill();
        shineSprite.Alpha = 0;
        shineSprite.Zoom = itemId == ItemId.Coin ? 0.8f : 1;
    }

    /// <summary>
    /// The callback comes later, never within this call, and is dropped if the counter is hidden.
    /// </summary>
    public void Refresh(bool isAnim = true, Action? onRefresh = null) =>
        counter.ShowFromCurrent(Wallet.GetItemCount(itemId), isAnim ? CountSeconds : 0, onRefresh);

    public void Shine()
    {
        ZNSoundHelper.Play("common_getcoin");
        // Ends the earlier fade so that two do not drive the same alpha.
        shining?.Kill();
        shining = shineSprite.FadeTo(0, ShineSeconds).From(1);
    }
}

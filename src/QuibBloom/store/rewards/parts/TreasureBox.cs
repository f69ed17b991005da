using static QuibBloom.RewardBoxPopupHandler;

namespace QuibBloom;

/// <summary>A box that rattles, swells and springs open. Its origin is where it stands.</summary>
public sealed class TreasureBox : SceneObject
{
    /// <summary>From the start of <see cref="Open"/> until the lid flies up.</summary>
    public const float OpenSeconds = 0.4f;

    const float Width = 5.2f;

    static readonly Vector2 foot = new(0.5f, 0.1f);

    readonly Sprite box = new() { Pivot = foot, Width = Width };
    readonly Sprite coins = new("box-coins") { Pivot = foot, Width = Width };
    string opened = defaultBoxOpened;
    bool holdsCoins;

    public TreasureBox()
    {
        box.Add(coins);
        Children.Add([new Sprite("shadow") { Size = new(Width * 1.2f, 1.3f) }, box]);
    }

    /// <param name="items">What is in it. Without coins it opens on mere light, from which the rest comes.</param>
    public void Shut(IEnumerable<string> items, BoxType type, string? boxState = null)
    {
        holdsCoins = items.Contains(ItemId.Coin);
        coins.Active = false;
        (var closed, opened) = boxState != null ? ($"img_treasure_close_{boxState}", $"img_treasure_open_{boxState}")
            : type == BoxType.Purple ? (purpleBoxClosed, purpleBoxOpened)
            : (defaultBoxClosed, defaultBoxOpened);
        box.KillTweens();
        box.Image = closed;
        box.Y = 0;
        box.Rotation = 0;
        box.Zoom = 1;
    }

    /// <summary>Something in there wants out.</summary>
    public void Rattle() => new Sequence().Append(box.PunchRotation(6, 0.5f, 5)).Wait(0.9f).Forever().Target(box);

    public void Open()
    {
        box.KillTweens();
        new Sequence()
            .Append(box.PunchRotation(7, OpenSeconds, 6))
            .Insert(0, box.Punch(new(0, 0.3f), OpenSeconds / 2, 1))
            .Insert(OpenSeconds / 2, box.ScaleTo(new Vector2(1.2f, 0.85f), OpenSeconds / 2).Ease(Ease.InBack))
            .CallAt(OpenSeconds, () =>
            {
                box.Image = opened;
                box.Rotation = 0;
                coins.Active = holdsCoins;
            })
            .Insert(OpenSeconds, box.ScaleTo(new Vector2(0.92f, 1.18f), 0.08f))
            .Append(box.ScaleTo(1, 0.6f).Ease(Ease.OutElastic))
            .Target(box);
    }
}

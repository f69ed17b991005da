/*
 * Lays out the rewards of one bundle in a grid of three columns and two rows. The constructor
 * makes one slot per entry of Items, in that order. Show may be called again for another item,
 * since it sets the text, place and visibility of each slot anew. Reveal only animates the slots
 * and leaves their contents alone.
 */
using static System.FormattableString;

namespace QuibBloom;

/// <summary>What a bundle holds beside coins: boosters and infinite lives in two rows, each with its count.</summary>
public sealed class BundleContents : Sprite
{
    const int Columns = 3;
    const float Padding = 0.14f;

    static readonly string[] Items =
        [ItemId.SuperGuide, ItemId.Rainbow, ItemId.Fire, ItemId.Firecracker, ItemId.Lightning, ItemId.InfiniteMinutes];

    static readonly TextStyle Count = new(0, Palette.DarkInk) { Outline = 0.09f, OutlineColor = Color.White };

    readonly TextStyle lettering;
    readonly Vector2 cell;
    readonly StorePopupRewardItem[] slots;

    /// <param name="sheet">Null for goods that lie on a dark picture, where their counts are white.</param>
    public BundleContents(string? sheet, Vector2 size) : base(sheet)
    {
        lettering = sheet == null ? Lettering.Counter : Count;
        Size = size;
        cell = (size - new Vector2(2 * Padding)) / new Vector2(Columns, 2);
        // AddSlot reads lettering and cell, so both must be set by now.
        slots = Array.ConvertAll(Items, AddSlot);
    }

    /// <summary>
    /// Counts in whole hours from 60 minutes on: 45 gives 45m, 120 gives 2h.
    /// </summary>
    public static string FormatMinutes(int minutes) => minutes < 60 ? Invariant($"{minutes}m") : Invariant($"{minutes / 60}h");

    public void Show(ShopItem item)
    {
        var place = 0;
        // How many items spill into the second row; zero or less if the first holds them all.
        var lowerRow = Items.Count(itemId => item.GetRewardCount(itemId) > 0) - Columns;
        foreach (var (itemId, root, label) in slots)
        {
            var count = item.GetRewardCount(itemId);
            label.Text = itemId == ItemId.InfiniteMinutes ? FormatMinutes(count) : $"x{count.Grouped()}";
            // The upper row uses columns -1, 0 and 1, and the lower one is centred: with five
            // items lowerRow is 2, so places 3 and 4 land at -0.5 and 0.5.
            var column = place < Columns ? place - 1 : place - Columns - (lowerRow - 1) / 2f;
            root.Position = cell * new Vector2(column, 0.5f - place / Columns);
            root.Active = count > 0;
            // Absent items use up no place, so the shown ones close ranks.
            place += root.Active ? 1 : 0;
        }
    }

    /// <summary>Lets the items pop up one after another.</summary>
    public void Reveal()
    {
        for (var i = 0; i < slots.Length; i++)
        {
            var root = slots[i].root;
            // A tween left over from an earlier run would work against the new one.
            root.KillTweens();
            root.Zoom = 0;
            root.ScaleTo(1, 0.26f).Ease(Ease.OutBack).Delay(0.12f + i * 0.05f);
        }
    }

    StorePopupRewardItem AddSlot(string itemId)
    {
        var icon = new Sprite(ItemGainAnimation.SpriteOf(itemId)) { X = -0.2f * cell.Y, Width = cell.Y * 0.9f };
        var count = new Label("", lettering with { Size = cell.Y * 0.43f })
        {
            Position = new Vector2(0.34f, -0.22f) * cell.Y,
            MaxWidth = cell.Y * 0.62f,
        };
        return new(itemId, Add(new SceneObject(itemId) { Children = { icon, count } }), count);
    }

    sealed record StorePopupRewardItem(string itemId, SceneObject root, Label countText);
}

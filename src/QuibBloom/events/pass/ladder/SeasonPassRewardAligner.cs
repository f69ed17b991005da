/*
 * Fills up to three fixed slots from a list of rewards and spreads them by how many there are.
 * Init sets pictures, counts and places but leaves the tick and the paleness alone, so the owner
 * sets IsChecked as well whenever it shows another step. The slots are reused from step to step
 * and not rebuilt.
 */
using static System.FormattableString;

namespace QuibBloom;

/// <summary>One to three rewards side by side, each with its count; pale and ticked once they are claimed.</summary>
public sealed class SeasonPassRewardAligner : SceneObject
{
    const float IconWidth = 1.35f;
    const float SlotScale = 0.8f;
    const float CoinScale = 0.9f;

    /// <summary>
    /// Init looks items up here without a fallback, so an item that a step may give has to be in
    /// this list, or the lookup throws.
    /// </summary>
    public static readonly Dictionary<string, (string Sprite, float Scale)> SpriteInfos =
        new[] { ItemId.Lightning, ItemId.Firecracker, ItemId.Fire, ItemId.SuperGuide, ItemId.Rainbow, ItemId.Coin, Payout.Heart }
            .ToDictionary(id => id, id => (Prize.Of(id).CounterSprite, id == ItemId.Coin ? CoinScale : 1));

    static readonly TextStyle CountStyle = Lettering.Outlined(0.6f, Palette.DarkInk);
    static readonly Color HalfTransparent = Color.White.WithAlpha(0.4f);
    /// <summary>
    /// The row is picked by the number of rewards less one: two rewards stand at -0.72 and 0.72.
    /// </summary>
    static readonly float[][] AlignStandard = [[0], [-0.72f, 0.72f], [-1.2f, 0, 1.2f]];

    readonly RewardGO[] rewardGOs = [new(), new(), new()];
    readonly Sprite check = new("checkbox-on") { Position = new(1.55f, -0.55f), Width = 0.85f, Active = false };

    public SeasonPassRewardAligner() => Children.Add([.. rewardGOs, check]);

    public bool IsChecked
    {
        get => check.Active;
        set
        {
            check.Active = value;
            // Tints the hidden slots too, so the paleness does not depend on whether Init or this
            // comes first.
            Array.ForEach(rewardGOs, slot => slot.Tint = value ? HalfTransparent : Color.White);
        }
    }

    public void Init((string itemId, int count)[] rewards)
    {
        // Hides slots that a longer list used before.
        Array.ForEach(rewardGOs, slot => slot.Active = false);
        // Needs one to three rewards, as any other length falls outside AlignStandard. Zip stops
        // at the shortest list, so the slots left over stay hidden.
        foreach (var (slot, (itemId, count), x) in rewardGOs.Zip(rewards, AlignStandard[rewards.Length - 1]))
        {
            (slot.icon.Image, slot.icon.Zoom) = SpriteInfos[itemId];
            // A heart reward counts minutes, other rewards count pieces.
            slot.count.Text = itemId == Payout.Heart ? BundleContents.FormatMinutes(count) : Invariant($"{count:D}");
            slot.Active = true;
            slot.X = x;
            slot.Zoom = rewards.Length == SeasonRewards.Most ? SlotScale : 1;
        }
    }

    sealed class RewardGO : SceneObject
    {
        public readonly Sprite icon = new() { Y = 0.12f, Width = IconWidth };
        public readonly Label count = new("", CountStyle) { Position = new(0.32f, -0.4f), MaxWidth = 1.1f };

        public RewardGO() => Children.Add([icon, count]);
    }
}

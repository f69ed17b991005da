namespace QuibBloom;

/// <summary>One slot of the wheel.</summary>
public sealed class DailySpinInfo
{
    public const string Jackpot = "jackpot";
    public const string FireRainbow = "fire_rainbow";

    /// <summary>A weight: the slot wins with its share of the sum.</summary>
    public int probability;

    public string itemId = "";

    /// <summary>Minutes, for infinite lives.</summary>
    public int itemCount;

    public string itemSpriteName = "";

    internal (string ItemId, int Count)[] Contents => itemId switch
    {
        Jackpot => [(ItemId.Fire, 1), (ItemId.SuperGuide, 1), (ItemId.Lightning, 1)],
        FireRainbow => [(ItemId.Fire, 1), (ItemId.Rainbow, 1)],
        _ => [(itemId, itemCount)],
    };

    internal bool IsUsable => probability >= 0 && DailyItem.CanShow(itemSpriteName)
        && Array.TrueForAll(Contents, part => part.Count > 0 && Prize.Exists(part.ItemId));
}

/// <summary>The odds of the free spin and of the bonus spin.</summary>
public sealed class DailySpinInfoList : SingletonScriptableBase<DailySpinInfoList>
{
    public SpinRate NormalSpinRate = new();
    public SpinRate PremiumSpinRate = new();

    public IReadOnlyList<DailySpinInfo> NormalRate { get; private set; } = [];

    public IReadOnlyList<DailySpinInfo> PremiumRate { get; private set; } = [];

    protected override void Check()
    {
        NormalRate = Filled(NormalSpinRate, nameof(NormalSpinRate));
        PremiumRate = Filled(PremiumSpinRate, nameof(PremiumSpinRate));
    }

    // A wheel cannot have a gap, so a few coins with no weight stand in for a slot that is missing or cannot be paid.
    static DailySpinInfo[] Filled(SpinRate rate, string name)
    {
        var filler = new DailySpinInfo { itemId = ItemId.Coin, itemCount = 5, itemSpriteName = "img_coin50" };
        DailySpinInfo[] slots = [.. rate.Infos.Select(slot => slot is { IsUsable: true } ? slot : filler)];
        var bad = string.Join(", ", slots.Index().Where(slot => slot.Item == filler).Select(slot => $"item{slot.Index + 1}"));
        var fault = bad != "" ? $"{bad} needs a known item, a count and one of the wheel's icons, and never wins"
            : slots.All(slot => slot.probability == 0) ? "all weights are 0, so item1 always wins"
            : null;
        if (fault != null)
        {
            Debugger.Error($"DailySpinInfoList.{name}: {fault}.");
        }

        return slots;
    }

    public sealed class SpinRate
    {
        public DailySpinInfo? item1, item2, item3, item4, item5, item6, item7, item8;

        public IReadOnlyList<DailySpinInfo?> Infos => [item1, item2, item3, item4, item5, item6, item7, item8];
    }
}

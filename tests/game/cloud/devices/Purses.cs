namespace Tests.SharedAccount;

/// <summary>The device's own sums of what it was paid, which it keeps whatever becomes of its save.</summary>
sealed class Purses(string device)
{
    readonly List<Purse> all = [];

    /// <summary>What is due to the account.</summary>
    public PaidSum[] Due => [.. all.Where(purse => !purse.IsAside).SelectMany(purse => purse.Sums.Values)];

    /// <param name="gift">It has a purse of its own, by whose name all devices know it.</param>
    public Save Pay(Save save, Deed deed, string? gift = null)
    {
        var purse = gift == null ? all.Find(purse => !purse.IsAside && !purse.IsGift) : null;
        if (purse == null)
        {
            purse = new(gift ?? $"{device}{all.Count}", gift != null);
            all.Add(purse);
        }

        var paid = save.With(deed);
        foreach (var (itemId, gain) in new[] { (ItemId.Coin, deed.Coins), (ItemId.Fire, deed.Fires) }.Where(item => item.Item2 > 0))
        {
            var before = purse.Sums.GetValueOrDefault(itemId)?.Sum ?? 0;
            var sum = new PaidSum(purse.Id, itemId, before + gain);
            purse.Sums[itemId] = sum;
            paid = paid.With(paid.Wallet.With(sum.Note, sum.Sum));
        }

        return paid;
    }

    public void SetAside() => all.ForEach(purse => purse.IsAside = true);

    public void TakeUp() => all.ForEach(purse => purse.IsAside = false);

    sealed record Purse(string Id, bool IsGift)
    {
        public Dictionary<string, PaidSum> Sums { get; } = [];

        public bool IsAside { get; set; }
    }
}

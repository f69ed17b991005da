using System.Collections.Immutable;

namespace Tests.SharedAccount;

/// <summary>The device's own sums of what it was paid, which it keeps whatever becomes of its save.</summary>
sealed class Purses(string device)
{
    ImmutableList<Purse> all = [];

    /// <summary>What is due to that account.</summary>
    public PaidSum[] DueTo(Account account) => [.. PursesOf(account).SelectMany(purse => purse.Sums.Values)];

    /// <summary>The same as it really happened.</summary>
    public IEnumerable<Deed> DeedsFor(Account account) => PursesOf(account).SelectMany(purse => purse.Deeds);

    /// <param name="gift">It has a purse of its own, by whose name all devices know it.</param>
    public Save Pay(Save save, Deed deed, string? gift = null)
    {
        var purse = all.Find(purse => gift == null && purse is { Waiting: null, IsGift: false })
            ?? new(gift ?? $"{device}{all.Count}", gift != null, null, [], ImmutableDictionary<string, PaidSum>.Empty);
        var paid = save.With(deed);
        var sums = purse.Sums;
        (string Id, int Count)[] gains = [(ItemId.Coin, deed.Coins), (ItemId.Fire, deed.Fires), (Clock.GivenId, deed.Minutes)];
        foreach (var (itemId, gain) in gains.Where(gain => gain.Count > 0))
        {
            var sum = new PaidSum(purse.Id, itemId, (sums.GetValueOrDefault(itemId)?.Sum ?? 0) + gain);
            sums = sums.SetItem(itemId, sum);
            paid = paid.With(paid.Wallet.With(sum.Note, sum.Sum));
        }

        all = all.Remove(purse).Add(purse with { Deeds = purse.Deeds.Add(deed), Sums = sums });
        return paid;
    }

    /// <summary>The player signs out. The next who plays here may be somebody else.</summary>
    public void SetAside(Account account) => all = [.. all.Select(purse => purse with { Waiting = purse.Waiting ?? account })];

    public void TakeUp(Account account) =>
        all = [.. all.Select(purse => purse.Waiting == account ? purse with { Waiting = null } : purse)];

    IEnumerable<Purse> PursesOf(Account account) => all.Where(purse => purse.Waiting == null || purse.Waiting == account);

    /// <param name="Waiting">For that account. Null is for whoever plays here.</param>
    sealed record Purse(
        string Id, bool IsGift, Account? Waiting, ImmutableHashSet<Deed> Deeds, ImmutableDictionary<string, PaidSum> Sums);
}

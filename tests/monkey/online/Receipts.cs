namespace Tests;

/// <summary>
/// What money or a server has paid the player. The wallet carries the totals as notes of the test's own, one for each computer and
/// item, so every save tells which payments it holds, whoever has it and however late it arrived.
/// </summary>
/// <param name="paid">All that was ever paid, by computer.</param>
/// <param name="computer">The one that the player sits at.</param>
sealed class Receipts(Dictionary<int, Dictionary<string, int>> paid, int computer)
{
    const string Prefix = "mark:monkey ";

    static readonly string[] Goods = [ItemId.Coin, .. GoodsWatch.Boosters];

    Dictionary<string, int> Own => paid.TryGetValue(computer, out var own) ? own : paid[computer] = [];

    static Dictionary<string, int> Here => Wallet.GetHoldings().ToDictionary(held => held.id, held => held.count);

    public void Add(string itemId, int count)
    {
        if (Goods.Contains(itemId))
        {
            Own[itemId] = Own.GetValueOrDefault(itemId) + count;
        }
    }

    public void Add(ShopItem item, int times = 1)
    {
        foreach (var reward in item.rewards)
        {
            Add(reward.itemId, reward.count * times);
        }
    }

    /// <summary>When the wallet holds what has been added.</summary>
    public void Note()
    {
        foreach (var (itemId, total) in Own)
        {
            Wallet.Note(NoteOf(itemId), total);
        }
    }

    /// <summary>What the player has to get with that save: all that it holds, and once each what was paid here and is not in it.</summary>
    /// <param name="save">An account's records.</param>
    /// <param name="gift">Something that comes besides.</param>
    public Dictionary<string, string> AddTo(Dictionary<string, string> save, Holding? gift = null)
    {
        var wallet = WalletOf(save);
        Complete(wallet, Own.Select(sum => (NoteOf(sum.Key), sum.Value)));
        if (gift != null && Goods.Contains(gift.id))
        {
            wallet[gift.id] = wallet.GetValueOrDefault(gift.id) + gift.count;
        }

        return new(save) { [CloudRecords.WalletKey] = new UserWalletData(HoldingsOf(wallet)).ToJsonStr() };
    }

    /// <summary>The device's wallet with what that save tells of payments on another computer.</summary>
    public static Holding[] WithPaidElsewhere(Dictionary<string, string> save)
    {
        var wallet = Here;
        Complete(wallet, NotesIn(WalletOf(save)));
        return HoldingsOf(wallet);
    }

    /// <summary>The device has got what the save tells of.</summary>
    public static void TakeNotes(Dictionary<string, string> save)
    {
        var here = Here;
        foreach (var (note, total) in NotesIn(WalletOf(save)))
        {
            Wallet.Note(note, Math.Max(total, here.GetValueOrDefault(note)));
        }
    }

    /// <summary>The coins of other computers' payments that the wallet has got.</summary>
    public static int NotedElsewhere(int computer) => NotesIn(Here)
        .Where(sum => sum.Note.EndsWith($" {ItemId.Coin}") && !sum.Note.StartsWith($"{Prefix}{computer} ")).Sum(sum => sum.Total);

    static void Complete(Dictionary<string, int> wallet, IEnumerable<(string Note, int Total)> notes)
    {
        foreach (var (note, total) in notes)
        {
            if (total - wallet.GetValueOrDefault(note) is > 0 and var lacking)
            {
                var itemId = note[Prefix.Length..].Split(' ')[1];
                wallet[itemId] = wallet.GetValueOrDefault(itemId) + lacking;
                wallet[note] = total;
            }
        }
    }

    static IEnumerable<(string Note, int Total)> NotesIn(Dictionary<string, int> wallet) =>
        [.. wallet.Where(held => held.Key.StartsWith(Prefix, StringComparison.Ordinal)).Select(held => (held.Key, held.Value))];

    static Dictionary<string, int> WalletOf(Dictionary<string, string> save) =>
        CloudRecords.Parse<Holding[]>(save[CloudRecords.WalletKey]).ToDictionary(held => held.id, held => held.count);

    static Holding[] HoldingsOf(Dictionary<string, int> wallet) => [.. wallet.Select(held => new Holding(held.Key, held.Value))];

    string NoteOf(string itemId) => $"{Prefix}{computer} {itemId}";
}

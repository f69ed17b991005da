namespace Tests;

/// <summary>
/// What money or a server has paid the player. The wallet carries the totals as notes of the test's own, so every save tells
/// which payments it holds, whoever has it and however late it arrived.
/// </summary>
sealed class Receipts(Dictionary<string, int> totals)
{
    static readonly string[] Goods = [ItemId.Coin, .. GoodsWatch.Boosters];

    public void Add(string itemId, int count)
    {
        if (Goods.Contains(itemId))
        {
            totals[itemId] = totals.GetValueOrDefault(itemId) + count;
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
        foreach (var (itemId, total) in totals)
        {
            Wallet.Note(NoteOf(itemId), total);
        }
    }

    /// <summary>What the player has to get with that save: all that it holds, and once each what was paid here and is not in it.</summary>
    /// <param name="save">An account's records.</param>
    /// <param name="gift">Something that comes besides.</param>
    public Dictionary<string, string> AddTo(Dictionary<string, string> save, Holding? gift = null)
    {
        var wallet = CloudRecords.Parse<Holding[]>(save[CloudRecords.WalletKey]).ToDictionary(held => held.id, held => held.count);
        foreach (var (itemId, total) in totals)
        {
            wallet[itemId] = wallet.GetValueOrDefault(itemId) + total - wallet.GetValueOrDefault(NoteOf(itemId));
        }

        if (gift != null && Goods.Contains(gift.id))
        {
            wallet[gift.id] = wallet.GetValueOrDefault(gift.id) + gift.count;
        }

        var holdings = wallet.Select(held => new Holding(held.Key, held.Value));
        return new(save) { [CloudRecords.WalletKey] = new UserWalletData([.. holdings]).ToJsonStr() };
    }

    static string NoteOf(string itemId) => $"mark:monkey {itemId}";
}

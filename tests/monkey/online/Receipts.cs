namespace Tests;

/// <summary>
/// What money or a server has paid the player. The wallet carries the totals as notes of the test's own, so every save tells which
/// payments it holds, whoever has it and however late it arrived.
/// </summary>
/// <param name="purses">All that was ever paid.</param>
/// <param name="computer">The one that the player sits at.</param>
sealed class Receipts(List<Purse> purses, int computer)
{
    /// <summary>Behind it stand the purse, or the delivery that another device has taken, and the item.</summary>
    public const string Prefix = "mark:monkey ";

    static readonly string CoinNote = $" {ItemId.Coin}";
    static readonly string[] Goods = [ItemId.Coin, .. GoodsWatch.Boosters];

    (string Note, int Total)[] known = [];
    bool hearsLogins;

    static Dictionary<string, int> Here => Wallet.GetHoldings().ToDictionary(held => held.id, held => held.count);

    Purse Own
    {
        get
        {
            if (OwnedBy(null).Find(purse => purse.IsGeneral) is not { } own)
            {
                purses.Add(own = new($"{purses.Count}", computer) { IsGeneral = true });
            }

            return own;
        }
    }

    public void Add(string itemId, int count)
    {
        if (Goods.Contains(itemId))
        {
            Own.Sums[itemId] = Own.Sums.GetValueOrDefault(itemId) + count;
        }
    }

    public void Add(ShopItem item, int times = 1)
    {
        foreach (var reward in item.rewards)
        {
            Add(reward.itemId, reward.count * times);
        }
    }

    /// <summary>Two computers may both have got it, so it goes by its own name.</summary>
    public void AddDelivery(string id, int coins) => purses.Add(new(id, computer) { Sums = { [ItemId.Coin] = coins } });

    /// <summary>When the wallet holds what has been added.</summary>
    /// <returns>The coins among it.</returns>
    public int Note()
    {
        if (!hearsLogins)
        {
            hearsLogins = true;
            HearLogins();
        }

        var coins = 0;
        foreach (var (note, total) in NotesDueTo(null))
        {
            coins += note.EndsWith(CoinNote) ? total - Wallet.GetItemCount(note) : 0;
            Wallet.Note(note, total);
        }

        return coins;
    }

    /// <summary>What the player has to get with that save: all that it holds, and once each what was paid and is not in it.</summary>
    /// <param name="save">The records of the account that the player is in, or is about to sign in to.</param>
    /// <param name="gift">Something that comes besides.</param>
    public Dictionary<string, string> AddTo(Dictionary<string, string> save, Holding? gift = null)
    {
        var wallet = WalletOf(save);
        var isSigningIn = AurikHelper.CurrentState == LoginState.DuplicateLogin;
        Complete(wallet, NotesDueTo(isSigningIn ? AurikHelper.ServerInfo?.userId : AurikHelper.UserId));
        if (!isSigningIn)
        {
            // The device may hold what another has paid into a save of this account that is gone.
            Complete(wallet, NotesIn(Here));
        }

        Complete(wallet, known);
        if (gift != null && Goods.Contains(gift.id))
        {
            wallet[gift.id] = wallet.GetValueOrDefault(gift.id) + gift.count;
        }

        return WithWallet(save, wallet);
    }

    /// <summary>
    /// Two saves are put to the player. If the account's replaces the device's, it gets what the device knows to be paid. Of two
    /// accounts, each keeps its own.
    /// </summary>
    public void SeeQuestion() => known = AurikHelper.CurrentState == LoginState.DuplicateLogin ? [] : NotesIn(Here);

    /// <summary>The account's save has replaced the device's.</summary>
    public void SeeSaveTaken()
    {
        Raise(known);
        known = [];
    }

    /// <summary>The device's wallet with what that save tells of payments on another computer.</summary>
    public static Holding[] WithPaidElsewhere(Dictionary<string, string> save)
    {
        var wallet = Here;
        Complete(wallet, NotesIn(WalletOf(save)));
        return HoldingsOf(wallet);
    }

    /// <summary>
    /// Those coins have just come with what that save tells of payments. A delivery may bring as many, so the game's own notes have to
    /// have come too.
    /// </summary>
    public static bool HaveBrought(Dictionary<string, string> save, int coins) =>
        coins != 0
        && coins == WithPaidElsewhere(save).Where(held => held.id == ItemId.Coin).Sum(held => held.count) - Wallet.GetItemCount(ItemId.Coin)
        && PaidSum.In(new(CloudRecords.Parse<Holding[]>(save[CloudRecords.WalletKey])))
            .All(sum => Wallet.GetItemCount(sum.Note) >= sum.Sum);

    /// <summary>The two saves differ only in what was paid.</summary>
    public static bool AreWonAlike(Dictionary<string, string> one, Dictionary<string, string> other)
    {
        return WithNotesOf(other, one).Equals(WithNotesOf(one, other));

        static Progress WithNotesOf(Dictionary<string, string> other, Dictionary<string, string> save)
        {
            var wallet = WalletOf(save);
            Complete(wallet, NotesIn(WalletOf(other)));
            return Progress.Of(WithWallet(save, wallet));
        }
    }

    /// <summary>The device has got what the save tells of.</summary>
    public static void TakeNotes(Dictionary<string, string> save) => Raise(NotesIn(WalletOf(save)));

    /// <summary>The coins of all payments that the wallet has got.</summary>
    public static int NotedCoins() => NotesIn(Here).Where(sum => sum.Note.EndsWith(CoinNote)).Sum(sum => sum.Total);

    /// <summary>
    /// The deliveries that the game marks as claimed and paid into the wallet, and that no save has brought. Of another account's,
    /// only the claims may come.
    /// </summary>
    public static string[] ClaimedJustNow()
    {
        const string mark = "mark:claimed ";
        var here = Here;
        return
        [
            .. from held in here
               where held.Value > 0 && held.Key.StartsWith(mark, StringComparison.Ordinal)
               let id = held.Key[mark.Length..]
               where here.ContainsKey($"mark:paid delivery:{id} {ItemId.Coin}") && !here.ContainsKey($"{Prefix}{id} {ItemId.Coin}")
               select id,
        ];
    }

    static void Raise((string Note, int Total)[] notes)
    {
        foreach (var (note, total) in notes)
        {
            Wallet.Note(note, Math.Max(total, Wallet.GetItemCount(note)));
        }
    }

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

    static (string Note, int Total)[] NotesIn(Dictionary<string, int> wallet) =>
        [.. wallet.Where(held => held.Key.StartsWith(Prefix, StringComparison.Ordinal)).Select(held => (held.Key, held.Value))];

    static Dictionary<string, int> WalletOf(Dictionary<string, string> save) =>
        CloudRecords.Parse<Holding[]>(save[CloudRecords.WalletKey]).ToDictionary(held => held.id, held => held.count);

    static Dictionary<string, string> WithWallet(Dictionary<string, string> save, Dictionary<string, int> wallet) =>
        new(save) { [CloudRecords.WalletKey] = new UserWalletData(HoldingsOf(wallet)).ToJsonStr() };

    static Holding[] HoldingsOf(Dictionary<string, int> wallet) => [.. wallet.Select(held => new Holding(held.Key, held.Value))];

    static string NoteOf(Purse purse, string itemId) => $"{Prefix}{purse.Id} {itemId}";

    // What was paid in an account waits for it once the player has signed out, and another person's account gets none of it.
    void HearLogins()
    {
        AurikHelper.OnCompleteSocialLogout += () =>
        {
            if (AurikHelper.CurrentState is not (LoginState.TryConnect or LoginState.DuplicateLogin))
            {
                Hand(null, AurikHelper.UserId);
            }
        };
        AurikHelper.OnCompleteSocialLogin += (result, _) =>
        {
            if (result.IsSuccess())
            {
                Hand(AurikHelper.UserId, null);
            }
        };
    }

    void Hand(string? from, string? to) => OwnedBy(from).ForEach(purse => purse.Owner = to);

    List<Purse> OwnedBy(string? owner) => purses.FindAll(purse => purse.Computer == computer && purse.Owner == owner);

    (string Note, int Total)[] NotesDueTo(string? userId) =>
    [
        .. from purse in purses
           where purse.Computer == computer && (purse.Owner == null || purse.Owner == userId)
           from sum in purse.Sums
           select (NoteOf(purse, sum.Key), sum.Value),
    ];
}

/// <summary>What was paid on a computer for one account.</summary>
/// <param name="Id">Names it in the wallets' notes.</param>
sealed record Purse(string Id, int Computer)
{
    /// <summary>The account for which it waits; null for whoever sits there.</summary>
    public string? Owner { get; set; }

    /// <summary>It holds more than one delivery.</summary>
    public bool IsGeneral { get; init; }

    public Dictionary<string, int> Sums { get; init; } = [];
}

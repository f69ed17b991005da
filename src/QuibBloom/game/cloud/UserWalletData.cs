namespace QuibBloom;

/// <summary>The cloud record of the wallet: a flat list of item ids and counts.</summary>
public sealed class UserWalletData(Holding[] items) : DataObjectBase
{
    public IReadOnlyList<Holding> Items => items;

    /// <summary>Of all kinds together.</summary>
    public int BoosterCount => (int)Math.Min(
        WithoutNotes().Items.Where(item => item.id != ItemId.Coin).Sum(item => (long)Math.Max(item.count, 0)), int.MaxValue);

    /// <summary>What the wallet makes of it: nobody holds less than nothing.</summary>
    public int GetItemCount(string itemId) => Math.Max(Array.Find(items, item => item.id == itemId)?.count ?? 0, 0);

    /// <summary>The same with another count of that item.</summary>
    public UserWalletData With(string itemId, int count)
    {
        Holding changed = new(itemId, count);
        return new(Array.Exists(items, item => item.id == itemId)
            ? Array.ConvertAll(items, item => item.id == itemId ? changed : item)
            : [.. items, changed]);
    }

    /// <summary>The order does not matter, and holding none of an item is the same as never having had it.</summary>
    public override bool HoldsTheSameAs(DataObjectBase other) => other is UserWalletData wallet
        && items.Concat(wallet.Items).All(item => GetItemCount(item.id) == wallet.GetItemCount(item.id));

    /// <summary>The same coins and boosters, whatever else the account keeps.</summary>
    public bool CountsTheSameAs(UserWalletData other) => WithoutNotes().HoldsTheSameAs(other.WithoutNotes());

    public override string ToJsonStr() => SimpleJsonConverter.Serialize(items);

    UserWalletData WithoutNotes() => new(Array.FindAll(items, item => !Catalogue.IsNote(item.id)));
}

/// <summary>Moves <see cref="UserWalletData"/> in and out of the wallet.</summary>
public sealed class UserWalletDataConverter : DataConverterBase
{
    public override string Key => CloudRecords.WalletKey;

    public override bool IsReadyToSync => Wallet.IsValid;

    public override DataObjectBase LoadFromClient(int index) => new UserWalletData(Wallet.GetHoldings());

    public override void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, DataObjectBase> serverDataObjects)
    {
    }

    /// <summary>The account's replaces the device's, and what has been paid here since the two last met comes along.</summary>
    public override void SaveToClient(DataObjectBase data)
    {
        var met = Payments.Meet(WithoutProgress(new(Wallet.GetHoldings())), WithoutProgress((UserWalletData)data));
        var settled = TwoSaves.Settle(met with { IsDecided = true });
        Write(settled.Account.Wallet, settled.OpenClaims);
        DailyReward.PayPending();
        Wallet.Save();

        // The episodes come and go by themselves.
        static SaveSide WithoutProgress(UserWalletData wallet) => new(0, new Dictionary<(int, int), int>(), wallet);
    }

    /// <summary>For what has become of two saves, in the frame that asks.</summary>
    internal static void Write(UserWalletData wallet, IReadOnlyList<string> openClaims)
    {
        AccountMarks.Take(wallet);
        Wallet.Load(wallet.Items);
        AccountMarks.Store();
        OpenClaim.KeepOnly(openClaims);
        Wallet.Save();
    }

    public override DataObjectBase LoadFromJsonStr(string jsonStr) =>
        new UserWalletData([.. CloudRecords.Parse<Holding?[]>(jsonStr).OfType<Holding>()]);
}

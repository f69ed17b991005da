namespace QuibBloom;

/// <summary>
/// All that the account keeps besides its coins and items: what was bought for good, and what has been claimed, which must
/// travel with what it paid. It lives in the wallet, and whoever asks for it reads the device's copy.
/// </summary>
public static class AccountMarks
{
    // The wallets of earlier versions say nothing of the others, not even that there are none.
    static readonly string versionId = AccountMark.IdOf("version");

    static bool isStarted;

    static IEnumerable<AccountMark> All =>
        [Brimwell.Payer, TessarCustom.HeldPrice, .. HeartSystem.Marks, .. SeasonPass.Marks, .. PiggyBank.Marks, .. DailyReward.Marks];

    /// <summary>
    /// Once the season is known, and whenever another begins. The device's copy of a mark goes before the wallet's: an earlier
    /// version had nothing else.
    /// </summary>
    public static void Start()
    {
        isStarted = false;
        Fill(Wallet.GetItemCount);
        isStarted = true;
        Store();
    }

    /// <summary>For whoever has changed a copy, in the frame of what it pays for. It does not save.</summary>
    public static void Store()
    {
        if (!isStarted)
        {
            return;
        }

        Wallet.Note(versionId, 1);
        foreach (var mark in All)
        {
            Wallet.Note(mark.Id, mark.Count);
        }
    }

    /// <summary>Before another save replaces the wallet.</summary>
    internal static void Take(UserWalletData wallet)
    {
        if (wallet.GetItemCount(versionId) == 0)
        {
            Fill(wallet.GetItemCount);
            DailyReward.PassOverForVeteran();
            return;
        }

        foreach (var mark in All)
        {
            mark.Count = mark.IsBought ? mark.With(wallet) : wallet.GetItemCount(mark.Id);
        }
    }

    /// <summary>Before the device's save replaces one that shows the player no difference.</summary>
    internal static void Join(UserWalletData wallet) => Join(wallet, All, Catalogue.IsNote);

    /// <summary>Before the device's save replaces one that the player gives up.</summary>
    internal static void KeepBought(UserWalletData wallet) =>
        Join(wallet, All.Where(mark => mark.IsBought), SeasonPass.IsPassMark);

    static void Join(UserWalletData wallet, IEnumerable<AccountMark> marks, Predicate<string> isKept)
    {
        // Also those of a season that has not begun by this device's clock.
        foreach (var note in wallet.Items.Where(item => isKept(item.id)))
        {
            Wallet.Note(note.id, Math.Max(Wallet.GetItemCount(note.id), note.count));
        }

        foreach (var mark in marks)
        {
            mark.Count = mark.With(wallet);
        }

        Store();
    }

    static void Fill(Func<string, int> getCount)
    {
        foreach (var mark in All.Where(mark => mark.Count == 0))
        {
            mark.Count = getCount(mark.Id);
        }
    }
}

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

    /// <summary>Before that wallet, as it has become of two, replaces the device's.</summary>
    internal static void Take(UserWalletData wallet)
    {
        var isEarlierVersion = wallet.GetItemCount(versionId) == 0;
        foreach (var mark in All.Where(mark => !isEarlierVersion || mark.Count == 0 || TwoSaves.IsInBoth(mark.Id)))
        {
            mark.Count = wallet.GetItemCount(mark.Id);
        }

        if (isEarlierVersion)
        {
            DailyReward.PassOverForVeteran();
        }
    }

    static void Fill(Func<string, int> getCount)
    {
        foreach (var mark in All.Where(mark => mark.Count == 0))
        {
            mark.Count = getCount(mark.Id);
        }
    }
}

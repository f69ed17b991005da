namespace QuibBloom;

/// <summary>Coins that cleared levels put by. They can be bought out, or given up for a few by a video once it is full.</summary>
public static class PiggyBank
{
    public const int BuyableCoinCount = 195;
    public const int MaxCoinCount = 400;
    public const int VideoRewardCount = 20;
    public const string ShopItemId = "piggybank";

    public const string CoinCountKey = "PiggyBankCoinCount";
    public const string TutorialSeenKey = "PiggyBankTutorialSeen";
    public const string PopupSeenKey = "PiggyBankPopupSeen";
    public const string BuyableSeenKey = "PiggyBankPopupSeenWhenBuyable";
    public const string FullSeenKey = "PiggyBankPopupSeenWhenFull";
    public const string FillUpTimeKey = "PiggyBankFillUpTime";

    const int FirstLevel = 12;
    const int MinutesUntilVideo = 24 * 60;

    public static int SavedCoinCount
    {
        get => Preferences.GetInt(CoinCountKey).Clamp(0, MaxCoinCount);
        set
        {
            Preferences.SetInt(CoinCountKey, value);
            AccountMarks.Store();
        }
    }

    public static bool HasSeenTutorial
    {
        get => Flag.IsSet(TutorialSeenKey);
        set
        {
            Flag.Write(TutorialSeenKey, value);
            AccountMarks.Store();
        }
    }

    public static bool HasSeenPopup
    {
        get => Flag.IsSet(PopupSeenKey);
        set => Flag.Write(PopupSeenKey, value);
    }

    public static bool HasSeenPopupWhenBuyable
    {
        get => Flag.IsSet(BuyableSeenKey);
        set => Flag.Write(BuyableSeenKey, value);
    }

    public static bool HasSeenPopupWhenFull
    {
        get => Flag.IsSet(FullSeenKey);
        set => Flag.Write(FullSeenKey, value);
    }

    /// <summary>When the player first saw it full.</summary>
    public static DateTime FillUpTime
    {
        get => StoredDate.Read(FillUpTimeKey);
        set => StoredDate.Write(FillUpTimeKey, value);
    }

    /// <summary>The player has not seen it as it is now.</summary>
    public static bool HasNews =>
        IsPopupTiming() || (IsBuyable() && !HasSeenPopupWhenBuyable) || (IsFull() && !HasSeenPopupWhenFull);

    /// <summary>Coins are only put by once the pig is known.</summary>
    internal static IEnumerable<AccountMark> Marks { get; } =
    [
        new(CoinCountKey, () => SavedCoinCount, Fill),
        new(TutorialSeenKey, () => HasSeenTutorial ? 1 : 0, isSeen => Flag.Write(TutorialSeenKey, isSeen > 0)),
    ];

    public static bool IsTutorialTiming() => IsAvailable() && !HasSeenTutorial;

    public static bool IsPopupTiming() => IsAvailable() && !HasSeenPopup;

    public static bool IsBuyable() => SavedCoinCount >= BuyableCoinCount;

    public static bool IsFull() => SavedCoinCount >= MaxCoinCount;

    public static bool IsRewardTiming() => !Brimwell.IsRich && IsFull() && HasSeenPopupWhenFull
        && AdManager.Instance.IsPossibleToShowVideo() && OfferClock.HavePassed(MinutesUntilVideo, FillUpTime);

    public static bool IsAvailable() => LevelTool.HasReached(FirstLevel);

    public static int GetCoinCountPerStar(int starCount) => 5 * starCount;

    public static int GetCoinCountPerStarWhenHardLevel(int starCount) => starCount switch
    {
        1 => 15,
        2 => 25,
        _ => 40,
    };

    /// <summary>Puts by what a won level is worth. Null, and nothing saved, until the pig has been introduced.</summary>
    /// <returns>What the player is shown of it.</returns>
    public static PiggyBankClearPopupHandler.Param? Collect(int starCount, bool isHardLevel)
    {
        if (!IsAvailable() || !HasSeenTutorial)
        {
            return null;
        }

        var before = SavedCoinCount;
        var gain = isHardLevel ? GetCoinCountPerStarWhenHardLevel(starCount) : GetCoinCountPerStar(starCount);
        SavedCoinCount += gain;
        return new() { starCount = starCount, isHardLevel = isHardLevel, coinsBefore = before, gain = gain };
    }

    /// <summary>Notes which of its states the player has now seen.</summary>
    public static void MarkSeen()
    {
        HasSeenPopup = true;
        HasSeenPopupWhenBuyable |= IsBuyable();
        if (IsFull() && !HasSeenPopupWhenFull)
        {
            FillUpTime = OfferClock.Now;
            HasSeenPopupWhenFull = true;
        }
    }

    /// <summary>Pays these coins and empties the bank, in one save.</summary>
    public static void Break(int coins, BrimwellStatus status)
    {
        Fill(0);
        AccountMarks.Store();
        Payout.Pay(ItemId.Coin, coins);
        BrimwellLogger.InventoryLog(status, PiggyBankPopupHandler.Where, ItemId.Coin, coins);
    }

    // The pig is another than the one that the player has seen.
    static void Fill(int coins)
    {
        Preferences.SetInt(CoinCountKey, coins);
        FillUpTime = default;
        HasSeenPopupWhenBuyable = false;
        HasSeenPopupWhenFull = false;
    }
}

namespace QuibBloom;

/// <summary>Three videos a day: the first two pay coins, the last a box with a booster.</summary>
public sealed class MetaReward : Singleton<MetaReward>
{
    public const int MaxProgress = 3;
    public const string GotKey = "GotMetaReward";
    public const string HadSeenPopupKey = "MetaRewardPopupWasSeen";

    const int CoinsPerVideo = 10;
    const int FewCoins = 30;

    static readonly RewardChance[] RewardChances =
    [
        new(ItemId.SuperGuide, 1, 20),
        new(ItemId.Fire, 1, 20),
        new(ItemId.Firecracker, 1, 20),
        new(ItemId.Lightning, 1, 20),
        new(ItemId.Rainbow, 1, 20),
    ];

    public static string ProgressKey => ProgressKeyOf(OfferClock.Today);

    /// <summary>Finished for good.</summary>
    public bool Got
    {
        get => Preferences.GetInt(GotKey) == 1;
        set => PreferenceUtil.SetAndSave(GotKey, value ? 1 : 0);
    }

    /// <summary>The videos watched today.</summary>
    public int ProgressToday
    {
        get => Preferences.GetInt(ProgressKey);
        set => PreferenceUtil.SetAndSave(ProgressKey, value);
    }

    /// <summary>Once seen, always seen: any value marks it.</summary>
    public bool HadSeenPopup
    {
        get => Preferences.GetInt(HadSeenPopupKey) == 1;
        set => Preferences.SetInt(HadSeenPopupKey, 1);
    }

    /// <summary>When it was last offered, in this run, to a player who left the store empty-handed.</summary>
    public DateTime SeenPopupFromStoreDate
    {
        get => field = StoredDate.Limit(field, OfferClock.Now);
        set;
    }

    /// <summary>The player is short of coins and has not begun today's videos.</summary>
    public bool IsWorthOffering => IsAvailable() && ProgressToday == 0 && Wallet.GetItemCount(ItemId.Coin) <= FewCoins;

    public bool IsAvailable() => !Got && ProgressToday < MaxProgress && OfferClock.HaveOffersBegun;

    public TimeSpan GetRemainTime() => OfferClock.Today.AddDays(1) - OfferClock.Now;

    /// <summary>The pay for each video before the day's last.</summary>
    public (string itemId, int count) GetRewardInProgress() => (ItemId.Coin, CoinsPerVideo);

    /// <summary>Draws the pay for the day's last video.</summary>
    public (string itemId, int count) GetRewardItem() => RewardChance.Draw(RewardChances);

    /// <summary>Counts a video for the day that offered it: it may have ended on another.</summary>
    /// <returns>How many were watched of that day's.</returns>
    public int CountVideo(DateTime day)
    {
        var key = ProgressKeyOf(day);
        var watched = Preferences.GetInt(key) + 1;
        PreferenceUtil.SetAndSave(key, watched);
        return watched;
    }

    static string ProgressKeyOf(DateTime day) => FormattableString.Invariant($"MetaRewardProgress_{day:yyyy-MM-dd}");
}

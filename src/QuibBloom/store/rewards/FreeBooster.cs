namespace QuibBloom;

/// <summary>The booster for a video that is offered after a failed level, until it has been declined twice in a day.</summary>
public sealed class FreeBooster : Singleton<FreeBooster>
{
    const int MaxRefusals = 2;

    static readonly RewardChance[] RewardChances =
    [
        new(ItemId.Fire, 1, 25),
        new(ItemId.Firecracker, 1, 25),
        new(ItemId.Lightning, 1, 25),
        new(ItemId.Rainbow, 1, 25),
    ];

    DateTime refusedOn;

    /// <summary>Failed levels since the last clear.</summary>
    public int FailCountInStreak { get; set; }

    /// <summary>Today's refusals since the game was started.</summary>
    public int NoThanksCountToday
    {
        get => refusedOn == OfferClock.Today ? field : 0;
        set
        {
            field = value;
            refusedOn = OfferClock.Today;
        }
    }

    public bool IsAvailable() => FailCountInStreak > 0 && NoThanksCountToday < MaxRefusals && OfferClock.HaveOffersBegun;

    /// <summary>Draws the booster that a video has earned for the next play.</summary>
    public void Draw() => PlayGift.Keep(RewardChance.Draw(RewardChances).itemId);

    /// <summary>What was drawn for the next play; without a video, a new draw.</summary>
    public (string itemId, int count) GetRewardItem() =>
        PlayGift.ItemId is { } drawn ? (drawn, 1) : RewardChance.Draw(RewardChances);
}

namespace Tests;

/// <summary>Where a monkey starts, and what kind of player it is.</summary>
/// <param name="Level">The next level, from 1. At 1 nothing is prepared: the game has never run.</param>
/// <param name="Skill">The share of levels that it tries to win.</param>
sealed record Situation(string Name, int Level, int Coins, int Lives, double Skill)
{
    public static readonly Situation[] All =
    [
        new("newcomer", Level: 1, Coins: 100, Lives: 5, Skill: 0.9),
        new("short-of-coins", Level: 20, Coins: 20, Lives: 2, Skill: 0.5) { DaysAfterWednesday = 3, PostedLives = 2 },
        new("spender", Level: 39, Coins: 300, Lives: 0, Skill: 0.5) { Pays = true, PostedLives = 7, Fidget = 0.15 },
        new("bad-network", Level: 669, Coins: 60, Lives: 1, Skill: 0.6) { HasBadVideos = true },
        new("regular", Level: 50, Coins: 40, Lives: 5, Skill: 0.9) { Pays = true, HasWeekBehind = true, PigCoins = 180 },
        new("winter", Level: 62, Coins: 80, Lives: 4, Skill: 0.9) { Pays = true, DaysAfterWednesday = -71, IsWinter = true },
        AllDue("online"),
        AllDue("online-spender") with { Pays = true },
    ];

    public int DaysAfterWednesday { get; init; }
    public int PostedLives { get; init; }
    public int PigCoins { get; init; }

    /// <summary>Three steps of the pass are full, and all but the last level of the challenge cleared.</summary>
    public bool IsWinter { get; init; }

    /// <summary>The calendar is over, so quest and wheel are about to be introduced.</summary>
    public bool HasWeekBehind { get; init; }

    /// <summary>Others cancel every purchase, since a bundle's hours of infinite lives would leave the lives untested.</summary>
    public bool Pays { get; init; }

    /// <summary>The share of its moves in a level that are random ones rather than shots.</summary>
    public double Fidget { get; init; } = 0.03;

    public bool HasBadVideos { get; init; }

    /// <summary>Against a populated stand-in that fails at random.</summary>
    public bool IsOnline { get; init; }

    public static Situation Named(string name) => All.Single(situation => situation.Name == name);

    /// <summary>Writes the save that such a player would have.</summary>
    public void Prepare()
    {
        if (Level == 1)
        {
            return;
        }

        LevelTool.SetClearedUntil(LevelTool.AllLevels[Level - 1]);
        Platform.IsTOSAgreed = true;
        Wallet.Load([new(ItemId.Coin, Coins)]);
        PiggyBank.SavedCoinCount = PigCoins;
        if (HasWeekBehind)
        {
            Days.TookGift(DailyReward.MaxDay, daysAgo: 5);
        }

        if (IsWinter)
        {
            Seasons.SaveWinterProgress(passSteps: 3, challengeLevels: 9);
        }

        Wallet.Save();
        HeartSystem.FirstMeet = true;
        HeartSystem.CurrentCount = Lives;
        HeartPostOffice.PostCount = PostedLives;
    }

    // The Saturday after Christmas, when a weekend's offer joins the winter's events.
    static Situation AllDue(string name) => new(name, Level: 62, Coins: 150, Lives: 3, Skill: 0.7)
    {
        DaysAfterWednesday = -74,
        IsWinter = true,
        HasWeekBehind = true,
        PigCoins = 180,
        HasBadVideos = true,
        IsOnline = true,
    };
}

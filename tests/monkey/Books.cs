namespace Tests;

/// <summary>What a computer of the player should hold by the ledger's own reckoning. It is carried over each restart.</summary>
sealed class Books
{
    /// <summary>Carried over to the player's other computer.</summary>
    public AccountBooks Account { get; set; } = new();

    public int Computer { get; set; }

    public int NextLevel { get; set; }

    /// <summary>Wins beyond a gap, which a shorter save from the cloud leaves.</summary>
    public HashSet<int> ClearedAhead { get; set; } = [];

    public int Coins { get; set; }

    /// <summary>Those of them that the wallet's notes tell of.</summary>
    public int NotedCoins { get; set; }

    public int Lives { get; set; }
    public int MostLives { get; set; } = 5;
    public int PostedLives { get; set; }

    /// <summary>To teammates, without a thank-you so far.</summary>
    public int LivesOffered { get; set; }

    /// <summary>Such lives from before the player last sat at the other computer.</summary>
    public int LivesOfferedBefore { get; set; }

    public int PigCoins { get; set; }
    public int CalendarCoinsOwed { get; set; }
    public int CalendarMinutesOwed { get; set; }

    /// <summary>What a box over the calendar has shown, such as "1 fire". If the game ends on it, the next start pays.</summary>
    public string CalendarBoosterOwed { get; set; } = "";

    /// <summary>A video has brought a booster for the next play. If the game ends before that, the next start pays it.</summary>
    public bool IsBoosterKept { get; set; }

    public bool HasChristmasPass { get; set; }
    public DateTime NextLife { get; set; }
    public DateTime InfiniteSeen { get; set; }

    /// <summary>From where the clock was turned back, until it is there again.</summary>
    public DateTime ClockFell { get; set; }

    /// <summary>When they would end on that clock.</summary>
    public DateTime InfiniteUntilAtFall { get; set; }

    /// <summary>From where it last went ahead by hours, perhaps by mistake.</summary>
    public DateTime ClockLeapt { get; set; }
    public DateTime InfiniteUntil { get; set; }
    public Dictionary<DateOnly, int> CoinVideos { get; set; } = [];
    public HashSet<string> GiftsTaken { get; set; } = [];
}

namespace Tests;

/// <summary>What the account has had from its servers, on whichever of the player's computers.</summary>
sealed class AccountBooks
{
    /// <summary>Where it was last played.</summary>
    public int Computer { get; set; }

    public List<Purse> Paid { get; set; } = [];

    /// <summary>By the account that they were given to.</summary>
    public Dictionary<string, int> LivesFromTeam { get; set; } = [];

    /// <summary>By their id, the computer that had them last. Until the server hears of that, it hands them to the next one too.</summary>
    public Dictionary<string, int> StoredLives { get; set; } = [];

    public int CoinsForHelp { get; set; }
    public HashSet<string> DeliveriesPaid { get; set; } = [];

    /// <summary>What a computer has claimed without an answer. It is paid when it asks again.</summary>
    public Dictionary<int, string[]> OpenClaims { get; set; } = [];

    /// <summary>Of infinite lives, by computer.</summary>
    public Dictionary<int, int> MinutesGiven { get; set; } = [];

    public bool HasChristmasPass { get; set; }

    public FoundingBook Founding { get; set; } = new();
}

namespace Tests;

/// <summary>
/// What founding teams has cost, by the taps and the server's records. The price goes once for each tap, and comes back if no
/// team came of it. It may take a reading, a restart or another founding until that is known.
/// </summary>
sealed class FoundingBook
{
    /// <summary>As the latest button said.</summary>
    public int Price { get; set; }

    /// <summary>That button was tapped, and nothing has gone for it.</summary>
    public bool IsAsked { get; set; }

    /// <summary>The coins that have gone for a team which the game has yet to show.</summary>
    public int? Gone { get; set; }

    /// <summary>They have gone with a save that the player gave up, before the game could show the team.</summary>
    public bool IsGivenUp { get; set; }

    /// <summary>The teams that the game has shown and the player has paid for.</summary>
    public HashSet<string> Settled { get; set; } = [];

    public void Ask(int price)
    {
        Price = price;
        IsAsked = true;
    }

    /// <summary>Whether a founding accounts for that change.</summary>
    /// <param name="change">Of the player's coins.</param>
    /// <param name="coins">What the player had before it.</param>
    /// <param name="founded">The player's team that is not settled, by the server's records.</param>
    public bool Explains(int change, int coins, string? founded)
    {
        if (change > 0 && change == Gone)
        {
            Gone = null;
            return true;
        }

        if (Gone != null && IsAsked && founded != null)
        {
            // That one was paid for, though the game could not read it. Now the player founds another.
            Settled.Add(founded);
            Gone = null;
        }

        // A server that only later does what it was asked gets no more than the player has left by then.
        if (change >= 0 || -change != Math.Min(Price, coins) || Gone != null || !(IsAsked || founded != null))
        {
            return false;
        }

        IsAsked = false;
        IsGivenUp = false;
        Gone = -change;
        return true;
    }

    /// <summary>
    /// Another save has come, or the player sits at the other computer. One that was left before the team showed still holds the
    /// price, which is settled by then.
    /// </summary>
    /// <param name="price">What that save holds.</param>
    /// <param name="team">The one that the player leads, by the server's records. Who is only in a team gets the price back.</param>
    public void SeeHeld(int price, string team)
    {
        var isHeld = price > 0 && !Settled.Contains(team);
        IsGivenUp = !isHeld && (IsGivenUp || Gone != null);
        Gone = isHeld ? price : null;
    }

    /// <summary>The game shows the team. False if it was not paid for.</summary>
    public bool Settle(string team, int coins)
    {
        var isPaid = Gone != null || IsGivenUp || coins == 0;
        if (isPaid)
        {
            Settled.Add(team);
            IsAsked = false;
            IsGivenUp = false;
            Gone = null;
        }

        return isPaid;
    }
}

using StandIn;

namespace Tests;

/// <summary>A populated stand-in that lasts through an outing, and what it has granted the player by its own records.</summary>
sealed class FarSide : IDisposable
{
    // Plain, so that every start of the game shares them.
    readonly Dictionary<string, int> livesGot = [];
    readonly int[] livesGiven = [0];
    readonly int[] livesAskedForElsewhere = [0];
    readonly TimeSpan[] playersClockError = [default];
    readonly StillClock clock = new();

    public FarSide(int seed)
    {
        Server = Server.Start(new() { IsInMemory = true, IsPopulated = true, Clock = clock });
        Server.Get<ControlService>()
            .Send("From the future", "The game does not know this item yet.", "inventory", "unicorn", "1");
        Company = new(Server, seed);
        Deliveries = new(Server);
        OtherDevice = new(Server, Deliveries);
        Server.Chat().LifeGiven += (giver, asker) =>
        {
            livesGiven[0] += IsReal(giver) ? 1 : 0;
            livesGot[asker] = LivesGot(asker) + 1;
            livesAskedForElsewhere[0] += IsReal(asker) && IsAskedElsewhere(asker) ? 1 : 0;
        };
    }

    public Server Server { get; }

    /// <summary>As the player's clock shows it. The server's own is always right.</summary>
    public DateTimeOffset Now
    {
        set => clock.Now = value - playersClockError[0];
    }

    public Company Company { get; }

    public Deliveries Deliveries { get; }

    public OtherDevice OtherDevice { get; }

    public void SeeClockTurned(TimeSpan by) => playersClockError[0] += by;

    /// <summary>The player may have left accounts of their own in a team, whose requests they answer.</summary>
    public int LivesGot(string userId) => livesGot.GetValueOrDefault(userId);

    /// <summary>Of those that the player got, which were given on another device's request.</summary>
    public int LivesAskedForElsewhere => livesAskedForElsewhere[0];

    public int LivesGiven => livesGiven[0];

    public string[] TeamsFounded => Server.Change(() => Server.Roster().Teams.Values
        .Where(team => team.Members is [var founder, ..] && IsReal(founder)).Select(team => team.Id).ToArray());

    string[] Accounts => [.. Server.Get<AccountService>().All().Select(account => account.UserId)];

    /// <summary>The control centre's message of that title, if it is one.</summary>
    public ControlService.Message? MessageOf(string title) =>
        Server.Get<ControlService>().Messages.FirstOrDefault(message => message.title == Uri.EscapeDataString(title));

    /// <summary>A message and a delivery come, whatever the game is doing.</summary>
    public void Deliver(Random chance)
    {
        var control = Server.Get<ControlService>();
        var (source, item, amount) = chance.Next(4) switch
        {
            0 => ("", ItemId.FreeHeart, "2"),
            1 => ("inventory", ItemId.InfiniteMinutes, "10"),
            2 => ("shop", "gift", "2"),
            _ => ("", ItemId.Coin, "9"),
        };
        control.Send($"Message {control.Messages.Length}", "For you", source, item, amount);
        foreach (var userId in Accounts)
        {
            Server.Get<ItemService>().Give(userId, "inventory", ItemId.Coin, "Coins", chance.Next(20, 80));
        }
    }

    /// <summary>While the game is closed, another device may play on.</summary>
    public void MoveOn(Random chance)
    {
        Deliver(chance);
        if (chance.Next(3) > 0)
        {
            Array.ForEach(Accounts, userId => OtherDevice.Play(userId, chance));
        }
    }

    public void Dispose() => Server.Dispose();

    // Also what the player has asked of a team and then left.
    bool IsAskedElsewhere(string asker) => Server.Roster().Players.GetValueOrDefault(asker) is not { } player
        || Server.Chat().LogOf(player.TeamId).LastOrDefault(entry => entry.type == ChatEntry.HeartRequest && entry.userId == asker)
            is not { } request
        || request._id == Company.AskedElsewhere;

    // The roster forgets whoever leaves, made up or not.
    bool IsReal(string userId) => Accounts.Contains(userId);
}

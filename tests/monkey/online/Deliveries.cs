using StandIn;

namespace Tests;

/// <summary>What the item server has sent, delivery by delivery.</summary>
sealed class Deliveries(Server server)
{
    // Plain, so that every start of the game shares them.
    readonly Dictionary<string, int> coins = [];
    readonly Dictionary<string, string> owners = [];
    readonly HashSet<string> takenElsewhere = [];

    /// <summary>Often enough to see each before it can be claimed.</summary>
    public void Look()
    {
        foreach (var account in server.Get<AccountService>().All())
        {
            foreach (var item in server.Get<ItemService>().WaitingFor(account.UserId))
            {
                coins[item._id] = item.itemCount;
                owners[item._id] = account.UserId;
            }
        }
    }

    /// <summary>A third device claims all that waits.</summary>
    public ItemService.Item[] TakeAll(string userId)
    {
        Look();
        var items = server.Get<ItemService>().TakeAll(userId);
        takenElsewhere.UnionWith(items.Select(item => item._id));
        return items;
    }

    public int CoinsIn(string delivery) => coins.GetValueOrDefault(delivery);

    /// <summary>What the player's own computers have claimed from all accounts.</summary>
    public IEnumerable<string> Claimed => owners.Values.Distinct().SelectMany(ClaimedFrom);

    /// <summary>What they have claimed from that one.</summary>
    public string[] ClaimedFrom(string userId)
    {
        var waiting = server.Get<ItemService>().WaitingFor(userId).Select(item => item._id);
        return [.. owners.Where(sent => sent.Value == userId).Select(sent => sent.Key).Except(waiting).Except(takenElsewhere)];
    }
}

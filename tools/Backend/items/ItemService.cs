/*
 * Holds, for each account, the items granted but not yet claimed, and answers the game's requests
 * to list and claim them. Give adds an item under a fresh id, and a claim names such ids to take
 * items out. Both work on one dictionary that came from the state file and is changed in place, so
 * a save finds the current lists.
 */
namespace StandIn;

/// <summary>Items that wait for an account until it claims them.</summary>
public sealed class ItemService(Server server) : Service(server, "/items")
{
    readonly Dictionary<string, List<Item>> waiting = server.State.Keep<Dictionary<string, List<Item>>>("items");

    public override void Map(Routes routes)
    {
        routes.PostForPlayer("/LoadItems", call => new { result = Outcome.SuccessWord, items = ItemsOf(call.UserId) });
        routes.PostForPlayer("/ReceiveItems", call => Claim(call.UserId, [call.Json<OneClaim>().itemId]));
        routes.PostForPlayer("/ReceiveMultipleItems", call => Claim(call.UserId, call.Json<ManyClaims>().itemIds));
    }

    public override void Configure(GameConfiguration game) =>
        game.Sections["yorvick"] = new { url = Url, timeOutSec = game.TimeOutSec };

    public override void OnAccountCreated(string userId)
    {
        if (Server.Options.IsPopulated)
        {
            Give(userId, "inventory", "quibcoin", "Welcome coins", 100);
        }
    }

    public override void OnAccountDeleted(string userId) => waiting.Remove(userId);

    public void Give(string userId, string type, string itemId, string name, int count) =>
        Server.Change(() => ItemsOf(userId).Add(new Item(Tokens.New(), type, itemId, name, count)));

    public Item[] WaitingFor(string userId) => Server.Change(() => ItemsOf(userId).ToArray());

    /// <summary>Claims all that waits, as another device would.</summary>
    public Item[] TakeAll(string userId) => Server.Change(() =>
    {
        // A copy of the list, so removing the account's entry next does not empty the result.
        var items = WaitingFor(userId);
        waiting.Remove(userId);
        return items;
    });

    Outcome Claim(string userId, string[] ids)
    {
        var items = ItemsOf(userId);
        // All or nothing: unless there are as many matches as ids, no item is taken. An id sent
        // twice fails, since one match is not two; an empty list succeeds and removes nothing.
        if (items.Count(item => ids.Contains(item._id)) != ids.Length)
        {
            return Outcome.Failure("No such item");
        }

        items.RemoveAll(item => ids.Contains(item._id));
        return Outcome.Success;
    }

    /// <summary>
    /// Stores a new list before returning it, so that what Give adds to it is kept.
    /// </summary>
    List<Item> ItemsOf(string userId) => waiting.TryGetValue(userId, out var items) ? items : waiting[userId] = [];

    public sealed record Item(string _id, string type, string itemId, string itemName, int itemCount);

    sealed record OneClaim(string itemId);

    sealed record ManyClaims(string[] itemIds);
}

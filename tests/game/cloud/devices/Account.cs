using System.Collections.Immutable;

namespace Tests.SharedAccount;

/// <summary>An account as the servers keep it: one save, the device that may write, and the gifts that wait.</summary>
sealed class Account
{
    /// <param name="Origin">Goes along with what a device sends, and is another after each answer.</param>
    /// <param name="Stamp">The server's own, new with each write.</param>
    public sealed record Content(Save Save, object Origin, object Stamp, Device? Writer);

    public Content Held { get; private set; } = new(Save.First, new(), new(), null);

    public Device? Owner { get; set; }

    public ImmutableList<int> Gifts { get; set; } = [];

    /// <summary>Those that are gone from there, and who has got them.</summary>
    public Dictionary<int, Device> Takers { get; } = [];

    /// <returns>The stamp.</returns>
    public object Write(Device device, Save save, object origin)
    {
        var lost = Held.Save.Paid.Except(save.Deeds);
        Truth.Demand(!lost.Any(), $"{device} takes from the account what was paid: {string.Join(", ", lost)}");
        Owner = device;
        Held = new(save, origin, new(), device);
        return Held.Stamp;
    }

    /// <summary>All or nothing.</summary>
    public bool GiveUp(ImmutableList<int> gifts, Device taker)
    {
        var isThere = gifts.All(Gifts.Contains);
        if (isThere)
        {
            Gifts = Gifts.RemoveRange(gifts);
            gifts.ForEach(gift => Takers.Add(gift, taker));
        }

        return isThere;
    }
}

/// <summary>The player's name, which leads to one account at a time.</summary>
sealed class Name
{
    public Account Account { get; set; } = new();

    /// <summary>What went with a save, by the player's choice on whichever device or for one that was worth as much.</summary>
    public ImmutableHashSet<Deed> GivenUp { get; set; } = [];
}

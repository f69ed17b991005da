using System.Collections.Immutable;

namespace Tests.SharedAccount;

/// <summary>The player's account as the servers keep it: one save, the device that may write, and the gifts that wait.</summary>
sealed class Account
{
    int stamps;
    int texts;

    /// <param name="Text">Tells what each request has brought from all that others did.</param>
    /// <param name="Stamp">The server's own, new with each write.</param>
    public sealed record Content(Save Save, int Text, int Stamp, Device? Writer);

    public Content Held { get; private set; } = new(Save.First, 0, 0, null);

    public Device? Owner { get; set; }

    public ImmutableList<int> Gifts { get; set; } = [];

    public int NextText() => ++texts;

    /// <returns>The stamp.</returns>
    public int Write(Device device, Save save, int text)
    {
        var lost = Held.Save.Paid.Except(save.Deeds);
        Truth.Demand(!lost.Any(), $"{device} takes from the account what was paid: {string.Join(", ", lost)}");
        Owner = device;
        Held = new(save, text, ++stamps, device);
        return stamps;
    }

    /// <summary>All or nothing.</summary>
    public bool GiveUp(ImmutableList<int> gifts)
    {
        var isThere = gifts.All(Gifts.Contains);
        Gifts = isThere ? Gifts.RemoveRange(gifts) : Gifts;
        return isThere;
    }
}

using System.Text.Json;

namespace QorvPlatform.Yorvick;

/// <summary>
/// The deliveries whose claim was sent and not answered. The server may have given them up all the same;
/// its next list tells, since what is gone from there was claimed.
/// </summary>
static class OpenClaim
{
    /// <summary>
    /// More than another device can claim before this one asks again. All that has piled up over a long absence is claimed at once.
    /// </summary>
    const int MostMarks = 100;

    static readonly string markPrefix = AccountMark.IdOf("claimed ");
    static readonly OpenMatters claims = new("YORVICK_OPEN_CLAIM_");

    public static bool Exists => claims.IsAny;

    public static string[] Deliveries => [.. Read().Select(item => item?._id).OfType<string>()];

    /// <returns>Whether the note is on the disk: only then may the claim be sent.</returns>
    public static async Task<bool> Begin(ItemInfo[] items)
    {
        claims.Add(SimpleJsonConverter.Serialize(items));
        var isNoted = await Preferences.SaveAsync();
        if (!isNoted)
        {
            End([]);
        }

        return isNoted;
    }

    /// <summary>Grants and forgets in one frame, and so in one write.</summary>
    public static void End(IEnumerable<ItemInfo?> granted)
    {
        claims.Clear();
        foreach (var item in granted.OfType<ItemInfo>())
        {
            EngineLog.Guard(item.Gain);
            Mark(item);
        }
    }

    /// <summary>
    /// For whoever has brought two saves together. What another device has claimed comes in the account's; these are still owed to
    /// this one.
    /// </summary>
    public static void KeepOnly(IReadOnlyList<string> deliveries)
    {
        ItemInfo?[] owed = [.. Read().Where(item => deliveries.Contains(item?._id))];
        claims.Clear();
        if (owed.Length > 0)
        {
            claims.Add(SimpleJsonConverter.Serialize(owed));
        }
    }

    /// <summary>What is gone from the list was claimed, by this device unless the save says that it has come with another's.</summary>
    public static void Settle(ItemInfo?[] stillWaiting)
    {
        if (Exists)
        {
            var gone = Read().Where(item => !stillWaiting.Any(waiting => waiting?._id == item?._id));
            End([.. gone.Where(item => Wallet.GetItemCount(markPrefix + item?._id) == 0)]);
        }
    }

    // Tells a device that had no answer to its own claim whose the item became. The marks are numbered, and the oldest goes.
    static void Mark(ItemInfo item)
    {
        Holding[] marks = [.. Wallet.GetHoldings().Where(held => held.id.StartsWith(markPrefix)).OrderBy(held => held.count)];
        Wallet.Note(markPrefix + item._id, marks.Select(held => held.count).LastOrDefault() + 1);
        foreach (var old in marks.SkipLast(MostMarks - 1))
        {
            Wallet.Note(old.id, 0);
        }
    }

    static ItemInfo?[] Read()
    {
        try
        {
            return [.. claims.All.SelectMany(claim => SimpleJsonConverter.Deserialize<ItemInfo?[]>(claim) ?? [])];
        }
        catch (JsonException)
        {
            return [];
        }
    }
}

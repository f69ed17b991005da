using System.Text.Json;

namespace QorvPlatform.Yorvick;

/// <summary>
/// The deliveries whose claim was sent and not answered. The server may have given them up all the same;
/// its next list tells, since what is gone from there was claimed.
/// </summary>
static class OpenClaim
{
    static readonly OpenMatters claims = new("YORVICK_OPEN_CLAIM_");

    public static bool Exists => claims.IsAny;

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
        foreach (var item in granted)
        {
            EngineLog.Guard(item == null ? null : item.Gain);
        }
    }

    /// <summary>
    /// For whoever takes the account's save over the device's, which goes with all that it was owed. Another device that has
    /// claimed the items brings them in that very save.
    /// </summary>
    public static void Forget() => claims.Clear();

    public static void Settle(ItemInfo?[] stillWaiting)
    {
        if (Exists)
        {
            End([.. Read().Where(item => !stillWaiting.Any(waiting => waiting?._id == item?._id))]);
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

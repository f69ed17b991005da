using System.Text.Json;

namespace QorvPlatform.Yorvick;

/// <summary>
/// The deliveries whose claim was sent and not answered. The server may have given them up all the same;
/// its next list tells, since what is gone from there was claimed.
/// </summary>
static class OpenClaim
{
    const string Key = "YORVICK_OPEN_CLAIM";

    /// <returns>Whether the note is on the disk: only then may the claim be sent.</returns>
    public static async Task<bool> Begin(ItemInfo[] items)
    {
        PreferenceUtil.SetObject(Key, new Note(AurikHelper.UserId, items));
        var isNoted = await Preferences.SaveAsync();
        if (!isNoted)
        {
            End([]);
        }

        return isNoted;
    }

    /// <summary>Grants and forgets in one frame, and so in one write.</summary>
    public static void End(IEnumerable<ItemInfo> granted)
    {
        Preferences.DeleteKey(Key);
        Preferences.Save();
        foreach (var item in granted)
        {
            item.Gain();
        }
    }

    public static void Settle(ItemInfo?[] stillWaiting)
    {
        if (Preferences.HasKey(Key))
        {
            End(Read().Where(item => !stillWaiting.Any(waiting => waiting?._id == item._id)));
        }
    }

    // Another account's list says nothing about the claim.
    static ItemInfo[] Read()
    {
        try
        {
            var note = PreferenceUtil.GetObject<Note>(Key);
            return note?.userId == AurikHelper.UserId ? note?.items ?? [] : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    sealed record Note(string? userId, ItemInfo[]? items);
}

namespace QuibBloom;

/// <summary>
/// A booster that a video has brought for the play that follows. It is kept until that play begins. If the game is closed
/// before, the next start puts it into the wallet.
/// </summary>
static class PlayGift
{
    const string Key = "BoosterForNextPlay";

    static bool hasKeptInThisRun;

    /// <summary>Null when none is waiting.</summary>
    public static string? ItemId => Preferences.GetString(Key, "") is { Length: > 0 } itemId ? itemId : null;

    public static void Keep(string itemId)
    {
        // The play that was to have the last one may never have begun.
        PayPending();
        hasKeptInThisRun = true;
        PreferenceUtil.SetAndSave(Key, itemId);
    }

    /// <summary>The play has begun, and has it.</summary>
    public static void HandOver()
    {
        Preferences.DeleteKey(Key);
        Preferences.Save();
    }

    /// <summary>What an earlier run has kept: its play never began.</summary>
    public static void PayLeftOver()
    {
        if (!hasKeptInThisRun)
        {
            PayPending();
        }
    }

    static void PayPending()
    {
        if (ItemId is { } itemId)
        {
            Preferences.DeleteKey(Key);
            Payout.Pay(itemId, 1);
            BrimwellLogger.InventoryLog(BrimwellStatus.EARN_AD, "unplayed", itemId, 1);
        }
    }
}

namespace QuibBloom;

/// <summary>Not available yet: the log of what enters and leaves the wallet. Nothing is sent.</summary>
public static class BrimwellLogger
{
    public static void InventoryLog(BrimwellStatus status, string where, string itemId, int count)
    {
    }

    public static void ExchangeLog(string where, string useItemId, int useCount, string earnItemId, int earnCount)
    {
    }

    public static void SendIapLog(string where, string shopItemId)
    {
    }
}

/// <summary>The kind of a movement in the economy log.</summary>
public enum BrimwellStatus
{
    USE = 1,
    EARN,
    EARN_AD,
    EARN_IAP,
    BUY,
}

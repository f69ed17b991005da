namespace QuibBloom;

/// <summary>Not available yet: the milestone events. None is registered and nothing is counted.</summary>
public static class ActionEventManager
{
    public static string? CoinInventoryId { get; private set; }

    public static void SetCoinInventoryId(string id) => CoinInventoryId = id;

    public static ActionEventBase? GetActionEvent(string key) => null;

    public static void AddValue(string key, int value)
    {
    }
}

/// <summary>Not available yet: a lifetime counter that reports each threshold it passes.</summary>
public abstract class ActionEventBase;

/// <summary>Not available yet: a milestone that sums money, such as coins gained, coins spent or purchases.</summary>
public abstract class PriceEventBase : ActionEventBase
{
    public abstract void AddPrice(decimal price);
}

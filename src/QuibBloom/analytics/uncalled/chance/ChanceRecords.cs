namespace QuibBloom;

/// <summary>What the player made of an offer; <see cref="CHANCE"/> while they have taken nothing.</summary>
public enum Classification
{
    REWARD,
    INTERSTITIAL,
    IAP,
    CHANCE,
    USECOIN,
}

/// <summary>How an offer came to be shown.</summary>
public enum How
{
    NONE,
    START_EXPOSURE,
    EVENT_EXPOSURE,
    LACK_OF_COIN,
    ICON_TOUCH,
}

public enum ChanceTimeStamp
{
    OPEN,
    START,
    END,
    DONE,
}

/// <summary>These names as the log writes them.</summary>
public static class ExtString
{
    public static string ToLowerString(this Classification value) => value.ToString().ToLowerInvariant();

    public static string ToLowerString(this How value) => value.ToString().ToLowerInvariant();
}

/// <summary>A message from the logger to one of its makers.</summary>
public interface IChanceInformative
{
    ChanceTimeStamp Time { get; }

    Classification Classification { get; }
}

public sealed record OpenIn(Classification Classification, How How, string Where) : IChanceInformative
{
    public ChanceTimeStamp Time => ChanceTimeStamp.OPEN;
}

public sealed record StartIn(Classification Classification, string DetailLocation) : IChanceInformative
{
    public ChanceTimeStamp Time => ChanceTimeStamp.START;

    public string Where => "";
}

public sealed record EndOut(Classification Classification, string UserCondition) : IChanceInformative
{
    public ChanceTimeStamp Time => ChanceTimeStamp.END;
}

/// <summary>How a purchase ended: without a reason, well.</summary>
public sealed record PurchaseOutput(Enum? FailureReason = null);

/// <summary>The content of a "Chanceinfo" event.</summary>
public sealed class ChanceInfo
{
    public string classification = "";
    public string status = "";
    public string how = "";
    public string where = "";
    public string detailLocation = "";

    /// <summary>Seconds of looking at the offer.</summary>
    public string chanceTime = "";
    public string userCondition = "";

    /// <summary>Seconds from taking the offer to its outcome.</summary>
    public string holdingTime = "";
}

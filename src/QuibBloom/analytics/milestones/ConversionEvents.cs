/*
 * Pairs each first-day milestone with the one it watches: a class gives the key it reports under
 * and the key of its source, and ActionEventCV30Base does the subscribing and comparing. The
 * boundary is in the unit of the source's value, so that unit matters when one is configured.
 */
using static QorvPlatform.AnalyticsBase.Constants;

namespace QorvPlatform.AnalyticsBase;

public sealed class ClearLevelCV30Event : ActionEventCV30Base
{
    public override string Key => AEO_CV30_Events.CLEAR_LEVEL;
    public override string RelatedEventKey => AEO_Events.CLEAR_LEVEL;
}

public sealed class ContinueCV30Event : ActionEventCV30Base
{
    public override string Key => AEO_CV30_Events.CONTINUE;
    public override string RelatedEventKey => AEO_Events.CONTINUE;
}

/// <summary>
/// The source counts in hundredths, so its threshold of 500 stands for a sum of 5.00, and a
/// configured boundary must be given in hundredths too.
/// </summary>
public sealed class GainCoinPriceCV30Event : ActionEventCV30Base
{
    public override string Key => AEO_CV30_Events.GAIN_COIN_PRICE;
    public override string RelatedEventKey => AEO_Events.GAIN_COIN_PRICE;
}

public sealed class InterstitialCV30Event : ActionEventCV30Base
{
    public override string Key => AEO_CV30_Events.INTERSTITIAL;
    public override string RelatedEventKey => AEO_Events.INTERSTITIAL;
}

/// <summary>
/// The source's value is in minutes but is set in whole tens, so a boundary of 15 is met after 20
/// minutes of play.
/// </summary>
public sealed class PlayTimeCV30Event : ActionEventCV30Base
{
    public override string Key => AEO_CV30_Events.PLAY_TIME;
    public override string RelatedEventKey => AEO_Events.PLAY_TIME;
}

public sealed class PurchaseCV30Event : ActionEventCV30Base
{
    public override string Key => AEO_CV30_Events.PURCHASE;
    public override string RelatedEventKey => AEO_Events.PURCHASE;
}

public sealed class SessionCV30Event : ActionEventCV30Base
{
    public override string Key => AEO_CV30_Events.SESSION;
    public override string RelatedEventKey => AEO_Events.SESSION;
}

public sealed class UseCoinPriceCV30Event : ActionEventCV30Base
{
    public override string Key => AEO_CV30_Events.USE_COIN_PRICE;
    public override string RelatedEventKey => AEO_Events.USE_COIN_PRICE;
}

public sealed class VideoCV30Event : ActionEventCV30Base
{
    public override string Key => AEO_CV30_Events.VIDEO;
    public override string RelatedEventKey => AEO_Events.VIDEO;
}

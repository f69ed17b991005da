/*
 * Adds amounts of money to a total in the preferences, and sets that total, in hundredths, as the
 * milestone's value. The derived classes supply key and threshold; those for coins also check each
 * price before the shared AddPrice does the sum.
 */
using static QorvPlatform.AnalyticsBase.Constants;

namespace QorvPlatform.AnalyticsBase;

/// <summary>A milestone that sums money. Its value and its one threshold are in hundredths.</summary>
public abstract class PriceEventBase(string key, int threshold) : LifetimeEventBase(key, [threshold])
{
    public override bool UseFitToAllowedPostfix => true;

    public float TotalPrice
    {
        get => Preferences.GetFloat($"{Key}_TotalPrice");
        private set => PreferenceUtil.SetAndSave($"{Key}_TotalPrice", value);
    }

    public virtual void AddPrice(float price)
    {
        TotalPrice += price;
        // The cast cuts off fractions of a hundredth, but TotalPrice keeps them for the next call:
        // three prices of 0.004 give the values 0, 0 and 1.
        SetValue((int)(TotalPrice * 100));
    }
}

/// <summary>Sums what coins are worth.</summary>
public abstract class CoinPriceEventBase(string key, int threshold) : PriceEventBase(key, threshold)
{
    public override void AddPrice(float price)
    {
        Debugger.Assert(price > 0, "must price > 0f, check coin's unit price");
        base.AddPrice(price);
    }
}

public sealed class GainCoinPriceEvent() : CoinPriceEventBase(AEO_Events.GAIN_COIN_PRICE, 500);

public sealed class UseCoinPriceEvent() : CoinPriceEventBase(AEO_Events.USE_COIN_PRICE, 250);

public sealed class PurchaseEvent() : PriceEventBase(AEO_Events.PURCHASE, 99);

/*
 * Shows the wallet's coins, read only when Refresh is called; the chained constructors let the
 * base pill and the field share one counter.
 */
namespace QuibBloom;

/// <summary>The map's coin counter.</summary>
public sealed class CoinInfo : CounterPill
{
    readonly NumberCounter coinCount;

    public CoinInfo() : this(new NumberCounter(Lettering.Counter))
    {
    }

    CoinInfo(NumberCounter coinCount) : base(coinCount)
    {
        this.coinCount = coinCount;
        Children.Add(new Sprite("daily_coin") { X = IconX, Width = IconSize });
    }

    public void Refresh() => coinCount.ShowFromCurrent(Wallet.GetItemCount(ItemId.Coin));
}

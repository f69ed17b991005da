using static System.FormattableString;

namespace QuibBloom;

/// <summary>The map's coin counter.</summary>
public sealed class CoinInfo : CounterPill
{
    readonly Label coinCount;

    public CoinInfo() : this(new Label("", Lettering.Counter))
    {
    }

    CoinInfo(Label coinCount) : base(coinCount)
    {
        this.coinCount = coinCount;
        Children.Add(new Sprite("daily_coin") { X = IconX, Width = IconSize });
    }

    public void Refresh() => coinCount.Text = Invariant($"{Wallet.GetItemCount(ItemId.Coin)}");
}

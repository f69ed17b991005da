namespace QuibBloom;

/// <summary>The coin counter of a popup that sells, in the corner where the map has its own.</summary>
public sealed class CoinPurse : Anchor
{
    public const float CountSeconds = 0.3f;

    const int ShowerCoins = 3;

    readonly TopCounter pill = new() { Position = TopUI.ItemSpot };
    int coinsShown;

    public CoinPurse() : base(0, 1)
    {
        Offset = new(0, -SafeArea.NotchHeightInUnit());
        Children.Add(pill);
        Components.Add(new Ticker(Follow));
    }

    /// <inheritdoc cref="CounterPill.OnPlus"/>
    public Action? OnPlus
    {
        get => pill.OnPlus;
        set => pill.OnPlus = value;
    }

    public void Refresh(float seconds = 0)
    {
        coinsShown = Wallet.GetItemCount(ItemId.Coin);
        pill.counter.ShowFromCurrent(coinsShown, seconds);
    }

    /// <summary>Flies coins that are already in the wallet home and counts them in. The callback always runs, once.</summary>
    public void Collect(SceneObject from, Action onLanded)
    {
        if (!CoinAnimation.Show(from, pill.IconSpriteTfm, ShowerCoins, Land, streams: true))
        {
            Land();
        }

        void Land()
        {
            pill.Shine();
            Refresh(CountSeconds);
            onLanded();
        }
    }

    // Coins also come from elsewhere, as when the team's chat answers late. Bought ones fly first, with the screen locked.
    void Follow()
    {
        if (!ScreenLock.IsLock && coinsShown != Wallet.GetItemCount(ItemId.Coin))
        {
            Refresh(CountSeconds);
        }
    }
}

namespace QuibBloom;

/// <summary>A top bar with the lives and the counter of one item. Call <see cref="Init"/> first.</summary>
public sealed class TopUI : Anchor
{
    /// <summary>The places of the two counters that every top bar shares, from the middle of the top edge.</summary>
    public static readonly Vector2 ItemSpot = new(-3.42f, -0.85f), HeartSpot = new(0.5f, -0.85f);

    readonly HeartInfo heartInfo = new() { Position = HeartSpot };
    readonly TopCounter itemInfo = new() { Position = ItemSpot };
    string itemId = ItemId.Coin;

    public TopUI() : base(0, 1) => Children.Add([itemInfo, heartInfo]);

    public void Init(Param? param)
    {
        if (param == null)
        {
            Debugger.Assert(false, "A top bar needs its parameter.");
            return;
        }

        heartInfo.Active = !param.disableHeart;
        itemInfo.Active = !param.disableItem;
        if (heartInfo.Active)
        {
            heartInfo.Refresh();
        }

        if (itemInfo.Active)
        {
            itemId = param.itemId;
            itemInfo.Init(itemId, param.itemSpriteName);
        }
    }

    public void ShowCoinAnimation(SceneObject from, int animCount, Action? onEnd)
    {
        if (!CoinAnimation.Show(from, itemInfo.IconSpriteTfm, animCount, onEnd))
        {
            onEnd?.Invoke();
        }
    }

    public void ShowItemAnimation(SceneObject from, Action? onEnd)
    {
        if (!ItemGainAnimation.Show(itemId, from, itemInfo.IconSpriteTfm, onEnd, startScale: 1, endScale: 0.5f, Ease.InOutSine))
        {
            onEnd?.Invoke();
        }
    }

    /// <summary>Lives have no flight here: nothing happens, and <paramref name="onEnd"/> is not called.</summary>
    public void ShowHeartAnimation(SceneObject from, Action? onEnd)
    {
    }

    public sealed class Param
    {
        public bool disableHeart;
        public bool disableItem;
        public string itemId = ItemId.Coin;
        public string itemSpriteName = "daily_coin";
    }
}

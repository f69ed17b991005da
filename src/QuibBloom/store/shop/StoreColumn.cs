namespace QuibBloom;

/// <summary>The store's scrolling list: which entries show, in what order, and where.</summary>
public sealed class StoreColumn : ScrollView
{
    // The first entry must clear the awning, and the last the button on the lower frame.
    const float HeadRoom = 0.75f;
    const float FootRoom = 0.65f;

    const float MoveSeconds = 0.26f;
    const float Stagger = 0.04f;
    const float ArrivalZoom = 0.86f;
    const float ThumbWidth = 0.1f;

    readonly Mask thumb = new(default) { CornerRadius = ThumbWidth / 2, Alpha = 0.35f };
    List<IStoreItem> storeWidgets = [];

    public StoreColumn(float width) : base(new(width, 1))
    {
        Add(thumb).Add(new Box(new(ThumbWidth, View.MaxHeight), Skin.Normal.Ink));
        Components.Add(new Ticker(PlaceThumb));
    }

    /// <summary>
    /// Whether the visit shows a payer's selection, the dearest on top. It is settled as the visit begins, or the first
    /// purchase would turn the list over under the pointer.
    /// </summary>
    public static bool IsForPayer { get; private set; }

    public bool IsFilled => storeWidgets.Count > 0;

    public void Fill(IStoreItemCallbackReceiver receiver)
    {
        if (SeasonPass.IsChristmas)
        {
            Stock(new ChristmasPassWidget(), SeasonPass.Christmas!.shopItemId);
        }

        foreach (var row in StoreItemInfos.Instance.list.Where(row => row.isOnStore))
        {
            Stock(row.isSpecialBundle ? new SpecialBundleWidget() : new BundleWidget(), row.shopItemId);
        }

        foreach (var row in StoreItemInfos.Instance.coinList)
        {
            Stock(new CoinItemWidget(), row.shopItemId);
        }

        Stock(new AdfreeWidget(), ItemId.AdFree);
        Bind(new MetaRewardWidget(), null);

        void Stock(IStoreItem widget, string shopItemId)
        {
            var item = BrimwellContext.Instance.GetShopItemByID(shopItemId);
            Debugger.Assert(item != null, $"The store leaves out '{shopItemId}', which is not in the catalogue.");
            if (item != null)
            {
                Bind(widget, item);
            }
        }

        void Bind(IStoreItem widget, ShopItem? item)
        {
            widget.Init(item, receiver);
            storeWidgets.Add(widget);
            Content.Add(widget.GetSceneObject());
        }
    }

    /// <summary>Begins a visit: takes every entry off, so that all arrive anew with the next arranging.</summary>
    public void Rewind()
    {
        IsForPayer = Brimwell.IsRich;
        storeWidgets.ForEach(widget => widget.GetSceneObject().Active = false);
        Offset = 0;
    }

    public void GlideTo(IStoreItem entry) => GlideTo(-entry.GetSceneObject().Y - entry.GetHeight() / 2 - HeadRoom);

    /// <returns>The first entry that did not show before.</returns>
    public IStoreItem? SortAndAlignWidgets(bool isMoreOffer)
    {
        var priceOrder = IsForPayer ? -1 : 1;
        storeWidgets =
        [
            .. storeWidgets
                .OrderByDescending(widget => widget.GetPriority(isMoreOffer))
                .ThenBy(widget => priceOrder * (widget.GetItem()?.PriceValue ?? 0)),
        ];

        var shown = storeWidgets.FindAll(widget => widget.IsEnabled(isMoreOffer));
        if (!isMoreOffer)
        {
            // The short list keeps its length: each special bundle takes the place of the lowest regular one.
            var displaced = shown.OfType<BundleWidget>().TakeLast(shown.OfType<SpecialBundleWidget>().Count()).ToList();
            shown.RemoveAll(displaced.Contains);
        }

        foreach (var widget in storeWidgets.Except(shown))
        {
            widget.GetSceneObject().Active = false;
        }

        var arrived = shown.Find(widget => !widget.GetSceneObject().Active);
        var depth = HeadRoom;
        foreach (var (index, widget) in shown.Index())
        {
            Place(widget.GetSceneObject(), -depth - widget.GetHeight() / 2, index * Stagger);
            depth += widget.GetHeight();
        }

        ContentLength = depth + FootRoom;
        return arrived;
    }

    static void Place(SceneObject entry, float y, float delay)
    {
        entry.KillTweens();
        if (entry.Active)
        {
            entry.MoveTo(new(0, y), MoveSeconds);
            delay = 0;
        }
        else
        {
            entry.Active = true;
            entry.Y = y;
            entry.Zoom = ArrivalZoom;
            entry.Alpha = 0;
        }

        entry.ScaleTo(1, MoveSeconds).Ease(Ease.OutBack).Delay(delay);
        entry.FadeTo(1, MoveSeconds / 2).Delay(delay);
    }

    void PlaceThumb()
    {
        thumb.Active = MaxOffset > 0;
        if (thumb.Active)
        {
            var track = Size.Y - HeadRoom - FootRoom;
            thumb.Size = new(ThumbWidth, track * Size.Y / ContentLength);
            thumb.Position = new(
                Size.X / 2 - ThumbWidth * 1.3f, (track - thumb.Size.Y) * (0.5f - Math.Clamp(Offset / MaxOffset, 0, 1)));
        }
    }
}

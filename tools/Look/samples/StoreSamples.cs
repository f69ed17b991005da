using Tests;

namespace Look;

static class StoreSamples
{
    [Sample("Store")]
    static void Store(HeadlessHost host) => Open(host, StorePopupHandler.Name);

    [Sample("StoreOffers")]
    static void Offers(HeadlessHost host)
    {
        GoToSaturday(host);
        BeginnerBundle.Instance.HadSeenPopup = WeekendBundle.Instance.HadSeenPopup = true;
        Store(host);
    }

    [Sample("StoreMore")]
    static void More(HeadlessHost host) => ShowAll(host, offset: 12);

    [Sample("StoreEnd")]
    static void End(HeadlessHost host)
    {
        MetaReward.Instance.HadSeenPopup = true;
        ShowAll(host, float.MaxValue);
    }

    [Sample("StoreBought")]
    static void Bought(HeadlessHost host)
    {
        Store(host);
        host.Click("Buy bundle2");
        host.Click("Buy");
        host.Run(0.5);
    }

    [Sample("StorePass")]
    static void Pass(HeadlessHost host)
    {
        World.Add(new Sprite("bg-forest-0-sky"));
        var item = BrimwellContext.Instance.GetShopItemByID(SeasonPass.Christmas.shopItemId);
        World.Add(new ChristmasPassWidget()).Init(item, new StorePopupHandler());
        host.Step();
    }

    [Sample("BundleBeginners")]
    static void Beginners(HeadlessHost host) => Offer(host, BeginnerBundle.Id);

    [Sample("BundleSpecial")]
    static void Special(HeadlessHost host) => Offer(host, SpecialBundle.Id);

    [Sample("BundleHardLevel")]
    static void Hard(HeadlessHost host) => Offer(host, "hardlevel");

    [Sample("BundleDontGiveUp")]
    static void DontGiveUp(HeadlessHost host) => Offer(host, "dontgiveup1");

    [Sample("BundleWeekend")]
    static void Weekend(HeadlessHost host)
    {
        GoToSaturday(host);
        Open(host, WeekendBundlePopupHandler.Name);
    }

    [Sample("ItemStoreBooster")]
    static void Booster(HeadlessHost host) => Item(host, ItemId.Firecracker);

    [Sample("ItemStoreGuide")]
    static void Guide(HeadlessHost host) => Item(host, ItemId.SuperGuide);

    [Sample("ItemStoreMoves")]
    static void Moves(HeadlessHost host) => Item(host, ItemStoreInfoList.More5Bubbles);

    [Sample("ItemStoreVideo")]
    static void Video(HeadlessHost host) => Item(host, ItemStoreInfoList.More3Bubbles);

    static void GoToSaturday(HeadlessHost host) => host.Clock.Advance(TimeSpan.FromDays(3));

    static void Offer(HeadlessHost host, string id) => Open(host, BundlePopupHandler.Name, BundlePopupInfoList.Instance[id]);

    static void Item(HeadlessHost host, string id) => Open(host, ItemStorePopupHandler.Name, ItemStoreInfoList.Instance[id]);

    static void ShowAll(HeadlessHost host, float offset)
    {
        Store(host);
        host.Click("More offers");
        World.Find<StoreColumn>()!.Offset = offset;
        host.Run(1);
    }

    static void Open(HeadlessHost host, string popup, object? param = null)
    {
        host.StartAt(nextLevel: 83);
        Scene.ShowPopup(popup, param);
        host.Run(1);
    }
}

/*
 * Shows the store, its bundles and the single item offers. Nearly all samples end in Open, which
 * starts the game at level 83, opens a popup and runs one second. Flags and clock are therefore
 * set before it, while clicks and scrolling follow it.
 */
using Tests;

namespace Look;

static class StoreSamples
{
    [Sample("StorePopup")]
    static void Store(HeadlessHost host) => Open(host, StorePopupHandler.Name);

    [Sample("StorePopup.Offers")]
    static void Offers(HeadlessHost host)
    {
        GoToSaturday(host);
        // Both offers are marked as seen before the store opens.
        BeginnerBundle.Instance.HadSeenPopup = WeekendBundle.Instance.HadSeenPopup = true;
        Store(host);
    }

    [Sample("StorePopup.More")]
    static void More(HeadlessHost host) => ShowAll(host, offset: 12);

    // For strips of frames: this begins as the button is pressed.
    [Sample("StorePopup.Gliding")]
    static void Gliding(HeadlessHost host)
    {
        // Ends right after the click with no further run, so the glide is still ahead.
        Offers(host);
        host.Click("More offers");
    }

    [Sample("StorePopup.End")]
    static void End(HeadlessHost host)
    {
        MetaReward.Instance.HadSeenPopup = true;
        // Larger than any real offset, so the column's own limit decides where the end is.
        ShowAll(host, float.MaxValue);
    }

    [Sample("StorePopup.Bought")]
    static void Bought(HeadlessHost host)
    {
        Store(host);
        // The first click picks the bundle, the second confirms it in what opens.
        host.Click("Buy bundle2");
        host.Click("Buy");
        host.Run(0.5);
    }

    [Sample("StorePopup.Pass")]
    static void Pass(HeadlessHost host)
    {
        World.Add(new Sprite("bg-forest-0-sky"));
        var item = BrimwellContext.Instance.GetShopItemByID("holidaypass");
        // The widget is placed straight into the world without starting the game or opening the
        // store, so it gets a handler made just for Init.
        World.Add(new ChristmasPassWidget()).Init(item, new StorePopupHandler());
        host.Step();
    }

    [Sample("BundlePopup")]
    static void Beginners(HeadlessHost host) => Offer(host, BeginnerBundle.Id);

    [Sample("BundlePopup.Special")]
    static void Special(HeadlessHost host) => Offer(host, SpecialBundle.Id);

    [Sample("BundlePopup.HardLevel")]
    static void Hard(HeadlessHost host) => Offer(host, "hardlevel");

    [Sample("BundlePopup.DontGiveUp")]
    static void DontGiveUp(HeadlessHost host) => Offer(host, "dontgiveup1");

    [Sample("WeekendBundlePopup")]
    static void Weekend(HeadlessHost host)
    {
        GoToSaturday(host);
        Open(host, WeekendBundlePopupHandler.Name);
    }

    [Sample("ItemStorePopup")]
    static void Booster(HeadlessHost host) => Item(host, ItemId.Firecracker);

    [Sample("ItemStorePopup.Guide")]
    static void Guide(HeadlessHost host) => Item(host, ItemId.SuperGuide);

    [Sample("ItemStorePopup.Moves")]
    static void Moves(HeadlessHost host) => Item(host, ItemStoreInfoList.More5Bubbles);

    [Sample("ItemStorePopup.Video")]
    static void Video(HeadlessHost host) => Item(host, ItemStoreInfoList.More3Bubbles);

    /// <summary>
    /// Three days lead to a Saturday only while the host's clock starts on a Wednesday; a new
    /// starting day needs a new number here.
    /// </summary>
    static void GoToSaturday(HeadlessHost host) => host.Clock.Advance(TimeSpan.FromDays(3));

    static void Offer(HeadlessHost host, string id) => Open(host, BundlePopupHandler.Name, BundlePopupInfoList.Instance[id]);

    static void Item(HeadlessHost host, string id) => Open(host, ItemStorePopupHandler.Name, ItemStoreInfoList.Instance[id]);

    /// <summary>
    /// The button has to be clicked before the offset is set. The offset is then written directly,
    /// so the place shown doesn't depend on how far a glide has come.
    /// </summary>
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

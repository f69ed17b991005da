namespace QuibBloom;

/// <summary>The one offer that may follow a won level: the first that is due, in a fixed order.</summary>
public static class ClearOffers
{
    const int FirstBeginnerLevel = 15;

    static readonly Action EpisodeOffer = () => EpisodeClearBundlePopupHandler.Show(new() { enablePangEffect = true });

    public static void Open(Data.Level level)
    {
        if (DueOffers(level).FirstOrDefault() is { } show)
        {
            StartSaleFor(show, level);
            show();
        }
    }

    /// <summary>For a player who leaves before the offer. The others come again; a sale has only this moment.</summary>
    public static void Skip(Data.Level level) => StartSaleFor(DueOffers(level).FirstOrDefault(), level);

    static IEnumerable<Action> DueOffers(Data.Level level)
    {
        if (!DailySpin.ShownUnlockPopup && DailySpin.IsAvailable())
        {
            yield return () => SpinOpenedPopupHandler.Show();
        }

        if (EpisodeClearBundle.IsAvailable(level.levelNumber) && LevelTool.IsLastLevelInPack(level)
            && !EpisodeClearBundle.IsOnSale())
        {
            yield return EpisodeOffer;
        }

        if (level.levelNumber + 1 >= FirstBeginnerLevel && BeginnerBundle.Instance.IsAvailable()
            && !BeginnerBundle.Instance.HadSeenPopup)
        {
            yield return Bundle("beginners");
        }

        if (SpecialBundle.Instance.IsPopupTiming)
        {
            yield return Bundle("special");
        }

        if (LimitedBundle.Instance.IsPopupTiming)
        {
            yield return Bundle("limited");
        }

        if (BlackFridayBundle.Instance.IsAvailable() && !BlackFridayBundle.Instance.HadSeenPopup)
        {
            yield return () => BlackFridayBundlePopupHandler.Show();
        }

        if (ChristmasBundle.IsAvailable() && !ChristmasBundle.HasShownPopup)
        {
            yield return () => ChristmasBundlePopupHandler.Show();
        }
    }

    static Action Bundle(string shopItemId) => () => BundlePopupHandler.Show(BundlePopupInfoList.Instance[shopItemId]);

    static void StartSaleFor(Action? offer, Data.Level level)
    {
        if (offer == EpisodeOffer)
        {
            EpisodeClearBundle.CurrentEpisodeIndex = LevelTool.GetPack(level).index;
            EpisodeClearBundle.LastSetBuyableDate = DeviceTimeController.Instance.Now + EpisodeClearBundle.SaleTime;
        }
    }
}

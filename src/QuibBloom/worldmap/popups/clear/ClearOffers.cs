namespace QuibBloom;

/// <summary>The one offer that may follow a won level: the first that is due, in a fixed order.</summary>
public static class ClearOffers
{
    const string EpisodePopup = EpisodeClearBundlePopupHandler.Name;
    const int FirstBeginnerLevel = 15;

    static readonly TimeSpan SaleTime = TimeSpan.FromHours(3);

    public static void Open(Data.Level level)
    {
        if (Choose(level) is var (popup, param))
        {
            StartSaleFor(popup, level);
            Scene.ShowPopup(popup, param);
        }
    }

    /// <summary>For a player who leaves before the offer. The others come again; a sale has only this moment.</summary>
    public static void Skip(Data.Level level) => StartSaleFor(Choose(level)?.Popup, level);

    static (string Popup, object? Param)? Choose(Data.Level level) =>
        DueOffers(level).Cast<(string, object?)?>().FirstOrDefault();

    static IEnumerable<(string Popup, object? Param)> DueOffers(Data.Level level)
    {
        if (!DailySpin.ShownUnlockPopup && DailySpin.IsAvailable())
        {
            yield return (SpinOpenedPopupHandler.Name, null);
        }

        if (EpisodeClearBundle.IsAvailable(level.levelNumber) && LevelTool.IsLastLevelInPack(level)
            && !EpisodeClearBundle.IsOnSale())
        {
            yield return (EpisodePopup, new EpisodeClearBundlePopupHandler.Param { enablePangEffect = true });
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
            yield return (BlackFridayBundlePopupHandler.Name, null);
        }

        if (ChristmasBundle.IsAvailable() && !ChristmasBundle.HasShownPopup)
        {
            yield return (ChristmasBundlePopupHandler.Name, null);
        }
    }

    static (string, object?) Bundle(string shopItemId) => (BundlePopupHandler.Name, BundlePopupInfoList.Instance[shopItemId]);

    static void StartSaleFor(string? popup, Data.Level level)
    {
        if (popup == EpisodePopup)
        {
            EpisodeClearBundle.CurrentEpisodeIndex = LevelTool.GetPack(level).index;
            EpisodeClearBundle.LastSetBuyableDate = DeviceTimeController.Instance.Now + SaleTime;
        }
    }
}

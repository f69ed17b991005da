using static Tests.Sight;

namespace Tests;

/// <summary>The screens that the monkey must come by, and where each popup belongs.</summary>
static class Screens
{
    static readonly string[] VideoOffers =
        ["ReadyPopup", "FailPopup", "HeartPopup", "ItemStorePopup", "FreeBoosterPopup", "MetaRewardPopup", "DailyPopup",
            "DailySpinPopup", "PiggyBankPopup"];

    /// <summary>Each popup, and the scenes and popups that it may lie directly on.</summary>
    public static readonly Dictionary<string, string[]> MayLieOn = new()
    {
        ["ReadyPopup"] = [Map],
        ["AlertPopup"] = [Map, .. VideoOffers],
        ["SettingPopup"] = [Map],
        ["GooglePlayPopup"] = ["SettingPopup"],
        ["FacebookResultPopup"] = ["FacebookDatasyncPopup"],
        ["SelectDataConfirmPopup"] = ["SelectDataPopup"],
        ["HeartPostPopup"] = [Map],
        ["TutorialRewardPopup"] = [Map],
        ["WeekendBundlePopup"] = [Map],
        ["RewardBoxPopup"] = [Map, "DailyPopup", "MetaRewardPopup"],
        ["MetaRewardPopup"] = [Map, "StorePopup"],

        ["DailyPopup"] = [Map],
        ["DailyQuestTutorialPopup"] = [Map, "ReadyPopup"],
        ["DailyQuestPopup"] = [Map, "ReadyPopup"],
        ["SpinOpenedPopup"] = [Play, "ClearPopup"],
        ["DailySpinPopup"] = [Map, "SpinOpenedPopup"],
        ["SpinWaitPopup"] = ["DailySpinPopup"],
        ["PiggyBankPopup"] = [Map],
        ["PiggyBankClearPopup"] = [Play],

        ["ReadyRibbonPopup"] = [Play],
        ["MoveLeftRibbonPopup"] = [Play],
        ["ClearRibbonPopup"] = [Play],
        ["TutorialPopup"] = [Play],
        ["MenuPopup"] = [Play],
        ["ExitPopup"] = [Play],
        ["ContinuePopup"] = [Play],
        ["FailPopup"] = [Play],
        ["ClearPopup"] = [Play],
        ["ItemStorePopup"] = [Play],
        ["RewardItemPopup"] = [Play],

        ["FreeBoosterPopup"] = [Map, Play],
        ["HeartPopup"] = [Map, Play, "HeartPostPopup"],
        ["StorePopup"] = [Map, "HeartPopup", "ContinuePopup", "ItemStorePopup"],
        ["BundlePopup"] = [Map, Play, "ReadyPopup", "ClearPopup"],
        ["RewardADFailPopup"] = VideoOffers,
    };

    /// <summary>Popups that no play leads to today, with their parameters. The test opens them over a calm map.</summary>
    public static readonly (string Name, Func<object?> Param)[] OpenedByHand =
    [
        // These wait for a server, a sign-in, a store page or one certain version.
        ("GooglePlayPopup", () => null),
        ("HavingFunPopup", () => null),
        ("FeedBackPopup", () => null),
        ("StoreUpdatePopup", () => null),
        ("DatasyncNotiPopup", () => null),
        ("FacebookDatasyncPopup", () => null),
        ("FacebookResultPopup", () => true),
        ("SelectDataPopup", () => new SelectDataPopupHandler.Param()),
        ("SelectDataConfirmPopup", () => new SelectDataConfirmPopupHandler.Param()),
        ("WaitPopup", () => null),
        ("UpdatePopup", () => null),

        // These wait for the seasons.
        ("MultipleRewardPopup", () => new MultipleRewardPopupHandler.Param { rewards = [(ItemId.Fire, 1), (ItemId.Rainbow, 2)] }),
        ("MultipleRewardBoxPopup", () => new MultipleRewardBoxPopupHandler.Param { rewards = [(ItemId.Lightning, 1)] }),

        // These have no caller.
        ("DailyQuestClearPopup", () => null),
        ("SorryPopup", () => null),
        ("RatePopup", () => null),
        ("FacebookLikePopup", () => null),
        ("HavingFunCompletePopup", () => null),
        ("SmallMessagePopup", () => new SmallMessagePopupHandler.Param { faceIcon = "face-happy", message = "Hello!" }),
    ];

    public static readonly string[] Overlays = [SettingOverlayHandler.Name, TopItemInfoOverlay.Name];

    public static IEnumerable<string> All =>
    [
        "LoadingScene", Map, Play, "ConsentWorld", nameof(AlertBox), nameof(VideoCard), nameof(InterstitialCard),
        .. Overlays, .. MayLieOn.Keys, .. OpenedByHand.Select(popup => popup.Name),
    ];

    public static bool Belongs(string popup, string beneath) =>
        MayLieOn.GetValueOrDefault(popup, []).Contains(beneath)
        || (beneath == Map && OpenedByHand.Any(entry => entry.Name == popup));
}

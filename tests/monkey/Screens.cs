/*
 * Holds the lists by which the monkey's finds are judged. All names what the long test must have
 * seen at least once, and Belongs tells whether a popup may lie on what is beneath it. Belongs
 * first lets through the alert anywhere and the exit question during a level, then asks MayLieOn,
 * and last allows on the map whatever is in OpenedByHand. So "GooglePlayPopup" may lie on
 * "SettingPopup" by the table and on the map by that last rule. A popup in neither list belongs
 * nowhere, so a new one needs an entry here. Monkey.NextByHand draws on OpenedByHand too.
 */
using static Tests.Sight;

namespace Tests;

/// <summary>The screens that the monkey must come by, and where each popup belongs.</summary>
static class Screens
{
    /// <summary>
    /// Used twice in the table below: as places where the alert may lie, beside its others, and as
    /// the whole list for "RewardADFailPopup". It must stay above MayLieOn, because static fields
    /// are set in the order of the text, and further down it would still be null when the table
    /// spreads it. A popup that starts to offer a video belongs here, which serves both entries at
    /// once.
    /// </summary>
    static readonly string[] VideoOffers =
        ["ReadyPopup", "FailPopup", "HeartPopup", "ItemStorePopup", "FreeBoosterPopup", "MetaRewardPopup", "DailyPopup",
            "DailySpinPopup", "PiggyBankPopup"];

    /// <summary>Each popup, and the scenes and popups that it may lie directly on.</summary>
    public static readonly Dictionary<string, string[]> MayLieOn = new()
    {
        ["ReadyPopup"] = [Map, Challenge],
        ["AlertPopup"] = [Map, "GooglePlayPopup", "StorePopup", .. VideoOffers],
        ["SettingPopup"] = [Map],
        ["GooglePlayPopup"] = ["SettingPopup"],
        ["FacebookDatasyncPopup"] = [Map, "SettingPopup", "ReadyPopup", "FailPopup", "ClearPopup"],
        ["FacebookResultPopup"] = ["FacebookDatasyncPopup", "SettingPopup"],
        ["WaitPopup"] = ["SettingPopup"],
        ["SelectDataPopup"] = [Map, "FacebookDatasyncPopup", "FacebookResultPopup"],
        ["SelectDataConfirmPopup"] = ["SelectDataPopup"],
        ["HeartPostPopup"] = [Map, Challenge],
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

        ["ChristmasPassUnlockPopup"] = [Map],
        ["SeasonPassPopup"] = [Map],
        ["ChristmasPassBuyPopup"] = ["SeasonPassPopup"],
        ["SeasonPassUnlockPopup"] = ["SeasonPassPopup", "StorePopup"],
        ["MultipleRewardPopup"] = ["SeasonPassPopup"],
        ["ChristmasChallengeOpenPopup"] = [Map],
        ["SmallMessagePopup"] = [Challenge],
        ["MultipleRewardBoxPopup"] = [Challenge],
        ["ChristmasChallengeCompletePopup"] = [Challenge],
        ["EpisodeClearBundlePopup"] = [Map, Play, "ClearPopup"],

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
        ["HeartPopup"] = [Map, Challenge, Play, "HeartPostPopup"],
        ["StorePopup"] = [Map, Challenge, "HeartPopup", "ContinuePopup", "ItemStorePopup"],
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

        // These wait for a date, or for more luck than an hour brings.
        ("BlackFridayBundlePopup", () => null),
        ("ChristmasBundlePopup", () => null),
        ("EpisodeClearBundlePopup", () => new EpisodeClearBundlePopupHandler.Param { enablePangEffect = true }),
        ("ChristmasChallengeUnlockPopup", () => null),
        ("ChristmasChallengeCompletePopup", () => null),
        ("MultipleRewardBoxPopup", () => new MultipleRewardBoxPopupHandler.Param { rewards = [(ItemId.Lightning, 1)] }),

        // These have no caller.
        ("DailyQuestClearPopup", () => null),
        ("SorryPopup", () => null),
        ("RatePopup", () => null),
        ("FacebookLikePopup", () => null),
        ("HavingFunCompletePopup", () => null),
    ];

    /// <summary>
    /// Kept apart from the popups because Belongs does not look here: a name in this list only has
    /// to be seen, and gets no rule about what it may lie on.
    /// </summary>
    public static readonly string[] Overlays = [SettingOverlayHandler.Name, TopItemInfoOverlay.Name];

    /// <summary>
    /// Built anew on each read, and some names come twice, such as "FacebookResultPopup", which is
    /// both in the table and opened by hand. The long test puts them into a set and strikes out the
    /// keys of the diaries' tallies, so a name must be spelt just as the diary counts it. One that
    /// is never counted fails that test after its last round, so a screen that play cannot reach
    /// has to go into OpenedByHand or stay out of these lists.
    /// </summary>
    public static IEnumerable<string> All =>
    [
        "LoadingScene", Map, Play, Challenge, "ConsentWorld", nameof(AlertBox), nameof(VideoCard), nameof(InterstitialCard),
        nameof(TestSignIn), nameof(TessarControl), nameof(LeaderboardControl), "TeamInfoPopup",
        "InputNamePopup",
        .. Overlays, .. MayLieOn.Keys, .. OpenedByHand.Select(popup => popup.Name),
    ];

    // A server's answer finds the player anywhere, and the window's X asks over all that a level has open.
    public static bool Belongs(string popup, string beneath) =>
        popup == AlertPopupHandler.Name
        || (popup == ExitPopupHandler.Name && Scene.currentScene?.Name == Play)
        || MayLieOn.GetValueOrDefault(popup, []).Contains(beneath)
        || (beneath == Map && OpenedByHand.Any(entry => entry.Name == popup));
}

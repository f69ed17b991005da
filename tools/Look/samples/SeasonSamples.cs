/*
 * Shows the season pass, its challenge and the dated sales by starting the game on a day inside
 * the season in question. Pass samples climb a number of steps and then open the pass; challenge
 * samples clear levels and enter the challenge scene; the rest open one popup on the right day.
 * Open itself starts nothing, so a start, through Climb, OpenAt, Master or StartInSeason, has to
 * come first. Samples that differ only in seconds show the same screen early in its opening and at
 * rest.
 */
using Tests;
using ClearState = QuibBloom.SeasonChallengeSceneHandler.ClearState;

namespace Look;

/// <summary>The pass, the challenge and the dated offers, each reached with the clock.</summary>
static class SeasonSamples
{
    [Sample("SeasonPassPopup")]
    static void Winter(HeadlessHost host)
    {
        Climb(host, Seasons.Winter, steps: 5);
        // Five steps are climbed and the range takes the first four, so the fifth is left to be
        // claimed.
        Array.ForEach(SeasonPass.Current!.steps[..4], step => step.Claim(isPremium: false));
        OpenPass(host);
    }

    [Sample("SeasonPassPopup.Harvest")]
    static void Harvest(HeadlessHost host)
    {
        Climb(host, Seasons.Harvest, steps: 10);
        // Follows the climb, since the pass exists only once the season has started.
        SeasonPass.TakePremium();
        OpenPass(host);
    }

    [Sample("SeasonPassPopup.Locked")]
    static void Locked(HeadlessHost host)
    {
        // Starts at level 20 where the other samples use 71, so the pass is still locked.
        host.StartInSeason(Seasons.Harvest, 20);
        OpenPass(host);
        host.Click("Info");
        host.Run(0.6);
    }

    [Sample("SeasonPassPopup.LevelUp")]
    static void LevelUp(HeadlessHost host)
    {
        Climb(host, Seasons.Winter, steps: 3);
        // Index 2 is the third step, the last of the three just climbed.
        var param = new SeasonPassPopupHandler.Param { isLevelUpAnim = true, lastStep = SeasonPass.Current!.steps[2] };
        Open(host, SeasonPassPopupHandler.Name, param, seconds: 6.4);
    }

    [Sample("SeasonMission")]
    static void Full(HeadlessHost host)
    {
        // Needs a season of at least 20 steps, as the range in Climb throws on a shorter one.
        Climb(host, Seasons.Winter, steps: 20);
        OpenPass(host);
    }

    [Sample("SeasonPassUnlockPopup")]
    static void Premium(HeadlessHost host)
    {
        // Leaves the pass open, so the unlock popup comes up over it.
        Winter(host);
        Open(host, SeasonPassUnlockPopupHandler.Name, new SeasonPassUnlockPopupHandler.Param { isPremiumUnlock = true }, 2);
    }

    [Sample("ChristmasPassBuyPopup")]
    static void Buy(HeadlessHost host) => OpenAt(host, Seasons.Winter, ChristmasPassBuyPopupHandler.Name);

    [Sample("ChristmasPassUnlockPopup")]
    static void Announce(HeadlessHost host) => OpenAt(host, Seasons.Winter, ChristmasPassUnlockPopupHandler.Name);

    [Sample("ChristmasChallengeOpenPopup")]
    static void Invite(HeadlessHost host) => OpenAt(host, Seasons.Winter, ChristmasChallengeOpenPopupHandler.Name);

    [Sample("ChristmasChallengeUnlockPopup")]
    static void NotYet(HeadlessHost host) => OpenAt(host, Seasons.Winter, ChristmasChallengeUnlockPopupHandler.Name);

    [Sample("ChristmasChallengeCompletePopup")]
    static void Complete(HeadlessHost host) => OpenAt(host, Seasons.Winter, ChristmasChallengeCompletePopupHandler.Name);

    [Sample("SeasonChallengeScene")]
    static void HalfWay(HeadlessHost host) => Challenge(host, cleared: 5, ClearState.Clear, seconds: 3.5);

    [Sample("SeasonChallengeScene.End")]
    static void End(HeadlessHost host) => Challenge(host, cleared: 10, ClearState.Clear, seconds: 2.2);

    /// <summary>
    /// With none cleared the tutorial counts as not yet shown, and the 6 seconds let it play.
    /// </summary>
    [Sample("SeasonChallengeScene.Introduction")]
    static void Introduction(HeadlessHost host) => Challenge(host, cleared: 0, ClearState.None, seconds: 6);

    [Sample("BlackFridayBundlePopup")]
    static void BlackFriday(HeadlessHost host) => OpenAt(host, Seasons.BlackFridaySale, BlackFridayBundlePopupHandler.Name);

    [Sample("BlackFridayBundlePopup.Opening")]
    static void LightingUp(HeadlessHost host) => OpenAt(host, Seasons.BlackFridaySale, BlackFridayBundlePopupHandler.Name, 0.2);

    [Sample("ChristmasBundlePopup.Opening")]
    static void Wrapped(HeadlessHost host) => OpenAt(host, Seasons.ChristmasSale, ChristmasBundlePopupHandler.Name, 0.3);

    [Sample("ChristmasBundlePopup")]
    static void Stocking(HeadlessHost host) => OpenAt(host, Seasons.ChristmasSale, ChristmasBundlePopupHandler.Name);

    [Sample("ChristmasBundlePopup.Second")]
    static void Parcel(HeadlessHost host)
    {
        // Advances before Stocking starts the game, so the popup opens on the second step.
        ChristmasSteps.Advance();
        Stocking(host);
    }

    [Sample("ChristmasBundlePopup.Third")]
    static void Sleigh(HeadlessHost host)
    {
        // Parcel advances once more, which makes two steps in all.
        ChristmasSteps.Advance();
        Parcel(host);
    }

    [Sample("EpisodeClearBundlePopup")]
    static void Episode(HeadlessHost host) => Master(host, isNew: true, seconds: 2);

    [Sample("EpisodeClearBundlePopup.Opening")]
    static void Rising(HeadlessHost host) => Master(host, isNew: false, seconds: 0.1);

    static void Master(HeadlessHost host, bool isNew, double seconds)
    {
        host.StartAt(71);
        EpisodeClearBundle.CurrentEpisodeIndex = 5;
        // Taken from the device's clock after the start, so the offer has three hours left
        // whatever the date.
        EpisodeClearBundle.LastSetBuyableDate = DeviceTimeController.Instance.Now.AddHours(3);
        var param = new EpisodeClearBundlePopupHandler.Param { enablePangEffect = isNew };
        Open(host, EpisodeClearBundlePopupHandler.Name, param, seconds);
    }

    /// <summary>
    /// Fills the given number of steps and then two fifths of the next, so the bar is seen part
    /// way. CurrentStep is read after the first call and is therefore the next step: a step of 12
    /// missions gives 24 / 5 = 4 in whole numbers. With no step left it is null and the count is 0.
    /// </summary>
    static void Climb(HeadlessHost host, DateTimeOffset day, int steps)
    {
        host.StartInSeason(day, 71);
        SeasonPass.RenewMissionCount(SeasonPass.Current!.steps[..steps].Sum(step => step.maxMissionCount));
        SeasonPass.RenewMissionCount(SeasonPass.CurrentStep?.maxMissionCount * 2 / 5 ?? 0);
    }

    /// <summary>
    /// The cleared levels and the tutorial flag must be in place before the scene is entered.
    /// </summary>
    static void Challenge(HeadlessHost host, int cleared, ClearState state, double seconds)
    {
        host.StartInSeason(Seasons.Winter, 71);
        Seasons.ClearChallenge(cleared);
        SeasonChallenge.ShownTutorial = cleared > 0;
        host.EnterChallenge(state);
        host.Run(seconds);
    }

    static void OpenPass(HeadlessHost host) => Open(host, SeasonPassPopupHandler.Name, new SeasonPassPopupHandler.Param());

    static void OpenAt(HeadlessHost host, DateTimeOffset day, string popup, double seconds = 2)
    {
        host.StartInSeason(day, 71);
        Open(host, popup, seconds: seconds);
    }

    /// <summary>
    /// Two seconds bring most popups to rest; shorter times are for catching them in motion.
    /// </summary>
    static void Open(HeadlessHost host, string popup, object? param = null, double seconds = 2)
    {
        Scene.ShowPopup(popup, param);
        host.Run(seconds);
    }
}

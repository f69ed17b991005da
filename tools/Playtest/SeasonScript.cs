/*
 * Plays through the seasonal events on any day of the year by rewriting the dates in the game's
 * tables before they are needed. The Christmas pass and challenge are opened first and
 * Thanksgiving is pushed into the future; BringInTheHarvest later swaps the two. Long stretches
 * are shortened by setting records and mission counts directly, while rewards and purchases still
 * go through the popups. The steps build on each other, so their order matters.
 */
using System.Text.RegularExpressions;

namespace Playtest;

/// <summary>Both passes, the challenge and the dated offers in one sitting, whatever the date is.</summary>
static class SeasonScript
{
    const int Level = 62;

    public static async Task Play(Player player)
    {
        // The dates have to be in place before StartAt loads the game, since the popups awaited
        // right after it depend on them.
        MoveDates("ChristmasSeasonPassInfo", fromToday: -1);
        MoveDates("SeasonChallengeInfoList", fromToday: -1);
        MoveDates("ThanksGivingSeasonPassInfo", fromToday: 100);
        await Scripts.StartAt(player, Level);
        await player.See("ChristmasPassUnlockPopup");
        await player.Tap("Great!");
        await player.See("ChristmasChallengeOpenPopup");
        await player.Tap("Go!");
        await LightTheWood(player);
        await ClimbThePass(player);
        await LookAtOffers(player);
        await BringInTheHarvest(player);
    }

    static async Task LightTheWood(Player player)
    {
        for (var speech = 0; speech < 2; speech++)
        {
            await player.See("SmallMessagePopup");
            await player.Tap(nameof(Backdrop));
            // The second speech uses a popup of the same name, so without this wait See could take
            // the first one for it.
            await Frame.Until(() => Scene.currentPopup == null);
        }

        await player.Tap("Play");
        await player.UntilAiming();

        // The rest of the chain is written into the save.
        Array.ForEach(SeasonChallenge.CurrentPack!.levels[1..], level => level.record.isClear = true);
        // Reports the win of the open level without playing it. The other levels were marked just
        // before, so this one completes the chain and the reward follows.
        PlaySceneHandler.Current!.OnClear(new ScoreInfo { star = LevelTool.MaxStars });
        await player.See("ClearPopup", glance: 2.5);
        await player.Tap("Next");
        await player.See("SeasonChallengeScene", glance: 1.5);
        await player.See("MultipleRewardBoxPopup");
        await player.Tap("Claim");
        await player.See("ChristmasChallengeCompletePopup", glance: 2);
        await player.Tap("OK");
        await player.See("WorldScene");
        Scripts.Expect(SeasonChallenge.GotReward && HeartSystem.IsInfiniteOn, "the challenge has paid");
    }

    static async Task ClimbThePass(Player player)
    {
        var steps = SeasonPass.Current!.steps;
        // Steps are indexed from 0 but their buttons count from 1: steps[0] belongs to \"Claim
        // premium 1\" and steps[1] to \"Claim free 2\".
        steps[0].MissionCount = steps[0].maxMissionCount;
        SeasonPass.RenewMissionCount(steps[1].maxMissionCount + 3);
        // Entering the map again lets it notice the new counts and open the pass by itself.
        Scene.ChangeTo(WorldSceneHandler.SceneName, new WorldSceneHandler.Param());
        await player.See("SeasonPassPopup");
        await player.See("SeasonPassUnlockPopup", glance: 1.6);
        await player.Tap("Claim free 2");
        await player.Tap("Get Premium");
        await player.See("ChristmasPassBuyPopup");
        await player.Tap("BuyPremium");
        await player.Tap("Buy");
        await player.Tap("Claim premium 1");
        await player.Tap("Info");
        await player.Picture("explained", after: 0.6);
        await player.Tap("Hint");
        await player.Tap("Close");
        await player.See("WorldScene");
        Scripts.Expect(steps[1].HasGotNormalReward && steps[0].HasGotPremiumReward, "both sides of the pass have paid");
    }

    // Their dates are not the script's to move, so they are opened by hand.
    static async Task LookAtOffers(Player player)
    {
        foreach (var name in (string[])["BlackFridayBundlePopup", "ChristmasBundlePopup", "EpisodeClearBundlePopup"])
        {
            Scene.ShowPopup(name, new EpisodeClearBundlePopupHandler.Param { enablePangEffect = true });
            await player.See(name, glance: 2);
            await player.Tap("BuyOffer");
            await player.Tap("Buy");
            await player.Picture($"{name}-bought", after: 0.7);
            // The purchase must be closed and the map back before the next offer is shown over it.
            await player.See("WorldScene");
        }

        ChristmasChallengeUnlockPopupHandler.Show();
        await player.See("ChristmasChallengeUnlockPopup");
        await player.Tap("OK");
        Scripts.Expect(ChristmasBundle.BoughtFirst, "the first Christmas bundle is bought");
    }

    static async Task BringInTheHarvest(Player player)
    {
        MoveDates("ChristmasSeasonPassInfo", fromToday: 100);
        MoveDates("ThanksGivingSeasonPassInfo", fromToday: -1);
        // The tables have changed since loading, so the pass is set up again; only after that does
        // Current give the harvest's steps.
        SeasonPass.Init(() => Level);
        var step = SeasonPass.Current!.steps[0];
        step.MissionCount = step.maxMissionCount;
        SeasonPassPopupHandler.Show();
        await player.See("SeasonPassPopup");
        await player.Picture("harvest", after: 1);
        await player.Tap("Claim free 1");
        // The tap returns before the reward is booked, so both the booking and the return to the
        // pass are awaited.
        await player.Until(() => step.HasGotNormalReward && Player.Sees("SeasonPassPopup"));
        await player.Tap("Close");
        await player.See("WorldScene");
        Scripts.Expect(!SeasonPass.IsChristmas, "the pass was the harvest's");
    }

    /// <summary>
    /// Gives the event a run of 30 days. With -1 it began yesterday and ends 29 days from today;
    /// with 100 it has not begun.
    /// </summary>
    public static void MoveDates(string table, int fromToday)
    {
        var start = DeviceTimeController.Instance.Today.AddDays(fromToday);
        SetDate(table, "startDate", start);
        SetDate(table, "endDate", start.AddDays(30));
    }

    /// <summary>
    /// Replaces the field wherever it occurs, so all entries of a table get the same day. The
    /// pattern expects exactly one space after the colon, and a field it does not find leaves the
    /// text unchanged without an error. Invariant formatting keeps the year and digits independent
    /// of the machine's culture.
    /// </summary>
    static void SetDate(string table, string field, DateTime day) => Resources.Replace(table, Regex.Replace(
        Resources.LoadText(table)!, $@"""{field}"": ""[^""]*""",
        FormattableString.Invariant($@"""{field}"": ""{day:yyyy-MM-dd}""")));
}

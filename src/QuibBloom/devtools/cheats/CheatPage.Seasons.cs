/*
 * Handlers for the season pass and the Christmas challenge. The pass buttons go through InSeason,
 * which runs the action only during a season and otherwise closes the panel and shows an alert;
 * CloseAnd closes the panel beforehand in both cases. The buttons that begin or end the season
 * bypass that check, since they must work outside a season too.
 */
namespace QuibBloom;

// The season pass and the challenge.
public sealed partial class CheatPage
{
    /// <summary>
    /// The start is always this far back, so the end date alone decides whether the season is on.
    /// </summary>
    const string LongAgo = "2010-01-01";
    const int CountAfterLevelUp = 30;

    static SeasonPassPopupHandler? seasonPassPopupHandler => World.Find<SeasonPassPopupHandler>();

    static void OnClickSetChristmasPassSeason() => EndChristmasOn("2099-12-31");

    static void OnClickSetNonPassSeason() => EndChristmasOn("2010-01-02");

    static void EndChristmasOn(string day)
    {
        if (SeasonPass.Christmas is { } christmas)
        {
            christmas.startDate = LongAgo;
            christmas.endDate = day;
            // The pass takes in the new dates before the map is refreshed, or the map would still
            // draw the old season.
            SeasonPass.Refresh();
            worldSceneHandler?.Refresh();
        }
    }

    static void OnClickInitChristmasChallenge()
    {
        // Without a challenge there is no pack to reset, and the CurrentPack! below relies on this
        // check.
        if (!SeasonChallenge.IsInit())
        {
            return;
        }

        SeasonChallenge.GotReward = SeasonChallenge.OnPlay = SeasonChallenge.ShownPopup = SeasonChallenge.ShownTutorial = false;
        foreach (var level in SeasonChallenge.CurrentPack!.levels)
        {
            level.record.isClear = false;
            level.record.starCount = level.record.bestScore = 0;
            // Each level keeps its own record, so each is saved separately.
            level.SaveContext();
        }
    }

    void OnClickOpenSeasonPassPopup() =>
        CloseAnd(() => Scene.ShowPopup(SeasonPassPopupHandler.Name, new SeasonPassPopupHandler.Param()));

    void OnClickSeasonPassUnlockPopup() => OpenUnlockPopup(isPremium: false);

    void OnClickSeasonPassPremiumUnlockPopup() => OpenUnlockPopup(isPremium: true);

    void OpenUnlockPopup(bool isPremium) => CloseAnd(() => Scene.ShowPopup(
        SeasonPassUnlockPopupHandler.Name, new SeasonPassUnlockPopupHandler.Param { isPremiumUnlock = isPremium }));

    void OnClickAddSeasonPassMission() => InSeason(() =>
    {
        if (SeasonPass.IsAvailable() && SeasonPass.CurrentStep is { } step)
        {
            step.MissionCount += step.maxMissionCount / 3;
        }

        ArrangeBadges();
    });

    void OnClickInitSeasonPass() => InSeason(() =>
    {
        foreach (var step in SeasonPass.Steps)
        {
            step.MissionCount = 0;
            step.HasGotNormalReward = step.HasGotPremiumReward = false;
        }

        SeasonPass.BoughtPremium = SeasonPass.HasShownPopupWhenAvailable = false;
        SeasonPass.ReservedCount = 0;
        ArrangeBadges();
    });

    void OnClickAchieveCurrentStep() => CloseAnd(() =>
    {
        if (SeasonPass.CurrentStep is { } step)
        {
            step.MissionCount = step.maxMissionCount;
            // An open pass popup is entered again to show the filled step; a closed one stays
            // closed.
            seasonPassPopupHandler?.OnEnterPopup(new SeasonPassPopupHandler.Param());
            ArrangeBadges();
        }
    });

    void OnClickAchieveSeasonPassMission(int count) => CloseAnd(() =>
    {
        SeasonPass.RenewMissionCount(count);
        settingOverlayHandler?.seasonPassBadge.Refresh();
        settingOverlayHandler?.seasonPassBadge.ShowAnimation(null);
    });

    void OnClickShowSPAnimation() => CloseAnd(() =>
    {
        var step = SeasonPass.CurrentStep;
        // With no current step the right side is not evaluated either, so nothing is read from
        // null.
        step?.MissionCount = step.maxMissionCount;
        // CurrentStep is read a second time because filling the step can move it on. When no step
        // follows, the method ends here, with the filled step kept and no animation.
        if (SeasonPass.CurrentStep is not { } next)
        {
            return;
        }

        next.MissionCount = CountAfterLevelUp;
        var param = new SeasonPassPopupHandler.Param { lastStep = step, isLevelUpAnim = true };
        // A popup that is already open is reused, so that a second one does not land on top of it.
        if (seasonPassPopupHandler is { } open)
        {
            open.OnEnterPopup(param);
        }
        else
        {
            Scene.ShowPopup(SeasonPassPopupHandler.Name, param, _ => ArrangeBadges());
        }
    });

    void CloseAnd(Action inSeason)
    {
        Close();
        // Outside a season InSeason closes the panel once more, which only sets the same state
        // again.
        InSeason(inSeason);
    }

    void InSeason(Action action)
    {
        if (SeasonPass.InSeason())
        {
            action();
        }
        else
        {
            Close();
            AlertPopupHandler.Show("NotSeason");
        }
    }
}

/*
 * Handlers for the cheat page's daily features, which write the saved state directly and then
 * mostly call ArrangeBadges so that the change shows. Those that must close the page to reveal
 * their effect are instance methods; the others are static.
 */
namespace QuibBloom;

// The wheel, the calendar, the quest and the piggy bank.
public sealed partial class CheatPage
{
    static DailySpinPopupHandler dailySpinPopupHandler => DailySpinPopupHandler.Instance;

    /// <summary>
    /// Without a quest today this is 0, so the buttons that add a share of it add nothing.
    /// </summary>
    static int QuestTarget => DailyQuestEvent.TodayQuest?.missionCount ?? 0;

    static void OnClickInitDailySpin()
    {
        AdManager.Instance.Stop();
        RewardVideoAd.Compensate(RewardVideoAd.LoadFailPlace);
    }

    static void OnClickActivateDailySpin()
    {
        OnClickInitDailySpin();
        // Together with the date below, this saves the calendar as though its last day had been
        // collected yesterday.
        DailyReward.LastGotDay = DailyReward.MaxDay;
        DailyReward.LastGotDate = DailyReward.Today.AddDays(-1);
        ArrangeBadges();
    }

    static void OnClickResetSpin() => dailySpinPopupHandler.OnClickReset();

    static void OnClickPrintItemList() => dailySpinPopupHandler.OnClickPrintItems();

    static void OnClickSimulateSpin(int count) => dailySpinPopupHandler.CalculateDailySpin(count);

    static void OnClickDailyPopup()
    {
        DailyReward.ResetAndStart();
        Scene.ShowPopup(DailyPopupHandler.Name);
    }

    static void OnClickInitDailyQuest()
    {
        DailyQuestEvent.MissionCount = 0;
        DailyQuestEvent.HasGotRewardToday = DailyQuestEvent.HasShownTutorial = false;
        DailyQuestEvent.HasShownPopupToday = DailyQuestEvent.HasShownClearPopupToday = false;
        ArrangeBadges();
    }

    static void OnClickAddDailyQuestCount()
    {
        // Integer division: a target of 10 adds 3 per click, so three clicks reach 9 and the
        // fourth passes the target.
        DailyQuestEvent.MissionCount += QuestTarget / 3;
        ArrangeBadges();
    }

    static void OnClickInitPiggyBank()
    {
        PiggyBank.HasSeenPopup = PiggyBank.HasSeenTutorial = false;
        PiggyBank.HasSeenPopupWhenBuyable = PiggyBank.HasSeenPopupWhenFull = false;
        PiggyBank.SavedCoinCount = 0;
        // The shop item goes as well, so that no trace of a purchase outlives the emptied bank.
        TakeAway(PiggyBank.ShopItemId);
        ArrangeBadges();
    }

    static void OnClickAddPiggyCoin(int count)
    {
        PiggyBank.SavedCoinCount += count;
        ArrangeBadges();
    }

    void OnClickSelectSpinItem(int index)
    {
        // Clears the earlier spin before the chosen item is set.
        dailySpinPopupHandler.OnClickReset();
        dailySpinPopupHandler.OnClickSelectItem(index);
        Close();
    }

    void OnClickDailyQuestAnimation()
    {
        Close();
        DailyQuestEvent.MissionCount += QuestTarget / 5;
        // The badge is given the same share as the count, before its animation starts. For a
        // target of 10 both rise by 2.
        DailyQuestBadge.ReservedCount += QuestTarget / 5;
        // Without the overlay the animation is skipped, but the added count remains.
        settingOverlayHandler?.dailyQuestBadge.ShowAnimation(null);
    }
}

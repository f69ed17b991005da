/*
 * Leads a save through several days of rewards in one process, by rewriting the dates and counts
 * that the game reads. Play holds the main line and calls WinAndSpin for the level and the day's
 * wheel, then MissADay for a broken week. The popups come in a fixed order and each must be closed
 * before the next, so steps cannot be moved freely. Wallet checks compare with amounts read just
 * before.
 */
using Tests;

namespace Playtest;

/// <summary>Calendar, pig, wheel and quest in one sitting. Days and the win in between are written into the save.</summary>
static class DailyScript
{
    const int Level = 53;

    public static async Task Play(Player player)
    {
        // The list counts from zero, so index 52 is level 53, the one that WinAndSpin taps on the
        // map.
        LevelTool.SetClearedUntil(LevelTool.AllLevels[Level - 1]);
        // The sixth gift was taken yesterday, so today's is due and the popup opens by itself.
        Days.TookGift(6, daysAgo: 1);
        await Scripts.AgreeToTerms(player);
        await player.See("DailyPopup", glance: 0.3);
        await player.Tap("Claim");
        await player.See("DailyPopup");
        await player.Picture("stamped", after: 0.5);
        await player.Tap("OK");
        await player.See("WorldScene", glance: 2);
        Scripts.Expect(Wallet.GetItemCount(ItemId.Rainbow) >= 3 && PiggyBank.HasSeenTutorial, "gift and pig have come");

        Days.TookGift(7, daysAgo: 1);
        // One coin short of what can be bought, so the win that follows fills the pig and brings
        // up its popup.
        PiggyBank.SavedCoinCount = PiggyBank.BuyableCoinCount - 1;
        await WinAndSpin(player);
        await player.See("PiggyBankPopup");
        // Read before the purchase, since that empties the pig: 200 coins in the wallet and 500 in
        // the pig must become 700. The quest's reward is later added to the same sum.
        var coins = Wallet.GetItemCount(ItemId.Coin) + PiggyBank.SavedCoinCount;
        await player.Tap("Open for");
        await player.Tap("Buy");
        await player.Picture("burst", after: 1.1);
        Scripts.Expect(Wallet.GetItemCount(ItemId.Coin) == coins, "the pig has paid");

        await player.See("DailyQuestPopup");
        await player.Tap("Close");
        await player.See("WorldScene");
        // The highest count there is, so the quest is achieved whatever its goal.
        DailyQuestEvent.MissionCount = int.MaxValue;
        await player.Tap(nameof(DailyQuestBadge));
        await player.Picture("achieved", after: 1);
        await player.Tap("Claim");
        await player.Until(() => Player.Sees("WorldScene"));
        Scripts.Expect(Wallet.GetItemCount(ItemId.Coin) == coins + DailyQuestEvent.TodayQuest!.rewardCount, "the quest has paid");
        await MissADay(player);

        // Nothing in the game opens it.
        DailyQuestClearPopupHandler.Show();
        await player.See("DailyQuestClearPopup");
        await player.See("WorldScene");
    }

    static async Task MissADay(Player player)
    {
        // Day 4 was taken two days ago, so yesterday was missed. The popup then offers day 5 in
        // return for a video, and LastGotDay must end at 5.
        Days.TookGift(4, daysAgo: 2);
        DailyPopupHandler.Show();
        await player.Picture("missed", after: 1);
        await player.Tap("Go on day5", VideoCard.CloseName, "Claim", "OK");
        await player.See("WorldScene");
        Scripts.Expect(DailyReward.LastGotDay == 5, "the video has saved the week");
    }

    static async Task WinAndSpin(Player player)
    {
        await player.Tap($"Level {Level}");
        await player.Tap("Play");
        await player.UntilAiming();
        // Reports the win straight to the scene, with full stars, instead of shooting the level
        // clear.
        PlaySceneHandler.Current!.OnClear(new ScoreInfo { star = LevelTool.MaxStars });
        await player.See("PiggyBankClearPopup");
        await Frame.Until(() => Player.Sees("SpinOpenedPopup"));
        await player.Picture("SpinOpenedPopup", after: 1);
        await player.Tap("Let's spin");
        await player.See("DailySpinPopup", glance: 2);
        await player.Tap("Stop");
        await player.Picture("won", after: 6);
        await player.Tap("Claim");
        await player.Tap("Close");
        await player.See("SpinWaitPopup");
        await player.Tap("Stay");
        await player.Picture("bonus", after: 0.7);
        await player.Tap("Spin");
        // The second spin is paid for with a video, whose card has to be closed before the prize
        // can be claimed.
        await player.Tap(VideoCard.CloseName);
        await player.Tap("Claim");
        Scripts.Expect(!DailySpin.IsAvailableToday(), "the day's spin is used");
        await player.Tap("Next");
    }
}

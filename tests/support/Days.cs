namespace Tests;

/// <summary>Puts a save at some point of the daily events. The picture and play-test tools use this too.</summary>
static class Days
{
    /// <summary>The calendar is over and the pig is known, so neither greets the player; quest and wheel stay shut.</summary>
    public static void Quieten()
    {
        if (DailyReward.IsNotStarted)
        {
            DailyReward.LastGotDay = DailyReward.MaxDay;
            DailyReward.LastGotDate = DateTime.MaxValue;
        }

        PiggyBank.HasSeenPopup = true;
    }

    public static void TookGift(int day, int daysAgo)
    {
        DailyReward.LastGotDay = day;
        DailyReward.LastGotDate = DailyReward.Today.AddDays(-daysAgo);
    }

    /// <summary>Quest, wheel and pig are introduced and wait behind their badges.</summary>
    public static void OpenAll()
    {
        TookGift(DailyReward.MaxDay, daysAgo: 30);
        DailyQuestEvent.HasShownTutorial = PiggyBank.HasSeenTutorial = PiggyBank.HasSeenPopup = true;
        DailySpin.ShownUnlockPopup = DailySpin.DisablePopupThisSession = true;
    }

    /// <summary>The pig holds that many coins, and the player saw so a day ago.</summary>
    public static void Saved(int coins)
    {
        PiggyBank.SavedCoinCount = coins;
        PiggyBank.MarkSeen();
        PiggyBank.FillUpTime = DeviceTimeController.Instance.Now.AddDays(-1);
    }
}

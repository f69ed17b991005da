using System.Text.RegularExpressions;

namespace Tests;

// What the calendar, the quest, the wheel and the pig pay.
sealed partial class Ledger
{
    const int CoinsForPigVideo = 20;
    const int MostInPig = 400;
    const int MostForWin = 40;

    DateOnly questDay;
    bool isQuestOpen;
    bool showsWheelPrize;
    (int Coins, int Minutes)? bonusSpin;
    int pigBeforeWin;

    static int PlusOn(SceneObject popup) => int.Parse(Sight.TextsOn(popup).Single(text => text.StartsWith('+')));

    static int NumberIn(string text, string pattern) =>
        Regex.Match(text, pattern) is { Success: true } found ? int.Parse(found.Groups[1].Value) : 0;

    bool SeeDailyPopup(SceneObject popup, string shown)
    {
        switch (popup.Name)
        {
            case "RewardBoxPopup" when Scene.IsPopupOpen("DailyPopup"):
                books.CalendarCoinsOwed = NumberIn(shown, @"Coin x(\d+)");
                books.CalendarMinutesOwed = NumberIn(shown, @"Infinite heart (\d+)m");
                return true;
            case "DailyQuestPopup":
                questDay = DateOnly.FromDateTime(Now);
                return true;
            case "PiggyBankClearPopup":
                Assert.Equal(books.PigCoins, Math.Min(pigBeforeWin + PlusOn(popup), MostInPig));
                return true;
            default:
                return false;
        }
    }

    // A quest that still counts down gives way to that of another day. An achieved one stays its own day's.
    void SeeQuestDay()
    {
        if (isQuestOpen)
        {
            questDay = DateOnly.FromDateTime(Now);
        }

        isQuestOpen = Scene.currentPopup is { Name: "DailyQuestPopup" } popup
            && popup.Find("Claim") is not { ActiveInHierarchy: true };
    }

    // The day is taken, though its box has yet to show what it holds.
    void SeeCalendarVideo()
    {
        var gift = DailyRewardSetting.Instance[Preferences.GetInt("DailyRewardPendingDay")];
        books.CalendarCoinsOwed = gift?.itemId == ItemId.Coin ? gift.count : 0;
        books.CalendarMinutesOwed = gift?.itemId == ItemId.InfiniteMinutes ? gift.count : 0;
    }

    // It is owed even if the game ends on the box, or on the video before it, and then comes during the next start.
    void SeeCalendarGift()
    {
        var isDue = Director.IsReadyToPlay && !Scene.IsPopupOpen("RewardBoxPopup") && Sight.Video == null;
        if (books.CalendarCoinsOwed > 0 && (isDue || Wallet.GetItemCount(ItemId.Coin) > books.Coins))
        {
            AddCoins(books.CalendarCoinsOwed, "calendar");
            books.CalendarCoinsOwed = 0;
        }

        if (books.CalendarMinutesOwed > 0 && (isDue || HeartSystem.InfiniteEndTime > InfiniteEnd + Slack))
        {
            AddMinutes(books.CalendarMinutesOwed, "calendar");
            books.CalendarMinutesOwed = 0;
        }
    }

    // A bonus spin is paid with its video. Until the wheel rests, only the wallet can tell what it was.
    void SeeBonusSpinPaid()
    {
        var coins = Wallet.GetItemCount(ItemId.Coin) - books.Coins;
        var minutes = (int)Math.Round((HeartSystem.GetRemainInfiniteTime - (InfiniteEnd - Now)).TotalMinutes);
        bonusSpin = (coins, minutes);
        AddWheelPrize(coins, minutes);
    }

    void AddWheelPrize(int coins, int minutes)
    {
        if (coins > 0)
        {
            AddCoins(coins, "wheel");
        }

        if (minutes > 0)
        {
            AddMinutes(minutes, "wheel");
        }
    }

    void SeeWheel()
    {
        bonusSpin = Scene.IsPopupOpen("DailySpinPopup") ? bonusSpin : null;
        if (Scene.currentPopup is not { Name: "DailySpinPopup" } popup)
        {
            return;
        }

        var prize = popup.Find("Prize")!;
        if (prize.ActiveInHierarchy && !showsWheelPrize)
        {
            var amount = NumberIn(Sight.TextsOn(prize).Single(), @"(\d+)");
            var picture = prize.GetAll<Sprite>().Last().Image!;
            var shown = (picture.StartsWith("img_coin") ? amount : 0, picture == "heart_infinity" ? amount : 0);
            if (bonusSpin == null)
            {
                AddWheelPrize(shown.Item1, shown.Item2);
            }

            Assert.Equal(bonusSpin ?? shown, shown);
        }

        if (showsWheelPrize && !prize.ActiveInHierarchy)
        {
            // It has been seen. After midnight the next day's wheel may open in the very moment in which this one closes.
            bonusSpin = null;
        }

        showsWheelPrize = prize.ActiveInHierarchy;
    }

    // The pig has its coins with the win, whether or not the player stays to see them drop.
    void SeePigFed()
    {
        pigBeforeWin = books.PigCoins;
        books.PigCoins = PiggyBank.SavedCoinCount;
        Assert.InRange(books.PigCoins - pigBeforeWin, 0, MostForWin);
    }

    void BreakPig(int coins)
    {
        AddCoins(coins, "pig");
        books.PigCoins = 0;
    }
}

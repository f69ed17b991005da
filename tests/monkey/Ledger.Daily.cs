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

    // What the box has shown is owed even if the game ends on it, and then comes during the next start.
    void SeeCalendarGift()
    {
        var isDue = Director.IsReadyToPlay && !Scene.IsPopupOpen("RewardBoxPopup");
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

    void SeeWheel()
    {
        if (Scene.currentPopup is not { Name: "DailySpinPopup" } popup)
        {
            return;
        }

        var prize = popup.Find("Prize")!;
        if (prize.ActiveInHierarchy && !showsWheelPrize)
        {
            var amount = NumberIn(Sight.TextsOn(prize).Single(), @"(\d+)");
            var picture = prize.GetAll<Sprite>().Last().Image!;
            if (picture.StartsWith("img_coin"))
            {
                AddCoins(amount, "wheel");
            }
            else if (picture == "heart_infinity")
            {
                AddMinutes(amount, "wheel");
            }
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

/*
 * Turns what the player taps and sees into the changes that the books expect of coins, lives and
 * minutes. SeeTap reads prices and texts before the game reacts, since they may be gone
 * afterwards. A level passes through SeeBegin, SeeFirstShot and, if it is won, SeeWin, which share
 * isLifeAtStake. What the game hands over later is kept in gift and movesOwed until SeeGift and
 * SeeBoughtMoves settle it.
 */
using System.Text.RegularExpressions;

namespace Tests;

// Everything that may move coins or lives, as a player sees it happen.
sealed partial class Ledger
{
    const int BoughtMoves = 5;

    (string Popup, int Minutes)? gift;
    /// <summary>
    /// The total that the round must show once the shop has gone, not the number bought: with 2
    /// moves left it is 7. Null while nothing is owed.
    /// </summary>
    int? movesOwed;
    (Round? In, int Coins) moves;
    bool isLifeAtStake;

    /// <summary>
    /// Called just before the button is let go, while it still shows its price. Whatever names one takes just that, or leads to
    /// the store; whatever names none takes nothing.
    /// </summary>
    public void SeeTap(TouchArea button)
    {
        // Comes before any booking, as a refill, for one, would change the lives that the warning
        // is held against.
        ExpectTrueWarning();
        var price = Sight.PriceOn(button);
        // A button without a price counts as paid. Create is never charged here, because its price
        // goes to Founding.Ask below. Where Charge returns false, the cases that need payment are
        // passed over.
        var isPaid = price == null || (button.Name != "Create" && Charge(price.Value, PurposeOf(button)));
        switch (Sight.Front, button.Name)
        {
            case (nameof(AlertBox), "Buy"):
                Buy(Sight.TextsOn(Sight.Dialog!));
                break;
            case (nameof(AlertBox), "OK") when weather != null:
                SeeMessageTaken(Sight.TextsOn(Sight.Dialog!), weather.FarSide);
                break;
            case ("ContinuePopup", "Play on") when isPaid:
                SeeMovesPaid(price ?? 0);
                break;
            // Only the label "+5" tells that this popup is selling moves.
            case ("ItemStorePopup", "BuyItem") when isPaid && Sight.TextsOn(Scene.currentPopup!).Contains($"+{BoughtMoves}"):
                SeeMovesPaid(price ?? 0);
                break;
            case (nameof(TessarControl), "Create"):
                books.Account.Founding.Ask(price!.Value);
                break;
            case (nameof(TessarControl), "Help"):
                books.LivesOffered++;
                break;
            case ("HeartPopup", "Refill") when isPaid:
                AddLives(MaxLives - Lives, "refill");
                break;
            case ("HeartPostPopup", _) when button.GetInParents<HeartPostRow>() != null && Lives < MaxLives:
                Assert.True(books.PostedLives-- > 0, "The post gives a life that nobody has sent.");
                AddLives(1, "post");
                break;
            // Add is true only the first time, so a second claim on the same quest day books
            // nothing.
            case ("DailyQuestPopup", "Claim") when books.GiftsTaken.Add($"quest of {questDay}"):
                AddCoins(PlusOn(Scene.currentPopup!), "quest");
                break;
            case ("MultipleRewardBoxPopup", "Claim") when Scene.currentScene!.Name == Sight.Challenge:
                AddPrizes(Scene.currentPopup!.Find("Prizes")!.Children, "challenge");
                break;
            case ("SelectDataConfirmPopup", "Confirm") when weather != null:
                SeeSaveConfirmed(Scene.currentPopup!, weather.FarSide.OtherDevice);
                break;
            case ("FacebookLikePopup", "Visit"):
                AddCoins(40, "visit");
                break;
            case ("SorryPopup", "OK") when books.GiftsTaken.Add("SorryPopup"):
                AddCoins(400, "apology");
                break;
        }
    }

    public void SeeGrant(int coins)
    {
        weather?.FarSide.OtherDevice.NoticeEqualSaves(receipts);
        AddCoins(coins, "grant");
    }

    /// <summary>A level may be left before its first shot, with the stakes of none.</summary>
    public void SeeBegin()
    {
        isLifeAtStake = false;
        books.IsBoosterKept = false;
    }

    public void SeeFirstShot()
    {
        // With infinite lives, or none left, the shot costs nothing and a win gives nothing back.
        isLifeAtStake = !IsInfinite && Lives > 0;
        if (isLifeAtStake)
        {
            AddLives(-1, "first shot");
        }
    }

    public void SeeWin(int level)
    {
        if (level >= books.NextLevel)
        {
            books.ClearedAhead.Add(level);
        }

        // Moves NextLevel over all wins that now join up. If it is 4, a win at 6 waits; a win at 4
        // makes it 5, and one at 5 then takes in the 6 as well and makes it 7. At the last level
        // it stays put.
        while (books.ClearedAhead.Remove(books.NextLevel))
        {
            books.NextLevel = Math.Min(books.NextLevel + 1, LevelTool.AllLevels.Count);
        }

        if (isLifeAtStake)
        {
            AddLives(1, "win");
        }

        SeePigFed();
    }

    public void SeePopup(SceneObject popup)
    {
        SeePassReward(popup);
        if (popup.Name == SelectDataPopupHandler.Name)
        {
            ForgetChoice();
            savePutToThePlayer = weather == null ? null : PutToThePlayer(popup, weather.FarSide);
        }

        var shown = string.Join('|', popup.GetAll<Label>(includeInactive: true).Select(label => label.Text));
        if (SeeDailyPopup(popup, shown))
        {
            return;
        }

        // Any other popup keeps the gift that is still pending. The update's 1440 minutes are
        // given only once.
        gift = popup.Name switch
        {
            "RewardBoxPopup" when Regex.Match(shown, @"Infinite heart (\d+)m") is { Success: true } prize =>
                (popup.Name, int.Parse(prize.Groups[1].Value)),
            "RewardADFailPopup" => (popup.Name, 15),
            "UpdatePopup" when books.GiftsTaken.Add(popup.Name) => (popup.Name, 24 * 60),
            _ => gift,
        };
    }

    // A life that has come back meanwhile, by time or with a purchase, can no longer be lost. A closing popup asks nothing.
    void ExpectTrueWarning()
    {
        if (!Scene.IsSettled)
        {
            return;
        }

        var texts = Scene.currentPopup is { } popup ? Sight.TextsOn(popup) : [];
        var warning = texts.FirstOrDefault(text => text.Contains("lose"));
        var losesLife = isLifeAtStake && Lives < MaxLives;
        if (warning?.Contains("a life") == true || Sight.Front == "ExitPopup")
        {
            Assert.True(warning!.Contains("a life") == losesLife, $"'{warning}' is said with {Lives} lives, {losesLife}.");
        }

        if (Sight.Front == "ExitPopup")
        {
            // Coins spent in an earlier round do not count. With nothing paid, any mention of
            // coins is wrong; with 900 paid, the text must say " 900 coins".
            var paid = moves.In == Sight.Puzzle!.Round ? moves.Coins : 0;
            var isNamed = warning!.Contains(paid > 0 ? $" {paid:N0} coins" : "coins");
            Assert.True(isNamed == (paid > 0), $"'{warning}' is said with {paid} coins spent on moves.");
        }
    }

    void SeeMovesPaid(int price)
    {
        var round = Sight.Puzzle!.Round;
        movesOwed = round.MovesLeft + BoughtMoves;
        // Adds up within one round, so two payments of 900 make 1800, and starts afresh with the
        // next.
        moves = (round, price + (moves.In == round ? moves.Coins : 0));
    }

    static string PurposeOf(TouchArea button) => Sight.Front switch
    {
        "ContinuePopup" => "continue",
        "ItemStorePopup" => "booster store",
        _ => button.Name.ToLowerInvariant(),
    };

    void Buy(string[] question)
    {
        // Exactly one item must fit both name and price, or Single throws. The line break after
        // the price keeps $ 4 from matching $ 49.
        var item = Catalogue.Instance.shopItems.Single(item =>
            question.Contains(item.name) && question.Any(text => text.StartsWith($"$ {item.price}\n")));
        SeePassBought(item);
        AddCoins(item.GetRewardCount(ItemId.Coin), "purchase");
        receipts.Add(item);
        if (item.id == "piggybank")
        {
            receipts.Add(ItemId.Coin, books.PigCoins);
            BreakPig(books.PigCoins);
        }

        if (item.GetRewardCount(ItemId.InfiniteMinutes) is > 0 and var minutes)
        {
            AddMinutes(minutes, "purchase");
        }
    }

    // A gift may be paid at any moment of its popup, but has to be by the time that has gone.
    void SeeGift()
    {
        // An end time beyond the expected one by more than Slack shows that the gift was paid
        // while its popup is still open. Clearing it afterwards keeps it from being booked twice.
        if (gift is var (popup, minutes) && (!Scene.IsPopupOpen(popup) || HeartSystem.InfiniteEndTime > InfiniteEnd + Slack))
        {
            AddMinutes(minutes, popup);
            gift = null;
        }
    }

    void SeeBoughtMoves()
    {
        // The shop hands them over as it goes, and something else may have opened over it.
        if (movesOwed is { } owed && Sight.Dialog == null
            && !Scene.IsPopupOpen(ContinuePopupHandler.Name) && !Scene.IsPopupOpen(ItemStorePopupHandler.Name))
        {
            // Cleared first, so that it is checked once. A puzzle that is gone by now fails the
            // check as well.
            movesOwed = null;
            Assert.True(Sight.Puzzle?.Round.MovesLeft == owed, "The moves that were paid for have not come.");
        }
    }
}

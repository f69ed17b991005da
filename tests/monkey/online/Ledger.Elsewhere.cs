namespace Tests;

// What comes from the player's other computer when the two saves meet: all that was paid there, and what was bought for good.
sealed partial class Ledger
{
    Dictionary<string, string>? saveGivenUp;

    void SeeOtherComputer(OtherDevice others)
    {
        SeePaidElsewhere(others.FindSame(receipts));
        SeeInfiniteLivesElsewhere();
        books.Account.HasChristmasPass |= books.HasChristmasPass;
        books.HasChristmasPass |= books.Account.HasChristmasPass && SeasonPass.BoughtPremium;
        if (others.IsUnmet)
        {
            books.PigCoins = PiggyBank.SavedCoinCount;

            // The account notes infinite lives in whole minutes. Once they are over, the game no longer tells when they ended.
            var end = HeartSystem.InfiniteEndTime;
            var isRounded = HeartSystem.IsInfiniteOn && (end - books.InfiniteUntil).Duration().TotalMinutes < 1;
            books.InfiniteUntil = isRounded ? WholeSeconds(end) : books.InfiniteUntil;
        }
    }

    // The notes come with the coins, unless the player gives up the save that told of both, or the two are equal with them. The
    // title may have brought them together before anybody looks.
    void SeePaidElsewhere(Dictionary<string, string>? found)
    {
        if (found != null && Receipts.HaveBrought(found, UnexplainedCoins))
        {
            Receipts.TakeNotes(found);
        }

        var hasGivenUpBrought = saveGivenUp != null && Receipts.HaveBrought(saveGivenUp, UnexplainedCoins);
        if (saveGivenUp != null && (MirrowenHelper.Gate == UploadGate.Open || hasGivenUpBrought))
        {
            // A third device may have put an old save in its place before the player's choice reached the server.
            Receipts.TakeNotes(hasGivenUpBrought ? saveGivenUp : found ?? saveGivenUp);
            saveGivenUp = null;
        }

        var noted = Receipts.NotedCoins();
        if (noted > books.NotedCoins)
        {
            AddCoins(noted - books.NotedCoins, "paid elsewhere");
        }

        books.NotedCoins = noted;
    }

    // Never more than was given there. A clock that was turned back since lets all of that run anew, and with it what has run here
    // before the saves met. The game may notice within a second before the books do that it stands where it fell from, and that
    // tells of nothing elsewhere.
    void SeeInfiniteLivesElsewhere()
    {
        var given = books.Account.MinutesGiven;
        var most = given.Where(minutes => minutes.Key != books.Computer).Sum(minutes => minutes.Value);
        var end = HeartSystem.InfiniteEndTime;
        var latest = InfiniteEnd.AddMinutes(most);
        var latestAnew = Now.AddMinutes(given.Values.Sum());
        latest = most > 0 && books.ClockFell != default && latestAnew > latest ? latestAnew : latest;
        var isAboutToReturn = books.ClockFell != default && (books.ClockFell - ClockTolerance - Now).Duration() < Slack;
        if (!isAboutToReturn && end > InfiniteEnd + Slack && end < latest + Slack)
        {
            AddMinutes((int)(end - InfiniteEnd).TotalMinutes, "elsewhere");
            var seconds = WholeSeconds(end) - books.InfiniteUntil;
            books.InfiniteUntil += seconds;
            books.InfiniteUntilAtFall += seconds;
        }
    }
}

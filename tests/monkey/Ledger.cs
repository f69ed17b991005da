namespace Tests;

/// <summary>
/// Keeps its own books of coins and lives from what is tapped and shown, never from what the wallet announces, and holds
/// them against the game after every step. So a change without a cause fails, and so does a cause without its change.
/// The level reached is kept the same way.
/// </summary>
sealed partial class Ledger(Books books, Diary diary, Weather? weather = null)
{
    static readonly TimeSpan LifeTime = TimeSpan.FromMinutes(HeartSystem.GainMinutes);

    // The game stores whole seconds and looks at its clock once a second.
    static readonly TimeSpan Slack = TimeSpan.FromSeconds(3);

    // What a turned clock may cost of them: the game's last look at it, and the whole seconds of each window on the way.
    static readonly TimeSpan TurnSlack = TimeSpan.FromSeconds(10);

    // How exactly a clock has to be put right to be taken for the one from before.
    static readonly TimeSpan ClockTolerance = TimeSpan.FromHours(1);

    readonly DateTime startedAt = Now;
    readonly Receipts receipts = new(books.Account.Paid, books.Computer);
    int overdueSteps;
    int stepsAtOdds;
    bool hasLooked;

    public Books Books => books;

    static DateTime Now => Time.Clock.GetUtcNow().UtcDateTime;

    // Those that a season's pass has added are gone while the clock stands outside the season.
    int Lives => Math.Min(books.Lives, MaxLives);

    // In the seconds that rounding leaves open, only the game can tell.
    bool IsInfinite => (books.InfiniteUntil - Now).Duration() < Slack ? HeartSystem.IsInfiniteOn : Now < books.InfiniteUntil;

    DateTime InfiniteEnd => books.InfiniteUntil > Now ? books.InfiniteUntil : Now;

    public void Check()
    {
        SeeThanks();
        SeeMostLives();
        SeeInfiniteLives();
        SeeVideo();
        SeeGift();
        SeeCalendarGift();
        SeeQuestDay();
        SeeWheel();
        SeeBoughtMoves();
        SeeRefillClock();
        SeeChosenSave();
        SeeServer();
        var coins = Wallet.GetItemCount(ItemId.Coin);
        var lives = HeartSystem.CurrentCount;
        if (coins != books.Coins || lives != Lives)
        {
            Assert.Fail($"The game has {coins} coins and {lives} lives, the log explains {books.Coins} and {Lives}.");
        }

        if (weather != null)
        {
            books.NotedCoins += receipts.Note();
        }

        if (Sight.IsCalmMap && WorldSceneHandler.Instance.CurrentLevelIndex + 1 is var marked && marked != books.NextLevel
            && !books.ClearedAhead.Contains(marked - 1))
        {
            Assert.Fail($"The marker stands on level {marked}, the wins lead to level {books.NextLevel}.");
        }

        var infinite = HeartSystem.GetRemainInfiniteTime;
        var explained = InfiniteEnd - Now;
        stepsAtOdds = (infinite - explained).Duration() > Slack ? stepsAtOdds + 1 : 0;
        if (stepsAtOdds > Slack.TotalSeconds * Time.StepsPerSecond)
        {
            Assert.Fail($"The game has infinite lives for {infinite}, the log explains {explained}.");
        }
    }

    void AddCoins(int coins, string cause)
    {
        books.Coins += coins;
        diary.Count($"coins: {cause}", $"    COINS {coins:+0;-0} = {books.Coins}: {cause}");
    }

    /// <summary>With too few coins nothing is charged: the store opens instead.</summary>
    bool Charge(int price, string cause)
    {
        var canPay = price <= books.Coins;
        if (canPay)
        {
            AddCoins(-price, cause);
        }

        return canPay;
    }

    void AddLives(int lives, string cause)
    {
        if (Lives == MaxLives)
        {
            books.NextLife = Now + LifeTime;
        }

        books.Lives = Math.Min(Lives + lives, MaxLives);
        diary.Count($"lives: {cause}", $"    LIVES {lives:+0;-0} = {books.Lives}: {cause}");
    }

    public void AddMinutes(int minutes, string cause)
    {
        var until = InfiniteEnd.AddMinutes(minutes);
        var given = books.Account.MinutesGiven;
        given[books.Computer] = given.GetValueOrDefault(books.Computer) + minutes;
        books.InfiniteUntilAtFall = books.InfiniteUntilAtFall.AddMinutes(minutes);
        books.ClockLeapt = default;
        books.InfiniteSeen = Now;
        books.InfiniteUntil = WholeSeconds(until);
        books.Lives = MaxLives;
        diary.Count($"lives: {cause}", $"    LIVES infinite for {minutes} minutes more: {cause}");
    }

    static DateTime WholeSeconds(DateTime time) => time.AddTicks(-(time.Ticks % TimeSpan.TicksPerSecond));

    /// <summary>Full lives run no clock, so those that a season adds to the maximum come at once.</summary>
    void SeeMostLives()
    {
        if (MaxLives > books.MostLives && books.Lives >= books.MostLives)
        {
            books.NextLife = HeartSystem.ShortestGainDate;
        }

        books.MostLives = MaxLives;
    }

    /// <summary>What is left of them outlasts a clock that is turned back, and its return.</summary>
    void SeeInfiniteLives()
    {
        var left = books.InfiniteUntil - books.InfiniteSeen;
        if (Now < books.InfiniteSeen && books.ClockLeapt != default && Now >= books.ClockLeapt)
        {
            books.ClockLeapt = default;
            SetInfiniteLeft(books.InfiniteUntil - Now);
        }
        else if (Now < books.InfiniteSeen)
        {
            if (books.InfiniteSeen > books.ClockFell)
            {
                books.ClockFell = books.InfiniteSeen;
                books.InfiniteUntilAtFall = books.InfiniteSeen + (left > TimeSpan.Zero ? left : TimeSpan.Zero);
            }

            // While the title loads, only the game can see them end.
            var ranOutUnseen = books.InfiniteSeen < startedAt && startedAt < books.InfiniteUntil;
            SetInfiniteLeft(ranOutUnseen ? HeartSystem.GetRemainInfiniteTime : left);
        }
        else if (books.ClockFell != default && HasClockReturned())
        {
            // Either clock has counted what has passed since. The game has seen it return behind the title, and they run on there.
            left -= hasLooked ? TimeSpan.Zero : Now - startedAt;
            var leftThere = books.InfiniteUntilAtFall - Now;
            SetInfiniteLeft(left < leftThere ? left : leftThere);
            books.ClockFell = default;
        }
        else if (IsInfinite)
        {
            var hasLeapt = books.ClockLeapt == default && Now - books.InfiniteSeen > ClockTolerance;
            books.ClockLeapt = hasLeapt ? books.InfiniteSeen : books.ClockLeapt;
            books.InfiniteSeen = Now;
        }

        hasLooked = true;
    }

    // Shortly before the date that it fell from, a clock has been set only if it jumps.
    bool HasClockReturned()
    {
        var beyondJump = Now - books.InfiniteSeen - TimeSpan.FromMinutes(1);
        var hasJumped = beyondJump.Duration() < Slack
            ? HeartSystem.InfiniteEndTime > books.InfiniteUntil + Slack
            : beyondJump > TimeSpan.Zero;
        return Now >= books.ClockFell || (hasJumped && Now >= books.ClockFell - ClockTolerance);
    }

    // Every turn costs up to a second of rounding, which would add up.
    void SetInfiniteLeft(TimeSpan left)
    {
        var kept = HeartSystem.GetRemainInfiniteTime;
        books.InfiniteUntil = Now + ((kept - left).Duration() < TurnSlack ? kept : left);
        books.ClockLeapt += books.ClockLeapt == default ? TimeSpan.Zero : Now - books.InfiniteSeen;
        books.InfiniteSeen = Now;
    }

    void SeeRefillClock()
    {
        if (IsInfinite && Lives < MaxLives)
        {
            // Only a clock turned ahead for a while leads here, and no rule says how the refill goes on from there.
            books.NextLife = HeartSystem.ShortestGainDate;
        }
        else if (books.NextLife > Now + LifeTime)
        {
            books.NextLife = Now + LifeTime;
        }

        var arrived = HeartSystem.CurrentCount - Lives;
        if (arrived > 0 && Now + Slack >= books.NextLife + (arrived - 1) * LifeTime)
        {
            AddLives(arrived, "time");
            books.NextLife += arrived * LifeTime;
        }

        overdueSteps = Lives < MaxLives && !IsInfinite && Now > books.NextLife + Slack ? overdueSteps + 1 : 0;
        if (overdueSteps > Slack.TotalSeconds * Time.StepsPerSecond)
        {
            Assert.Fail($"The life that was due at {books.NextLife:s} has not come by {Now:s}.");
        }
    }
}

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

    readonly DateTime startedAt = Now;
    int overdueSteps;

    public Books Books => books;

    static DateTime Now => Time.Clock.GetUtcNow().UtcDateTime;

    // Those that a season's pass has added are gone while the clock stands outside the season.
    int Lives => Math.Min(books.Lives, MaxLives);

    // In the seconds that rounding leaves open, only the game can tell.
    bool IsInfinite => (books.InfiniteUntil - Now).Duration() < Slack ? HeartSystem.IsInfiniteOn : Now < books.InfiniteUntil;

    DateTime InfiniteEnd => books.InfiniteUntil > Now ? books.InfiniteUntil : Now;

    public void Check()
    {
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

        if (Sight.IsCalmMap && WorldSceneHandler.Instance.CurrentLevelIndex + 1 is var marked && marked != books.NextLevel
            && !books.ClearedAhead.Contains(marked - 1))
        {
            Assert.Fail($"The marker stands on level {marked}, the wins lead to level {books.NextLevel}.");
        }

        var infinite = HeartSystem.GetRemainInfiniteTime;
        var explained = InfiniteEnd - Now;
        if ((infinite - explained).Duration() > Slack)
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

    void AddMinutes(int minutes, string cause)
    {
        var until = InfiniteEnd.AddMinutes(minutes);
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
        if (Now < books.InfiniteSeen)
        {
            var left = books.InfiniteUntil - books.InfiniteSeen;
            var kept = HeartSystem.GetRemainInfiniteTime;

            // While the title loads, only the game can see them end.
            var ranOutUnseen = books.InfiniteSeen < startedAt && startedAt < books.InfiniteUntil;

            // Every turn costs up to a second of rounding, which would add up.
            books.InfiniteUntil = Now + (ranOutUnseen || (kept - left).Duration() < Slack ? kept : left);
            books.ClockFell = new[] { books.ClockFell, books.InfiniteSeen }.Max();
            books.InfiniteSeen = Now;
        }
        else if (books.ClockFell != default && Now >= books.ClockFell.AddHours(-1))
        {
            // Only what the clock has gone beyond its fall has passed.
            var passed = (Now - books.ClockFell).Clamp(TimeSpan.Zero, Now - books.InfiniteSeen);
            books.InfiniteUntil += Now - books.InfiniteSeen - passed;
            books.InfiniteSeen = Now;
            books.ClockFell = default;
        }
        else if (IsInfinite)
        {
            books.InfiniteSeen = Now;
        }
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

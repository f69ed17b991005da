/*
 * Plays the game by looking at the front screen and tapping the button it likes best there. Play
 * repeats Act until the map has been calm for several looks; Act asks Wishes for names in order of
 * preference and taps the first that is present. The hand moves the game on and the ledger checks
 * it, while the chronicle is told of popups as they enter and of prizes just before they are
 * claimed. How far the player goes comes from the books' next level.
 */
namespace Tests;

/// <summary>A player of habit: takes every gift, wins a few levels, and buys the pass and each full pig. All by mouse.</summary>
sealed class Regular
{
    const int StepsBetweenLooks = 12;
    const int LooksUntilCalm = 4;

    // One shot wins it, so that weeks pass in seconds.
    const string Board = "r r r r r r r r r r r / r r r r r r r r r r / r r r r r r r r r r r / r r r r r r r r r r";
    const int Moves = 10;

    /// <summary>
    /// The order matters: Claim and Stop come before Leave and Close, so a prize is taken before
    /// the popup is left.
    /// </summary>
    static readonly string[] Ways =
        ["Next", "Claim", "Collect", "Stop", "Leave", "Go!", "Great!", "Go on", "OK", "Close", "Hint"];

    readonly Hand hand;
    readonly Books books;
    readonly Chronicle chronicle;
    int lastLevel;

    public Regular(HeadlessHost host, Diary diary, Books books, Chronicle chronicle)
    {
        hand = new(host, diary, new Ledger(books, diary), weather: null, _ => false);
        this.books = books;
        this.chronicle = chronicle;
        PopupEvent.OnWillEnter += _ => chronicle.SeePopup(Scene.currentPopup!);
        foreach (var level in LevelTool.AllLevels.Concat(DataContainer<Data.Root>.Data.eventPacks[0].levels))
        {
            // Needed for the challenge levels of the first event pack as well. The star scores are
            // so low that a win on these boards is hardly short of three stars.
            level.Rebuild(Board, Moves).boardCondition.starScore = [1, 2, 3];
        }
    }

    /// <summary>What it does about a missed day of the calendar: a video, or day 1 again.</summary>
    public bool WatchesToGoOn { get; set; }

    public Hand Hand => hand;

    /// <summary>Returns on a map that has nothing more to give.</summary>
    public void Play(int levels)
    {
        // With the next level at 12 and three to win, this is 14. Zero levels put it below the
        // next level, so none is started but gifts are still taken.
        lastLevel = books.NextLevel + levels - 1;
        for (var calm = 0; calm < LooksUntilCalm; hand.Wait(StepsBetweenLooks))
        {
            chronicle.Look(books.NextLevel);
            // A tap, or any screen but a calm map, starts the count again, because a popup may
            // still follow a short pause.
            calm = !Act() && Sight.IsCalmMap ? calm + 1 : 0;
        }

        chronicle.CheckBoosters();
    }

    bool Act()
    {
        // An unsettled scene is left alone unless a dialog is up, which has to be answered for the
        // scene to go on.
        if (!Scene.IsSettled && Sight.Dialog == null)
        {
            return false;
        }

        if (Sight.Front == Sight.Play && Sight.Puzzle is { IsIdle: true } puzzle)
        {
            hand.Tap(puzzle.PointAt(0));
            return true;
        }

        var buttons = Sight.Buttons.ToList();
        // Goes through the wishes first and the buttons second, so preference decides and not the
        // order on the screen.
        if (Wishes(buttons).SelectMany(name => buttons.Where(area => area.Name == name)).FirstOrDefault() is not { } way)
        {
            return false;
        }

        if (way.Name == "Claim")
        {
            chronicle.SeeClaim(Scene.currentPopup!);
        }

        hand.Tap(way.WorldBounds.Center);
        return true;
    }

    /// <summary>
    /// An arm whose condition fails falls through to Ways: a pig that is not full is closed, and so
    /// is the ready popup once the day's levels are won.
    /// </summary>
    string[] Wishes(List<TouchArea> buttons) => Sight.Front switch
    {
        Sight.Play => [],
        Sight.Map => [nameof(DailySpinBadge), books.NextLevel <= lastLevel ? $"Level {books.NextLevel}" : ""],
        Sight.Challenge => [$"Level {SeasonChallenge.CurrentLevelIndex + 1}"],
        "ReadyPopup" when books.NextLevel <= lastLevel || Scene.currentScene!.Name == Sight.Challenge => ["Play"],
        "ClearPopup" => ["Next"],
        "SmallMessagePopup" => [.. buttons.Select(area => area.Name)],
        "DailyPopup" => [WatchesToGoOn ? "Go on" : "Restart", "OK"],
        "SpinOpenedPopup" => ["Let's spin"],
        "DailySpinPopup" when Time.Clock.GetLocalNow().DayOfWeek == DayOfWeek.Sunday => ["Spin", .. Ways],
        "PiggyBankPopup" when PiggyBank.IsFull() => ["Open for"],
        "PiggyBankClearPopup" => ["Skip"],
        "SeasonPassPopup" =>
            [.. buttons.Select(area => area.Name).Where(name => name.StartsWith("Claim")), "Get Premium", "Close"],
        "ChristmasPassBuyPopup" => ["BuyPremium"],
        nameof(AlertBox) => ["Buy"],
        nameof(VideoCard) => ["Watch", "Collect"],
        _ => Ways,
    };
}

/*
 * Plays the game by chance, one decision for each call of Act, which the caller repeats until time
 * is up or the game asks to quit. Act runs down a chain in which the first branch that fires takes
 * the turn, and ends with a wait. Romp acts with little regard to the screen, while GetOn reads
 * Sight.Front, turns it into a list of button names and taps the first one present, or shoots when
 * a level is in front. Gestures go through one Hand, which is given IsShunned. The draws here
 * share one Random, so adding, dropping or reordering a draw changes what a seed replays.
 */
namespace Tests;

/// <summary>
/// Decides what to do next. Pure chance would never win a level, so it has moods: it romps for a while, then makes for the
/// next level and plays that well or badly, and even then it cannot keep its hands still.
/// </summary>
sealed partial class Monkey
{
    /// <summary>
    /// The order is the priority: TapFirstOf takes the earliest name that is on the screen, so
    /// "QuitGame" is taken only where none of the others can be tapped.
    /// </summary>
    static readonly string[] WaysOn =
    [
        "StartPlaying", "TermsAgree", "Play", "Next", "Retry", "Claim", "Collect", "Watch", "Stay", "Stop", "Restart", "QuitGame",
    ];
    static readonly string[] Words =
        ["Ann", "Bob", "Sprouts", "Hello all", "Garden", "a", " ", "<b>{0}", "see example.com", "한글 😀", new('w', 300)];
    static readonly string[] WaysOut = ["Close", "Cancel", "OK", "Hint"];

    readonly Situation situation;
    readonly Diary diary;
    readonly Weather? weather;
    readonly Random chance;
    readonly Hand hand;
    readonly Dictionary<string, int> tapCounts = [];
    /// <summary>
    /// Compared with diary.Seconds. It starts at zero, so Act can set the first romp only once the
    /// diary has passed ten seconds.
    /// </summary>
    double rompsUntil;
    Round? round;
    bool playsWell;

    public Monkey(HeadlessHost host, Situation situation, Diary diary, Ledger ledger, Weather? weather, Random chance)
    {
        this.situation = situation;
        this.diary = diary;
        this.weather = weather;
        this.chance = chance;
        hand = new(host, diary, ledger, weather, IsShunned);
    }

    /// <summary>The seconds before which it does not end the game.</summary>
    public double ShortestSitting { get; init; }

    public void Act()
    {
        SeeFront();
        // The order of the tests matters: NextByHand comes last because it draws from chance, and
        // the cheap tests spare those draws on most turns.
        if (Sight.IsCalmMap && !IsOverdue && Happens(0.2) && NextByHand() is var (name, param))
        {
            diary.Write($"the test opens {name}");
            Scene.ShowPopup(name, param());
        }
        else if (Happens(0.02))
        {
            Meddle();
        }
        else if (IsOverdue)
        {
            Hurry();
        }
        else if (Keyboard.Focus != null && Happens(0.4))
        {
            hand.Type(OneOf(Words) + (Happens(0.6) ? "\n" : ""));
        }
        else if (HasErrand && Happens(0.8))
        {
            RunErrand();
        }
        else if (diary.Seconds < rompsUntil || Happens(Sight.Front == Sight.Play ? situation.Fidget : 0.25))
        {
            Romp();
        }
        else
        {
            GetOn();
        }

        // A new romp needs ten seconds since the last one ended. It lasts 5 to 49 seconds on a
        // calm map but 5 to 11 elsewhere, where it also starts a hundred times less readily.
        if (diary.Seconds > rompsUntil + 10 && Happens(Sight.IsCalmMap ? 0.4 : 0.004))
        {
            rompsUntil = diary.Seconds + chance.Next(5, Sight.IsCalmMap ? 50 : 12);
        }

        // Mostly too short for an animation to end.
        hand.Wait(Happens(0.3) ? chance.Next(4) : Happens(0.97) ? chance.Next(40) : chance.Next(400));
    }

    bool Happens(double share) => chance.NextDouble() < share;

    /// <summary>
    /// The list must not be empty: Next(0) gives 0, and the index then throws.
    /// </summary>
    T OneOf<T>(IReadOnlyList<T> things) => things[chance.Next(things.Count)];

    Vector2 Anywhere() => View.ToWorld(new(chance.NextSingle() * View.PixelWidth, chance.NextSingle() * View.PixelHeight));

    /// <summary>
    /// Handed to Hand as the test for buttons to leave alone. The label must be exactly "Quit",
    /// since Contains here compares whole texts and not parts of them.
    /// </summary>
    bool IsShunned(TouchArea button) => (Sight.Front, button.Name) switch
    {
        (nameof(AlertBox), "Buy") => !situation.Pays,
        ("AlertPopup", _) => Sight.TextsOn(button).Contains("Quit") && Time.UnscaledNow < ShortestSitting,
        _ => false,
    };

    void Romp()
    {
        // Out of 100 draws, 66 tap a button, 12 tap blindly, 8 drag, 3 turn the wheel and 11 press
        // Escape. The cases are upper bounds tested from the top, so a share is the difference
        // from the bound before it.
        switch (chance.Next(100))
        {
            case < 66:
                TapSomethingNew();
                break;
            case < 78:
                hand.Tap(Anywhere(), how: "blind tap");
                break;
            case < 86:
                hand.Drag(Anywhere(), Anywhere(), chance.Next(1, 30));
                break;
            case < 89:
                hand.Wheel(Anywhere(), chance.Next(-9, 10));
                break;
            default:
                hand.Escape();
                break;
        }
    }

    // Curiosity: of a few buttons it takes the one that it knows least. All levels of the map count as one.
    void TapSomethingNew()
    {
        var front = Sight.Front;
        // The key holds the screen's name and the button's name without its last digits: "Level 7"
        // and "Level 12" share a key, but "Close" on two popups makes two.
        var kinds = Sight.Buttons.GroupBy(area => $"{front} {area.Name.TrimEnd("0123456789".ToCharArray())}").ToList();
        if (kinds.Count > 0)
        {
            // Three draws with repeats, so one kind may come up more than once. With counts of 4,
            // 0 and 2 the second wins, and on a tie the one drawn first.
            var kind = Enumerable.Range(0, 3).Select(_ => OneOf(kinds)).MinBy(kind => tapCounts.GetValueOrDefault(kind.Key))!;
            tapCounts[kind.Key] = tapCounts.GetValueOrDefault(kind.Key) + 1;
            Tap(OneOf([.. kind]));
        }
    }

    void Tap(TouchArea area)
    {
        // The point is taken once, so the repeated taps land on the same spot even if the first
        // has changed what lies there.
        var point = area.WorldBounds.Center;
        hand.Tap(point, Happens(0.9) ? chance.Next(3) : chance.Next(90), withEscape: Happens(0.03), isTwice: Happens(0.05));
        while (Happens(0.2))
        {
            hand.Wait(chance.Next(12));
            hand.Tap(point, how: "tap again");
        }
    }

    void GetOn()
    {
        if (Sight.Front == Sight.Play)
        {
            Shoot(Sight.Puzzle!);
            return;
        }

        // Arms are tried from the top, and one whose guard fails falls through to a later match. A
        // map without a heart post to collect reaches the plain map arm, and a "ContinuePopup" in
        // a badly played round reaches the last one. Within a list, earlier names are preferred.
        string[] wanted = Sight.Front switch
        {
            Sight.Map when HeartPostOffice.PostCount > 0 && HeartSystem.CurrentCount < 5 && Happens(0.3) => ["HeartPost"],
            "HeartPostPopup" when HeartSystem.CurrentCount < 5 && Happens(0.5) => ["Get", .. WaysOut],
            Sight.Map => [$"Level {LevelTool.GetFirstUnClearedLevel().levelNumber + 1}", "TopNavigator", "BottomNavigator"],
            "HeartPopup" when HeartSystem.CurrentCount == 0 => [OneOf(["Refill", "Video"]), .. WaysOut],
            "ContinuePopup" when playsWell && Happens(0.5) => ["Play on"],
            "ReadyPopup" or "FailPopup" when Happens(0.3) => WaysOut,
            "SpinWaitPopup" => [OneOf(["Stay", "Leave"])],
            "PiggyBankPopup" => [situation.Pays ? "Open for" : "Free", .. WaysOut],
            "DailySpinPopup" => [OneOf(["Spin", "Stop"]), .. WaysOn, .. WaysOut],
            Sight.Challenge => [$"Level {SeasonChallenge.CurrentLevelIndex + 1}", "Back"],
            "SeasonPassPopup" => [.. Sight.Buttons.Select(area => area.Name).Where(name => name.StartsWith("Claim")),
                OneOf(["Get Premium", "Close"]), .. WaysOut],
            "ChristmasPassBuyPopup" => [situation.Pays || Happens(0.5) ? "BuyPremium" : "Close"],
            "ChristmasChallengeOpenPopup" => ["Go!"],
            "ClearPopup" => WaysOn,
            nameof(AlertBox) => ["receive", .. WaysOut],
            "SelectDataPopup" => [diary.CountOf("coins: cloud") == 0 || Happens(0.5) ? "KeepServer" : "KeepDevice"],
            "SelectDataConfirmPopup" => ["Confirm"],
            _ => [.. WaysOn, .. WaysOut],
        };
        // Without a wanted button it romps, so that an unknown screen cannot hold it. On
        // "ClearPopup" it lets the turn pass instead, and Act's wait gives the buttons time to
        // come.
        if (!TapFirstOf(wanted) && Sight.Front != "ClearPopup")
        {
            Romp();
        }
    }

    bool TapFirstOf(params string[] wanted)
    {
        var areas = Sight.Buttons.ToList();
        // The order of the wanted names decides, not that on the screen, and names must match in
        // full. The query is lazy and stops at the first hit.
        var way = wanted.Select(name => areas.Find(area => area.Name == name)).FirstOrDefault(area => area != null);
        if (way != null)
        {
            Tap(way);
        }

        return way != null;
    }

    void Shoot(PuzzleCtrl puzzle)
    {
        // Skill is drawn once for a round and then kept, so a level is played well or badly
        // throughout. GetOn reads the same flag when it decides whether to play on.
        if (puzzle.Round != round)
        {
            round = puzzle.Round;
            playsWell = Happens(situation.Skill);
        }

        if (puzzle.IsIdle && Scene.IsSettled)
        {
            // A wild shot aims at a value from -1.3 up to 1.3. While the puzzle is busy nothing is
            // shot, and a later turn tries again.
            var clicks = playsWell ? BestShot.Clicks(puzzle) : [puzzle.PointAt(2.6f * chance.NextSingle() - 1.3f)];
            clicks.ForEach(point => hand.Tap(point, how: playsWell ? "good shot" : "wild shot"));
        }
    }

    // The update's gift is a whole day of infinite lives, so it is kept from those who are to run out.
    (string, Func<object?>)? NextByHand()
    {
        // The pair sorts by how often the diary has counted a popup and then by a random number,
        // so ties fall by chance. Once even the rarest has been counted twice the result is null,
        // and Act goes on to its other branches.
        var rarest = Screens.OpenedByHand.Where(popup => popup.Name != "UpdatePopup" || situation.Pays)
            .Where(popup => !situation.IsOnline || !popup.Name.StartsWith("SelectData"))
            .MinBy(popup => (diary.CountOf(popup.Name), chance.Next()));
        return diary.CountOf(rarest.Name) < 2 ? rarest : null;
    }
}

/*
 * Follows the game from step to step and turns what it sees into diary lines and failed
 * assertions. The player's taps, back keys and scrolls are reported through the See methods,
 * popups arrive through an event, and Look polls the rest. Within a look, SeeLevel reports a
 * beginning, a first shot or a win before the ledger checks itself, and the stall watch comes last
 * because it needs the front, shot count and last level that this look has brought up to date.
 */
namespace Tests;

/// <summary>Looks at the game after every step: writes down what has happened, and fails on what must not.</summary>
sealed class Witness
{
    readonly HeadlessHost host;
    readonly Diary diary;
    readonly Ledger ledger;
    readonly Weather? weather;
    readonly StallWatch stalls = new();
    readonly TapWatch taps = new();
    readonly GoodsWatch goods;
    readonly EconomyWatch economy = new();
    readonly HashSet<string> overlays = [];
    string front = "";
    string? announcedLevel;
    string? lastPlayed;
    Round? round;
    int roundShots;
    bool isWon;
    bool hasScrolled;
    long glidesUntil;
    int shots;

    public Witness(HeadlessHost host, Diary diary, Ledger ledger, Weather? weather)
    {
        this.host = host;
        this.diary = diary;
        this.ledger = ledger;
        this.weather = weather;
        goods = new(ledger.Books);
        PopupEvent.OnWillEnter += SeePopup;
    }

    /// <summary>Called just before the button is let go, while it still shows its price.</summary>
    public void SeeTap(TouchArea button)
    {
        ledger.SeeTap(button);
        goods.SeeTap(button);
        taps.SeeTap(button);
        stalls.SeeTap(button);
        if (button.Name.EndsWith("Navigator"))
        {
            // For one second from here, SeeScroll takes even a mere touch of the map for a scroll.
            glidesUntil = Time.FrameCount + Time.StepsPerSecond;
        }
    }

    public void SeeEscape() => taps.SeeEscape();

    /// <summary>From now on the map may show any part of the way, until it is entered anew. A mere touch stops its glide.</summary>
    public void SeeScroll(bool isScrolled) =>
        hasScrolled |= (isScrolled || Time.FrameCount < glidesUntil) && Sight.Front == Sight.Map;

    public void Look()
    {
        // Without any weather no error is explained, so the first one fails.
        if (host.TakeErrors().Find(line => weather?.Explains(line) != true) is { } error)
        {
            Assert.Fail(error);
        }

        if (Sight.Front is var now && now != front)
        {
            front = now;
            // A popup over the map changes the front but not the scene, so a scrolled map stays
            // scrolled beneath it.
            hasScrolled &= Scene.currentScene?.Name == Sight.Map;
            string?[] stack = [Scene.currentScene?.Name, .. Scene.OpenPopups, front];
            diary.Count(front, $"  [{string.Join(" > ", stack.OfType<string>().Distinct())}]");
        }

        foreach (var overlay in Screens.Overlays)
        {
            // An overlay stays in the set while it is shown, so each appearance is counted once,
            // and counted again only after it has gone.
            if (!World.Root.Children.Any(shown => shown.Active && shown.Name == overlay))
            {
                overlays.Remove(overlay);
            }
            else if (overlays.Add(overlay))
            {
                diary.Count(overlay, $"  [{overlay}]");
            }
        }

        if (Sight.Puzzle is { } puzzle)
        {
            SeeLevel(puzzle);
        }

        if (Scene.currentScene != null)
        {
            ledger.Check();
            goods.Check();
            economy.Check();
        }

        taps.Check();
        stalls.Check(front, shots, hasScrolled, lastPlayed);
    }

    // The game logs what is thrown in here as an error, and the next look fails on that.
    void SeePopup(string name)
    {
        if (!Scene.IsPopupOpen(name))
        {
            Assert.True(Sight.Panel != null, $"{name} opens without the team's or the ranks' panel.");
            return;
        }

        string[] stack = [Scene.currentScene!.Name, .. Scene.OpenPopups];
        // The scene stands at index 0, so even the lowest popup has something beneath it: in [map,
        // ReadyPopup] the popup is at 1 and lies on 0.
        var beneath = stack[Array.LastIndexOf(stack, name) - 1];
        Assert.True(Screens.Belongs(name, beneath), $"{name} lies on {beneath}.");
        Assert.True(stack.Count(open => open == name) == 1, $"{name} is open twice: {string.Join(" > ", stack)}.");
        ledger.SeePopup(Scene.currentPopup!);
        goods.SeePopup(Scene.currentPopup!);
        if (name == "ReadyPopup")
        {
            announcedLevel = Scene.currentPopup!.GetInChildren<Panel>()!.Title.Text;
        }
        else if (name == "FailPopup")
        {
            diary.Count("lost", $"    LOST {announcedLevel}");
        }
    }

    void SeeLevel(PuzzleCtrl puzzle)
    {
        // Another round means a level has begun, also when the same one is tried again, so the
        // counts start afresh.
        if (puzzle.Round != round)
        {
            round = puzzle.Round;
            roundShots = 0;
            isWon = false;
            var level = lastPlayed = $"Level {puzzle.Level!.levelNumber + 1}";
            diary.Write($"    BEGUN {level}");
            ledger.SeeBegin();
            // The level must be the one that the latest ReadyPopup named. If none has been named
            // yet, this level supplies the name.
            Assert.Equal(announcedLevel ??= level, level);
        }

        if (round.ShotCount > roundShots)
        {
            // One look counts one shot at most. If ShotCount goes from 0 to 2 in a step, the
            // second is counted at the next look.
            shots++;
            if (++roundShots == 1)
            {
                ledger.SeeFirstShot();
            }
        }

        if (!isWon && round.IsCleared)
        {
            isWon = true;
            diary.Count("won", $"    WON {announcedLevel}");
            ledger.SeeWin(puzzle.Level!.levelNumber + 1);
        }
    }
}

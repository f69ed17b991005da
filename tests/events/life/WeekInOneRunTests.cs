/*
 * Keeps one game running from Friday to Thursday and writes down what greets the player at 14
 * visits, together with the reminders sent in between. Leave puts the window away in one of four
 * manners and moves the clock on; then the regular player takes what is offered, and in the
 * evening wins a level. Popups and reminders go into the same list, so the final comparison covers
 * their order as well as their content.
 */
namespace Tests;

/// <summary>
/// A window that is never closed: for a week the player looks in twice a day, and leaves it minimised, behind others, without the
/// focus or simply lying there. The monkey's ledger checks coins, lives and minutes meanwhile.
/// </summary>
public class WeekInOneRunTests
{
    static readonly DateTimeOffset Friday = new(2026, 11, 27, 8, 0, 0, TimeSpan.Zero);

    static readonly TimeSpan Morning = TimeSpan.FromHours(8);
    static readonly TimeSpan Evening = TimeSpan.FromHours(21);

    /// <summary>What greets the player at each visit, and the reminders in between.</summary>
    static readonly string[] Week =
    [
        "Fri 08: DailyPopup RewardBoxPopup",
        "Fri 09: 'Your lives are full!'",
        "Fri 21:",
        "Sat 08: DailyPopup RewardBoxPopup",
        "Sat 12: 'The baby quibs are'",
        "Sat 21: WeekendBundlePopup",
        "Sun 08: DailyQuestTutorialPopup DailyQuestPopup",
        "Sun 20: 'You still have a'",
        "Sun 21: WeekendBundlePopup",
        "Mon 08: DailySpinPopup SpinWaitPopup",
        "Mon 20: 'You still have a'",
        "Mon 21:",
        "Tue 08: DailySpinPopup SpinWaitPopup ChristmasPassUnlockPopup ChristmasChallengeOpenPopup",
        "Tue 12: 'The bubbles have their'",
        "Tue 20: 'You still have a'",
        "Tue 21:",
        "Wed 08: DailySpinPopup SpinWaitPopup",
        "Wed 12: 'The bubbles have their'",
        "Wed 20: 'You still have a'",
        "Wed 21:",
        "Thu 08: DailySpinPopup SpinWaitPopup",
        "Thu 12: 'The bubbles have their'",
        "Thu 20: 'You still have a'",
        "Thu 21:",
    ];

    [Fact]
    public void EachVisitBringsWhatAStartWouldBring()
    {
        List<string> week = [];
        Fresh.Run(host =>
        {
            var start = new Situation("week", Level: 57, Coins: 100, Lives: 2, Skill: 1);
            host.Clock.Now = Friday;
            start.Prepare();
            // With gift 5 taken yesterday, the calendar is left with Friday and Saturday; the
            // quest and the wheel follow from Sunday on.
            Days.TookGift(5, daysAgo: 1);
            // Keeps the pig's introductions out of the greetings.
            PiggyBank.HasSeenTutorial = PiggyBank.HasSeenPopup = true;
            ApplicationUtil.Runtime = ApplicationUtil.RuntimeSystem.Linux;
            // The reminder's text is the last argument of the command. Its first four words are
            // enough to tell the reminders apart.
            DesktopShell.Starting += (_, arguments) =>
                week.Add($"{host.Clock.Now:ddd HH}: '{string.Join(' ', arguments[^1].Split(' ').Take(4))}'");
            var books = new Books
            {
                NextLevel = start.Level,
                Coins = start.Coins,
                Lives = start.Lives,
                NextLife = Friday.DateTime.AddMinutes(HeartSystem.GainMinutes),
            };
            var player = new Regular(host, new(), books, new());
            List<string> seen = [];
            PopupEvent.OnWillEnter += seen.Add;
            host.Start(new QuibBloomGame());
            // Visits take these in turn. As there are four ways and two visits a day, the nights
            // pass minimised or covered, and the days without focus or simply lying there.
            Action<bool>[] ways = [host.SetPaused, isAway => host.SetFocused(!isAway), host.SetCovered, _ => host.Move(default)];
            for (var visit = 0; visit < 14; visit++)
            {
                var isEvening = visit % 2 == 1;
                // Even visits are mornings and odd ones evenings: visit 5 is 5 / 2 = 2 days on,
                // Sunday at 21:00.
                var time = Friday.Date.AddDays(visit / 2) + (isEvening ? Evening : Morning);
                Leave(host, ways[visit % ways.Length], time);
                // Drops what came up during the absence, so that the list holds what the player
                // meets on returning.
                seen.Clear();
                player.Hand.Wait(2 * Time.StepsPerSecond);
                player.Play(levels: isEvening ? 1 : 0);
                // Cut at the first popup that is no greeting, as whatever follows belongs to
                // playing on. An evening without greetings leaves just the time, hence the trimmed
                // end.
                week.Add($"{time:ddd HH}: {string.Join(' ', seen.TakeWhile(IsGreeting))}".TrimEnd());
            }
        });
        Assert.Equal(Week, week);
    }

    // The others come as the player goes on to a level, or into the winter wood.
    static bool IsGreeting(string popup) => popup is not ("ReadyPopup" or "SmallMessagePopup");

    static void Leave(HeadlessHost host, Action<bool> setAway, DateTimeOffset until)
    {
        setAway(true);
        while (host.Clock.Now < until)
        {
            // Steps of ten minutes let reminders fall due in the right hour. The clock may pass
            // the wanted time by less than one step.
            host.Clock.Advance(TimeSpan.FromMinutes(10));
            if (Application.IsPaused)
            {
                // A paused game is given no frames, so idling is its one chance to notice the
                // time; otherwise a few frames do that.
                Application.RaiseIdling();
            }
            else
            {
                host.Step(3);
            }
        }

        setAway(false);
    }
}

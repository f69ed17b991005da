/*
 * Plays 35 winter evenings and compares the days on which events opened and paid with fixed lists.
 * LiveThrough starts the game three times on one save folder and carries the ledger's books across
 * as JSON, while the diary and the chronicle simply live on. Live moves the clock to an evening,
 * lets the player win levels and then adds what is special to that date. The expected lists rest
 * on the start date, the missed days and the levels won a day, so a change to one of these moves
 * them all.
 */
using System.Text.Json;

namespace Tests;

/// <summary>A regular player's winter, with the monkey's ledger checking coins, lives and minutes after every step.</summary>
public class FiveWeeksTests
{
    /// <summary>
    /// With this pace the openings can be followed by hand. Level 9 on Dec 7 becomes 12 that
    /// evening; with Dec 9 and 13 missed and one extra win on Dec 11, Dec 15 starts at 28 and ends
    /// at 31, where the pass unlocks.
    /// </summary>
    const int LevelsADay = 3;

    static readonly DateTimeOffset FirstDay = new(2026, 12, 7, 18, 0, 0, TimeSpan.Zero);
    /// <summary>
    /// Counted from 0 on the first day: Dec 9, 13, 24 and 25, and Jan 6.
    /// </summary>
    static readonly int[] MissedDays = [2, 6, 17, 18, 30];

    static readonly (string Screen, string When)[] Openings =
    [
        ("DailyPopup", "Dec 7, level 9"),
        ("PiggyBankPopup", "Dec 7, level 12"),
        ("ChristmasPassUnlockPopup", "Dec 15, level 31"),
        ("SpinOpenedPopup", "Dec 18, level 38"),
        ("DailyQuestTutorialPopup", "Dec 21, level 47"),
        ("ChristmasChallengeOpenPopup", "Dec 27, level 61"),
        ("ChristmasChallengeCompletePopup", "Dec 27, level 61"),
    ];

    [Fact]
    public void EveryEventOpensOnItsLevelAndDayAndEveryGainHasItsCause()
    {
        var diary = new Diary();
        var chronicle = new Chronicle();
        LiveThrough(diary, chronicle);

        Assert.Equal(Openings, Openings.Select(opening => (opening.Screen, chronicle.FirstSeen[opening.Screen])));

        // It starts again after the first gap, and goes on for a video after the second.
        Assert.Equal("Dec 7 8 10 11 12 14 15 16 17", chronicle.DaysOf("DailyPopup"));
        // The 8th appears again after the 9th because the clock is turned back that evening. Days
        // that were missed are absent.
        Assert.Equal("Dec 18 19 20 21 22 23 26 27 28 29 30 31 Jan 1 2 3 4 5 7 8 9 8 10", chronicle.DaysOf("DailySpinPopup"));
        // These are Sundays, when the player picks the bonus spin over leaving.
        Assert.Equal("Dec 20 27 Jan 3 10", chronicle.DaysOf("bonus spin"));

        // The board has no babies, carrots or combo items, which leaves four weekdays.
        Assert.Equal("Dec 22 26 27 29 Jan 1 2 3 5 8 9 10", chronicle.DaysOf("DailyQuestPopup"));
        Assert.All(["calendar", "wheel", "pass", "challenge"], cause => Assert.Contains($"lives: {cause}", diary.Tally.Keys));
        Assert.Equal(3, diary.Tally["coins: pig"]);
    }

    static void LiveThrough(Diary diary, Chronicle chronicle)
    {
        using var folder = new TempFolder();
        var saved = "";
        try
        {
            // The game is closed twice; on all other nights it is only minimised.
            foreach (var (from, to) in new[] { (0, 7), (7, 27), (27, 35) })
            {
                Fresh.Run(host =>
                {
                    // The clock is set before the game starts, so it wakes up on the right day.
                    // Begin prepares the player for the first run alone; later runs find their
                    // state in the folder.
                    host.Clock.Now = FirstDay.AddDays(from);
                    var books = from == 0 ? Begin() : JsonSerializer.Deserialize<Books>(saved)!;
                    // Created before the game starts, as its constructor replaces the boards and
                    // begins listening for popups.
                    var player = new Regular(host, diary, books, chronicle) { WatchesToGoOn = from > 0 };
                    host.Start(new QuibBloomGame());
                    foreach (var day in Enumerable.Range(from, to - from).Except(MissedDays))
                    {
                        Live(host, player, day);
                    }

                    saved = JsonSerializer.Serialize(books);
                }, folder.Path);
            }
        }
        catch (Exception error)
        {
            // Puts the last 40 diary lines into the message, as the failing step alone says little
            // after weeks of play.
            throw new InvalidOperationException($"{error.Message}\n{string.Join('\n', diary.Lines.TakeLast(40))}", error);
        }
    }

    static Books Begin()
    {
        var start = new Situation("winter", Level: 9, Coins: 100, Lives: 5, Skill: 1);
        start.Prepare();
        return new() { NextLevel = start.Level, Coins = start.Coins, Lives = start.Lives };
    }

    static void Live(HeadlessHost host, Regular player, int day)
    {
        var evening = FirstDay.AddDays(day);
        // On the first day of a run the clock already stands at the evening. After a missed day
        // the game stays minimised for the whole gap.
        if (evening > host.Clock.Now)
        {
            player.Hand.Minimise(evening - host.Clock.Now);
        }

        player.Play(LevelsADay);
        switch (evening.Month, evening.Day)
        {
            case (12, 11) or (12, 22):
                // The same day again has nothing more to give.
                player.Hand.TurnClock(TimeSpan.FromHours(-9));
                // Nine hours before 18:00 is still the same date.
                player.Play(levels: 1);
                break;
            case (1, 9):
                // Yesterday's quest stays claimed. The wheel only knows its last day, so it turns again.
                player.Hand.TurnClock(TimeSpan.FromDays(-1));
                player.Play(levels: 1);
                break;
            case (12, 31):
                SeeTheYearOut(host, player, midnight: evening.AddHours(6));
                break;
        }
    }

    static void SeeTheYearOut(HeadlessHost host, Regular player, DateTimeOffset midnight)
    {
        // Taken before midnight as the expected value, since the new year must change neither the
        // step nor its count, nor lose the purchase.
        var pass = (SeasonPass.CurrentStepNumber, SeasonPass.CurrentStep!.MissionCount, BoughtPremium: true);
        player.Hand.Minimise(midnight.AddSeconds(-3) - host.Clock.Now);
        // Two waits of two seconds straddle midnight: after the first it is one second before,
        // with today's wheel used up, and after the second one second past, with the new wheel
        // opening by itself.
        player.Hand.Wait(2 * Time.StepsPerSecond);
        Assert.Null(Screen.Tappable(nameof(DailySpinBadge)));
        player.Hand.Wait(2 * Time.StepsPerSecond);
        Assert.True(Scene.IsPopupOpen("DailySpinPopup"));
        Assert.Equal(pass, (SeasonPass.CurrentStepNumber, SeasonPass.CurrentStep.MissionCount, SeasonPass.BoughtPremium));
        player.Play(levels: 0);
    }
}

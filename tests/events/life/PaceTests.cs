/*
 * Simulates wins on 120 shipped levels and checks that quest targets and season passes suit that
 * yield. WinOf repeats a level until a simulated player wins it, Try plays one attempt and turns
 * its events into gains, and the test feeds those gains to ShareOfDays and DaysFor. No game is
 * started; boards are played through Round and AutoPlayer. Lost attempts yield nothing.
 */
using Quest = QuibBloom.DailyQuestEvent.Mission;

namespace Tests;

/// <summary>The tables of the events against what the shipped boards yield to an attentive player.</summary>
public class PaceTests
{
    const int FirstLevel = 47;
    const int Levels = 120;

    /// <summary>One game of each level would tell more of its luck than of the board.</summary>
    const int Players = 4;

    /// <summary>Nobody needs so many.</summary>
    const int MostAttempts = 100;

    [Fact]
    public void AQuestTakesAFewWinsAndAPassAboutThreeWeeksOfThreeADay() => Fresh.Run(host =>
    {
        SeasonPass.Init(() => 0);
        var levels = LevelTool.AllLevels.Skip(FirstLevel - 1).Take(Levels).ToList();
        // Ordered by player and then by level, so that neighbours in the list are mostly
        // successive levels; ShareOfDays relies on this when it cuts out a day's wins.
        var wins = Enumerable.Range(0, Players).SelectMany(who => levels.Select(level => WinOf(level, who))).ToList();
        Assert.All(DailyQuestList.Instance.GetAll, quest =>
        {
            var gains = wins.ConvertAll(win => win.Gains[quest.mission]);
            // At three wins a day a quest should be neither out of reach nor a matter of course;
            // at eight it should mostly succeed.
            Assert.InRange(ShareOfDays(gains, quest.missionCount, winsADay: 3), 0.35, 0.95);
            Assert.InRange(ShareOfDays(gains, quest.missionCount, winsADay: 8), 0.7, 1);
        });

        Assert.InRange(DaysFor(SeasonPass.Christmas!, wins.Average(win => win.Hats)), 18, 24);
        Assert.InRange(DaysFor(SeasonPass.ThanksGiving!, wins.Average(win => win.Popped)), 18, 24);
    });

    /// <summary>
    /// If the steps add up to 630 and a win yields 10, that is 63 wins, or 21 days of three.
    /// </summary>
    static double DaysFor(SeasonPassInfo season, double gainOfAWin) =>
        season.steps.Sum(step => step.maxMissionCount) / gainOfAWin / 3;

    /// <summary>How often the target is reached, over all the levels that a day might begin with.</summary>
    static double ShareOfDays(List<int> gains, int target, int winsADay) =>
        Enumerable.Range(0, gains.Count - winsADay).Average(first => gains.GetRange(first, winsADay).Sum() >= target ? 1 : 0);

    /// <summary>
    /// Attempts run lazily and stop at the first win. A level that is not won in all of them makes
    /// First throw.
    /// </summary>
    static Win WinOf(Data.Level level, int who) =>
        Enumerable.Range(0, MostAttempts).Select(attempt => Try(level, who, attempt)).OfType<Win>().First();

    static Win? Try(Data.Level level, int who, int attempt)
    {
        // Keeps the players' seeds apart: player 2 on attempt 5 uses 205, and player 3 begins at
        // 300.
        var seed = who * MostAttempts + attempt;
        var round = new Round(level.bubbles, level.clearCondition, level.boardCondition, seed);
        var player = new AutoPlayer(round, AutoPlayer.Human, seed);
        var tally = new PlayTally();
        var hats = Hats(level, SeasonPass.Christmas!);
        var hatsWon = 0;
        while (round.CanShoot)
        {
            var turn = player.PlayTurn();
            tally.Count(turn, isReward: true);
            // Removing the cell counts a hat once. An event that is no gain leaves the hat where
            // it is.
            hatsWon += turn.Events.Count(happened => happened.IsGain && hats.Remove(happened.Cell));
        }

        return !round.IsCleared ? null : new(hatsWon, tally.Popped, new()
        {
            [Quest.BabyQuib] = tally.Babies,
            [Quest.Carrot] = tally.Carrots,
            [Quest.RedBubble] = tally.RedBubbles,
            [Quest.ComboItem] = tally.ComboItems,
            [Quest.RemainMove] = round.MovesLeft,
            [Quest.ThreeStar] = round.Stars == LevelTool.MaxStars ? 1 : 0,
            [Quest.WinAtFirstTry] = attempt == 0 ? 1 : 0,
        });
    }

    static HashSet<Point> Hats(Data.Level level, SeasonPassInfo season)
    {
        // FindAll returns a new array, so the shuffle leaves the level's own order of bubbles
        // alone.
        var plain = Array.FindAll(level.bubbles, bubble => bubble.t == (int)BubbleType.Normal);
        Chance.Source.Shuffle(plain);
        return [.. plain.Take(season.HatsAmong(plain.Length)).Select(bubble => new Point(bubble.x, bubble.y))];
    }

    sealed record Win(int Hats, int Popped, Dictionary<Quest, int> Gains);
}

/*
 * Checks the summaries that the game sends about plays, sessions and the season pass. The tests
 * play levels with the helpers from Playing, while an EventSpy collects the events as
 * comma-separated lines. They turn on what belongs to which period: items to one play or to the
 * whole session, seconds to play or pause, claims to the day on which they were made. The host's
 * clock is moved by hand to cross hours and midnights.
 */
using static Tests.Playing;

namespace Tests;

public class StatisticTests
{
    [Fact]
    public void APlayCountsItsOwnItemsAndMovesWhileCombosAndContinuesCarryOver() => Fresh.Run(host =>
    {
        var events = new EventSpy();
        // A saved session with too few parts must cost one assertion at the start and not stop the
        // game.
        Preferences.SetString("SavedSessionLog", "too|short");
        host.StartAt(14);
        Assert.Contains(Debugger.AssertPrefix, Assert.Single(host.TakeErrors()));
        Wallet.Gain(ItemId.Fire, 5);
        host.EnterLevel(LevelTool.AllLevels[12].Rebuild("r r", moves: 9));
        PlaySceneHandler.Current!.RaiseContinue(byVideo: false, 5);
        host.PlayLevel();
        host.AnswerPopup(ClearPopupHandler.Name, ClearType.Close);
        host.Until(() => PlaySceneHandler.Current == null && Scene.IsSettled);
        // Gained between two plays. The play therefore shows 0/0/0/(3), with nothing gained and
        // three held, while the session shows 0/3/0/(3).
        Wallet.Gain(ItemId.Lightning, 3);

        var level = LevelTool.AllLevels[13].Rebuild("r r . . . . . . . . M", moves: 7);
        level.boardCondition.color = [0, 1];
        host.EnterLevel(level);
        PlaySceneHandler.Current!.RaiseContinue(byVideo: true, 3);
        PlaySceneHandler.Current.RaisePackBought();
        // Of the five gained before the first play two are used here, which gives 2/0/0/3 with
        // three left.
        Wallet.Use(ItemId.Fire, 2);
        Wallet.Gain(ItemId.Coin, 20);
        host.PlayLevel();

        var fields = events.Of("PlayInfo")[1].Split(',');
        // Seconds, score and stars differ from run to run, so this field is matched by a pattern
        // and left out of the exact comparison that follows.
        Assert.Matches($"^1@[0-9]+@{Ctrl.Round.Score}@{Ctrl.Round.Stars}$", fields[1]);
        Assert.Equal(
            [
                "14/2/4", "7/13/1/6@0/1/0/0/0/0/2@0/0/0", "isAllBurst/2@0@2@0/0@2/0@1/0",
                "0/0/0/0@0/0/0/(3)@2/0/0/3@0/0/0/0@0/0/0/(0)@1", "1@2", "0/20/0/120",
            ],
            fields.Where((_, i) => i != 1));

        Statistic.Instance.SendSessionLog();
        // Starting the statistics twice after sending must not report the session again: one
        // SessionInfo is expected from all three calls.
        Statistic.Instance.InitSessionStats();
        Statistic.Instance.InitSessionStats();
        Assert.Equal(
            ["0/0/0/0@0/3/0/(3)@2/0/0/3@0/0/0/0@0/0/0/(0)@1@1", "0/20/0/120", "0/1", "5"],
            Assert.Single(events.Of("SessionInfo")).Split(',')[2..]);
    });

    [Fact]
    public void AnHourMinimisedIsNoPlayAndTheChallengeReportsNoOrdinaryLevel() => Fresh.Run(host =>
    {
        host.StartInSeason(Seasons.Winter, 40);
        var events = new EventSpy();
        List<string> milestones = [];
        // The milestones are read from the words of the debug log that begin with fb_lv.
        Debugger.OnSendAllowedLog += (_, line) => milestones.AddRange(line.Split(' ').Where(word => word.StartsWith("fb_lv")));
        // AllLevels counts from 0, so index 39 is level 40 and gives fb_lv40. The challenge level
        // has to give no milestone.
        foreach (var level in new[] { LevelTool.AllLevels[39], SeasonChallenge.CurrentLevel! })
        {
            host.EnterLevel(level.Rebuild("r r", moves: 9));
            host.SetPaused(true);
            // An hour passes while the game is paused. The play may still count 60 seconds at most
            // and the session 600.
            host.Clock.Advance(TimeSpan.FromHours(1));
            host.SetPaused(false);
            host.PlayLevel();
            host.Run(1);
        }

        Assert.InRange(int.Parse(events.Of("PlayInfo")[0].Split(',')[1].Split('@')[1]), 1, 60);
        Assert.InRange(Director.SessionTime, 1, 600);
        Assert.Equal(["fb_lv40"], milestones);
    });

    [Fact]
    public void ASeasonPassDayLeftOpenOverMidnightIsReportedToo() => Fresh.Run(host =>
    {
        host.Clock.Now = Seasons.Winter;
        LevelTool.SetClearedUntil(LevelTool.AllLevels[39]);
        var events = new EventSpy();
        BareGame.StartToFirstScene(host);
        SeasonPassPopupHandler.RaiseClaim(SeasonPass.Current!.steps[0], isPremium: false);
        // The date changes while the game stays open, so the pause has to report the finished day
        // without a new launch.
        host.Clock.Now += TimeSpan.FromDays(1);
        host.SetPaused(true);
        Assert.Equal(["Christmas,none,0,1,40,1,0"], events.Of("seasonpass"));
    });

    [Fact]
    public void TheSeasonPassReportsClaimsAtOnceAndItsDayOnALaterOne()
    {
        using var folder = new TempFolder();
        List<string> summaries = [];
        // Four launches on two days. The second is still on the first day and reports nothing, the
        // third reports the day before, and the fourth stays silent because that day has been
        // reported.
        foreach (var day in new[] { 0, 0, 1, 1 })
        {
            Fresh.Run(host =>
            {
                host.Clock.Now = Seasons.Winter.AddDays(day);
                LevelTool.SetClearedUntil(LevelTool.AllLevels[39]);
                // Must exist before the game starts, because the summary of an earlier day is sent
                // during the start.
                var events = new EventSpy();
                BareGame.StartToFirstScene(host);
                summaries.Add(string.Concat(events.Of("seasonpass")));
                // Claims are made in the first launch alone. Two normal ones and one premium one
                // end as the closing 2,1 of the summary in the third launch.
                if (summaries.Count == 1)
                {
                    var steps = SeasonPass.Current!.steps;
                    steps[0].MissionCount = steps[0].maxMissionCount;
                    SeasonPass.BoughtPremium = true;
                    SeasonPassPopupHandler.RaiseClaim(steps[0], isPremium: false);
                    SeasonPassPopupHandler.RaiseClaim(steps[1], isPremium: false);
                    SeasonPassPopupHandler.RaiseClaim(steps[0], isPremium: true);
                    Assert.Equal(["Christmas,2,39"], events.Of("seasonpasspurchase"));
                    Assert.Equal(
                        ["Christmas,normal,1", "Christmas,normal,2", "Christmas,premium,1"], events.Of("seasonpassclaim"));
                }
            }, folder.Path);
        }

        Assert.Equal(["", "", "Christmas,purchased,1,2,40,2,1", ""], summaries);
    }
}

/*
 * Covers the automatic level solver from the parsing of its level list to unattended runs started
 * by arguments. SolverManager asks a handler to start each level, takes the result through
 * OnLevelFinished and moves on until the list is done, while rows go to a sheet or a log service.
 * Some tests stand in for the player and report results themselves; others let the real game play.
 * Game time and server replies advance separately, so a run's end and its rows are waited for one
 * after the other.
 */
using QorvModule.Frothel;
using StandIn;

namespace Tests;

public class SolverTests
{
    static SolverManager Solver => SolverManager.Instance;

    /// <summary>
    /// An open start means 1 and an open or negative end means the last level, here 9. A range is
    /// cut at that level, but a single number such as 60 is not. Backward ranges and words give
    /// nothing, and repeats are kept, so "-2, 8- ,3,3" becomes 1 2 8 9 3 3.
    /// </summary>
    [Theory]
    [InlineData("1-3,60", "1 2 3 60")]
    [InlineData("-2, 8- ,3,3", "1 2 8 9 3 3")]
    [InlineData("abc,7,7-7,8-7,9-2", "7 7")]
    [InlineData("8--1", "8 9")]
    [InlineData("8-2147483647", "8 9")]
    [InlineData("", "")]
    public void ReadsALevelList(string text, string levels) =>
        Assert.Equal(levels, string.Join(' ', new SolverSetting("", text, false, 0, false, 1, 1).CreateLevels(lastLevel: 9)));

    [Fact]
    public void RepeatsLevelsAndAppendsTheirRowsSinglyOrInBatches()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/sheets");
            var handler = new NotingHandler();
            // With no handler to start levels, the solver must stay inactive.
            Solver.StartSolver(new("", "1", false, 0, false, 1, 1));
            Assert.False(Solver.IsActive);
            Solver.SetSolverHandler(handler);
            Solver.SheetHeader = new HeaderRow("Level");

            // Three levels played twice make six rows, and the header is the seventh.
            Assert.Equal("1 1 2 2 3 3 stop", Run(new("Runs", "1-3", false, 0, false, 2, 1), rows: 7));
            Solver.SendLogLevelCount = 2;
            // Level 1 is won at once, level 2 loses all three tries and level 3 is won, so five
            // rows join the seven. They are sent in twos, so the fifth must still go out when the
            // run ends.
            Assert.Equal("1 2 2 2 3 stop", Run(new("Runs", "1-3", false, 0, advanceAfterWinning: true, 3, 1), rows: 12));
            Assert.Equal("Level 1 1 2 2 3 3 1 2 2 2 3", string.Join(' ', Sheet().Select(cells => cells[0])));
            // A backward range holds no level: the run stops at once and the sheet stays at 12
            // rows.
            Assert.Equal("stop", Run(new("", "8-7", false, 0, false, 1, 1), rows: 12));
            // Three different random levels and the word "stop" make four distinct words.
            Assert.Equal(4, Run(new("", "1-9", randomMode: true, 3, false, 1, 1), rows: 12).Split(' ').Distinct().Count());

            string[][] Sheet() => server.Get<SheetService>().CellsOf("Runs");

            // Odd levels are won.
            string Run(SolverSetting setting, int rows)
            {
                handler.Calls.Clear();
                // Plays the part of the game: reports a result for the current level, then steps
                // so that the solver can start the next or stop.
                for (Solver.StartSolver(setting); Solver.IsActive; host.Step(2))
                {
                    var level = Solver.CurrentLevelIndex;
                    Solver.OnLevelFinished(level % 2 == 1, new SolverResult { LevelIndex = level });
                }

                // Rows arrive after the solver has stopped, so the sheet is waited for before the
                // calls are compared.
                host.UntilReal(() => Sheet().Count(cells => cells[0] != "") == rows);
                return string.Join(' ', handler.Calls);
            }
        });
    }

    [Fact]
    public void SolveOnThePadPlaysTheLevelsAndFillsTheSheet()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/sheets");
            Preferences.SetString("SolverLevels", "2,9999");
            host.StartAsDeveloper(12);
            AdManager.Instance.SkipInterstitial(0);
            host.OpenPad("Solver");
            host.Click("Operator");
            host.Type("Ann\n");
            List<int> played = [];
            // The + 1 binds before the ??, so a scene without a play gives 0 and level numbers are
            // counted from 1.
            GameSceneEvent.OnDidEnter += () => played.Add(PlaySceneHandler.Current?.puzzleCtrl.Level!.levelNumber + 1 ?? 0);
            host.Click("Solve");
            Assert.Null(Screen.Tappable("Levels"));
            host.Until(() => !Solver.IsActive && Scene.IsSettled, seconds: 300);
            host.UntilReal(() => Sheet().Count(cells => cells[0] != "") == 3);

            // Level 9999 is played with the data of level 1, yet its row keeps 9999; the 0 is the
            // return to the map.
            Assert.Equal([2, 1, 0], played);
            Assert.Equal(["LevelIndex,IsCleared", "2,True", "9999,True"], Sheet().Select(cells => $"{cells[0]},{cells[1]}"));
            Assert.Equal(2, SolverView.JobNumber);

            // Stopped before the first level has opened, the run must not enter it later: five
            // seconds on, the game is still on the map.
            host.Click("Solve");
            host.Click("Stop");
            host.Run(5);
            Assert.Equal((false, WorldSceneHandler.SceneName), (Solver.IsActive, Scene.currentScene!.Name));

            host.Click("Solve");
            host.Until(() => PlaySceneHandler.Current != null && Scene.IsSettled);
            // Leaving a level by its exit button also ends the run.
            PlaySceneHandler.Current!.OnClickExit();
            Assert.False(Solver.IsActive);

            // The sheet's name holds the date, job number 1 and the operator typed in above.
            string[][] Sheet() => server.Get<SheetService>().CellsOf("20270310#1&@Ann");
        });
    }

    /// <summary>
    /// The multiplier loses its fraction before it is applied: 2.5 on a level of 20 moves gives 40,
    /// not 50, and 0.5 gives none, so the play ends as "MOVE".
    /// </summary>
    [Theory]
    [InlineData("3", "WIN", 3)]
    [InlineData("2.5", "WIN", 2)]
    [InlineData("0.5", "MOVE", 0)]
    public void AnUnattendedRunLogsEachPlayAndWaitsForTheTotal(string multiplier, string end, int factor)
    {
        using var server = TestServer.Start();
        var group = $"Night & {Guid.NewGuid():N}";
        Fresh.Run(host =>
        {
            // German numbers use a decimal comma, so "2.5" is read correctly only if parsing
            // ignores the current culture.
            System.Globalization.CultureInfo.CurrentCulture = new("de-DE");
            server.Connect("/solver");
            host.Start(new QuibBloomGame(), "levels=1-2", $"RunGroup={group}", $"MoveMultiplier={multiplier}");
            // Evaluated anew at each call. The total's row sorts before levels 1 and 2, so index 2
            // below is the play of level 2.
            var rows = () => server.Get<SolverService>().Rows.OrderBy(row => row["LevelIndex"]).ToList();
            host.Until(() => Solver.CurrentLevelIndex == 2, seconds: 100);
            host.UntilReal(() => rows().Count == 1);
            // Set once the first row is in, so it catches a later one. The solver finishes with
            // two rows stored, and the program must not quit until the hold is released.
            var late = server.Faults.Hold("/solver/log.xlg");
            host.Until(() => !Solver.IsActive, seconds: 100);
            host.UntilReal(() => rows().Count == 2);
            Assert.False(Application.IsQuitRequested);
            late.Release();
            host.UntilReal(() => Application.IsQuitRequested);

            Assert.Equal(["TOTAL", end, end], rows().Select(row => row["EndResult"]));
            var play = rows()[2];
            Assert.Equal((group, "2", play["UsedMoveCount"]), (play["RunGroup"], play["v1"], play["v4"]));
            Assert.Equal($"{factor * LevelTool.AllLevels[1].clearCondition.moveCount}", play["InitialMoveCount"]);
            Assert.Matches(@"^\d\d:\d\d:\d\d(\.\d{7})?$", play["ExecutionTime"]);
            Assert.False(EnvironmentArgumentHelper.HasFailed || Platform.IsTOSAgreed);
        });
        // The run group also names the folder of the run's log, relative to the working directory,
        // so it is read and then removed here.
        var lines = File.ReadAllLines(Assert.Single(Directory.GetFiles(group)));
        Directory.Delete(group, recursive: true);
        Assert.Equal(2, lines.Count(line => line.StartsWith("OnEndGame: ")));
        Assert.StartsWith("OnEndSolver: ", lines[^1]);
    }

    [Theory]
    [InlineData("refused", "1 of 2 rows")]
    [InlineData("unanswered", "of 2 rows")]
    [InlineData("stopped", "before its last level")]
    public void AnUnattendedRunThatLacksARowEndsAsFailed(string trouble, string error)
    {
        using var server = TestServer.Start();
        var group = $"Run{Guid.NewGuid():N}";
        Fresh.Run(host =>
        {
            server.Connect("/solver");
            // With no moves to play the level ends at once, which leaves just the reporting to
            // test.
            host.Start(new QuibBloomGame(), $"RunGroup={group}", "MoveMultiplier=0");
            host.Until(() => Solver.IsActive, seconds: 100);
            switch (trouble)
            {
                case "refused": server.Faults.Next("/solver/log.xlg", StandIn.Reply.Unauthorized); break;
                case "unanswered": server.Faults.Hold("/solver/log.xlg"); break;
                default: Solver.StopSolver(); break;
            }

            host.Until(() => !Solver.IsActive, seconds: 100);
            host.UntilReal(() => server.Get<SolverService>().Rows.Any());
            // No answer will come, so the program must give up by itself within 20 seconds of game
            // time.
            if (trouble == "unanswered")
            {
                host.Until(() => Application.IsQuitRequested, seconds: 20);
            }

            host.UntilReal(() => Application.IsQuitRequested);
            Assert.Contains(error, host.TakeErrors().Last());
            Assert.True(EnvironmentArgumentHelper.HasFailed);
        });
        Directory.Delete(group, recursive: true);
    }

    [Theory]
    [InlineData("RunGroup=../escaped", "../escaped")]
    [InlineData("RunGroup=..", "..")]
    [InlineData("PlayCount=many", "many")]
    [InlineData("Levels=1", SolverWebRequest.HostSetting)]
    public void ARunThatCannotStartEndsTheProgramAsFailed(string argument, string reason)
    {
        var group = $"Run{Guid.NewGuid():N}";
        Fresh.Run(host =>
        {
            // The tested argument comes last, so a second RunGroup takes the place of the valid
            // one. "Levels=1" is a good argument; that run fails because no server was connected,
            // and the error names the missing host setting.
            host.Start(new QuibBloomGame(), $"RunGroup={group}", argument);
            host.Until(() => Application.IsQuitRequested);
            Assert.Contains(reason, Assert.Single(host.TakeErrors()));
            Assert.Equal((true, false), (EnvironmentArgumentHelper.HasFailed, Solver.IsActive));
        });
        Assert.False(Directory.Exists("../escaped"));
        // The folder exists only if the run got far enough to make it. Searching first copes with
        // both cases, where a plain Delete would throw on a missing folder.
        Array.ForEach(Directory.GetDirectories(".", group), folder => Directory.Delete(folder, recursive: true));
    }

    [Fact]
    public void TheTablesAreReadAndAnglesWithoutDirectionsAreRefused() => Fresh.Run(host =>
    {
        SolverPriorityStorage.Install();
        var points = SolverPriorityStorage.Instance.GetAdditionalPoint;
        // The same bubble type earns 6 or 1 depending on the flag, and a type missing from the
        // table earns 0.
        Assert.Equal((6, 1, 0), (points((int)BubbleType.Baby, true), points((int)BubbleType.Baby, false), points(-1, true)));

        // With 4 directions the end angle is 1, so the step is (1 - -1) / 4 = 0.5. With 0 it would
        // be 5; that table must be refused with one logged error, leaving the earlier range and
        // step in force.
        foreach (var count in (int[])[4, 0])
        {
            Resources.Replace("Solver/angle", $$"""{"StartAngle":-1,"EndAngle":{{1 + 4 - count}},"DirectionCount":{{count}}}""");
            new SolverShootAngleController().UpdateChanges();
            Assert.Equal((new Vector2(-1, 1), 0.5f), (Frothel.Range, Frothel.DeltaAngle));
        }

        Assert.Single(host.TakeErrors());
    });

    /// <summary>
    /// Notes the levels started and the stop, in order. The start of a run is not noted, so the
    /// expected texts begin with a level.
    /// </summary>
    sealed class NotingHandler : ISolverHandler
    {
        public List<string> Calls { get; } = [];

        /// <summary>
        /// The upper end for open or overlong ranges in the level lists.
        /// </summary>
        public int GetLastLevelIndex() => 9;

        public void StartLevel(int levelIndex) => Calls.Add($"{levelIndex}");

        public void StartSolver()
        {
        }

        public void StopSolver() => Calls.Add("stop");

        public string GetGoogleSheetId() => new CustomSolverHandler(0).GetGoogleSheetId();
    }
}

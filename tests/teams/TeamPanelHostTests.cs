/*
 * Drives the game without a screen against a test server and checks how the team panel copes with
 * a first opening, a slow login, a failed read, a lost network and no server. The tests give their
 * steps to Fresh.Run as a callback, whose host starts the game, runs frames and waits for
 * conditions. They change the server's roster directly and then wait until the game has noticed,
 * or the other way round. Where a test has two runs, a shared folder carries the saved state from
 * one to the next.
 */
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamClient;

public class TeamPanelHostTests
{
    [Fact]
    public void TheFirstOpeningFindsTheTeamConnectsAndReportsTheLevel()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            var me = new StandIn.StoredPlayer { UserId = MyId, Name = "Ann", Score1 = 24 };
            server.Roster().Admit(server.AddTeam("Sprouts"), me);
            Scene.CloseAllPopups();
            host.Until(() => Scene.IsSettled);

            var closings = 0;
            TessarControl.Instance.Show(true, () => closings++);
            Assert.Equal((true, 1), (ScreenLock.IsLock, TessarControl.Instance.Object.Zoom));
            // The record on the server was admitted with a score of 24, and only the game can
            // bring it to TeamPlay.Level. Reaching that value therefore shows that the opening
            // reported the level.
            host.UntilReal(() => me.Score1 == TeamPlay.Level && Teams.IsSocketConnected);
            host.Until(() => !ScreenLock.IsLock);

            // The level is marked as cleared before the event is raised, so that its handlers
            // already find the new progress and report Level + 1.
            LevelTool.AllLevels[TeamPlay.Level].record.isClear = true;
            GameSceneEvent.RaiseDidEnter();
            host.UntilReal(() => me.Score1 == TeamPlay.Level + 1);

            host.Escape();
            host.Run(1);
            // Closing runs the callback once and leaves the socket connected.
            Assert.Equal((1, false, true), (closings, TessarControl.IsActivate, Teams.IsSocketConnected));
            Assert.Empty(Scene.OpenPopups);
            // With team and socket in place, this opening has nothing to wait for and does not
            // lock the screen as the first one did.
            TessarControl.Instance.Show(true, null);
            Assert.False(ScreenLock.IsLock);
        });
    }

    [Fact]
    public void ASlowLoginOnANewDeviceReportsThePlayerAsTheyAre()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        var me = new StandIn.StoredPlayer { Name = "Ann", Score1 = TeamPlay.Level };
        Fresh.Run(
            host =>
            {
                server.Connect("/accounts", "/teams", "/boards");
                host.StartAt(TeamPlay.Level + 1);
                host.AwaitReal(AurikHelper.WaitReady());
                // MyId exists only after the login, so the record gets its id here, before it is
                // admitted to a team.
                me.UserId = MyId;
                server.Change(() => server.Roster().Admit(server.AddTeam("Sprouts"), me));
            },
            folder.Path);
        Fresh.Run(
            host =>
            {
                // The hold is set before the server is connected, so that the first login is
                // caught by it. The level is then cleared while nobody is logged in yet.
                var held = server.Faults.Hold("/accounts/Login");
                server.Connect("/accounts", "/teams", "/boards");
                host.StartAt(TeamPlay.Level + 1);
                LevelTool.AllLevels[TeamPlay.Level].record.isClear = true;
                held.Release();
                host.UntilReal(() => server.Boards().EntryOf(MyId) != null && Teams.HasTeam());
                Assert.Equal(TeamPlay.Level + 1, server.Boards().EntryOf(MyId)!.Levels);
                // Waits for any change rather than for the expected score, so that a wrong first
                // report fails the next line instead of being waited over.
                host.UntilReal(() => me.Score1 != TeamPlay.Level);
                Assert.Equal(TeamPlay.Level + 1, me.Score1);
            },
            folder.Path);
    }

    /// <summary>The lives that are given to the newcomer there would find nobody.</summary>
    [Fact]
    public void ATeamThatCouldNotBeReadAfterJoiningIsKnownSoonOnTheMap()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            Scene.CloseAllPopups();
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            var team = server.AddTeam("Sprouts");
            // The fault hits the reading of the members, not the joining. The join returns an
            // error and HasTeam stays false, yet the game must find the team later without another
            // call from the test.
            server.Faults.Next("/teams/teams/members/read", StandIn.Fault.CutBefore);
            Assert.NotEqual(QorvPlatform.Tessar.DBErrorCode.None, host.AwaitReal(Teams.JoinTeamAsync(team.Id, null)).error);
            Assert.False(Teams.HasTeam());
            host.UntilReal(Teams.HasTeam);
            host.TakeErrors();
        });
    }

    /// <summary>
    /// Pairs the badge that opens a panel with a text that can show there only after the server has
    /// answered.
    /// </summary>
    [Theory]
    [InlineData("TessarBadge", "Sprouts")]
    [InlineData(nameof(LeaderboardBadge), "90")]
    public void AnOpenPanelFillsWhenTheNetworkReturns(string badge, string shown)
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams", "/boards");
            server.AddTeam("Sprouts");
            SetOnline(false);
            host.StartAt(TeamPlay.Level + 1);
            host.UntilReal(() => AurikHelper.CurrentState == LoginState.Disconnected);
            host.Click(badge);
            host.Run(1);
            host.UntilReal(() => AurikHelper.CurrentState == LoginState.Disconnected);
            Assert.Contains("No connection", Sight.TextsOn(Sight.Panel!));

            SetOnline(true);
            host.UntilReal(() => Sight.TextsOn(Sight.Panel!).Contains(shown));
            Assert.DoesNotContain("No connection", Sight.TextsOn(Sight.Panel!));
            host.TakeErrors();

            // Switches the device's own view of the network and the server's answers together, so
            // that the two do not contradict each other.
            void SetOnline(bool isOnline)
            {
                DeviceInfo.NetworkProbe = () => isOnline;
                server.Faults.Always = isOnline ? null : StandIn.Fault.CutBefore;
            }
        });
    }

    [Fact]
    public void WithoutAServerItOpensAtOnce() => Fresh.Run(host =>
    {
        host.StartAt(31);
        host.Step(2);
        TessarControl.Instance.Show(true, null);
        Assert.Equal((false, 1, false), (ScreenLock.IsLock, TessarControl.Instance.Object.Zoom, Teams.IsTeamDBValid));

        // The panel asks in every frame whether there is an account by now, and not in the log.
        host.Run(0.5);
        Debugger.EnableLocalLog = true;
        // Counts only the lines of the following second, after the panel has been open for a
        // while. Five are allowed, which a line in every frame would exceed.
        var lines = host.Log.Count;
        host.Run(1);
        Assert.InRange(host.Log.Count - lines, 0, 5);
    });
}

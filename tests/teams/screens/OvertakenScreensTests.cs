/*
 * Changes teams, ranks, accounts and clocks while the game still shows or remembers the old state,
 * and checks that the stale part does no harm. Most tests bring a screen to the point before its
 * last tap, alter the roster through server.Change and then tap, so the order of these steps is
 * the test itself. Game and server share the player through MyId, and the server's own objects,
 * such as the member that Admit returns, serve to check the result. The timer test needs no server
 * and uses two runs on one folder instead.
 */
using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Ui;
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamPanel;

/// <summary>What the player is asked or is writing stays on screen while others, or another device, change the team.</summary>
public class OvertakenScreensTests
{
    [Fact]
    public void AnAnswerThatComesTooLateIsRefusedInWords()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            var team = server.AddTeam("Sprouts", members: 3);
            var me = host.OpenChat(server, team, TeamRank.Leader);
            var mate = server.Member(team, 1);
            // Stops at the open question, so that the mate can vanish between the question and its
            // answer.
            host.Tap("Info", mate.Name, "Make Co-leader");
            server.Change(() => server.Roster().Remove(mate.UserId));
            host.Tap("Yes");
            host.Read("Your team has changed");
            host.UntilCalm(() => Screen.Tappable(mate.Name) == null);

            // The same words are awaited a second time below; the pause keeps those of the first
            // refusal from being taken for them.
            host.Run(3);
            host.Tap("Edit", "Team type right");
            server.Change(() => me.Rank = TeamRank.Member);
            host.Tap("Save");
            host.Read("Your team has changed");
            // The form closes and the team's info, open again beneath it, has already dropped the
            // Edit button that the lower rank no longer allows.
            host.UntilCalm(() => PopupManager.CurrentPopup is TeamInfoPopup && Screen.Tappable("Edit") == null);
        });
    }

    [Fact]
    public void WhoHasJoinedElsewhereIsToldWhyTheyCannotJoin()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            server.AddTeam("Sprouts");
            var other = server.AddTeam("Weeds");
            host.OpenTeams();
            host.Tap("Sprouts");
            // Join must be on offer before the server admits the player elsewhere, or the tap
            // would not come too late.
            host.UntilCalm(() => Screen.Tappable("Join") != null);
            server.Change(() => server.Roster().Admit(other, new() { UserId = MyId, Name = "Ann" }));
            host.Click("Join");
            host.Read("You must leave your team");
        });
    }

    [Fact]
    public void ATeamIsFoundByTheIdThatItShowsAndOneThatIsGoneIsSaidToBe()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            var team = server.AddTeam("Sprouts");
            server.AddTeam("Weeds");
            host.OpenTeams();
            host.Tap("Sprouts", "Copy id", "Close", "Search tab", "Search by name");
            // Pastes the copied id into the search field, so the team is found by id and not by
            // name. That Weeds is missing from the results shows that the search really narrowed
            // the list.
            host.Type(Key.Control, Key.V);
            host.Tap("Search", "Sprouts");
            Assert.Null(Screen.Tappable("Weeds"));
            host.UntilCalm(() => Screen.Tappable("Join") != null);
            server.Change(() => server.Roster().Teams.Remove(team.Id));
            host.Click("Join");
            host.Read("This team no longer exists.");
        });
    }

    /// <summary>
    /// The form opens while the team is still public. If saving sent back each field as it stood at
    /// the opening, the other leader's change to private would be undone; so both changes must
    /// survive.
    /// </summary>
    [Fact]
    public void TwoLeadersWhoEditAtOnceKeepWhatEachHasChanged()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            var team = server.AddTeam("Sprouts");
            host.OpenChat(server, team, TeamRank.CoLeader);
            host.Tap("Info", "Edit");
            server.Change(() => team.IsPrivate = true);
            host.Write("What is your team about?", "Mine");
            host.Tap("Save");
            host.UntilCalm(() => PopupManager.CurrentPopup is TeamInfoPopup);
            Assert.Equal((true, "Mine"), (team.IsPrivate, team.Description));
        });
    }

    /// <summary>
    /// A half-written message and an open question about leaving both belong to Sprouts when the
    /// player is moved to Weeds.
    /// </summary>
    [Fact]
    public void NothingMeantForOneTeamBefallsTheNext()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            var next = server.AddTeam("Weeds");
            var me = host.OpenChat(server, server.AddTeam("Sprouts"), TeamRank.CoLeader);
            host.Write("Say something...", "The Weeds are silly");
            host.Tap("Info", "Leave");
            // Both steps happen in one change, so the client goes straight from one team to the
            // other.
            server.Change(() =>
            {
                server.Roster().Remove(MyId);
                server.Roster().Admit(next, me, TeamRank.CoLeader);
            });
            host.UntilCalm(() => Teams.TeamData.UId == next.Id);
            // Answers the question that was asked about Sprouts. The player must still be a member
            // of Weeds afterwards, and the draft must be gone.
            host.Tap("Red", "Close");
            host.UntilCalm(() => PopupManager.CurrentPopup == null);
            Assert.False(Screen.Shows("The Weeds are silly"));
            Assert.Contains(MyId, next.Members);
        });
    }

    /// <summary>
    /// The game has been playing at the level of the first account. After the change the server
    /// holds 25 for the second one, and a level remembered from before would overwrite it.
    /// </summary>
    [Fact]
    public void ATeamIsNotToldTheLevelOfAnotherAccount()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            host.OpenTeams();
            var me = new StoredPlayer { Name = "Bea", Score1 = 25 };
            LevelTool.InitClearState();
            LevelTool.SetClearedUntil(LevelTool.AllLevels[me.Score1]);
            me.UserId = host.ChangeAccount(server);
            server.Change(() => server.Roster().Admit(server.AddTeam("Sprouts"), me));
            host.Read("Say hello!");
            // Gives a belated report of the level time to arrive before the check.
            host.Settle();
            Assert.Equal((25, 25), (me.Score1, Teams.MyData.Level));
        });
    }

    /// <summary>
    /// This device reports 40, then another one raises the level to 50. An update must not push the
    /// old 40 back, but real progress here, 41, is sent and stored even though it is lower than 50.
    /// </summary>
    [Fact]
    public void TwoDevicesDoNotArgueAboutTheirLevels()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.SignIn(server);
            var me = host.EnterTeam(server, server.AddTeam("Sprouts"));
            host.Succeed(Teams.UpdateMyScoreAsync(40, 0));
            server.Change(() => me.Score1 = 50);
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            host.Settle();
            Assert.Equal(50, me.Score1);
            host.Succeed(Teams.UpdateMyScoreAsync(41, 0));
            Assert.Equal(41, me.Score1);
        });
    }

    /// <summary>
    /// The first run stores a wait that ends in 300 days, as if written while the clock was far
    /// ahead. The second loads it and must cut it down to the usual four hours.
    /// </summary>
    [Fact]
    public void AClockThatGoesBackDoesNotLengthenTheWaitForLives()
    {
        using var folder = new TempFolder();
        Fresh.Run(_ => new TimerDatasource().SaveTimer(
            TimerTypeImpl.TeamRequestHeartCooltime, default, DateTimeWrapper.NowUtc.AddDays(300)), folder.Path);
        Fresh.Run(host =>
        {
            QorvModule.TimeUtility.TimerManager.Instance.Initialize(new TimerDatasource());
            // Makes sure that the timer was loaded at all, or the check after 4.1 hours would pass
            // without proving anything.
            Assert.True(QorvModule.TimeUtility.TimerManager.Instance.IsRunning(TimerTypeImpl.TeamRequestHeartCooltime));
            host.Clock.Advance(TimeSpan.FromHours(4.1));
            Assert.False(QorvModule.TimeUtility.TimerManager.Instance.IsRunning(TimerTypeImpl.TeamRequestHeartCooltime));
        }, folder.Path);
    }
}

/*
 * Opens the ranking screen against a local test server, taps its tabs and rows, and reads the rows
 * back as plain text through Row and Read. A test first starts the game for the ranks and enters
 * rivals, then opens the screen, since the list shows what the server held when it was asked.
 * Faults on the server hold, cut or spoil replies, which makes the moments between request and
 * answer visible. The list, its scrolling table and the pinned row of the player are looked up
 * anew at each use.
 */
using QorvPlatform.Strevik;
using QorvPlatform.Strevik.Template;
using StandIn;
using static Tests.RanksPlay;

namespace Tests.Leaderboards;

public class LeaderboardScreenTests
{
    const string PlayersPath = "/boards/players/list";

    /// <summary>
    /// The player's own row, kept apart from the scrolling rows and shown while the own place is
    /// out of view.
    /// </summary>
    static SceneObject Pinned => List.FrontBuffer.MyItem.Object;

    static bool SaysNoConnection => Sight.TextsOn(LeaderboardControl.Instance.Object).Contains("No connection");

    [Fact]
    public void ThePlayerFindsTheirPlaceFromTheFirstOpeningOn()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.StartForRanks(server);
            // Rival n has 131 - n stars, so 40 rivals lie above Ann's 90. She is 41st, ahead of
            // Rival 41 who has 90 too.
            server.AddRivals(60, mostStars: 130);
            server.AddRivals(250, mostStars: 900, country: "XX");
            host.OpenRanks();
            // The first three places are drawn as sprites, from <sprite=7> for the first to
            // <sprite=9> for the third; numbers begin with the fourth.
            Assert.Equal(["<sprite=7> Rival 1 130 1", "<sprite=9> Rival 3 128 3", "4 Rival 4 127 4"], [Row(0), Row(2), Row(3)]);
            Assert.Equal(("41 Ann 90 30", true), (Read(Pinned), Pinned.Active));

            Table.Offset = Table.MaxOffset;
            // Index 60 is the last of 61 entries. Scrolled to the end, it must stand at least a
            // row's height clear of the pinned row, or that would cover it.
            Assert.True(Table.GetListItem(60)!.WorldPosition.Y - Pinned.WorldPosition.Y >= LeaderboardItem.Size.Y);
            // A tap on the pinned row scrolls to the own place, where the pinned copy is no longer
            // needed and goes inactive.
            host.Click(Pinned);
            host.Run(0.6);
            Assert.Equal(("41 Ann 90 30", false), (Row(40), Pinned.Active));
            Assert.Equal(Table.GetGroupRect(40).Top, Table.Window.Top, 0.01f);

            // A list that is at hand stands in the very step of the tap.
            host.Click("Global");
            // No step of the host lies between the tap and this check, so neither a loading state
            // nor the old scroll offset may show through.
            Assert.Equal((LeaderboardState.Connected, 0f, "100+ Ann 90 30"), (List.State, Table.Offset, Read(Pinned)));
            Table.Offset = Table.MaxOffset;
            // The list ends after 100 rows: Rival 100 has 900 - 99 = 801 stars, there is no index
            // 100, and Ann's place further down reads "100+".
            Assert.Equal(("100 Rival 100 801 100", null, true), (Row(99), Table.GetListItem(100), Pinned.Active));
            Assert.True(Table.GetListItem(99)!.WorldPosition.Y - Pinned.WorldPosition.Y >= LeaderboardItem.Size.Y);
            // Rows are pooled. A hundred entries need just the few objects that fill the window,
            // so a count near 100 would mean that rows are not given back.
            Assert.InRange(Pool.GetUsingItems<LeaderboardItem>().Count, 8, 14);
        });
    }

    [Fact]
    public void TheGroupOutlastsAClosingAndItsPartDoesNot()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.StartForRanks(server);
            host.EnterTeam(server, server.AddTeam("Sprouts", members: 11));
            host.OpenRanks();
            host.ChooseTab("Friends");
            // Friends are a single list, so the choice between Local and Global is gone.
            Assert.Null(Screen.Tappable("Global"));
            Assert.Equal("<sprite=7> Ann Sprouts 90", Row(0));

            host.ChooseTab("Teams");
            host.ChooseTab("Global");
            // Eleven members and the player who joined them make 12.
            Assert.StartsWith("<sprite=7> Sprouts 12/50 ", Row(0));
            host.Click("Close");
            host.Until(() => !LeaderboardControl.IsActivate && !ScreenLock.IsLock);
            host.OpenRanks();
            // Global was chosen before closing. The group Teams is kept, while the part goes back
            // to Local.
            Assert.Equal(["Teams", "Local"], World.Root.GetAll<LeaderboardTab>().Where(tab => tab.IsOn).Select(tab => tab.Name));
        });
    }

    [Fact]
    public void ARowLeadsToItsTeamAndTheBackKeyLeadsOutStepByStep()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.StartForRanks(server);
            server.AddRivals(1, mostStars: 500);
            // Pip's 400 stars put him second, at index 1, below the rival with 500 who belongs to
            // no team and so has no bubble to offer.
            server.Boards().Enter(new(server.Member(server.AddTeam("Sprouts"), 0).UserId, "Pip", 400, 1, StrevikHelper.Country));
            host.OpenRanks();
            host.Click(Table.GetListItem(0)!);
            Assert.Null(World.Find<HoverBubble>());

            host.Click(Table.GetListItem(1)!);
            host.Click("View Team");
            host.UntilReal(() => PopupManager.CurrentPopup != null && !ScreenLock.IsLock);
            Assert.True(Screen.Shows("Come in!"));
            // The first press closes the team's popup alone; the ranking screen behind it stays.
            host.Escape();
            host.Run(1.1);
            Assert.Equal((null, true), (PopupManager.CurrentPopup, LeaderboardControl.IsActivate));

            host.Click(Table.GetListItem(1)!);
            // The bubble of the tapped row does not use the key up: a single press closes the
            // whole screen.
            host.Escape();
            host.Run(0.6);
            Assert.False(LeaderboardControl.IsActivate);
            Assert.NotNull(Screen.Tappable(nameof(LeaderboardBadge)));
        });
    }

    [Fact]
    public void ATeamIsJoinedWithThePlayersLevelThoughTheTeamPanelWasNeverOpen()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.StartForRanks(server);
            // Level 0 stands for a team client that has not learnt the player's level. Sent like
            // that, the request would miss the team's minimum of 20.
            TeamClient.TeamWords.Teams.GetTessar().Level = 0;
            server.AddTeam("Sprouts", minLevel: 20);
            host.OpenRanks();
            host.ChooseTab("Teams");
            host.Click(Table.GetListItem(0)!);
            host.Tap("View Team", "Join");
            host.UntilReal(TeamClient.TeamWords.Teams.HasTeam);
            Assert.Equal(TeamPlay.Level, TeamClient.TeamWords.Teams.MyData.Level);
            // The row itself has to change: the player is the seventh member, which shows once the
            // list has been fetched again.
            host.UntilReal(() => Row(0).Contains("7/50"));
        });
    }

    [Fact]
    public void ARenewedListTakesTheOldOnesPlaceAndLeavesTheReaderWhereTheyAre()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.StartForRanks(server);
            server.AddRivals(60, mostStars: 130);
            host.OpenRanks();
            Table.Offset = 30;
            // A held request reaches the server but gets no answer until Release, so the checks in
            // between see the screen with the fetch under way.
            var held = server.Faults.Hold(PlayersPath);
            LeaderboardDataHelper.UploadPlayerData(95, 31, null);
            host.UntilReal(() => held.HasArrived);
            // The old rows, the offset and even the old star count stay until the new list is
            // there.
            Assert.Equal((LeaderboardState.Connected, 30f, "41 Ann 90 30"), (List.State, Table.Offset, Read(Pinned)));

            held.Release();
            host.UntilListed();
            // With 95 stars 35 rivals remain above, from 130 down to 96, so Ann moves up to 36th.
            Assert.Equal((30f, "36 Ann 95 31"), (Table.Offset, Read(Pinned)));

            // Nor does it stop the list on its way to the player's own place.
            held = server.Faults.Hold(PlayersPath);
            LeaderboardDataHelper.UploadPlayerData(95, 32, null);
            host.UntilReal(() => held.HasArrived);
            host.Click(Pinned);
            held.Release();
            host.UntilListed();
            // The tap was made on the old list, but the scroll must end on the row of the new one,
            // index 35 at the top of the window.
            Assert.Equal(("36 Ann 95 32", Table.GetGroupRect(35).Top), (Row(35), Table.Window.Top));

            host.Click("Close");
            host.Until(() => !LeaderboardControl.IsActivate && !ScreenLock.IsLock);
            held = server.Faults.Hold(PlayersPath);
            StrevikHelper.ReserveUpdateAllCaches();
            host.Click(nameof(LeaderboardBadge));
            host.UntilReal(() => held.HasArrived);
            // Opened again, the screen starts at the top and fills from the rows it already has,
            // although the request is still held.
            Assert.Equal((0f, "<sprite=7> Rival 1 130 1"), (Table.Offset, Row(0)));
            held.Release();
            host.UntilListed();
        });
    }

    [Fact]
    public void AFailingServerIsToldAndTheNextTapTriesAgain()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Faults.Next(PlayersPath, Fault.CutBefore);
            host.StartForRanks(server);
            server.AddRivals(3, mostStars: 500);

            // An upload that gets through has the list tried once more.
            server.Faults.Next(PlayersPath, Fault.CutBefore);
            server.Faults.Next(PlayersPath, Fault.CutBefore);
            host.OpenRanks();
            foreach (var fault in (Fault[])[Fault.CutBefore, Fault.CutAfter, Fault.Refuse, Fault.Garbage])
            {
                server.Faults.Next(PlayersPath, fault);
                server.Faults.Next("/boards/players/friends", fault);
                foreach (var tab in (string[])["Friends", "Players"])
                {
                    host.ChooseTab(tab);
                    // The fault stands on both sides just so that a failed check names the case it
                    // failed in.
                    Assert.Equal((fault, true, null), (fault, SaysNoConnection, Table.GetListItem(0)));
                }
            }

            Assert.All(host.TakeErrors(), error => Assert.Contains("fail_deserialize", error));
            host.ChooseTab("Global");
            Assert.Equal((false, "<sprite=7> Rival 1 500 1"), (SaysNoConnection, Row(0)));

            // Old rows are better than none.
            server.Dispose();
            // The server is gone and two hours have passed, so this row can only come from the
            // list fetched earlier.
            host.Clock.Now += TimeSpan.FromHours(2);
            host.ChooseTab("Local");
            Assert.Equal("<sprite=7> Rival 1 500 1", Row(0));
        });
    }

    [Fact]
    public void ASlowListNeitherBlocksTheScreenNorLandsUnderAnotherTab()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.StartForRanks(server);
            server.AddTeam("Sprouts");
            host.OpenRanks();
            host.ChooseTab("Teams");
            // Both kinds of list become due, then the teams are fetched at once. That leaves the
            // players as the one list still to wait for.
            StrevikHelper.ReserveUpdateAllCaches();
            host.AwaitReal(StrevikHelper.GetLocalTeamItemDataCollection());
            var held = server.Faults.Hold(PlayersPath);
            // Tabs can be changed while the request hangs; ending on Players must show loading and
            // no team rows.
            Array.ForEach(["Players", "Teams", "Players"], tab => host.Click(tab));
            Assert.Equal((LeaderboardState.Loading, null), (List.State, Table.GetListItem(0)));

            host.Click("Teams");
            held.Release();
            // Makes sure the late players' list has arrived. The steps after it give the screen
            // time to show it wrongly under Teams.
            host.AwaitReal(StrevikHelper.GetLocalPlayerItemDataCollection());
            host.Step(5);
            Assert.StartsWith("<sprite=7> Sprouts", Row(0));
        });
    }

    [Fact]
    public void ASilentServerEndsInNoConnection()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            // The time-out is 15 seconds: after 14 the screen still loads, and within the next 3
            // it must give up.
            server.Connect(15, "/boards");
            BareGame.StartToFirstScene(host);
            LeaderboardControl.Install();
            // The login is set by hand, as no account service is connected here.
            AurikHelper.CurrentState = LoginState.Connected;
            AurikHelper.SessionKey = "key";
            server.Faults.Always = Fault.Silence;
            LeaderboardControl.Instance.Show(true, null);
            host.Run(14);
            Assert.Equal((LeaderboardState.Loading, false), (List.State, ScreenLock.IsLock));
            host.Until(() => SaysNoConnection, seconds: 3);
        });
    }

    [Fact]
    public void OtherPlayersNamesAreOnlyText()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.StartForRanks(server);
            server.AddOddRivals(int.MaxValue);
            host.OpenRanks();
            foreach (var tab in (string[])["Teams", "Friends", "Players"])
            {
                host.ChooseTab(tab);
                for (var index = 0; index < TeamScreens.ForeignTexts.Length; index++)
                {
                    // Rows out of view have no object, so each is scrolled into view before it is
                    // looked at.
                    Table.FocusItem(index);
                    var row = Table.GetListItem(index)!;
                    Assert.Equal(LeaderboardItem.Size, row.Extent.Size);
                    // In a rich label a "<" from a name would be read as markup; plain labels may
                    // hold it.
                    Assert.DoesNotContain(row.GetAll<Label>(), label => label.Rich && label.Text.Contains('<'));
                }

                // Drawing the page runs the odd names through the text drawing too.
                host.Picture().Dispose();
            }

            // Texts from other players must not be taken for a message that ends the session.
            Assert.True(AurikHelper.IsReady);
        });
    }

    [Fact]
    public void WithoutAServerItOpensOnNoConnectionAndOnAWeakDeviceNotAtAll() => Fresh.Run(host =>
    {
        host.StartAt(5);
        host.Click(nameof(LeaderboardBadge));
        Assert.True(SaysNoConnection);
        Assert.Equal(4, QorvPlatform.Tessar.Ui.TeamSceneHandler.MyLevel);
        host.Click("Close");
        host.Run(1);
        Assert.Equal((1, false), (Scene.currentScene!.Alpha, ScreenLock.IsLock));

        // Low memory turns the tap away before anything changes: the scene is not faded, the
        // screen not locked.
        Director.isMemoryLow = true;
        SettingOverlayHandler.Instance!.OnClickLeaderboard();
        Assert.Equal((1, false, false), (Scene.currentScene.Alpha, LeaderboardControl.IsActivate, ScreenLock.IsLock));
    });

    static string Row(int index) => Read(Table.GetListItem(index)!);

    /// <summary>
    /// Puts the rank first, then the other labels in their order, without empty ones and the
    /// caption "Levels": "41 Ann 90 30" is rank, name, stars and levels. Hidden labels are read
    /// only when the row itself is hidden, which keeps the pinned row readable while it is
    /// inactive.
    /// </summary>
    static string Read(SceneObject row) => string.Join(' ', row.GetAll<Label>(includeInactive: !row.Active)
        .Where(label => label.Parent is not RankLabel && label.Text is not ("" or "Levels"))
        .Select(label => label.Text)
        .Prepend(row.GetInChildren<RankLabel>(includeInactive: true)!.Text));
}

/*
 * Checks the code that fetches, keeps and uploads the rankings, mostly without opening the screen.
 * The Get...Collection calls answer from kept lists unless these are due, while the Request...
 * calls go to the server; counting the calls that reach it shows which of the two happened.
 * Uploads, team changes and renames mark lists as due. Tests that restart the game share one
 * folder between their runs, so names and pending work carry over as on one device.
 */
using QorvPlatform.Strevik;
using QorvPlatform.Strevik.Template;
using QorvPlatform.Tessar;
using StandIn;
using Backend = QorvPlatform.Strevik.Backend;

namespace Tests.Leaderboards;

public class LeaderboardServiceTests
{
    const string PlayersPath = "/boards/players/list";
    const string UpdatePath = "/boards/players/update";

    [Fact]
    public void ListsAreFetchedOnceUntilSomethingOfThePlayersChanges()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            // Before the service has been started the answer is null, not a wait or an exception.
            Assert.Null(host.Await(StrevikHelper.GetLocalPlayerItemDataCollection()));
            host.StartForRanks(server);
            var before = Fetches();
            // Fetches asks for the lists itself, so an equal count proves that the second time
            // they came from memory.
            Assert.Equal(before, Fetches());

            LeaderboardDataHelper.UploadPlayerData(90, 30, null);
            // The upload is finished once it has marked the players' lists as due; counting
            // earlier could miss the new fetch.
            host.UntilReal(() => StrevikHelper.IsWillUpdatePlayersCache);
            Assert.Equal(before + 1, Fetches());
            var upload = server.CallsTo(UpdatePath).Single();
            Assert.Equal(AurikHelper.SessionKey, upload.Headers["apiKey"]);
            var id = AurikHelper.UserId;
            var country = StrevikHelper.Country;
            // Compared as exact text, so field names, their order and the written null are part of
            // what the server relies on.
            Assert.Equal(
                $$"""{"userId":"{{id}}","name":"Ann","score1":90,"score2":30,"country":"{{country}}","metaData":null}""",
                upload.Text);

            host.EnterTeam(server, server.AddTeam("Sprouts"));
            Assert.Equal(before + 2, Fetches());
            Assert.Equal("Sprouts", host.AwaitReal(StrevikHelper.GetLocalPlayerItemDataCollection())!.MyItemData!.TeamName);
            Assert.Equal("Sprouts", host.AwaitReal(StrevikHelper.GetGlobalTeamItemDataCollection())!.MyItemData!.Name);

            // Fetching one's own data without a change must not make the lists due; the rename
            // below must.
            host.AwaitReal(TeamDBController.Instance.UpdateMyInfoAsync());
            Assert.Equal(before + 2, Fetches());
            host.AwaitReal(TeamDBController.Instance.ChangeNameAsync("Anna"));
            Assert.Equal(before + 3, Fetches());

            var key = AurikHelper.SessionKey;
            var meta = new Dictionary<string, object?> { ["hat"] = 1 };
            Assert.False(host.AwaitReal(Backend.PlayersUpdateMetaData(key, new([AurikHelper.UserId!], meta)))!.IsFailure());
            Assert.Contains("t-1", host.AwaitReal(Backend.TeamsUpdate(key, new("t-1", "T", 1, 1, "DE", null)))!.reason);

            // Local and global lists are asked for together but come with one request, which is
            // why a renewal adds 1 and not 2.
            int Fetches()
            {
                host.AwaitReal(Task.WhenAll(
                    StrevikHelper.GetLocalPlayerItemDataCollection(), StrevikHelper.GetGlobalPlayerItemDataCollection()));
                return server.CallsTo(PlayersPath).Count;
            }
        });
    }

    [Fact]
    public void AReturningPlayerIsEnteredOnceUnderANameThatStays()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        // The first start has nothing to enter. The second is refused and stays due, the third
        // repeats the upload with success, and the fourth sends nothing, so the total stays at 2.
        Start(uploads: 0, isDue: false);
        server.Faults.Next(UpdatePath, Fault.Refuse);
        Start(uploads: 1, isDue: true);
        Start(uploads: 2, isDue: false);
        Start(uploads: 2, isDue: false);
        // Refused and repeated upload carry the same text although their runs have different
        // seeds: the made-up name is kept, not drawn again.
        Assert.Single(server.CallsTo(UpdatePath).Select(call => call.Text).Distinct());
        Assert.Matches("\"name\":\"User[0-9]{6}\"", server.CallsTo(UpdatePath)[0].Text);

        void Start(int uploads, bool isDue) => Fresh.Run(
            host =>
            {
                server.Connect("/accounts", "/boards");
                BareGame.StartToFirstScene(host);
                // Waits for at least the expected number; the exact count is checked further down.
                host.UntilReal(() =>
                    StrevikHelper.IsReady && server.CallsTo(UpdatePath).Count >= uploads
                    && StrevikHelper.IsNeedMigration == isDue);
                // One more round trip gives a surplus upload the time to arrive, so that the check
                // below can catch it.
                host.AwaitReal(StrevikHelper.RequestPlayersFriends());
                Assert.Equal((uploads, isDue), (server.CallsTo(UpdatePath).Count, StrevikHelper.IsNeedMigration));
            },
            folder.Path,
            seed: uploads + 1);
    }

    [Fact]
    public void TheBoardsKeepAPlayersNameOnANewDeviceAndFollowItsChange()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        Fresh.Run(
            host =>
            {
                host.StartForRanks(server);
                host.OpenRanks();
            },
            folder.Path);
        Fresh.Run(
            host =>
            {
                host.StartForRanks(server, name: "");
                host.OpenRanks();
                // The entry still has the name from the first run; opening the ranks must not
                // overwrite it.
                Assert.Equal("Ann", Entry().Name);

                // With nothing new about the player, the lists are not due.
                host.AwaitReal(StrevikHelper.GetLocalPlayerItemDataCollection());
                host.AwaitReal(TeamDBController.Instance.UpdateMyInfoAsync());
                Assert.False(StrevikHelper.IsWillUpdatePlayersCache);

                host.AwaitReal(TeamDBController.Instance.ChangeNameAsync("Bea"));
                // The rename is done before the boards know of it, so their entry has to be waited
                // for.
                host.UntilReal(() => Entry().Name == "Bea");
            },
            folder.Path);

        // Looks the entry up on every call, because the wait above must see it change.
        BoardEntry Entry() => server.Boards().EntryOf(AurikHelper.UserId!)!;
    }

    [Fact]
    public void AnotherAccountKeepsItsNameAndItsStarsOnTheBoards()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.StartForRanks(server);
            Upload("Ann", stars: 90);

            var bea = host.ChangeAccount(server);
            var team = server.AddTeam("Sprouts");
            // Bea's name is known to the team service alone, and reading one's own team data is
            // what brings it into the game before the upload.
            server.Change(() => server.Roster().Admit(team, new() { UserId = bea, Name = "Bea" }));
            host.AwaitReal(TeamDBController.Instance.UpdateMyInfoAsync());
            Upload("Bea", stars: 500);

            var cyd = host.ChangeAccount(server);
            // Cyd's name is found only on the boards. The lists are made due so that his own entry
            // is read again and not missed in those of the last account.
            server.Boards().Enter(new(cyd, "Cyd", 700, 300, StrevikHelper.Country));
            StrevikHelper.ReserveUpdateAllCaches();
            Upload("Cyd", stars: 701);
            // One upload for each of the three accounts: changing accounts must not send anything
            // by itself.
            Assert.Equal(3, server.CallsTo(UpdatePath).Count);

            void Upload(string name, int stars)
            {
                LeaderboardDataHelper.UploadPlayerData(stars, 30, null);
                host.UntilReal(() => server.Boards().EntryOf(AurikHelper.UserId!)?.Stars == stars);
                Assert.Equal(name, server.Boards().EntryOf(AurikHelper.UserId!)!.Name);
            }
        });
    }

    [Fact]
    public void TheTeamsOfANewLoginDoNotWaitForItsPlayers()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.StartForRanks(server);
            server.AddTeam("Sprouts");
            var held = server.Faults.Hold(PlayersPath);
            // The new login makes its own requests. With the players' reply held, awaiting the
            // teams would never end if they were fetched one after the other.
            host.AwaitReal(AurikHelper.InitAsync());
            Assert.Single(host.AwaitReal(StrevikHelper.GetLocalTeamItemDataCollection())!.Datas!);
            held.Release();
        });
    }

    [Fact]
    public void OnlyTheServerCanEndTheSession()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.StartForRanks(server);
            server.AddOddRivals(1000);
            var teams = host.AwaitReal(StrevikHelper.RequestTeamsList())!.local!;
            // One team bears the very text that reports an expired session. Found as a name inside
            // a good reply, it must not sign the player out.
            Assert.Contains(teams, team => team!.name == ResponseMessages.SessionExpired);
            // A bare 401 without the service's own reply fails the request but leaves the session
            // alone.
            server.Faults.Next(PlayersPath, Reply.Text("Go away", 401));
            Assert.Null(host.AwaitReal(StrevikHelper.RequestPlayersList()));
            Assert.True(AurikHelper.IsReady);

            // Now the account service has really ended the session, and the same request reports
            // it.
            server.Get<AccountService>().EndSession(AurikHelper.UserId!);
            Assert.Null(host.AwaitReal(StrevikHelper.RequestPlayersList()));
            Assert.Equal(LoginState.SessionExpired, AurikHelper.CurrentState);
        });
    }

    [Fact]
    public void WithoutItsSectionTheServiceStillGetsReady()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var configuration = server.Configuration(TestServer.NoTimeOut, "/accounts");
            // Has to happen before Apply, which hands the configuration to the game.
            configuration.Sections.Remove("strevik");
            configuration.Apply();
            BareGame.StartToFirstScene(host);
            host.UntilReal(() => StrevikHelper.IsReady);
            // The lists come back as a collection without data rather than as null, so callers can
            // still ask it for HasData.
            Assert.False(host.Await(StrevikHelper.GetLocalTeamItemDataCollection())!.HasData);
            Assert.All(host.TakeErrors(), error => Assert.Contains("strevik", error));
        });
    }

    [Fact]
    public void MutatedRepliesAreRefusedOrShown()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.StartForRanks(server);
            // The badge index is a string here and a number in Team, so both spellings are read.
            const string Person = """
                {"userId":"u","name":"Pip","score1":9,"score2":3,"country":"DE",
                 "metaData":{"teamInfo":{"teamId":"t","teamName":"Buds","metaData":{"badgeIndex":"4"}}}}
                """;
            const string Team = """{"teamId":"t","name":"Buds","score":9,"memberCount":3,"metaData":{"badgeIndex":4}}""";
            // A fixed seed gives the same mutations on each run, so a failure can be repeated.
            var mutations = new Mutations(seed: 14);
            // One row for each group. Each takes the data of all three lists, also of those it was
            // not created for.
            var rows = Enum.GetValues<Group>().Select(group => LeaderboardItem.Create(World.Root, group, null)!).ToList();
            var shown = 0;
            for (var round = 0; round < 3400; round++)
            {
                Show<PlayersListResponse>("local", Person, reply => new StrevikPlayerItemDataCollection(reply.local));
                Show<PlayersFriendsResponse>("friends", Person, reply => new StrevikFriendItemDataCollection(reply.friends));
                Show<TeamsListResponse>("global", Team, reply => new StrevikTeamItemDataCollection(reply.global));
            }

            // Guards the test itself: if every reply were refused, the loop would pass without
            // having shown a row.
            Assert.True(shown > 5000, $"Only {shown} rows came through.");

            // Breaks a reply, reads it and shows what survives. A JsonException is an accepted
            // refusal and leaves reply null, so no rows follow; any other exception fails the
            // test, as does one thrown while ranking or drawing the entries.
            void Show<T>(string list, string entry, Func<T, IEnumerable> rank) where T : class
            {
                T? reply = null;
                var text = mutations.Of($$"""{"result":"success","{{list}}":[{{entry}},{{entry}}]}""");
                var refusal = Record.Exception(() => reply = JsonConverter.Deserialize<T>(text));
                Assert.True(refusal is null or System.Text.Json.JsonException, $"{refusal}");
                foreach (StrevikItemData data in reply == null ? Array.Empty<StrevikItemData>() : rank(reply))
                {
                    rows.ForEach(row => row.SetData(data));
                    // Counts a row only if it took the data and stayed within its width, with 0.01
                    // allowed for rounding.
                    shown += rows.Count(row => row.Data == data && row.Object.Extent.Width <= LeaderboardItem.Size.X + 0.01f);
                }
            }
        });
    }
}

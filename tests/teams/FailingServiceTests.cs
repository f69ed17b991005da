using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Database.MarqelServer;
using StandIn;
using static QorvPlatform.Tessar.DBErrorCode;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamClient;

public class FailingServiceTests
{
    /// <summary>
    /// The faults, the recorded calls and the error lines are all matched by this prefix plus the
    /// rest of the route, such as "members/read".
    /// </summary>
    const string Path = "/teams/teams/";

    /// <summary>
    /// CutAfter is missing here because the server would have made the change; the test of second
    /// tries covers that case.
    /// </summary>
    [Theory]
    [InlineData(Fault.Silence)]
    [InlineData(Fault.CutBefore)]
    [InlineData(Fault.Garbage)]
    [InlineData(Fault.Refuse)]
    public void AFailedCallChangesNothing(Fault fault)
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.SignIn(server);
            // Gains the difference, so the balance is 100 whatever the player started with.
            Wallet.Gain(ItemId.Coin, 100 - Coins);
            var team = server.AddTeam("Sprouts");
            Spoil("create", async () => new((await Teams.CreateMyTeamAsync("Mine", "", 0, 0, false)).error));
            // After a failed creation the client can't know whether the team exists, so the price
            // stays deducted. The next reading finds no team and returns it, which is why 100 is
            // expected further down.
            Assert.Equal(100 - Price, Coins);
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Spoil("members/create", () => Teams.JoinTeamAsync(team.Id, null));
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Spoil("list", async () => new((await Teams.SearchTeamAsync("S", null, 5)).error));
            Assert.Equal((100, false), (Coins, Teams.HasTeam()));

            host.EnterTeam(server, team, TeamRank.Leader);
            var request = host.See(server.Chat().AskToJoin(team, new StoredPlayer { Name = "Zed" }));
            var memberId = team.Members[1];
            // Taken after entering the team, to be compared once the failed edits, promotions,
            // kicks, leaving and readings are over.
            var before = Teams.TeamData;
            Spoil("update", () => Teams.EditTeamAsync(1, "New", true, 5));
            Spoil("members/updateRank", () => Teams.PromoteMemberAsync(memberId));
            Spoil("members/updateRank", () => Teams.AcceptJoinRequestAsync(request));
            Spoil("members/delete", () => Teams.KickMemberAsync(memberId, "Pip"));
            Spoil("members/delete", Teams.LeaveTeamAsync);
            Spoil("members/read", Refresh);
            Spoil("read", Refresh);
            host.Settle();
            Assert.Equal((before, MemberRank.Member), (Teams.TeamData, Teams.TeamData.Members![memberId].Rank));
            Assert.Equal([request.Message, "..."], Teams.Chats.Select(message => message.Message));

            // Nothing tells whether somebody still waits, so this is asked for until there is an answer.
            Spoil("members/refuseJoin", () => Teams.DeclineJoinRequestAsync(request));
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            host.UntilReal(() => Teams.Chats.Count == 1);

            // Runs one operation under the fault and checks three things: it ends in UnknownError,
            // it used up exactly the queued faults, and it logged the expected number of failures.
            void Spoil(string call, Func<Task<DBResult>> operation)
            {
                // The second try of a refusal is how the game finds out what came of the first, and waits for that to be over.
                var tries = call == "members/refuseJoin" && fault != Fault.Silence ? 2 : 1;
                for (var index = 0; index < tries; index++)
                {
                    server.Faults.Next(Path + call, fault);
                }

                List<string> errors = [];
                var running = operation();
                // A silence ends through the game's clock, while other calls need real time to be
                // answered. The loop therefore moves both, by 0.4 seconds of game time and 5
                // milliseconds of real time a step, and fails after 5000 steps.
                for (var steps = 0; fault == Fault.Silence && !IsOver(); steps++)
                {
                    // In few, long frames, so that the chat does not take the wait for a dead line. Other calls need real time.
                    Assert.True(steps < 5000, call);
                    host.Clock.Advance(TimeSpan.FromSeconds(0.4));
                    host.Step();
                    Thread.Sleep(5);
                }

                Assert.Equal(UnknownError, host.AwaitReal(running).error);
                Assert.False(server.Faults.IsPending);

                // Each failure is one line. What the game asks after a silence is not sent before the line is free, and says so too.
                errors.AddRange(host.TakeErrors());
                // A refusal is a proper answer from the server and leaves no error line. Two cut
                // tries of members/refuseJoin leave two lines, other calls one.
                var failures = fault == Fault.Refuse ? 0 : tries;
                Assert.Equal(failures, errors.Count(line => line.Contains(Path + call)));
                Assert.True(fault == Fault.Silence || errors.Count == failures);

                // A reading may go on for a moment after the wait for it.
                bool IsOver()
                {
                    errors.AddRange(host.TakeErrors());
                    return running.IsCompleted && !QorvTeamServerConnector.Line.IsBusy
                        && errors.Exists(line => line.Contains(Path + call));
                }
            }

            // A reading returns no error code here, so UnknownError is put in to satisfy the
            // shared check. That the reading really failed is shown by the used-up fault and the
            // error lines.
            static async Task<DBResult> Refresh()
            {
                await Teams.UpdateMyInfoAsync();
                return new(UnknownError);
            }
        });
    }

    [Fact]
    public void ATeamThatWasLeftIsGoneEvenIfTheServerSaysNoMore()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.Lead(server);
            // The reading after the leave is refused, so the client has to clear its team on the
            // strength of the leave alone.
            server.Faults.Next(Path + "members/read", Fault.Refuse);
            host.Succeed(Teams.LeaveTeamAsync());
            Assert.Equal((false, ""), (Teams.HasTeam(), Teams.MyData.TeamId));
        });
    }

    [Fact]
    public void TheScreensHearOfATeamThatWasLeftWhileAnotherRequestIsLate()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.Lead(server);
            // The unanswered score keeps the client occupied while the leave goes through.
            server.Faults.Next(Path + "members/updateScore", Fault.Silence);
            Teams.UpdateMyScoreAsync(99, 0).Forget();
            host.UntilReal(() => !server.Faults.IsPending);
            var delete = server.Faults.Hold(Path + "members/delete");
            host.Clock.Advance(TimeSpan.FromSeconds(0.4));
            host.Step();
            var leave = Teams.LeaveTeamAsync();
            host.UntilReal(() => delete.HasArrived);
            while (!QorvTeamServerConnector.Line.IsBusy)
            {
                host.Step();
            }

            // The listener is added just before the answer is released, so earlier changes don't
            // count. One entry, with no team id, is expected.
            List<string?> heard = [];
            TeamDBController.OnMyDataValueChanged.AddListener((_, team) => heard.Add(team.UId));
            delete.Release();
            host.Succeed(leave);
            // The leave must be reported without waiting for the late request, so the line has to
            // be still busy at this point.
            Assert.True(QorvTeamServerConnector.Line.IsBusy);
            Assert.Equal([null], heard);
            host.TakeErrors();
        });
    }

    [Fact]
    public void ASecondTryFindsOutWhatCameOfTheFirst()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            var request = host.See(server.Chat().AskToJoin(team, new StoredPlayer { Name = "Zed" }));
            Twice("members/updateRank", () => Teams.AcceptJoinRequestAsync(request));
            host.See("Zed was accepted to the guild by Ann!");
            Twice("members/delete", () => Teams.KickMemberAsync(request.SenderId!, "Zed"));
            host.See("Zed has been kicked out by Ann!");
            Twice("members/delete", Teams.LeaveTeamAsync);
            host.UntilReal(() => server.Chat().LogOf(team.Id).Any(entry => entry.context == "Ann has left the guild!"));
            Twice("members/create", () => Teams.JoinTeamAsync(team.Id, null));
            // Zed came and went, and Ann left and joined again, so the count is back where it
            // began. A change carried out twice would show here.
            Assert.Equal(7, Teams.TeamData.CurrentMemberCount);

            // The change is made but its answer is cut, and the reading that would settle the
            // matter is cut too, so the first try ends in UnknownError. The second meets a server
            // where the change is already in place and must report success, not a refusal.
            void Twice(string call, Func<Task<DBResult>> change)
            {
                server.Faults.Next(Path + call, Fault.CutAfter);
                server.Faults.Next(Path + "members/read", Fault.CutBefore);
                host.Expect(UnknownError, change());
                host.Succeed(change());
                host.TakeErrors();
            }
        });
    }

    [Fact]
    public void ReasonsCountOnlyInTheWordsOfTheirOwnCall()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            // The same words mean different things by route, and a full stop decides: "user not
            // found" is known to members/updateRank, and with the stop to members/delete. The
            // swapped forms must fall to UnknownError.
            host.SignIn(server);
            (string Call, string Reason, DBErrorCode Code)[] cases =
            [
                ("members/create", "already a registered member.", AlreadyExistUID),
                ("members/updateRank", "already a registered member.", AlreadyHasJoinedTeam),
                ("members/create", "Invalid input", UnknownError),
                ("members/updateRank", "user not found", NotExistUserID),
                ("members/updateRank", "user not found.", UnknownError),
                ("members/delete", "user not found.", NotExistUserID),
                ("members/delete", "user not found", UnknownError),
            ];
            foreach (var (call, reason, code) in cases)
            {
                server.Faults.Next(Path + call, Reply.Json(StandIn.Outcome.Failure(reason)));
                host.Expect(code, call switch
                {
                    "members/create" => Teams.JoinTeamAsync("t1", null),
                    "members/delete" => Teams.KickMemberAsync("u1", "Pip"),
                    _ => Teams.DemoteMemberAsync("u1"),
                });
            }

            // These three refusals come from the server's own checks: 50 members fill a team, the
            // level asked is one above the player's, and the id belongs to no team.
            host.Expect(TeamIsFull, Teams.JoinTeamAsync(server.AddTeam("Full", members: 50).Id, null));
            host.Expect(LevelIsNotEnough, Teams.JoinTeamAsync(server.AddTeam("High", minLevel: TeamPlay.Level + 1).Id, null));
            host.Expect(NotExistTeamID, Teams.JoinTeamAsync("gone", null));
        });
    }

    [Fact]
    public void OnlyTheServerCanEndTheSessionAndItsKeyStaysOutOfTheLog()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            Debugger.EnableLocalLog = true;
            // The expiry text is used at sign-in and as a team name. Meeting it as ordinary data
            // in an answer must not end the session.
            host.SignIn(server, ResponseMessages.SessionExpired);
            var team = server.AddTeam(ResponseMessages.SessionExpired);
            host.Succeed(Teams.JoinTeamAsync(team.Id, null));
            Assert.Equal((true, ResponseMessages.SessionExpired), (AurikHelper.IsReady, Teams.TeamData.Name));
            // The key did go to the server, so its absence from the log below comes from blanking
            // it and not from leaving it out of the call.
            Assert.Contains(AurikHelper.SessionKey!, server.CallsTo(Path + "members/create")[0].Text);
            Assert.Contains(host.Log, line => line.Text.Contains("\"apikey\":\"\""));
            Assert.DoesNotContain(host.Log, line => line.Text.Contains(AurikHelper.SessionKey!));

            server.Get<AccountService>().EndSession(MyId);
            host.Expect(UnknownError, Teams.LeaveTeamAsync());
            Assert.Equal(LoginState.SessionExpired, AurikHelper.CurrentState);
            // The first call after the session ended learned of it from the server. From then on
            // the client isn't ready, and this is turned down with a different code.
            host.Expect(NoInternetConnection, Teams.LeaveTeamAsync());
        });
    }

    [Fact]
    public void TheKeyIsNotSentInTheClear()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var configuration = server.Configuration(TimeOut, "/accounts");
            // The address uses plain http, and it has to be applied before Init and Initialize
            // read the configuration. The join is then refused with one error line that mentions
            // https.
            configuration.Sections["tessar"] = new { tessarUrl = "http://teams.invalid" };
            configuration.Apply();
            AurikHelper.Init();
            Teams.Initialize(new TessarCustom());
            host.UntilReal(() => Teams is { Initialized: true, IsConnected: true });
            host.Expect(NoInternetConnection, Teams.JoinTeamAsync("t1", null));
            Assert.Contains("https", Assert.Single(host.TakeErrors()));
        });
    }

    [Fact]
    public void WithoutANetworkNothingIsSentThoughTheSocketIsOpen()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.Lead(server);
            var reports = new List<bool>();
            // Lets reports about the connection from entering the team pass before the listener is
            // added, so the single false at the end stems from the probe.
            host.Run(0.2);
            TeamDBController.OnConnectionChanged.AddListener(reports.Add);
            DeviceInfo.NetworkProbe = () => false;
            host.Run(0.2);
            // Counted after the probe has taken effect. The message, the leave and the list must
            // leave this number unchanged, although the socket is still connected.
            var calls = server.Calls.Count;
            host.Expect(NoInternetConnection, Teams.SendNormalChatMessageAsync("Hello"));
            host.Expect(NoInternetConnection, Teams.LeaveTeamAsync());
            Assert.Empty(host.Await(Teams.GetTeamListAsync(null, 5)).data.Teams);
            Assert.Equal((calls, true), (server.Calls.Count, Teams.IsSocketConnected));
            Assert.Equal([false], reports);
        });
    }
}

/*
 * Exercises the team client against the test server, mostly by placing a change, a failure or a
 * change of account between a request and its answer. Each test starts a server, runs a fresh
 * host, acts through Teams, and compares what the client shows with what the server holds. Held
 * calls fix the order of events: wait until the call has arrived, make the change, release it,
 * then await the first call. The last two tests need no server and check the throttled event and
 * the terms for opening teams.
 */
using QorvPlatform.Tessar;
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamClient;

public class TeamControllerTests
{
    [Fact]
    public void ACacheAnswersOnlyTheSameQuestionAndOnlyForAMoment()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.SignIn(server);
            var first = server.AddTeam("First");
            var second = server.AddTeam("Second");
            Assert.Equal("First", Read(first).Result.data.Name);
            // Already complete when returned, so this answer came from the cache and not over the
            // line.
            Assert.True(Teams.GetTeamInfoAsync(first.Id).IsCompleted);
            Assert.Equal("Second", Read(second).Result.data.Name);
            // Lets the entry for one team run out. The server has then seen three reads: First,
            // Second, and Second again.
            host.Run(1.1);
            Read(second);
            Assert.Equal(3, server.CallsTo("/teams/teams/read").Count);

            Assert.Single(host.AwaitReal(Teams.GetTeamListAsync(null, 1)).data.Teams);
            // Another search text or another limit is another question. Were the list cached
            // without them, this would return the team from the call above.
            Assert.Empty(host.AwaitReal(Teams.GetTeamListAsync("elsewhere", 1)).data.Teams);
            Assert.Equal(2, host.AwaitReal(Teams.GetTeamListAsync(null, 5)).data.Teams.Count);
            server.AddTeam("Third");
            // The list still shows two teams after four seconds, so it is kept longer than a
            // single team's data. Only forceUpdate brings the third.
            host.Run(4);
            Assert.Equal(2, host.AwaitReal(Teams.GetTeamListAsync(null, 5)).data.Teams.Count);
            Assert.Equal(3, host.AwaitReal(Teams.GetTeamListAsync(null, 5, forceUpdate: true)).data.Teams.Count);

            // Returns the task after waiting for it, so that callers can read Result without
            // blocking the host.
            Task<DBResult<Team>> Read(StoredTeam team)
            {
                var reading = Teams.GetTeamInfoAsync(team.Id);
                host.AwaitReal(reading);
                return reading;
            }
        });
    }

    [Fact]
    public void AReadingThatIsOlderThanAChangeDoesNotUndoIt()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.SignIn(server);
            var team = server.AddTeam("Sprouts");
            var member = team.Members[1];
            // Before joining there is no team to read, so the reading of the membership is the one
            // held here. The later changes hold the reading of the team itself.
            During("members/read", () => Teams.JoinTeamAsync(team.Id, null));
            Assert.Equal("Sprouts", Teams.TeamData.Name);

            // Swaps the ranks on the server, since editing, promoting and kicking below are the
            // acts of a leader.
            server.Change(() =>
            {
                server.Member(team, 0).Rank = TeamRank.Member;
                server.Roster().Players[MyId].Rank = TeamRank.Leader;
            });
            During("read", () => Teams.EditTeamAsync(3, "New words", isClosed: true, minLevel: 7));
            During("read", () => Teams.PromoteMemberAsync(member));
            During("read", () => Teams.KickMemberAsync(team.Members[2], "Pip"));
            Assert.Equal(("New words", 3, 7, true), (
                Teams.TeamData.Description, Teams.TeamData.BadgeIndex, Teams.TeamData.MinLevel, Teams.TeamData.IsClosed));
            // The player's joining added one member and the kick took one away, so six is also the
            // number the team started with.
            Assert.Equal((6, MemberRank.CoLeader), (Teams.TeamData.Members!.Count, Teams.TeamData.Members[member].Rank));

            // Holds the answer and not the request, so the server has already read the old state.
            // The change succeeds in the meantime, and only then does the outdated answer reach
            // the client, which must keep the newer state.
            void During(string call, Func<Task<DBResult>> change)
            {
                var held = server.Faults.HoldAnswer($"/teams/teams/{call}");
                var reading = Teams.UpdateMyInfoAsync();
                host.UntilReal(() => held.HasArrived);
                host.Succeed(change());
                held.Release();
                host.AwaitReal(reading);
            }
        });
    }

    [Fact]
    public void AReadingWithoutAnAnswerDoesNotOutdateAnEarlierOne()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.SignIn(server);
            server.Change(() => server.Roster().Admit(server.AddTeam("Sprouts"), new() { UserId = MyId, Name = "Ann" }));
            // Only the first reading is held. The second starts later but is cut, so the older
            // reading is the only one that ever brings an answer.
            var slow = server.Faults.HoldAnswer("/teams/teams/members/read");
            var first = Teams.UpdateMyInfoAsync();
            host.UntilReal(() => slow.HasArrived);
            server.Faults.Next("/teams/teams/members/read", Fault.CutBefore);
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            // The failed reading leaves the information owed. When the first answer is released it
            // must be accepted and settle that, not be dropped for having started earlier.
            Assert.True(Teams.IsMyInfoOwed);
            slow.Release();
            host.AwaitReal(first);
            Assert.Equal((true, "Sprouts"), (Teams.IsMyInfoCurrent, Teams.TeamData.Name));
            host.TakeErrors();
        });
    }

    [Fact]
    public void TheTeamsKnowTheNameAndTheLevelThatTheGameHas()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            var me = server.Roster().Players[MyId];
            host.Succeed(Teams.UpdateMyScoreAsync(40, -1));
            // The new name does not reach the server, and the score there is set back to 5. The
            // client then holds two values the server lacks.
            server.Faults.Next("/teams/teams/members/updateScore", Fault.CutBefore);
            host.Expect(DBErrorCode.UnknownError, Teams.ChangeNameAsync("Anna"));
            server.Change(() => me.Score1 = 5);
            // The reading brings the old name and level 5. The client must keep showing its own
            // values and send them again, which the wait below confirms on the server's side.
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Assert.Equal(("Anna", 40), (Teams.MyData.Name, Teams.MyData.Level));
            host.UntilReal(() => (me.Name, me.Score1) == ("Anna", 40));

            // From then on another device may rename the player.
            host.Succeed(Teams.ChangeNameAsync("Anna"));
            // The name has now been confirmed, so the client has nothing left to send and must
            // take the server's newer name.
            server.Change(() => me.Name = "Annabel");
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Assert.Equal("Annabel", Teams.MyData.Name);
            host.TakeErrors();
        });
    }

    [Fact]
    public void ARequestCountsEachGiverOnceAndLeavesWithTheFifth()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            host.Succeed(Teams.RequestHeartAsync());
            for (var giver = 0; giver < 4; giver++)
            {
                server.Chat().GiveLife(server.Member(team, giver), MyId);
                // Tells of the same giver a second time, as a raw event. In the prefix, 4 marks an
                // Engine.IO message and 2 a Socket.IO event. The doubled dollar sign lets single
                // braces stand as JSON.
                server.Chat().SendPacket(
                    MyId, $$"""42["raiseHeartCount",{"requestUserId":"{{MyId}}","senderUserId":"{{team.Members[giver]}}"}]""");
            }

            host.Settle();
            // Four givers in the order they gave, although each was announced twice.
            Assert.Equal(team.Members[..4], Teams.GetHeartMessage(MyId).HeartSenderIdList!);

            // A size tag and ten thousand wide letters: the toast that names the giver must
            // neither obey the tag nor grow with the text.
            server.Member(team, 4).Name = "<size=900>" + new string('W', 10_000);
            server.Chat().GiveLife(server.Member(team, 4), MyId);
            host.Settle();
            // The fifth life completes the request, so it leaves the chat, and each of the five
            // has been paid once.
            Assert.Equal((null, 5), (Teams.GetHeartMessage(MyId).UId, HeartPostOffice.PostCount));
            var toast = World.Find<MessageBoxAnim>()!.Object.Extent;
            Assert.True(toast is { Width: < 11, Height: < 4 }, $"The giver's name has blown the toast up to {toast}");
        });
    }

    [Fact]
    public void LivesThatComeWhileTheWindowIsMinimisedAreThereAtOnce()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            host.Succeed(Teams.RequestHeartAsync());
            host.SetPaused(true);
            server.Chat().GiveLife(server.Member(team, 1), MyId);
            // The host is paused and not stepped while this spins. The life has to come through
            // the idle event alone, without a frame being run.
            Assert.True(SpinWait.SpinUntil(HasCome, HeadlessHost.PatienceSeconds * 1000));
        });

        static bool HasCome()
        {
            Application.RaiseIdling();
            return HeartPostOffice.PostCount == 1;
        }
    }

    [Fact]
    public void AnalyticsHearsOnlyOfWhatWasDone()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            Platform.IsTOSAgreed = true;
            var team = host.Lead(server, members: 2);
            var levels = server.Roster().ScoreOf(team);
            // Taken before the kick, as the member list changes with it. The expected levels are
            // read beforehand for the same reason.
            var kickedId = team.Members[1];
            var spy = new EventSpy();
            // The first sending of a chat message is cut. Just one Chat event may follow from it,
            // so an attempt that failed must not be reported.
            server.Faults.Next("/chat/chat", Fault.CutBefore);
            host.Settle();
            host.Succeed(Teams.KickMemberAsync(kickedId, "Pip"));

            var events = spy.Of("User_Teamevent");
            Assert.Equal(2, events.Count);
            // The 3 is two members and the leader, which is the team as it stood before the kick.
            Assert.Equal($"Chat,Sprouts,{team.Id},3/{levels}/0/Open,{Profile.LastStageName},", events[0]);
            Assert.Matches($"^Kick,.*,{kickedId}$", events[1]);
        });
    }

    [Fact]
    public void AnotherAccountStartsWithoutTheOldOnesTeamAndChat()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            var oldId = MyId;
            // Keeps the old account's refresh on its way while the account changes. Its late
            // result must not put the old team into the new account's state.
            var held = server.Faults.Hold("/teams/teams/members/read");
            var lateRefresh = Teams.UpdateMyInfoAsync();
            host.UntilReal(() => held.HasArrived);

            var newId = host.ChangeAccount(server);
            host.UntilReal(() => !server.Chat().IsInRoom(team.Id, oldId));
            held.Release();
            host.AwaitReal(lateRefresh);
            Assert.Equal((false, false, ""), (Teams.HasTeam(), Teams.IsSocketConnected, Teams.MyData.TeamId));
            Assert.Empty(Teams.Chats);

            // The new account must still be able to enter the same team, and the room must know it
            // by its new id.
            host.EnterTeam(server, team);
            Assert.True(server.Chat().IsInRoom(team.Id, newId));
        });
    }

    [Fact]
    public void AClosedTeamHearsOfEachRequestOnceHoweverTheOneBeforeHasEnded()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.SignIn(server);
            host.AwaitReal(Teams.ManuallyConnectSocketAsync());
            var team = server.AddTeam("Closed Circle", isPrivate: true);
            var other = server.AddTeam("Sprouts", isPrivate: true);
            // Each entry is one way for a request to end: withdrawn, withdrawn while another is
            // pending, joined and left, joined elsewhere and left, admitted and removed, and
            // admitted to stay. The last must remain last, because it leaves the player in the
            // team, and the chat log awaited below depends on that.
            Action[] endings =
            [
                () => Happen(roster => roster.Withdraw(team.Id, roster.Players[MyId])),
                () =>
                {
                    host.Expect(DBErrorCode.PendingJoinRequest, Teams.JoinTeamAsync(other.Id, null));
                    Happen(roster => roster.Withdraw(team.Id, roster.Players[MyId]));
                },
                () => Leave(team),
                () => Leave(other),
                () =>
                {
                    Happen(roster => roster.Admit(team, roster.Players[MyId]));
                    Happen(roster => roster.Remove(MyId));
                },
                () => Happen(roster => roster.Admit(team, roster.Players[MyId])),
            ];
            foreach (var (index, end) in endings.Index())
            {
                host.Expect(DBErrorCode.PendingJoinRequest, Teams.JoinTeamAsync(team.Id, null));
                // Before ending number index, the chat must hold more than index requests: the
                // first round waits for one, the second for two. The request is thus known to have
                // been told before it is ended.
                host.UntilReal(() => Told() > index, what: $"request {index + 1} in the team's chat");
                host.AwaitReal(Teams.UpdateMyInfoAsync());
                end();
            }

            host.UntilReal(() => Teams.HasChatLog);
            host.Settle();
            // Settling first lets a repeated notice arrive. Six endings must have left exactly six
            // requests in the log.
            Assert.Equal(endings.Length, Told());

            int Told() => server.Chat().LogOf(team.Id).Count(entry => entry.type == ChatEntry.JoinRequest);

            // Changes the server first and then lets the client read it, so the next request
            // starts from a client that knows how the last one ended.
            void Happen(Action<Roster> change)
            {
                server.Change(() => change(server.Roster()));
                host.AwaitReal(Teams.UpdateMyInfoAsync());
            }

            void Leave(StoredTeam joined)
            {
                Happen(roster => roster.Admit(joined, roster.Players[MyId]));
                host.Succeed(Teams.LeaveTeamAsync());
            }
        });
    }

    /// <summary>Two leaders have answered at the same moment, and the other's notice is still on its way.</summary>
    [Fact]
    public void WhoeverDeclinesANewMemberIsNotSaidToHaveAcceptedThem()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            var zed = new StoredPlayer { UserId = "Zed", Name = "Zed" };
            var request = host.See(server.Chat().AskToJoin(team, zed));
            // The other leader's acceptance, made on the server alone. The client still shows the
            // request and can try to decline it.
            server.Change(() => server.Roster().Admit(team, zed));
            // The server's refusal shows that Zed is already in. The request must then vanish
            // without a message that credits this player with the acceptance.
            host.Expect(DBErrorCode.AlreadyHasJoinedTeam, Teams.DeclineJoinRequestAsync(request));
            host.UntilReal(() => !Teams.Chats.Exists(message => message.UId == request.UId));
            host.Settle();
            Assert.DoesNotContain(Teams.Chats, message => message.Message?.Contains("accepted") == true);
        });
    }

    [Fact]
    public void MadeUpPlayersAcceptGiveAskAndApply()
    {
        using var server = TestServer.Start(new() { IsPopulated = true });
        // Shortens the pauses of the made-up players so that their answers come within the
        // patience of the test.
        server.Chat().MadeUp.Pace = TimeSpan.FromMilliseconds(20);
        Fresh.Run(host =>
        {
            host.SignIn(server);
            host.AwaitReal(Teams.ManuallyConnectSocketAsync());
            var teams = host.AwaitReal(Teams.GetTeamListAsync(null, 100)).data.Teams;
            Assert.Contains(teams, team => team.CurrentMemberCount == team.MaxMemberCount);
            // A closed team makes a made-up member accept the request, and a minimum level of 0
            // keeps the player's own level from mattering. The result is not awaited for success,
            // as membership comes later.
            Teams.JoinTeamAsync(teams.Find(team => team is { IsClosed: true, MinLevel: 0 }).UId!, null).Forget();
            host.UntilReal(() => Teams.HasTeam() && Teams.Chats.Exists(message => message.Type == ChatType.HeartRequest));
            host.Succeed(Teams.SendHeartAsync(Teams.Chats.Find(message => message.Type == ChatType.HeartRequest)));
            host.Succeed(Teams.RequestHeartAsync());
            host.UntilReal(() => HeartPostOffice.PostCount == 5);

            host.Succeed(Teams.LeaveTeamAsync());
            // The roles turn round: the player now owns a closed team, and a made-up player has to
            // apply to it.
            host.AwaitReal(Teams.CreateMyTeamAsync("Mine", "", 0, 0, isClosed: true));
            host.UntilReal(() => Teams.Chats.Exists(message => message.Type == ChatType.JoinRequest));
            host.Succeed(Teams.AcceptJoinRequestAsync(Teams.Chats.Find(message => message.Type == ChatType.JoinRequest)));
        });
    }

    [Fact]
    public void ABurstOfChangesIsHeardOnceWithItsLatestData() => Fresh.Run(host =>
    {
        var heard = new List<int>();
        var changes = new ThrottleAction<int>(0.1f);
        changes.AddListener(value =>
        {
            heard.Add(value);
            // Invokes the action again from inside its own listener. Only 3 does so, which keeps 4
            // from starting an endless chain.
            if (value == 3)
            {
                changes.ThrottleInvoke(4);
            }
        });
        Array.ForEach([1, 2, 3], changes.ThrottleInvoke);
        // Three steps are still within the 0.1 seconds, and the fourth passes them. Of the burst
        // only its last value, 3, is heard.
        host.Step(3);
        Assert.Empty(heard);
        host.Step();
        Assert.Equal([3], heard);
        host.Run(1);
        // The call made from inside the listener was not lost, but came as a delivery of its own.
        Assert.Equal([3, 4], heard);
    });

    [Fact]
    public void TeamsOpenAt23LevelsAndCost35Coins() => Fresh.Run(_ =>
    {
        Wallet.Load();
        var terms = new TessarCustom();
        // The first row is one short of both limits and the second meets both exactly, so the
        // limits themselves count as enough.
        foreach (var (level, coins, isEnough) in ((int, int, bool)[])[(22, 34, false), (23, 35, true)])
        {
            QorvPlatform.Tessar.Ui.TeamSceneHandler.MyLevel = level;
            // Gains the difference between the wanted and the present balance, which sets it
            // exactly: from 34 to 35 is a gain of 1.
            Wallet.Gain(ItemId.Coin, coins - Coins);
            // The reason must be empty exactly when creating a team is allowed.
            Assert.Equal((isEnough, isEnough, isEnough), (terms.IsOpen, terms.BeforeCreateMyTeam(out var why), why == ""));
        }
    });
}

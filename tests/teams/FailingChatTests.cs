using System.Security.Cryptography;
using System.Text;
using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Database.MarqelServer;
using StandIn;
using static QorvPlatform.Tessar.DBErrorCode;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamClient;

public class FailingChatTests
{
    /// <summary>
    /// With CutAfter the server has acted and just the answer is lost; with CutBefore it has not
    /// acted. The client can't tell these apart, so it has to send again, and the totals at the end
    /// must come out the same under all four faults.
    /// </summary>
    [Theory]
    [InlineData(Fault.Silence)]
    [InlineData(Fault.CutBefore)]
    [InlineData(Fault.CutAfter)]
    [InlineData(Fault.Garbage)]
    public void WhatTheLineLosesIsSentAgainAndCountsOnce(Fault fault)
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            var request = host.See(server.Chat().AskForLives(server.Member(team, 1)));
            var coins = Coins;
            // The same player has already said the same text. A resend that looked for its own
            // message by text alone would take this one for it, and the log would hold one "Again"
            // instead of two.
            host.See(server.Chat().Say(server.Roster().Players[MyId], "Again"));
            Spoil("chat", () => Teams.SendNormalChatMessageAsync("Again"));
            Spoil("requestHeart", Teams.RequestHeartAsync);
            Spoil("sendHeart", () => Teams.SendHeartAsync(request));
            // A second gift for the same request is turned down, which shows that the spoiled one
            // did count. The coins therefore rise by one in total.
            host.Expect(AlreadySendHeart, Teams.SendHeartAsync(request));
            host.UntilReal(() => Coins > coins);
            // The fault is set on the chat event, not on the kick itself, so what gets lost is the
            // notice that tells the team about it. Assert.Single on the notices below would catch
            // a resend that announced the kick twice.
            Spoil("chat", () => Teams.KickMemberAsync(team.Members[2], "Pip"));
            host.See("Pip has been kicked out by Ann!");
            // Settling leaves a "..." message at the end of the log, hence the last expected
            // entry. A late duplicate that came before it would show up in the lists compared
            // below.
            host.Settle();
            var log = server.Chat().LogOf(team.Id);
            Assert.Equal(["Again", "Again", "..."], log.Where(entry => entry.type == "n").Select(entry => entry.context));
            Assert.Single(log, entry => entry.type == ChatEntry.HeartRequest && entry.userId == MyId);
            Assert.Single(log, entry => entry.type == ChatEntry.Notice);
            Assert.Equal((coins + 1, 1), (Coins, Teams.MyData.HelpCount));

            // Queues the fault first, then starts the operation, and waits until the fault has
            // been used up. Without that wait an operation could succeed before it met the fault,
            // which would then hit the next one.
            void Spoil(string eventName, Func<Task<DBResult>> operation)
            {
                server.Faults.Next($"/chat/{eventName}", fault);
                var running = operation();
                host.UntilReal(() => !server.Faults.IsPending);
                // A silent line gives no sign of its own, so the game's clock has to pass TimeOut
                // before the client gives up on the call. The other faults need no such wait.
                if (fault == Fault.Silence)
                {
                    host.Run(TimeOut + 1);
                }

                host.Succeed(running);
            }
        });
    }

    /// <summary>
    /// The same player asks three times, and a decline of one request must not reach a later one.
    /// </summary>
    [Fact]
    public void ADeclineThatTheLineHasHeldUpLeavesALaterRequestAlone()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            var zed = new StoredPlayer { Name = "Zed" };
            var first = host.See(server.Chat().AskToJoin(team, zed));
            server.Faults.Next("/chat/deleteChat", Fault.CutBefore);
            // Holding the new socket gives the second request time to enter the log before the
            // client can repeat the lost deletion. The repeat must then remove the first request
            // by its identity and not by who sent it, so second._id alone remains.
            var newLine = server.Faults.Hold("/chat/socket/");
            host.Succeed(Teams.DeclineJoinRequestAsync(first));
            host.UntilReal(() => newLine.HasArrived);
            var second = server.Chat().AskToJoin(team, zed);
            newLine.Release();
            host.UntilReal(() => Teams.HasChatLog);
            host.Settle();
            Assert.Equal([second._id], Requests());

            // The server has refused them, and the game does not know.
            server.Faults.Next("/teams/teams/members/refuseJoin", Fault.CutAfter);
            server.Faults.Next("/teams/teams/members/refuseJoin", Fault.CutBefore);
            host.Expect(UnknownError, Teams.DeclineJoinRequestAsync(host.See(second)));
            host.TakeErrors();
            // Zed asks again while the outcome of the last decline is still open on the client.
            // The readings that follow must not turn that old decline against this request, which
            // is accepted below.
            var third = host.See(server.Chat().AskToJoin(team, zed));
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            host.Settle();
            host.Succeed(Teams.AcceptJoinRequestAsync(third));
            host.See("Zed was accepted to the guild by Ann!");
            host.UntilReal(() => !Requests().Any());

            IEnumerable<string?> Requests() =>
                Teams.Chats.Where(message => message.Type == ChatType.JoinRequest).Select(message => message.UId);
        });
    }

    [Fact]
    public void AnEarlierGiftEarnsNothingForOneThatIsOnItsWay()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            var coins = Coins;
            host.Succeed(Teams.SendHeartAsync(host.See(server.Chat().AskForLives(server.Member(team, 1)))));
            host.UntilReal(() => Coins == coins + 1);

            // The new line brings the whole log before the gift is sent again.
            var second = host.See(server.Chat().AskForLives(server.Member(team, 1)));
            server.Faults.Next("/chat/sendHeart", Fault.CutBefore);
            // The call succeeds for the caller while the gift is still on its way. The hold keeps
            // the server from counting it until Release, which leaves a moment in which the log
            // shows the first gift alone.
            var gift = server.Faults.Hold("/chat/sendHeart");
            host.Succeed(Teams.SendHeartAsync(second));
            host.UntilReal(() => gift.HasArrived);
            // The log that came with the new line has the earlier gift to the same member in it.
            // If that were taken for the second one, the coins would stand at two more already
            // here.
            Assert.Equal(coins + 1, Coins);
            gift.Release();
            host.UntilReal(() => Coins == coins + 2);
        });
    }

    [Fact]
    public void WhatIsSaidWhileTheLineIsDownArrivesInItsOrder()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            // Four messages can use up four of the six cuts with their first tries, so at least
            // two resends are cut as well. The order has to survive repeated breaks, not just one.
            for (var breaks = 0; breaks < 6; breaks++)
            {
                server.Faults.Next("/chat/chat", Fault.CutBefore);
            }

            // "Two" is said twice on purpose: equal texts are separate messages, and neither may
            // be dropped as a repeat of the other.
            Task<DBResult>[] said = [.. new[] { "One", "Two", "Two", "Three" }.Select(Teams.SendNormalChatMessageAsync)];
            // This runs before the host takes a step, so a message counts as unsent from the
            // moment it is said.
            Assert.Equal(4, Teams.Unsent.Count());
            Array.ForEach(said, host.Succeed);
            Assert.Equal(["One", "Two", "Two", "Three"], server.Chat().LogOf(team.Id).Select(entry => entry.context));
            Assert.Empty(Teams.Unsent);
        });
    }

    [Theory]
    [InlineData(Fault.Silence)]
    [InlineData(Fault.CutAfter)]
    public void WhatIsStillUnsentWhenTheGameClosesArrivesOnceAfterTheNextStart(Fault fault)
    {
        using var server = TestServer.Start();
        // Both runs get this folder, which is how the unsent message outlives the first game. The
        // server is started outside them and keeps its log.
        using var folder = new TempFolder();
        var team = default(StoredTeam)!;
        Fresh.Run(
            host =>
            {
                team = host.Lead(server);
                // An hour-old message with the same text must not pass for the delivery of the new
                // one. Two "Hello" entries are therefore right at the end: one would mean a loss,
                // three a repeat.
                server.Chat().Say(server.Roster().Players[MyId], "Hello", ago: TimeSpan.FromHours(1));
                server.Faults.Next("/chat/chat", fault);
                // The answer is lost and the game quits before it can send again, so nobody waits
                // for this task.
                Teams.SendNormalChatMessageAsync("Hello").Forget();
                host.UntilReal(() => !server.Faults.IsPending);
                Assert.Single(Teams.Unsent);
                Application.Quit();
                host.Step();
            },
            folder.Path);
        Fresh.Run(
            host =>
            {
                host.SignIn(server);
                host.AwaitReal(Teams.UpdateMyInfoAsync());
                host.AwaitReal(Teams.ManuallyConnectSocketAsync());
                // An empty Unsent alone could be true before the saved message has been compared
                // with the log, so both conditions are awaited. After CutAfter the log has the
                // message already, and the client must recognise it instead of sending it once
                // more.
                host.UntilReal(() => Teams.HasChatLog && !Teams.Unsent.Any());
                host.Settle();
                Assert.Equal(["Hello", "Hello", "..."], server.Chat().LogOf(team.Id).Select(entry => entry.context));
            },
            folder.Path);
    }

    [Fact]
    public void ALifeThatIsGivenWhileTheLineIsDownArrivesOnceThoughTheGameCloses()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        var team = default(StoredTeam)!;
        var request = default(ChatEntry)!;
        var coins = 0;
        Fresh.Run(
            host =>
            {
                team = host.Lead(server);
                request = server.Chat().AskForLives(server.Member(team, 1));
                var seen = host.See(request);
                coins = Coins;
                // Set before the sockets are dropped, so that attempts to reconnect fail too and
                // the gift can't slip out during the first run.
                server.Faults.Always = Fault.CutBefore;
                server.Faults.DropSockets();
                host.UntilReal(() => !Teams.IsSocketConnected);
                // The gift is accepted from the player although the line is down. Until the server
                // has it, IsHelping marks the request as being helped.
                host.Succeed(Teams.SendHeartAsync(seen));
                Assert.True(Teams.IsHelping(seen));
                host.TakeErrors();
            },
            folder.Path);
        // The faults belong to the server, which outlives the first run, so they have to be lifted
        // before the second can sign in.
        server.Faults.Clear();
        Fresh.Run(
            host =>
            {
                host.SignIn(server);
                host.AwaitReal(Teams.UpdateMyInfoAsync());
                host.AwaitReal(Teams.ManuallyConnectSocketAsync());
                // The coin and the end of IsHelping both depend on the stored gift reaching the
                // server. The senders are compared afterwards, where a gift delivered twice would
                // list the player twice.
                host.UntilReal(() => Coins == coins + 1 && !Teams.IsHelping(Teams.GetHeartMessage(request.userId)));
                Assert.Equal([MyId], server.Chat().LogOf(team.Id).Single(entry => entry._id == request._id).senders);
            },
            folder.Path);
    }

    [Fact]
    public void ASecondCopyThatASlowServerBringsAfterAllIsTakenBack()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            // The hold catches the first copy on its way in. The resend over the new line gets
            // through, since the task succeeds before Release lets the first copy go.
            var held = server.Faults.Hold("/chat/chat");
            var saying = Teams.SendNormalChatMessageAsync("Hello");
            host.UntilReal(() => held.HasArrived);
            server.Faults.DropSockets();
            host.Succeed(saying);
            held.Release();
            // Both copies must have been seen before the next wait starts, as its condition is
            // also true before the late copy arrives. Either side will do, because the extra copy
            // may vanish from one before the other is looked at.
            host.UntilReal(() => server.Chat().LogOf(team.Id).Length == 2 || Teams.Chats.Count == 2);
            host.UntilReal(() => Teams.Chats.Count == 1 && server.Chat().LogOf(team.Id).Length == 1);
        });
    }

    [Fact]
    public void AReadingThatOvertakesTheAnswerToALeaveCostsNeitherTheGoodbyeNorTheNextLife()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            var isLost = false;
            TeamDBController.OnTeamLost += _ => isLost = true;
            // HoldAnswer, unlike Hold, lets the server carry out the call and keeps back its
            // reply. The player is already out of the team while the client still waits to hear
            // so.
            var call = server.Faults.HoldAnswer("/teams/teams/members/delete");
            var leaving = Teams.LeaveTeamAsync();
            host.UntilReal(() => call.HasArrived);
            var reading = Teams.UpdateMyInfoAsync();
            // The reading has to reach the server after the leave was carried out and before its
            // answer is released. The second that follows gives its own answer time to arrive
            // first.
            host.UntilReal(() => server.Calls.Last().Path.EndsWith("members/read"));
            host.Run(1);
            call.Release();
            host.Succeed(leaving);
            host.AwaitReal(reading);
            host.UntilReal(() => server.Chat().LogOf(team.Id).Any(entry => entry.context.Contains("has left")));
            host.UntilReal(() => !server.Chat().IsInRoom(team.Id, MyId));
            // The reading found no team, but the player left by choice, so this must not be
            // reported as a team that was lost.
            Assert.False(isLost);

            // The server has the player back before the game knows.
            server.Change(() => server.Roster().Admit(team, new() { UserId = MyId, Name = "Ann" }));
            server.Chat().AskForLives(server.Roster().Players[MyId]);
            server.Chat().GiveLife(server.Member(team, 1), MyId);
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            // The life was given while the client still believed itself without a team. The
            // reading has to bring it to the post office as one post.
            host.UntilReal(() => HeartPostOffice.PostCount == 1);
        });
    }

    [Fact]
    public void AMessageThatWaitsForTheConnectionIsGivenUpWithTheTeam()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            // The hold has to stand before the sockets are dropped, or the client could reconnect
            // past it and the message would not have to wait.
            var handshake = server.Faults.Hold("/chat/socket/");
            server.Faults.DropSockets();
            host.UntilReal(() => handshake.HasArrived);
            var sending = Teams.SendNormalChatMessageAsync("Too late");
            host.Succeed(Teams.LeaveTeamAsync());
            handshake.Release();
            // The message was waiting for a socket when the player left. It ends with
            // UserNotJoinTeam once the line is back, instead of being delivered to a team the
            // player is no longer in.
            host.Expect(UserNotJoinTeam, sending);
            Assert.DoesNotContain(server.Chat().LogOf(team.Id), entry => entry.context == "Too late");
        });
    }

    [Fact]
    public void ATeamThatIsEnteredAgainBringsItsChatEachTime()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            // Leaving happens while the socket is down, so the client can't rely on the chat
            // connection for it. Joining the same team again must still bring new messages in.
            var handshake = server.Faults.Hold("/chat/socket/");
            server.Faults.DropSockets();
            host.UntilReal(() => handshake.HasArrived);
            host.Succeed(Teams.LeaveTeamAsync());
            handshake.Release();
            host.Succeed(Teams.JoinTeamAsync(team.Id, null));
            host.See(server.Chat().Say(server.Member(team, 1), "Still here"));

            var before = server.Chat().Heard.Count(heard => heard.Name == "enterTeamChat");
            var me = server.Roster().Players[MyId];
            // The player is taken out and put on the waiting list in one change, without a word to
            // the client. The next reading must show the team as pending and empty its chat.
            server.Change(() =>
            {
                server.Roster().Remove(MyId);
                server.Roster().Apply(team, new() { UserId = MyId, Name = "Ann" });
            });
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Assert.Equal((true, 0), (Teams.IsPendingTeamId(team.Id), Teams.Chats.Count));
            server.Change(() => server.Roster().Admit(team, me));
            // Two readings at once both find the player admitted. The chat has to come back from
            // them without a further enterTeamChat, compared with the count taken after the
            // rejoin.
            host.AwaitReal(Task.WhenAll(Teams.UpdateMyInfoAsync(), Teams.UpdateMyInfoAsync()));
            host.See("Still here");
            Assert.Equal(before, server.Chat().Heard.Count(heard => heard.Name == "enterTeamChat"));
        });
    }

    [Fact]
    public void TheLastOfFiveGiftsIsPaidAndOneThatComesTooLateNotAtAll()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            var request = host.See(server.Chat().AskForLives(server.Member(team, 1)));
            var coins = Coins;
            // Place 1 is left out because that member is the one asking. Four gifts are in, so the
            // player's own is the fifth and still earns its coin.
            foreach (var place in new[] { 0, 2, 3, 4 })
            {
                server.Chat().GiveLife(server.Member(team, place), request.SenderId!);
            }

            host.Settle();
            host.Succeed(Teams.SendHeartAsync(request));
            host.UntilReal(() => Coins == coins + 1);

            var filled = host.See(server.Chat().AskForLives(server.Member(team, 3)));
            // This time place 3 asks and five others fill the request. There is no Settle before
            // the player gives, so the client may not know yet that it comes too late.
            foreach (var place in new[] { 0, 1, 2, 4, 5 })
            {
                server.Chat().GiveLife(server.Member(team, place), filled.SenderId!);
            }

            host.Succeed(Teams.SendHeartAsync(filled));
            host.Settle();
            // The late gift succeeds as a call but adds neither coin nor help count, and its
            // refusal must not cost the connection.
            Assert.Equal((coins + 1, 1, true), (Coins, Teams.MyData.HelpCount, Teams.IsSocketConnected));
        });
    }

    [Fact]
    public void TheChatComesBackWithAServerThatWasStopped()
    {
        using var folder = new TempFolder();
        var state = folder.Path;
        using var server = TestServer.Start(new() { StateFolder = state });
        // The second server has to listen on the same port, as the client keeps the address it was
        // given. The shared state folder brings team and log back.
        var port = new Uri(server.Origin).Port;
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            host.Succeed(Teams.SendNormalChatMessageAsync("Before"));
            server.Dispose();
            host.UntilReal(() => !Teams.IsSocketConnected);
            var sending = Teams.SendNormalChatMessageAsync("Between");
            // This reading can't reach a server. It must leave the team and the chat as they were,
            // since a failed answer says nothing about membership.
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Assert.Equal((true, "Before"), (Teams.HasTeam(), Teams.Chats[^1].Message));
            Assert.NotEmpty(host.TakeErrors());

            using var again = TestServer.Start(new() { StateFolder = state, Port = port });
            host.Succeed(sending);
            again.Chat().Say(again.Member(team, 1), "After");
            host.See("After");
            Assert.Equal(["Before", "Between", "After"], Teams.Chats.Select(message => message.Message));
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Teams.Clear();
        });
    }

    [Fact]
    public void ALineThatFallsSilentIsReplacedAndAMissedKickIsNoticed()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.Lead(server);
            var myId = MyId;
            // The roster is changed directly and no notice is sent, so the client can find out
            // just by giving up the line and asking anew.
            server.Change(() => server.Roster().Remove(myId));
            // The client has to drop the connection by itself within three times its own silence
            // limit.
            host.Until(() => !Teams.IsSocketConnected, 3 * SocketManager.SilenceSeconds);
            host.UntilReal(() => !Teams.HasTeam());
        });
    }

    [Fact]
    public void ARequestWhoseAnswerWasLostIsAnnouncedOnceAndItsAcceptanceHeardAfterARestart()
    {
        using var folder = new TempFolder();
        using var server = TestServer.Start();
        StoredTeam team = null!;
        Fresh.Run(host =>
        {
            host.SignIn(server);
            team = server.AddTeam("Closed Circle", isPrivate: true);
            // The server stores the request, but both its answer and the follow-up reading are
            // lost. The game closes without knowing whether it has a request to announce.
            server.Faults.Next("/teams/teams/members/create", Fault.CutAfter);
            server.Faults.Next("/teams/teams/members/read", Fault.CutBefore);
            host.Expect(UnknownError, Teams.JoinTeamAsync(team.Id, null));
            host.TakeErrors();
        }, folder.Path);
        Fresh.Run(host =>
        {
            host.SignIn(server);
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Teams.ManuallyConnectSocketAsync().Forget();
            host.UntilReal(() => server.Chat().LogOf(team.Id) is [{ type: ChatEntry.JoinRequest }]);

            // Whoever quits before they have heard it themselves asks once more.
            host.UntilReal(() => Preferences.GetString($"QorvTessar_UnannouncedRequests_Key_{MyId}") == "");
        }, folder.Path);
        Fresh.Run(host =>
        {
            host.SignIn(server);
            // The connection of the previous run may still be in the room. Without this wait the
            // check for entering the room below could be met by the old connection.
            host.UntilReal(() => !server.Chat().IsInRoom(team.Id, MyId));
            host.AwaitReal(Teams.ManuallyConnectSocketAsync());
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            host.UntilReal(() => server.Chat().IsInRoom(team.Id, MyId));
            // The restarted game must not announce the request a second time.
            Assert.Single(server.Chat().LogOf(team.Id));

            var me = server.Change(() => server.Roster().Admit(team, server.Roster().Players[MyId]));
            server.Chat().Say(me, "Ann was accepted", ChatEntry.Notice);
            // No reading is asked for here: hearing the notice has to be enough for the game to
            // learn that it was admitted.
            host.UntilReal(Teams.HasTeam);
        }, folder.Path);
    }

    [Fact]
    public void AClosedTeamReadsOnceOfANewcomerWhoHasNotHeardTheirOwnRequest()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.SignIn(server);
            var team = server.AddTeam("Closed Circle", isPrivate: true);
            host.AwaitReal(Teams.ManuallyConnectSocketAsync());
            server.Faults.Next("/chat/chat", Fault.CutAfter);
            // The announcement is in the log, but the player hasn't heard it. Holding the new line
            // lets the acceptance and the joining notice be written before the client sees any of
            // the three.
            var newLine = server.Faults.Hold("/chat/socket/");
            host.Expect(PendingJoinRequest, Teams.JoinTeamAsync(team.Id, null));
            host.UntilReal(() => newLine.HasArrived);
            Assert.Single(server.Chat().LogOf(team.Id));

            var me = server.Change(() => server.Roster().Admit(team, server.Roster().Players[MyId]));
            server.Chat().Say(me, "Ann was accepted to the guild by Pip!", ChatEntry.Notice);
            server.Chat().Say(server.Member(team, 0), "Ann joined the guild!", ChatEntry.Notice);
            newLine.Release();
            host.UntilReal(() => Teams.HasChatLog);
            host.Settle();
            // The client returns with its own request still unheard and finds itself a member. It
            // must not add a joining notice to the one already there.
            Assert.Single(server.Chat().LogOf(team.Id), entry => entry.context == "Ann joined the guild!");
        });
    }

    [Fact]
    public void AMessageWithoutEndIsCutOffBeforeItFillsTheMemory() => Fresh.Run(host =>
    {
        // Declared outside the handler, because the handler counts with it and the assertion reads
        // it afterwards.
        var sent = 0;
        using var server = new LoopbackServer(call =>
        {
            // The client takes the connection as a WebSocket just if this proof is computed from
            // the key it sent.
            var key = call.Headers["Sec-WebSocket-Key"] + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
            var proof = SHA1.HashData(Encoding.ASCII.GetBytes(key));
            call.Write("HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
                + $"Sec-WebSocket-Accept: {Convert.ToBase64String(proof)}\r\n\r\n");

            // Each is a frame of a megabyte, of which none is the last.
            const string length = "\x7f\0\0\0\0\0\x10\0\0";
            for (; sent < 64; sent++)
            {
                // The first frame opens a text message and the later ones continue it; none has
                // the final bit set.
                call.Write($"{(sent == 0 ? '\x01' : '\0')}{length}{new string('x', 1 << 20)}");
            }
        });
        var link = new SocketLink(new Uri(server.Origin + "/chat/"), TimeSpan.FromSeconds(20));
        host.UntilReal(() => link.HasEnded);
        // The count rises after a write has gone through. Reaching 64 would mean that the client
        // had let the whole 64 megabytes come.
        Assert.InRange(sent, 0, 63);
    });
}

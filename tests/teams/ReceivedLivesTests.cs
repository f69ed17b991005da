/*
 * Checks that the lives paid into HeartPostOffice equal the lives that teammates gave, while the
 * chat line is deaf, dropped, held back or silent. The usual path is to ask for lives, let members
 * give them on the server, and call ExpectLives, which waits for the total and then looks for
 * surplus. Tests that restart the game pass the same folder to each Fresh.Run, so totals carry
 * over from one game to the next. Waiting until the server has dropped the player from the room
 * separates the games, so that a life given in between is heard by nobody.
 */
using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Database.MarqelServer;
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamClient;

/// <summary>Each life that a teammate gives comes to the player once, whatever line it was told to.</summary>
public class ReceivedLivesTests
{
    /// <param name="unheard">Lives given while the line is dead and nobody has noticed.</param>
    /// <param name="isStopped">The game ends before it has a new line.</param>
    [Theory]
    [InlineData(2, false)]
    [InlineData(4, false)]
    [InlineData(2, true)]
    [InlineData(4, true)]
    public void LivesThatNobodyHeardOfAreFoundInTheChatAndPaidOnce(int unheard, bool isStopped)
    {
        // Both games below use this folder. The second therefore starts with what the first has
        // stored, including the lives already counted.
        using var folder = new TempFolder();
        using var server = TestServer.Start();
        StoredTeam team = null!;
        var myId = "";
        Fresh.Run(host =>
        {
            team = host.Lead(server, members: 8);
            myId = MyId;
            host.Succeed(Teams.SendNormalChatMessageAsync("Good morning"));
            host.Succeed(Teams.RequestHeartAsync());
            // This life arrives over a working line, and its payment is awaited before the line
            // goes deaf. It is the 1 in the sums below.
            server.Chat().GiveLife(server.Member(team, 1), myId);
            host.UntilReal(() => HeartPostOffice.PostCount == 1);
            server.Chat().Deafen(myId);
            // Giver 1 has already given, so these start at 2. With unheard at 4 they are members 2
            // to 5, which leaves member 6 unused for the life given between the games.
            for (var giver = 2; giver < 2 + unheard; giver++)
            {
                Assert.True(server.Chat().GiveLife(server.Member(team, giver), myId));
            }

            if (!isStopped)
            {
                // Nothing tells the client that its line is dead. It has to notice the silence
                // itself and then find the missed lives.
                host.Until(() => !Teams.IsSocketConnected, 3 * SocketManager.SilenceSeconds);
                ExpectLives(host, 1 + unheard);
            }
        }, folder.Path);
        // The server must have let go of the old line first. Otherwise the next life could still
        // be sent to the game that has ended.
        Assert.True(SpinWait.SpinUntil(() => !server.Chat().IsInRoom(team.Id, myId), HeadlessHost.PatienceSeconds * 1000));
        // With unheard at 4 the request has five givers and is full, so member 6 is refused. With
        // unheard at 2 it has three and still takes one more.
        var isFilled = 1 + unheard == TeamDBController.MaxHeartSenders;
        Assert.Equal(!isFilled, server.Chat().GiveLife(server.Member(team, 6), myId));
        Fresh.Run(host =>
        {
            host.SignIn(server);
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Teams.ManuallyConnectSocketAsync().Forget();
            // The total runs over both games: 1 + 2 + 1 = 4 when the request had room, and 1 + 4 +
            // 0 = 5 when it was full.
            ExpectLives(host, 1 + unheard + (isFilled ? 0 : 1));
        }, folder.Path);
    }

    /// <param name="before">What has become of an earlier request, or of a life given to it.</param>
    [Theory]
    [InlineData("It stayed in the chat")]
    [InlineData("It stayed in a team that was left")]
    [InlineData("Five answered before the game heard of it")]
    [InlineData("Its answer was heard before it was seen")]
    [InlineData("The chat told of a life before the store did")]
    [InlineData("A late copy stood in for it after all had answered")]
    public void WhateverBecameOfAnEarlierRequestEachLifeComesOnce(string before)
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server, members: 8);
            // Stays equal to team except in the case that changes teams, which is how the later
            // check knows to give a life in the team that was left.
            var formerTeam = team;
            // The running total of lives given in this test. Give alone raises it, and each
            // ExpectLives compares against it.
            var given = 0;
            host.Settle();
            switch (before)
            {
                case "It stayed in the chat":
                    host.Succeed(Teams.RequestHeartAsync());
                    // The game's attempt to delete its old request gets no answer, so the new
                    // request below is made while the old one may still stand.
                    server.Faults.Next("/chat/deleteChat", Fault.Silence);
                    break;
                case "It stayed in a team that was left":
                    host.Succeed(Teams.RequestHeartAsync());
                    WithoutLine(() => host.Succeed(Teams.LeaveTeamAsync()));
                    team = server.AddTeam("Thistles", members: 8);
                    host.EnterTeam(server, team);
                    host.Settle();
                    break;
                case "Five answered before the game heard of it":
                    // The server takes the request but the answer is lost, and the new socket is
                    // held. All five lives are thus given before the game learns that its request
                    // exists.
                    server.Faults.Next("/chat/requestHeart", Fault.CutAfter);
                    var newLine = server.Faults.Hold("/chat/socket/");
                    var asking = Teams.RequestHeartAsync();
                    host.UntilReal(() => newLine.HasArrived);
                    Give(team, 5);
                    newLine.Release();
                    host.Succeed(asking);
                    break;
                case "Its answer was heard before it was seen":
                    server.Faults.Next("/chat/requestHeart", Fault.CutAfter);
                    // Holding the chat log lets the life be told while the game still has no entry
                    // for the request it belongs to.
                    var log = server.Faults.Hold("/chat/chatlog");
                    var sending = Teams.RequestHeartAsync();
                    host.UntilReal(() => log.HasArrived);
                    Give(team, 1);
                    log.Release();
                    host.Succeed(sending);
                    break;
                case "A late copy stood in for it after all had answered":
                    host.Succeed(Teams.RequestHeartAsync());
                    ChatEntry copy = null!;
                    // While the game is away, five answers use up the request and a second one is
                    // put into the chat on the server's side. On its return the game finds the
                    // copy where its own request was, and must still count five.
                    WithoutLine(() =>
                    {
                        Give(team, 5);
                        copy = server.Chat().AskForLives(server.Change(() => server.Roster().Players[MyId]));
                    });
                    ExpectLives(host, given);
                    WithoutLine(() => server.Chat().Delete(team.Id, copy._id));
                    break;
                // Stands for "The chat told of a life before the store did". A new InlineData text
                // without a case of its own would also land here.
                default:
                    host.Succeed(Teams.RequestHeartAsync());
                    server.Faults.Next("/chat/checkHeartMessage", Fault.Silence);
                    WithoutLine(() => Give(team, 1));
                    break;
            }

            ExpectLives(host, given);
            // In the "Five" case the pending call itself has to leave an open request behind,
            // since five more lives are given below. The other cases ask anew here.
            if (!before.StartsWith("Five"))
            {
                host.Succeed(Teams.RequestHeartAsync());
            }

            // The old request still takes a life in the team that was left, and that life has to
            // be paid although the player now belongs elsewhere.
            if (formerTeam != team)
            {
                Give(formerTeam, 1);
                ExpectLives(host, given);
            }

            // A bare loss and return of the line, with nothing given meanwhile. Reading the chat
            // again must not raise the total.
            WithoutLine(() => { });
            ExpectLives(host, given);
            // Last round: five lives fill the newest request while the game is deaf. They must all
            // be found later, and the filled request must be gone.
            server.Chat().Deafen(MyId);
            Give(team, 5);
            host.Until(() => !Teams.IsSocketConnected, 3 * SocketManager.SilenceSeconds);
            ExpectLives(host, given);
            Assert.Null(Teams.GetHeartMessage(MyId).UId);

            // Starts at member 1 on each call, so calling it twice for one request would name the
            // same givers again. The assertion stops the test at once if the server refuses a
            // life.
            void Give(StoredTeam from, int lives)
            {
                for (var giver = 1; giver <= lives; giver++)
                {
                    Assert.True(server.Chat().GiveLife(server.Member(from, giver), MyId));
                }

                given += lives;
            }

            // The hold is placed before the sockets are dropped, or the game could reconnect
            // before act has run. HasArrived shows that it is already trying to come back, so act
            // falls wholly within the gap.
            void WithoutLine(Action act)
            {
                var line = server.Faults.Hold("/chat/socket/");
                server.Faults.DropSockets();
                host.UntilReal(() => line.HasArrived);
                act();
                line.Release();
            }
        });
    }

    [Fact]
    public void LivesThatHaveComeToTheOtherDeviceAreNotFoundHere()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.SignIn(server);
            // The host's own game object is taken out first, so that the hearts of this test reach
            // the Displaced object and are counted there.
            Teams.Clear();
            var me = new Displaced { MyUserName = "Ann" };
            Teams.Initialize(me);
            host.UntilReal(() => Teams.IsTeamDBValid);
            var team = server.AddTeam("Sprouts");
            host.EnterTeam(server, team);
            host.Succeed(Teams.RequestHeartAsync());
            server.Chat().Deafen(MyId);
            Assert.True(server.Chat().GiveLife(server.Member(team, 1), MyId));
            host.Until(() => !Teams.IsSocketConnected, 3 * SocketManager.SilenceSeconds);
            // Waits until the game has really asked whether the account is still here. Checking
            // for zero lives earlier would prove nothing.
            host.UntilReal(() => Teams.HasChatLog && me.IsAsked);
            host.Settle();
            Assert.Equal(0, me.Lives);
        });
    }

    [Fact]
    public void StoredLivesArePaidOnceThoughTheAcknowledgementIsLost()
    {
        using var folder = new TempFolder();
        using var server = TestServer.Start();
        StoredTeam team = null!;
        var myId = "";
        Fresh.Run(host =>
        {
            team = host.Lead(server);
            myId = MyId;
            host.Succeed(Teams.RequestHeartAsync());
        }, folder.Path);
        Assert.True(SpinWait.SpinUntil(() => !server.Chat().IsInRoom(team.Id, myId), HeadlessHost.PatienceSeconds * 1000));
        server.Chat().GiveLife(server.Member(team, 1), myId);
        server.Chat().GiveLife(server.Member(team, 2), myId);
        // Silences the call that reports the hearts as received. The game pays them, but the
        // server goes on storing them.
        server.Faults.Next("/chat/heartMessageReceive", Fault.Silence);
        ComeBack(lives: 2, stillStored: 2);

        Assert.True(SpinWait.SpinUntil(() => !server.Chat().IsInRoom(team.Id, myId), HeadlessHost.PatienceSeconds * 1000));
        server.Chat().GiveLife(server.Member(team, 3), myId);
        // The two old hearts are delivered again along with the new one. The total must be 3 and
        // not 5, and this time the store is emptied.
        ComeBack(lives: 3, stillStored: 0);

        // The argument lives is the total over all the games in this folder, not what this one
        // game adds.
        void ComeBack(int lives, int stillStored) => Fresh.Run(host =>
        {
            host.SignIn(server);
            Teams.ManuallyConnectSocketAsync().Forget();
            // Two hearts are stored before the game even connects, so the count alone would be met
            // at once. IsPending makes the first return wait until the silenced call has been
            // made.
            host.UntilReal(() => !server.Faults.IsPending && server.Chat().HeartsFor(myId).Length == stillStored);
            Assert.Equal(lives, HeartPostOffice.PostCount);
        }, folder.Path);
    }

    /// <summary>
    /// Waits for "at least" and then asserts "exactly", so that a surplus fails the assertion
    /// instead of stalling the wait. Settling in between gives a doubled life time to arrive.
    /// </summary>
    static void ExpectLives(HeadlessHost host, int lives)
    {
        host.UntilReal(() => Teams.HasChatLog && HeartPostOffice.PostCount >= lives, what: $"{lives} lives");
        host.Settle();
        Assert.Equal(lives, HeartPostOffice.PostCount);
    }

    /// <summary>
    /// Answers that the account is no longer on this device and counts each heart the client would
    /// hand over, so Lives must stay at zero.
    /// </summary>
    sealed class Displaced : Tessar
    {
        public bool IsAsked { get; private set; }

        public int Lives { get; private set; }

        public override Task<bool> IsAccountStillHere()
        {
            IsAsked = true;
            return Task.FromResult(false);
        }

        public override void AfterReceiveHeart(Heart heart) => Lives++;
    }
}

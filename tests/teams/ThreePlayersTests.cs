/*
 * Plays three games at the same time against one server: Ann founds a closed team, Ben applies and
 * becomes her deputy, and Cy joins once the team is open. The players share nothing but the server
 * and keep in step by waiting for chat messages or for a state of the roster. A message such as
 * "Open the doors" is thus a cue, and changing it or its place means changing the player who waits
 * for it. The team passes from Ann to Ben and is gone when he leaves, which the test checks at the
 * end.
 */
using QorvPlatform.Tessar;
using StandIn;
using static QorvPlatform.Tessar.DBErrorCode;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamClient;

public class ThreePlayersTests
{
    [Fact]
    public async Task FoundApplyChatGivePromoteKickAndLeave()
    {
        using var server = TestServer.Start();
        await Task.WhenAll(Play(server, "Ann"), Play(server, "Ben"), Play(server, "Cy"));
        Assert.Empty(server.Roster().Teams);
        Assert.Empty(server.Roster().Players);
    }

    /// <summary>
    /// Fresh.Run takes a callback that blocks while it waits, so each player needs a task of their
    /// own; one after the other, Ann would wait for a Ben who has not started. Teams, Wallet and
    /// HeartPostOffice are reached statically and have to be separate for each run.
    /// </summary>
    static Task Play(Server server, string name) => Task.Run(() => Fresh.Run(host =>
    {
        host.SignIn(server, name);
        Assert.True(host.AwaitReal(Teams.ManuallyConnectSocketAsync()));
        Action<HeadlessHost, Server> part = name switch { "Ann" => Founder, "Ben" => Deputy, _ => Latecomer };
        part(host, server);
    }));

    static void Founder(HeadlessHost host, Server server)
    {
        // Gains the difference, so that the balance is exactly 100 whatever the game starts with.
        Wallet.Gain(ItemId.Coin, 100 - Coins);
        var created = host.AwaitReal(Teams.CreateMyTeamAsync("Sprouts", "Hello", badgeIndex: 7, minLevel: 10, isClosed: true));
        Assert.Equal((None, "Sprouts", MemberRank.Leader), (created.error, created.data.Name, Teams.MyData.Rank));
        Assert.Equal(100 - Price, Coins);
        // The refused second founding must cost nothing: the coins are still 100 - Price when they
        // are compared again further down.
        Assert.Equal(AlreadyHasJoinedTeam, host.AwaitReal(Teams.CreateMyTeamAsync("Again", "", 0, 0, false)).error);

        var request = host.See("Ben wants to join the guild!");
        host.Succeed(Teams.AcceptJoinRequestAsync(request));
        host.See("Ben is here");
        Assert.DoesNotContain(Teams.Chats, message => message.Type == ChatType.JoinRequest);
        // The promotion comes before the cue, because Ben edits the team as soon as he reads it.
        host.Succeed(Teams.PromoteMemberAsync(request.SenderId!));
        host.Succeed(Teams.SendNormalChatMessageAsync("Open the doors"));

        host.See("Cy joined the guild!");
        host.Succeed(Teams.RequestHeartAsync());
        // One life comes from Ben and one from Cy. The coins of the receiver stay as they were,
        // while Give shows that a giver gains one.
        host.UntilReal(() => HeartPostOffice.PostCount == 2);
        Assert.Equal((2, 100 - Price), (Teams.GetHeartMessage(MyId).HeartSenderIdList!.Count, Coins));
        // Cy asks for lives only after reading this, and Ben kicks Cy only after that request.
        host.Succeed(Teams.SendNormalChatMessageAsync("Thanks"));

        host.See("Cy has been kicked out by Ben!");
        host.Succeed(Teams.LeaveTeamAsync());
        Assert.False(Teams.HasTeam());
        Assert.Empty(Teams.Chats);
    }

    static void Deputy(HeadlessHost host, Server server)
    {
        host.UntilReal(() => server.Change(() => server.Roster().Teams.Count) == 1);
        var found = Assert.Single(host.AwaitReal(Teams.SearchTeamAsync("sprou", null, 10)).data.Teams);
        Assert.Equal((7, 10, true, "Hello"), (found.BadgeIndex, found.MinLevel, found.IsClosed, found.Description));
        // For a closed team this code is the expected outcome: the request is filed and the team
        // counts as pending until Ann accepts.
        host.Expect(PendingJoinRequest, Teams.JoinTeamAsync(found.UId!, "BySearch"));
        Assert.True(Teams.IsPendingTeamId(found.UId));
        host.See("Ben was accepted to the guild by Ann!");
        Assert.False(Teams.IsPendingTeamId(found.UId));
        // Read by Ann as her cue to promote, and later by Cy, who finds it in the log after
        // joining.
        host.Succeed(Teams.SendNormalChatMessageAsync("Ben is here"));

        host.See("Open the doors");
        // Opening the team releases Cy, who waits for one that is not private and then compares
        // the badge, the text and the two members.
        host.Succeed(Teams.EditTeamAsync(badgeIndex: 9, "All welcome", isClosed: false, minLevel: 0));
        Assert.Equal((9, false), (Teams.TeamData.BadgeIndex, Teams.TeamData.IsClosed));
        var founderId = Give(host);

        var latecomerId = host.See("Cy asking for lives!").SenderId!;
        // A deputy may neither kick the leader nor promote others, but may kick an ordinary
        // member.
        host.Expect(NoAuthority, Teams.KickMemberAsync(founderId, "Ann"));
        host.Expect(NoAuthority, Teams.PromoteMemberAsync(latecomerId));
        host.Succeed(Teams.KickMemberAsync(latecomerId, "Cy"));

        host.See("Ann has left the guild!");
        Assert.DoesNotContain(Teams.Chats, message => message.Type == ChatType.HeartRequest);
        // The record on the server must have its entry before the information is read again. The
        // HelpCount of 1 is the life given to Ann, and the rank shows that her leaving made Ben
        // the leader.
        host.UntilReal(() => server.Change(() => server.Roster().Players[MyId].MetaData.Count) == 1);
        host.AwaitReal(Teams.UpdateMyInfoAsync());
        Assert.Equal((MemberRank.Leader, 1, 1), (Teams.MyData.Rank, Teams.MyData.HelpCount, Teams.TeamData.CurrentMemberCount));
        host.Succeed(Teams.LeaveTeamAsync());
    }

    static void Latecomer(HeadlessHost host, Server server)
    {
        host.UntilReal(() => server.Change(() => server.Roster().Teams.Values.Any(team => !team.IsPrivate)));
        var listed = Assert.Single(host.AwaitReal(Teams.GetTeamListAsync(null, 10)).data.Teams);
        Assert.Equal((9, "All welcome", 2), (listed.BadgeIndex, listed.Description, listed.CurrentMemberCount));
        host.Succeed(Teams.JoinTeamAsync(listed.UId!, "ByList"));
        host.See("Ben is here");
        Give(host);

        host.See("Thanks");
        host.Succeed(Teams.RequestHeartAsync());
        host.UntilReal(() => !Teams.HasTeam());
        host.Expect(UserNotJoinTeam, Teams.SendNormalChatMessageAsync("Hey"));
        Assert.Empty(host.AwaitReal(Teams.GetTeamListAsync(null, 10, forceUpdate: true)).data.Teams);
    }

    /// <summary>
    /// Answers Ann's request and tries twice more, once at once and once after the coin has come,
    /// to show that a request pays a giver a single time. Returns the id of the asker, which Ben
    /// needs for his attempt to kick her.
    /// </summary>
    static string Give(HeadlessHost host)
    {
        var request = host.See("Ann asking for lives!");
        var before = Coins;
        host.Succeed(Teams.SendHeartAsync(request));
        host.Expect(AlreadySendHeart, Teams.SendHeartAsync(request));
        host.UntilReal(() => Coins > before);
        host.Expect(AlreadySendHeart, Teams.SendHeartAsync(request));
        Assert.Equal((before + 1, 0), (Coins, HeartPostOffice.PostCount));
        return request.SenderId!;
    }
}

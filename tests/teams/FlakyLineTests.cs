/*
 * Plays one scripted team game from two sides at once: Ann leads and Ben follows, each in a host
 * of its own against one server. Apart from that server, the two scripts meet only in the shared
 * Views dictionary, where Tell and Await pass signals and Agree compares what both see. Do sets
 * the fault on each path a call will use and repeats the call until its result is no longer a line
 * error. Both scripts must name the same steps to Agree in the same order, because a step that
 * only one side knows is never agreed.
 */
using System.Collections.Concurrent;
using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Ui;
using StandIn;
using static QorvPlatform.Tessar.DBErrorCode;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamPanel;

/// <summary>Two whole games with open panels. At each step the line of whoever acts fails first, and they try once more.</summary>
public class FlakyLineTests
{
    [Theory]
    [InlineData(Fault.CutBefore)]
    [InlineData(Fault.CutAfter)]
    [InlineData(Fault.Garbage)]
    public async Task BothSeeTheSameAndNothingIsLostOrDoubled(Fault fault)
    {
        using var server = TestServer.Start();
        var views = new ConcurrentDictionary<string, string>();
        // Awaiting WhenAll directly would throw just one exception. WhenAny hands back the
        // finished WhenAll task without throwing, so the assertion below can print the failures of
        // both players.
        var games = await Task.WhenAny(Task.WhenAll(
            Task.Run(() => Fresh.Run(host => Lead(new(host, server, fault, views, "Ann", "Ben")))),
            Task.Run(() => Fresh.Run(host => Follow(new(host, server, fault, views, "Ben", "Ann"))))));
        Assert.True(games.IsCompletedSuccessfully, games.Exception?.ToString());
    }

    static void Lead(Player ann)
    {
        ann.Open();
        // Member counts later in the script follow from this: two stored members and Ann make
        // three, Ben makes four, the kick brings three, and Ben's leaving brings two.
        var team = ann.Server.AddTeam("Sprouts", members: 2, isPrivate: true);
        ann.Host.EnterTeam(ann.Server, team, TeamRank.Leader);
        // The balance before anything is earned. It is compared after the gift and again at the
        // very end, so a reward paid twice by a repeated call or by Ben's return would show.
        var coins = Coins;

        Accept("visited");
        ann.Await("hello");
        ann.Do(() => Teams.SendNormalChatMessageAsync("Hello, Ben"), "chat/chat");
        ann.Agree("greeted", () => Teams.Chats.Count(message => message.Message == "Hello, Ben") == 1);

        // UId stays null until Ben's request has reached Ann's chat. Sending a heart before that
        // would have no request to answer.
        ann.Host.UntilReal(() => Teams.GetHeartMessage(BensId()).UId != null);
        ann.Do(() => Teams.SendHeartAsync(Teams.GetHeartMessage(BensId())), "chat/sendHeart");
        ann.Agree("gave", () => Coins == coins + 1);

        ann.Do(() => Teams.PromoteMemberAsync(BensId()), "teams/teams/members/updateRank");
        ann.Agree("promoted", () => TeamKit.MemberOf(BensId()).Rank == MemberRank.CoLeader);

        var third = team.Members[1];
        ann.Do(() => Teams.KickMemberAsync(third, "Pip"), "teams/teams/members/delete", "chat/chat");
        ann.Agree("kicked", () => Teams.TeamData.Members!.Count == 3);

        // Ben signals only after his own client has left, so the count of two and the second join
        // request are looked for in the right order.
        ann.Await("left");
        ann.Host.UntilReal(() => Teams.TeamData.Members!.Count == 2);
        Accept("came back");
        Assert.Equal(coins + 1, Coins);

        // Used for Ben's first entry and for his return. It ends only when the request has gone
        // from the chat and Ben is in Ann's member list, and when Ben's view matches under the
        // same step name.
        void Accept(string step)
        {
            ann.Host.UntilReal(() => TeamChatUI.CalculateDisplayableChats(Teams.Chats).Exists(IsRequest));
            var request = Teams.Chats.Find(IsRequest);
            ann.Do(() => Teams.AcceptJoinRequestAsync(request), "teams/teams/members/updateRank", "chat/chat");
            ann.Agree(step, () => !Teams.Chats.Exists(IsRequest) && BensId() != "");
        }

        static bool IsRequest(ChatMessage message) => message.Type == ChatType.JoinRequest;

        // Gives an empty string while Ben is not a member, which Accept uses as its test for "not
        // in yet".
        static string BensId() => Teams.TeamData.Members!.Values.FirstOrDefault(member => member.UserName == "Ben").UserId ?? "";
    }

    static void Follow(Player ben)
    {
        ben.Open();
        var teamId = "";
        // Ann adds the team on another thread, so Ben waits until the server has it. An earlier
        // search could come back empty and leave teamId blank.
        ben.Host.UntilReal(() => ben.Server.Change(() => ben.Server.Roster().Teams.Count) == 1);
        ben.Do(Search, "teams/teams/list");
        Join("visited");
        ben.Do(() => Teams.SendNormalChatMessageAsync("Hello, Ann"), "chat/chat");
        ben.Tell("hello");
        ben.Agree("greeted", () => Teams.Chats.Count(message => message.Message == "Hello, Ann") == 1);

        ben.Do(Teams.RequestHeartAsync, "chat/requestHeart");
        ben.Agree("gave", () => HeartPostOffice.PostCount == 1);
        ben.Agree("promoted", () => Teams.MyData.Rank == MemberRank.CoLeader);
        ben.Agree("kicked", () => Teams.TeamData.Members!.Count == 3);

        ben.Do(Teams.LeaveTeamAsync, "teams/teams/members/delete");
        ben.Host.UntilReal(() => !Teams.HasTeam());
        ben.Tell("left");
        Join("came back");
        // Counted again after leaving and rejoining: reading the chat anew must not pay the same
        // heart a second time.
        Assert.Equal(1, HeartPostOffice.PostCount);

        // Hands the team's id to Join through teamId. Do may run it several times, and the last
        // run decides the value.
        async Task<DBResult> Search()
        {
            var found = await Teams.SearchTeamAsync("sprou", null, 10);
            teamId = found.data.Teams.FirstOrDefault().UId ?? "";
            return new(found.error);
        }

        // The team is private, so the call alone does not bring Ben in. Agree holds him here until
        // Ann has accepted and his chat log is loaded.
        void Join(string step)
        {
            ben.Do(() => Teams.JoinTeamAsync(teamId, null), "teams/teams/members/create", "chat/chat");
            ben.Agree(step, () => Teams.HasTeam() && Teams.HasChatLog);
        }
    }

    /// <summary>
    /// One side of the game. Views holds two kinds of keys: a bare step such as "greeted" is a
    /// signal, while "greeted Ann" holds the latest view that Ann has of that step.
    /// </summary>
    sealed record Player(
        HeadlessHost Host, Server Server, Fault Fault, ConcurrentDictionary<string, string> Views, string Name, string Other)
    {
        // What a player sees of the team.
        static string View => string.Join('|', [
            .. TeamChatUI.CalculateDisplayableChats(Teams.Chats).Select(message => message.Message),
            .. Teams.TeamData.Members!.Values.Select(member => $"{member.UserName} {member.Rank} {member.Level}").Order()]);

        public void Open()
        {
            Server.Connect("/accounts", "/teams");
            Host.StartForTeams(Name);
            Host.OpenTeams();
        }

        public void Tell(string step) => Views[step] = "";

        public void Await(string step) => Host.UntilReal(() => Views.ContainsKey(step));

        /// <summary>Until both have what they came for and see the same.</summary>
        public void Agree(string step, Func<bool> holds)
        {
            Host.UntilReal(IsAgreed, what: $"{Name} and {Other} see the same after {step}");

            // The first to find out goes on, and then sees more.
            bool IsAgreed()
            {
                Host.Step(5);
                // A player who is not ready writes a text that starts with their own name, so two
                // players who are both still waiting can never match by accident.
                Views[$"{step} {Name}"] = holds() ? View : $"{Name} waits with {View}";
                if (Views[$"{step} {Name}"] == Views.GetValueOrDefault($"{step} {Other}"))
                {
                    Tell(step);
                }

                // The bare step key stays once it is set. The slower player can therefore pass
                // even though the other has moved on and their views no longer match.
                return holds() && Views.ContainsKey(step);
            }
        }

        /// <summary>
        /// Takes a function and not a task, because each attempt has to send a new call. Any code
        /// but the two line errors ends the loop without complaint, so it is the following Agree
        /// that checks the effect.
        /// </summary>
        public void Do(Func<Task<DBResult>> act, params string[] paths)
        {
            // The faults are set once, before the loop, so that a repeated attempt does not set
            // them again and fail forever.
            foreach (var path in paths)
            {
                Server.Faults.Next($"/{path}", Fault);
            }

            DBErrorCode code;
            do
            {
                code = Host.AwaitReal(act()).error;
                Host.TakeErrors();
            }
            while (code is UnknownError or TransactionFail);
        }
    }
}

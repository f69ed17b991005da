/*
 * Feeds the team client replies and chat packets that break the expected format, and checks that
 * it keeps what is usable and throws nothing. One test uses hand-made faults with exact results;
 * the other two send seeded mutations in rounds and read the host's log after each. Replies are
 * set up before the call that is to receive them, while chat packets are pushed to the player.
 */
using QorvPlatform.Tessar;
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamClient;

public class BadDataTests
{
    /// <summary>
    /// Must stay valid JSON, because Mutations parses it. The required level is the only place with
    /// ":1,", which a Replace below relies on.
    /// </summary>
    const string TeamJson = """
        {"_id":"t1","name":"A","requiredLevel":1,"type":"Open","members":["u1"],"blacklist":["u9"],"metaData":{"badgeIndex":"x"}}
        """;

    const string MemberJson = """
        {"teamId":"t1","userID":"u1","name":"Pip","rank":"Member","score1":5,"metaData":{"helpCount":"2"},"waitingTeams":["t2"]}
        """;

    [Fact]
    public void OneBadEntryCostsNoOther()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.Lead(server);
            // Entry 1 has an unreadable "extra", so its hearts come from "senders". The null and
            // entry 2 are dropped. In entry 3 "extra" wins over "senders", and its a, b, a counts
            // as a and b.
            server.Chat().SendPacket(MyId, """
                42["chatlog",[{"_id":"1","type":"h","extra":"{","senders":["x"]},null,{"_id":"2","type":"n","createdAt":7},
                {"_id":"3","type":"h","extra":"{\"sender\":[\"a\",\"b\",\"a\"]}","senders":["x"]}]]
                """);
            host.UntilReal(() => Teams.Chats.Count > 0);
            Assert.Equal(
                ["1:x", "3:ab"], Teams.Chats.Select(message => $"{message.UId}:{string.Concat(message.HeartSenderIdList!)}"));

            var atLevel30 = TeamJson.Replace(":1,", ":30.0,");
            // The entry with only "members":7 is left out, its neighbours stay, and 30.0 is read
            // as level 30.
            server.Faults.Next("/teams/teams/list", Reply.Text(
                $$"""{"result":"success","capacity":50.0,"teams":[{{TeamJson}},{"members":7},{{atLevel30}}]}"""));
            var teams = host.AwaitReal(Teams.GetTeamListAsync(null, 5)).data.Teams;
            Assert.Equal([1, 30], teams.Select(listed => listed.MinLevel));

            const string others = """{"userID":"u1"},{"userID":"u2"}""";
            // Entries without a user id are dropped. u1 comes twice, and the help count of 2
            // expected below shows that the first one stays, as the second has none.
            server.Faults.Next("/teams/teams/read", Reply.Text(
                $$"""{"result":"success","team":{{TeamJson}},"members":[{{MemberJson}},{},{"rank":[]},{{others}}]}"""));
            var team = host.AwaitReal(Teams.GetTeamInfoAsync("t1")).data;
            Assert.Equal(["u1", "u2"], team.Members!.Keys);
            // A badge index of "x" falls back to 1, the text "2" is read as a number, and missing
            // metadata gives 0.
            Assert.Equal((1, 2, 0), (team.BadgeIndex, team.Members["u1"].HelpCount, team.Members["u2"].HelpCount));
        });
    }

    [Fact]
    public void MutatedRepliesThrowNothing()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.SignInForTeams();
            var mutations = new Mutations(seed: 1);
            // 50 rounds of 25 passes with four replies each make 5,000 spoiled replies. Checking
            // after each round narrows a failure down to 100 of them.
            for (var round = 0; round < 50; round++)
            {
                var calls = new List<Task>();
                for (var i = 0; i < 25; i++)
                {
                    Answer("list", $"\"capacity\":50,\"teams\":[{TeamJson},{TeamJson}]");
                    Answer("members/read", $"\"member\":{MemberJson}");
                    Answer("read", $"\"capacity\":50,\"team\":{TeamJson},\"members\":[{MemberJson}]");
                    Answer("read", $"\"team\":{TeamJson},\"members\":[{MemberJson},{MemberJson}]");
                    calls.AddRange(
                        Teams.GetTeamListAsync(null, 5, true), Teams.UpdateMyInfoAsync(), Teams.GetTeamInfoAsync("t1", true));
                }

                // The calls of a round overlap. Awaiting them together rethrows the exception of a
                // failed one, so the test ends here if a call throws.
                host.AwaitReal(Task.WhenAll(calls));
                Teams.SendLogForTeamRewardAction("check");
                AssertNoException(host);
            }

            // The envelope is spoiled along with the data, so "result" itself may be missing or of
            // the wrong kind.
            void Answer(string call, string data) =>
                server.Faults.Next($"/teams/teams/{call}", Reply.Text(mutations.Of($"{{\"result\":\"success\",{data}}}")));
        });
    }

    [Fact]
    public void MutatedChatEventsThrowNothingAndTheChatGoesOn()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = host.Lead(server);
            var entry = $$"""
                {"_id":"c1","teamId":"{{team.Id}}","type":"h","userId":"u1","userName":"Pip","context":"Hi",
                "extra":"{\"sender\":[\"a\"]}","senders":["b"],"createdAt":"2027-03-10T12:00:00Z"}
                """;
            (string Name, string Payload)[] events =
            [
                ("chat", entry),
                ("chatlog", $"[{entry},{entry}]"),
                ("raiseHeartCount", """{"requestUserId":"u1","senderUserId":"u2"}"""),
                ("heartReceive", """{"userName":"Pip"}"""),
                ("heartMessage", """[{"_id":"h1","userId":"u1","senderName":"Pip"}]"""),
                ("deleteChat", """{"chatId":"c1"}"""),
                ("kick", """{"userId":"u1"}"""),
                ("enterTeamResult", """{"result":true}"""),
                ("leaveTeamResult", """{"result":true}"""),
                ("requestInfo", """{"cid":"c"}"""),
            ];
            var mutations = new Mutations(seed: 2);
            // Round 0 sends bare event names without a payload and leaves the dice alone; the 25
            // rounds after it send mutated payloads. With ten events, 300 packets give each event
            // 30 turns a round.
            for (var round = 0; round <= 25; round++)
            {
                for (var i = 0; i < 300; i++)
                {
                    var (name, payload) = events[i % events.Length];
                    server.Chat().SendPacket(MyId, round == 0 ? $"42[\"{name}\"]" : $"42[\"{name}\",{mutations.Of(payload)}]");
                }

                host.Settle();
                AssertNoException(host);
            }
        });
    }

    // Complaints are expected. The chat's handlers catch everything, so theirs must be about the JSON.
    static void AssertNoException(HeadlessHost host)
    {
        // The messages of System.Text.Json's exceptions name the place as "Path: $...", so a
        // caught error of another kind, such as a null reference, lacks it and fails here.
        Assert.All(host.TakeErrors().Where(line => line.Contains(" error : ")), line => Assert.Contains("Path: $", line));
        Assert.DoesNotContain(host.Log, line => line.Kind == LogKind.Exception || line.Text.Contains(":: error:"));
    }
}

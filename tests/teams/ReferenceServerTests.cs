/*
 * Runs the chat client against a real Socket.IO server whose address comes from the environment,
 * while accounts and teams still come from the test server. It sends awkward, long and rapid
 * messages, waits idle, and then has the line broken twice. Without the address the test is
 * skipped.
 */
using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Database.MarqelServer;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamClient;

/// <summary>The stand-in's Socket.IO is only our own reading of the protocol, so CI also talks to npm's server.</summary>
public class ReferenceServerTests
{
    static string? Url => Environment.GetEnvironmentVariable("REFERENCE_CHAT_URL");

    [WithReferenceServer]
    public void ConnectsTalksBothWaysAndComesBack()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var configuration = server.Configuration(TimeOut, "/accounts");
            configuration.Sections["tessar"] = new { tessarUrl = server.Origin + "/teams", chatUrl = Url, timeOutSec = TimeOut };
            configuration.Apply();
            host.SignInForTeams();
            var team = server.AddTeam("Sprouts");
            // The player is admitted on the server and the client reads that before connecting,
            // because the chat line is opened for the team the client knows.
            server.Change(() => server.Roster().Admit(team, new() { UserId = MyId, Name = "Ann", Score1 = TeamPlay.Level }));
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            var connections = 0;
            // Subscribed before the first connection, so that one counts too and the total after
            // the idle wait must still be 1.
            TeamDBController.OnSocketConnectedAction += () => connections++;
            Assert.True(host.AwaitReal(Teams.ManuallyConnectSocketAsync()));

            // Covers escaping and non-Latin text, one message of 100,000 characters, and 500 short
            // ones in a burst. Comparing the whole list afterwards shows anything lost, doubled or
            // out of order.
            string[] texts = ["\"é\" 🐰 שלום\n", new('x', 100_000), .. Enumerable.Range(0, 500).Select(i => $"{i}")];
            Array.ForEach(texts, Send);
            Assert.Equal(MyId, host.See(texts[^1]).SenderId);
            Assert.Equal(texts, Teams.Chats.Select(message => message.Message));

            // Longer than the server waits for an answer to its ping.
            host.AwaitReal(Task.Delay(2500));
            Assert.Equal(1, connections);

            foreach (var order in (string[])["cut", "goodbye"])
            {
                // Read before the order is sent, or a quick reconnection could already be in the
                // count and the wait would never end.
                var before = connections;
                Send(order);
                host.UntilReal(() => connections > before);
                Send($"after the {order}");
                Assert.Equal(MyId, host.See($"after the {order}").SenderId);
            }

            Assert.Equal(3, Teams.Chats.DistinctBy(message => message.Sender).Count());

            void Send(string text) =>
                QorvChatServerConnector.SendChatAsync(team.Id, MyId, "Ann", ChatType.Normal, text).Forget();
        });
    }

    /// <summary>
    /// Sets Skip when the attribute is built, so the runner reports the test as skipped and its
    /// body never starts.
    /// </summary>
    sealed class WithReferenceServerAttribute : FactAttribute
    {
        public WithReferenceServerAttribute() => Skip = Url == null ? "Needs the server that .ci/chat/run starts." : null;
    }
}

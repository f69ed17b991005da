/*
 * Plays three clients at once against one server, from founding a team to leaving it, then checks
 * what the server holds. Play gives each game its own task and role. The roles never call one
 * another: they wait for server state, chat lines and membership messages that another role brings
 * about, so a text written in one method must match the one read in another. Ann founds a closed
 * team and promotes Ben, Ben opens it, Cyd joins, both send Ann a life, then Ben kicks Cyd and Ann
 * leaves.
 */
using QorvPlatform.Tessar.Ui;
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamPanel;

/// <summary>Three whole games on one server. Each acts only by mouse and keyboard, and mostly on what it reads.</summary>
public class ThreeGamesTests
{
    const string Chat = "Say something...";

    [Fact]
    public async Task FoundApplyChatGivePromoteEditKickAndLeave()
    {
        using var server = TestServer.Start();

        // When one is stuck the others wait in vain too, so the first failure alone would mislead.
        var games = await Task.WhenAny(Task.WhenAll(Play(server, "Ann"), Play(server, "Ben"), Play(server, "Cyd")));
        // WhenAny hands back the finished WhenAll without throwing, so its Exception still holds
        // the failures of all three games; awaiting WhenAll itself would rethrow just one.
        Assert.True(games.IsCompletedSuccessfully, games.Exception?.ToString());
        var team = Assert.Single(server.Roster().Teams.Values);
        Assert.Equal(("Sprouts", "All welcome", "7"), (team.Name, team.Description, team.MetaData["badgeIndex"]));
        Assert.Equal("Ben", Assert.Single(server.Roster().Players.Values).Name);
    }

    /// <summary>
    /// The name only selects the role, and anything but Ann or Ben plays Cyd. The game starts
    /// nameless, and the role types its name when asked.
    /// </summary>
    static Task Play(Server server, string name) => Task.Run(() => Fresh.Run(host =>
    {
        server.Connect("/accounts", "/teams");
        host.StartForTeams(name: "");
        Action<HeadlessHost, Server> part = name switch { "Ann" => Founder, "Ben" => Deputy, _ => Latecomer };
        part(host, server);
    }));

    static void Founder(HeadlessHost host, Server server)
    {
        var coins = Coins;
        // One life leaves room for both gifts: 1 + 2 makes the 3 checked after the second "Get".
        HeartSystem.CurrentCount = 1;
        host.OpenTeams();
        host.Tap("Create tab", "Team type right", "Choose badge");
        host.Run(0.5);
        host.Click(World.Find<SelectBadgePopup>()!.Object.GetInChildren<TableView>()!.GetListItem(7)!);
        host.Write("Team name", "Sprouts");
        host.Tap("Create");
        host.Write("Your name", "Ann\n");
        host.Read("Ann joined the guild!");
        Assert.Equal(coins - Price, Coins);

        host.Tap("Accept");
        host.Read("Ben is here");
        host.Read("2/50");
        ActOn(host, "Ben", "Make Co-leader", "Yes");
        host.Read("CoLeader");
        host.Tap("Close");
        host.Write(Chat, "Open the doors\n");

        host.Read("3/50");
        host.Tap("Ask for lives");
        // Only the start of the countdown is compared, because its seconds keep running.
        host.Read("03:59:");
        host.UntilCalm(() => Screen.Texts.Contains("2/5") && HeartPostOffice.PostCount == 2);
        host.Tap("Close", "HeartPost", "Get");
        host.Run(1.5);
        host.Tap("Get");
        host.Run(1.5);
        Assert.Equal((3, 0, coins - Price), (HeartSystem.CurrentCount, HeartPostOffice.PostCount, Coins));
        host.OpenTeams();
        // Ben takes this line as his cue to kick Cyd, so it may go out only after both lives have
        // arrived.
        host.Write(Chat, "Thanks");
        host.Tap("Send");

        host.Read("Cyd has been kicked out by Ben!");
        host.Tap("Info", "Leave", "Leave");
        host.Write("Team name", "Again");
        // "Again" has five letters, hence 5/20.
        host.Read("5/20");
    }

    static void Deputy(HeadlessHost host, Server server)
    {
        host.UntilReal(() => server.Change(() => server.Roster().Teams.Count) == 1);
        host.OpenTeams();
        host.Tap("Search tab");
        host.Write("Search by name", "sprou\n");
        host.Tap("View");
        host.Read("Closed");
        host.Tap("Join");
        host.Write("Your name", "Ben");
        host.Tap("OK");
        host.Read("Ben was accepted to the guild by Ann!");
        // Ann promotes Ben only after reading this line.
        host.Write(Chat, "Ben is here\n");

        host.Read("Open the doors");
        host.Tap("Info");
        // The promotion has to reach this client before Edit is tapped.
        host.UntilCalm(() => Teams.MyData.Rank == QorvPlatform.Tessar.MemberRank.CoLeader);
        host.Tap("Edit", "Team type left");
        host.Write("What is your team about?", "All welcome");
        host.Tap("Save");
        host.Read("Opened");
        host.Tap("Close");
        Give(host);

        host.Read("Thanks");
        ActOn(host, "Cyd", "Kick", "Kick!");
        host.UntilCalm(() => PopupManager.CurrentPopup is TeamInfoPopup && Screen.Tappable("Cyd") == null);
        host.Tap("Close");
        host.Read("Ann has left the guild!");
        host.Read("1/50");
        host.Run(1);
        host.Tap("Info");
        host.UntilCalm(() => Screen.Texts.Contains("Leader"));
    }

    static void Latecomer(HeadlessHost host, Server server)
    {
        host.UntilReal(() => server.Change(() => server.Roster().Teams.Values.Any(team => !team.IsPrivate)));
        // Lets the caching time of the team list pass, so that the list opened next can show the
        // team as open.
        host.Run(Teams.GetTessar().TeamListCachingTimeSpan.TotalSeconds);
        host.OpenTeams();
        host.Tap("Sprouts");
        host.Read("All welcome");
        host.Tap("Join");
        host.Write("Your name", "Cyd\n");
        host.Read("Open the doors");
        Give(host);
        host.Tap("Join tab");
        Assert.False(Teams.HasTeam());
    }

    /// <summary>
    /// Sends one life and checks the giver's side: one coin earned, nothing in the giver's own
    /// post, and a second try answered with a message.
    /// </summary>
    static void Give(HeadlessHost host)
    {
        var coins = Coins;
        host.Tap("Help");

        // The thanks for it would hide the next message.
        host.UntilCalm(() => (Coins, HeartPostOffice.PostCount) == (coins + 1, 0));
        host.Tap("Sent");
        host.Read("You already helped");
    }

    static void ActOn(HeadlessHost host, string member, string action, string answer)
    {
        // A team is read anew only after a second, which no hand could beat.
        host.Run(1);
        host.Tap("Info", member, action);
        host.Run(1);
        host.Tap(answer);
    }
}

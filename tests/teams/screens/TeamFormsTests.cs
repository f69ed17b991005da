/*
 * Walks through the forms and lists of the team panel as a player would, and checks which input is
 * refused, which buttons are offered and what reaches the server. Each test sets up teams directly
 * on a test server, opens the panel and alternates between taps and checks of the visible words.
 * Where nothing may be sent, the calls that the server has counted are the proof. The local
 * functions Refused and Offers repeat a short series of taps for several inputs.
 */
using QorvPlatform.Tessar.Ui;
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamPanel;

public class TeamFormsTests
{
    [Fact]
    public void ATeamIsFoundedOnlyWithAFitNameTheCoinsAndAPlayersName()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            // The empty name makes the panel ask for one later, and a next level of 100 means that
            // the player has finished only 99.
            host.StartForTeams(name: "", nextLevel: 100);
            // Leaves one coin less than the price: with 130 coins and a price of 100 it would
            // spend 31 and keep 99.
            Wallet.Use(ItemId.Coin, Coins - (Price - 1), "test");
            host.OpenTeams();
            // The last tap asks for level 100, which the player at 99 has not reached. The choice
            // stays at 50, as the founded team shows.
            host.Tap("Create tab", "Required level left", "Required level right", "Required level right");
            host.Read("You have to reach level 100");
            // Five characters with the blanks but only two without them, so the name must be
            // trimmed before it is measured.
            Refused(" ab  ", "at least three characters");
            Refused("Abc", "Insufficient coins!");
            // The wallet now holds exactly the price, which must suffice and leave 0.
            Wallet.Gain(ItemId.Coin, 1);
            // One unsupported letter makes the field refuse the whole text, so the counter stands
            // at 0 and not at 3.
            host.Write("Team name", "Abcሰ");
            Assert.True(Screen.Shows("is not supported") && Screen.Shows("0/20"));

            host.Write("Team name", "Abc");
            host.Tap("Create");
            // Enter must not get past the check: with a bad name the question stays open and OK
            // can't be tapped.
            host.Write("Your name", "   \n");
            Assert.Equal((true, null), (Screen.Shows("At least three"), Screen.Tappable("OK")));
            host.Write("Your name", "ass\n");
            Assert.Equal((true, null), (Screen.Shows("Invalid name"), Screen.Tappable("OK")));
            host.Tap("Close", "Create");
            host.Write("Your name", " Ann ");
            // Nothing may have been sent while the name was still being asked for, although Create
            // has been tapped twice.
            Assert.Empty(server.CallsTo("/teams/teams/create"));
            host.Tap("OK");
            host.Read("MyTeam");
            Assert.Equal((0, "Ann", 50), (Coins, Teams.MyData.Name, Teams.TeamData.MinLevel));

            host.Tap("Info", "Edit");
            host.Write("What is your team about?", "See example.com");
            host.Tap("Save");
            host.Read("Invalid description");
            // Typing a letter and deleting it leaves the description as it was. Saving then has
            // nothing to change and sends no update, which the count of 0 below confirms.
            host.Write("What is your team about?", "x");
            host.Type(Key.Backspace);
            host.Tap("Save", "Copy id");
            Assert.Equal((0, Teams.TeamData.UId), (server.CallsTo("/teams/teams/update").Count, Application.Clipboard));

            void Refused(string name, string reason)
            {
                host.Write("Team name", name);
                host.Tap("Create");
                host.Read(reason);
            }
        });
    }

    [Fact]
    public void TheListsSayWhyATeamCannotBeJoined()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            // Each team has one obstacle of its own: 50 members make it full, level 50 is above
            // the player's, and a private team only takes requests.
            server.AddTeam("Crowd", members: 50);
            server.AddTeam("Veterans", minLevel: 50);
            server.AddTeam("Private", isPrivate: true);
            host.OpenTeams();
            foreach (var (team, answer) in new[] { ("Crowd", "This team is full"), ("Veterans", "Your level is not enough") })
            {
                host.Tap(team, "Join");
                host.Read(answer);
                host.Tap("Close");
            }

            host.Tap("Private", "Join");
            host.Read("pending for arrival");
            // Lets the first message pass, so that the one checked next must come from tapping
            // "Pending".
            host.Run(3);
            host.Tap("Pending");
            // Tapping "Pending" repeats the explanation and opens no popup.
            Assert.Equal((true, null), (Screen.Shows("pending for arrival"), PopupManager.CurrentPopup));

            host.Tap("Search tab");
            host.Write("Search by name", "Pr\n");
            host.Read("At least three");
            host.Write("Search by name", "Nobody\n");
            host.Read("No Results!");
            // Here "Pending" leads to the team's info, where a second request must not be
            // possible.
            host.Tap("Suggested teams", "Pending");
            host.Read("Team Info");
            Assert.Null(Screen.Tappable("Join"));
        });
    }

    /// <summary>
    /// The player's screens stay open while the server admits, promotes, removes and finally turns
    /// them down. Each change must show by itself, so the waits look for buttons that come and go
    /// without a tap to refresh them.
    /// </summary>
    [Fact]
    public void OpenScreensFollowWhatLeadersDo()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams(name: "");
            var team = server.AddTeam("Private", isPrivate: true);
            // A second private team, which the search for "Private" must leave out.
            server.AddTeam("Other", isPrivate: true);
            host.OpenTeams();
            host.Tap("Search tab");
            host.Write("Search by name", "Private\n");
            host.Tap("Private", "Join");
            host.Write("Your name", "Ann\n");
            host.Read("pending for arrival");

            // What was found stays, though the player has a name now.
            host.Tap("Private");
            host.Read("Team Info");
            // Admits the player as the server knows them since their request, so the lookup works
            // only after Join has been answered.
            var me = server.Change(() => server.Roster().Admit(team, server.Roster().Players[MyId]));
            host.UntilCalm(() => Screen.Tappable("Leave") != null);
            server.Change(() => me.Rank = TeamRank.CoLeader);
            host.UntilCalm(() => Screen.Tappable("Edit") != null);

            server.Change(() => server.Roster().Remove(MyId));
            host.Read("You are no longer in\nPrivate");
            // The info of the team stays open but turns back into that of a stranger: Join is
            // offered and the player is gone from the members.
            host.UntilCalm(() => Screen.Tappable("Join") != null && Screen.Tappable("Ann") == null);
            host.Tap("Join", "Suggested teams");
            host.UntilCalm(() => Screen.Tappable("Pending") != null);
            server.Change(() => server.Roster().Withdraw(team.Id, server.Roster().Players[MyId]));
            // "View" could belong to the other team, so "Pending" must be gone as well.
            host.UntilCalm(() => Screen.Tappable("View") != null && Screen.Tappable("Pending") == null);
        });
    }

    /// <summary>
    /// The strings are the buttons expected on the founder, a plain member and a co-leader. When
    /// the player is Leader, the founder too is offered as a co-leader, since the player has taken
    /// that place.
    /// </summary>
    [Theory]
    [InlineData(TeamRank.Member, "", "", "")]
    [InlineData(TeamRank.CoLeader, "", "Kick", "")]
    [InlineData(TeamRank.Leader, "Demote Co-leader, Kick", "Make Co-leader, Kick", "Demote Co-leader, Kick")]
    public void AMembersBubbleOffersWhatMyRankAllows(TeamRank mine, string onFounder, string onMember, string onCoLeader)
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            var team = server.AddTeam("Sprouts", members: 3);
            host.OpenChat(server, team, mine);
            host.Tap("Info");
            // Places 0 to 2 are the three members of the new team; place 3 is the player, who
            // joined last and is offered nothing on their own name.
            string[] names = [.. Enumerable.Range(0, 4).Select(place => server.Member(team, place).Name)];
            Assert.Equal([onFounder, onMember, onCoLeader, ""], names.Select(Offers));
            Assert.Equal(mine > TeamRank.Member, Screen.Tappable("Edit") != null);
            if (mine == TeamRank.Leader)
            {
                // Goes through the questions without agreeing to any. Only the "Yes" in the next
                // line may reach the server, hence the single call, the four members who remain
                // and the demoted third one.
                host.Tap(names[1], "Make Co-leader", "No", names[1], "Kick", "Cancel", names[2], "Demote Co-leader", "Close");
                host.Tap(names[2], "Demote Co-leader", "Yes", "Leave", "Cancel", "Close");
                Assert.Single(server.CallsTo("/teams/teams/members/updateRank"));
                Assert.Equal((4, TeamRank.Member), (team.Members.Count, server.Member(team, 2).Rank));
            }

            string Offers(string name)
            {
                host.Tap(name);
                // Without a bubble there are no buttons, and the result is an empty string like
                // that of the table.
                var offers = World.Find<HoverBubble>()?.Object.GetAll<TextButton>().Select(button => button.Text).ToList();
                // Time passes before the next name is tapped, as a bubble still open would be
                // taken for that member's.
                host.Run(2.5);
                return string.Join(", ", offers ?? []);
            }
        });
    }
}

/*
 * Runs the late-answer checks for the leaderboard and for team requests. The team test is one long
 * session: the player applies, joins, leaves, founds a team and then manages its members, so each
 * step relies on the state left by the one before. Its local Delay adds the common path and turns
 * button names into taps. The conditions compare what the screen shows with what the server holds,
 * and chat lines must appear exactly once.
 */
using QorvPlatform.Strevik;
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests;

public sealed partial class LateAnswersTests
{
    [Fact]
    public void OfTheBoards() => Fresh.Run(host =>
    {
        server.Connect(UnheardPlayer.TimeOutSec, "/accounts", "/teams", "/boards");
        host.StartForTeams();
        var player = new UnheardPlayer(host, server);
        player.Delay(
            "/boards/players/update",
            () => server.Boards().EntryOf(MyId)?.Stars == 93,
            () => StrevikHelper.UploadPlayerData("Ann", 90, 30, null),
            meanwhile: () => StrevikHelper.UploadPlayerData("Ann", 93, 31, null));
        player.ExpectNoLie();
    });

    [Fact]
    public void OfTheTeams() => Fresh.Run(host =>
    {
        server.Connect(UnheardPlayer.TimeOutSec, "/accounts", "/teams");
        host.StartForTeams();
        // Founding a team later costs Price, so the coins are paid in at the start.
        Payout.Pay(ItemId.Coin, 100);
        var player = new UnheardPlayer(host, server);
        var circle = server.AddTeam("Closed Circle", isPrivate: true);
        host.OpenTeams();
        host.Tap("Search tab");
        host.Write("Search by name", "Closed\n");
        host.Tap("View");
        Delay("members/create", () => Screen.Shows("Pending") && IsToldOnce(circle, "Ann wants to join the guild!"), "Join");
        // The application is withdrawn on the server and the client brought up to date, so that
        // the player is free to join another team.
        server.Change(() => server.Roster().Remove(MyId));
        host.AwaitReal(Teams.UpdateMyInfoAsync());
        PressIfThere("Close");

        var sprouts = server.AddTeam("Sprouts");
        host.Write("Search by name", "Sprouts\n");
        host.Tap("View");
        Delay("members/create", () => Screen.Shows("MyTeam") && IsToldOnce(sprouts, "Ann joined the guild!"), "Join");
        PressIfThere("Close");
        host.Tap("Info");
        Delay("members/delete", () => !Teams.HasTeam() && IsToldOnce(sprouts, "Ann has left the guild!"), "Leave", "Leave");
        PressIfThere("Close");

        host.Tap("Create tab");
        host.Write("Team name", "Mine");
        // Read just before founding, so that a second charge for the repeated or late request
        // would show.
        var coins = Coins;
        Delay("create", () => Screen.Shows("MyTeam") && Coins == coins - Price, "Create");
        var team = server.Roster().Teams.Values.Single(one => one.Name == "Mine");
        // Both are admitted directly on the server: Ivy will ask for lives, and Basil will be
        // promoted and then kicked.
        foreach (var name in (string[])["Basil", "Ivy"])
        {
            server.Change(() => server.Roster().Admit(team, new() { UserId = name, Name = name }));
        }

        player.Delay(
            "/teams/teams/members/updateScore",
            () => server.Change(() => server.Roster().Players[MyId].Score1) == Teams.MyData.Level,
            () => Teams.UpdateMyScoreAsync(TeamPlay.Level + 5, 0).Forget(),
            meanwhile: () => Teams.UpdateMyScoreAsync(TeamPlay.Level + 6, 0).Forget());
        server.Chat().AskForLives(server.Roster().Players["Ivy"]);
        host.Read("Ivy");
        // Server and client must each count one help; a request carried out twice would give 2.
        Delay("members/updateMetaData", () => HelpsThere() == "1" && Teams.MyData.HelpCount == 1, "Help");

        Apply("Zed");
        Delay(
            "members/updateRank",
            () => IsToldOnce(team, "Zed was accepted to the guild by Ann!") && !Screen.Shows("wants to join"),
            "Accept");
        Apply("Wes");
        Delay("members/refuseJoin", () => !Screen.Shows("wants to join") && !IsWaiting("Wes"), "Decline");
        host.Tap("Info");
        // Promotion has to come before the kick, as Basil is gone from the list afterwards.
        Delay("members/updateRank", () => Screen.Shows("CoLeader"), "Basil", "Make Co-leader", "Yes");
        Delay(
            "members/delete",
            () => IsToldOnce(team, "Basil has been kicked out by Ann!") && Screen.Tappable("Basil") == null,
            "Basil", "Kick", "Kick!");
        host.Tap("Edit", "Team type right");
        Delay("update", () => Teams.TeamData.IsClosed && team.IsPrivate, "Save");
        player.ExpectNoLie();

        void Delay(string call, Func<bool> isTrue, params string[] taps) =>
            player.Delay($"/teams/teams/{call}", isTrue, () => host.Tap(taps));

        // None would mean the change was lost or not announced, two that it was carried out twice.
        bool IsToldOnce(StoredTeam there, string text) => server.Chat().LogOf(there.Id).Count(entry => entry.context == text) == 1;

        // This looks in the player's own team, so it can be used only once that team has been
        // founded.
        bool IsWaiting(string userId) => server.Change(() => server.Roster().Applicant(team.Id, userId)) != null;

        string? HelpsThere() => server.Change(() => server.Roster().Players[MyId].MetaData.GetValueOrDefault("helpCount"));

        void Apply(string name)
        {
            server.Chat().AskToJoin(team, new() { UserId = name, Name = name });
            host.Read("wants to join");
        }

        // Whether a window is still open after a delayed call can vary, so the button is pressed
        // only if it is there.
        void PressIfThere(string button)
        {
            if (PopupManager.CurrentPopup != null && Screen.Tappable(button) != null)
            {
                host.Tap(button);
            }
        }
    });
}

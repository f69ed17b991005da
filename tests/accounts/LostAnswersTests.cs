/*
 * Takes one player through changes to account, cloud save, gifts, leaderboard, team and chat, and
 * spoils one named request in each step. A step gives UnheardPlayer.Lose the request path, a
 * condition that must come true, and the action that sends the request; LoseTap does the same for
 * taps. The conditions mostly compare what the client shows or holds with what the server stores.
 * All steps share one server, one account and the captured variables coins and team, and later
 * steps rely on earlier ones, so their order matters. ExpectNoLie closes the run.
 */
using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Ui;
using StandIn;
using Boards = QorvPlatform.Strevik.Backend;
using static Tests.TeamClient.TeamWords;

namespace Tests;

/// <summary>Whatever a player asks of a server may be done without their hearing of it.</summary>
public sealed class LostAnswersTests : IDisposable
{
    readonly Server server = TestServer.Start();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// The requests by which a player changes something, in one sitting. Those between a device's progress and its account are in
    /// <see cref="CloudFaultTests"/>.
    /// </summary>
    /// <param name="isLineDead">Nothing else goes through either, until the player has read what there is to read.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatThePlayerReadsIsTrueAndSoIsTheScreenAMinuteLater(bool isLineDead) => Fresh.Run(host =>
    {
        server.Connect();
        // Has to be queued before the host starts, because the account is created during start-up
        // and not by a later step.
        server.Faults.Next("/accounts/CreateId", Fault.CutAfter);
        host.StartForTeams();
        host.UntilCalm(() => CloudStartup.Work.IsCompleted);
        Scene.CloseAllPopups();
        Payout.Pay(ItemId.Coin, 100);
        // Filled once the team has been founded below. The lambdas capture the variable and not
        // its value, so none that reads it may run earlier.
        StoredTeam team = null!;
        var coins = 0;
        var player = new UnheardPlayer(host, server) { IsLineDead = isLineDead };

        player.Lose(
            "/accounts/LinkSocialId",
            () => player.IsOnMap() && Linked() == MyId && MirrowenHelper.IsEverythingSaved,
            () => player.SignIn("Ann"));
        player.Lose("/cloud/UpdateData", () => MirrowenHelper.IsEverythingSaved, () => Payout.Pay(ItemId.Coin, 1));
        server.Get<ItemService>().Give(MyId, "inventory", ItemId.Coin, "Coins", 50);
        // The condition below reads this variable whenever it is polled, so the balance must be
        // noted before the action. A gift of 50 that was paid twice would end at coins + 100 and
        // never match.
        coins = Coins;
        player.Lose("/items/ReceiveMultipleItems", () => player.IsOnMap() && Coins == coins + 50, () =>
        {
            // Not awaited, since the offer waits for the press on the next line and awaiting it
            // here would block that press.
            CloudStartup.OfferItems().Forget();
            player.Press("receive");
        });

        player.Lose(
            "/boards/players/update",
            () => server.Boards().EntryOf(MyId)?.Stars == DataContainer<Data.Root>.Data.StarCount(),
            LeaderboardControl.ReportMe);
        player.Lose(
            "/boards/players/updateMetaData",
            () => server.Boards().EntryOf(MyId)?.MetaData.ContainsKey("mood") == true,
            () => Boards.PlayersUpdateMetaData(AurikHelper.SessionKey, new([MyId], new() { ["mood"] = "good" })).Forget());

        host.OpenTeams();
        host.Tap("Create tab");
        host.Write("Team name", "Mine");
        coins = Coins;
        // The price must be gone exactly once: a second charge for the same team would leave coins
        // - 2 * Price and fail the condition.
        LoseTap("/teams/teams/create", () => Screen.Shows("MyTeam") && Coins == coins - Price, "Create");
        team = server.Roster().Teams.Values.Single();
        foreach (var (path, name) in ((string, string)[])
            [("/chat/sendHeart", "Basil"), ("/teams/teams/members/updateMetaData", "Ivy")])
        {
            // Admit runs inside server.Change and returns the new member, who then asks for lives.
            // Each path gets a member of its own, so that there is a fresh request to help with.
            server.Chat().AskForLives(server.Change(() => server.Roster().Admit(team, new() { UserId = name, Name = name })));
            host.Read(name);
            coins = Coins;
            // One help earns one coin, and the count held here must equal the one stored on the
            // server. Help that was counted again on a retry would show as coins + 2 or as unequal
            // counts.
            LoseTap(
                path,
                () => Screen.Tappable("Help") == null && !Screen.Shows("Sending...") && Coins == coins + 1 && HelpsThere() == HelpsHere(),
                "Help");
        }

        LoseTap("/chat/requestHeart", () => Screen.Shows("03:5"), "Ask for lives");
        player.Lose(
            "/chat/enterTeamChat",
            () => server.Chat().IsInRoom(team.Id, MyId) && Teams.HasChatLog,
            server.Faults.DropSockets);
        var lives = HeartPostOffice.PostCount;
        // The life must arrive once and also be gone from the server; otherwise it could be
        // collected a second time.
        player.Lose(
            "/chat/heartMessageReceive",
            () => HeartPostOffice.PostCount == lives + 1 && server.Chat().HeartsFor(MyId) is [],
            GetALifeWhileTheLineIsDown);
        player.Lose(
            "/teams/teams/members/updateScore",
            () => server.Change(() => server.Roster().Players[MyId].Score1) == Teams.MyData.Level,
            () => Teams.UpdateMyScoreAsync(TeamPlay.Level + 5, 0).Forget());
        host.Write("Say something...", "Hello");
        LoseTap("/chat/chat", () => Said("Hello") == 1 && !Screen.Shows("Sending..."), "Send");

        // One tap on Accept sends all three requests, so the tap is repeated with a different one
        // lost each time. A new applicant per round keeps the count of the acceptance message at
        // one for each name.
        foreach (var (path, name) in ((string, string)[])
            [("/teams/teams/members/updateRank", "Zed"), ("/chat/joinPrivateTeamResult", "Yan"), ("/chat/deleteChat", "Xia")])
        {
            Apply(name);
            LoseTap(path, () => Said($"{name} was accepted to the guild by Ann!") == 1 && !Screen.Shows("wants to join"), "Accept");
        }

        Apply("Wes");
        LoseTap("/teams/teams/members/refuseJoin", () => !Screen.Shows("wants to join"), "Decline");
        host.Tap("Info");
        LoseTap("/teams/teams/members/updateRank", () => Screen.Shows("CoLeader"), "Basil", "Make Co-leader", "Yes");
        // Kicking also takes more than one request. Basil and Ivy joined in the help loop above,
        // and each is used up by one round.
        foreach (var (path, name) in ((string, string)[])
            [("/teams/teams/members/delete", "Basil"), ("/chat/kick", "Ivy")])
        {
            LoseTap(
                path,
                () => Said($"{name} has been kicked out by Ann!") == 1 && Teams.GetHeartMessage(name).UId == null
                    && Screen.Tappable(name) == null,
                name, "Kick", "Kick!");
        }

        host.Tap("Edit", "Team type right");
        LoseTap("/teams/teams/update", () => Screen.Shows("Closed"), "Save");
        PressIfThere("Save");
        LoseTap("/teams/teams/members/delete", () => !Teams.HasTeam() && Screen.Tappable("Leave") == null, "Leave", "Leave");
        PressIfThere("Close");
        var sprouts = server.AddTeam("Sprouts");
        host.Tap("Search tab");
        host.Write("Search by name", "Sprouts\n");
        host.Tap("View");
        LoseTap("/teams/teams/members/create", () => Screen.Shows("MyTeam") && Said("Ann joined the guild!") == 1, "Join");
        PressIfThere("Close");
        host.Tap("Info");
        LoseTap("/chat/leaveTeamChat", () => !Teams.HasTeam() && !server.Chat().IsInRoom(sprouts.Id, MyId), "Leave", "Leave");
        PressIfThere("Close");
        host.Tap("Close");
        player.Lose(
            "/accounts/UnlinkSocialId",
            () => Linked() == null && !AurikHelper.IsSocialLoggedIn,
            () => Disconnect().Forget());
        // Stays last, because the steps before it need the account that is deleted here.
        player.Lose("/accounts/DeleteId", () => player.IsOnMap() && Application.IsQuitRequested, player.DeleteAccount);
        player.ExpectNoLie();

        string? Linked() => server.Get<AccountService>().LinkedTo("FACEBOOK", "Ann");

        // Repeats until the sign-out reports success, as a player would who taps again after a
        // failure.
        static async Task Disconnect()
        {
            while (!await AurikHelper.DisconnectSocialLogin())
            {
                await Frame.Delay(1);
            }
        }

        void GetALifeWhileTheLineIsDown()
        {
            // The server must have noticed the dropped socket before the life is given. Given
            // earlier, it could still reach the player through the chat room, and the request
            // under test would not be what brings it.
            server.Faults.DropSockets();
            Assert.True(SpinWait.SpinUntil(() => !server.Chat().IsInRoom(team.Id, MyId), HeadlessHost.PatienceSeconds * 1000));
            Assert.True(server.Chat().GiveLife(server.Member(team, 1), MyId));
        }

        string HelpsHere() => $"{Teams.MyData.HelpCount}";

        // Null when the server has stored no count yet, which differs from any text of HelpsHere,
        // so the condition stays false until the count arrives.
        string? HelpsThere() => server.Change(() => server.Roster().Players[MyId].MetaData.GetValueOrDefault("helpCount"));

        int Said(string text) => Teams.Chats.Count(message => message.Message == text);

        void Apply(string name)
        {
            server.Chat().AskToJoin(team, new() { UserId = name, Name = name });
            host.Read("wants to join");
        }

        void LoseTap(string path, Func<bool> isTrue, params string[] taps) =>
            player.Lose(path, isTrue, () => host.Tap(taps));

        // A form or a card that has had no answer stays open.
        void PressIfThere(string button)
        {
            // Whether the form is still open depends on how the lost answer was dealt with, so a
            // missing button is no failure here.
            if (PopupManager.CurrentPopup != null && Screen.Tappable(button) != null)
            {
                host.Tap(button);
            }
        }
    });
}

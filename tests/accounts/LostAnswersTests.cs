using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Ui;
using StandIn;
using Boards = QorvPlatform.Strevik.Backend;
using static Tests.TeamClient.TeamWords;

namespace Tests;

/// <summary>Whatever a player asks of a server may be done without their hearing of it.</summary>
public sealed class LostAnswersTests : IDisposable
{
    /// <summary>Each says that nothing was done, or that something else was.</summary>
    static readonly string[] Denials =
    [
        "could not be completed", "did not work", "Waiting for a team join request", "You must leave your team",
        "already joined another", "has changed",
    ];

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
        server.Faults.Next("/accounts/CreateId", Fault.CutAfter);
        host.StartForTeams();
        host.UntilCalm(() => CloudStartup.Work.IsCompleted);
        Scene.CloseAllPopups();
        Payout.Pay(ItemId.Coin, 100);
        StoredTeam team = null!;
        var coins = 0;
        List<string> faults = [];

        Lose(
            "/accounts/LinkSocialId",
            () => IsOnMap() && Linked() == MyId && MirrowenHelper.IsEverythingSaved,
            () => SignIn("Ann"));
        Lose("/cloud/UpdateData", () => MirrowenHelper.IsEverythingSaved, () => Payout.Pay(ItemId.Coin, 1));
        server.Get<ItemService>().Give(MyId, "inventory", ItemId.Coin, "Coins", 50);
        coins = Coins;
        Lose("/items/ReceiveMultipleItems", () => IsOnMap() && Coins == coins + 50, () =>
        {
            CloudStartup.OfferItems().Forget();
            Press("receive");
        });

        Lose(
            "/boards/players/update",
            () => server.Boards().EntryOf(MyId)?.Stars == DataContainer<Data.Root>.Data.StarCount(),
            LeaderboardControl.ReportMe);
        Lose(
            "/boards/players/updateMetaData",
            () => server.Boards().EntryOf(MyId)?.MetaData.ContainsKey("mood") == true,
            () => Boards.PlayersUpdateMetaData(AurikHelper.SessionKey, new([MyId], new() { ["mood"] = "good" })).Forget());

        host.OpenTeams();
        host.Tap("Create tab");
        host.Write("Team name", "Mine");
        coins = Coins;
        LoseTap("/teams/teams/create", () => Screen.Shows("MyTeam") && Coins == coins - 35, "Create");
        team = server.Roster().Teams.Values.Single();
        foreach (var (path, name) in ((string, string)[])
            [("/chat/sendHeart", "Basil"), ("/teams/teams/members/updateMetaData", "Ivy")])
        {
            server.Chat().AskForLives(server.Change(() => server.Roster().Admit(team, new() { UserId = name, Name = name })));
            host.Read(name);
            coins = Coins;
            LoseTap(
                path,
                () => Screen.Tappable("Help") == null && !Screen.Shows("Sending...") && Coins == coins + 1 && HelpsThere() == HelpsHere(),
                "Help");
        }

        LoseTap("/chat/requestHeart", () => Screen.Shows("03:5"), "Ask for lives");
        Lose("/chat/enterTeamChat", () => server.Chat().IsInRoom(team.Id, MyId) && Teams.HasChatLog, server.Faults.DropSockets);
        var lives = HeartPostOffice.PostCount;
        Lose(
            "/chat/heartMessageReceive",
            () => HeartPostOffice.PostCount == lives + 1 && server.Chat().HeartsFor(MyId) is [],
            GetALifeWhileTheLineIsDown);
        Lose(
            "/teams/teams/members/updateScore",
            () => server.Change(() => server.Roster().Players[MyId].Score1) == Teams.MyData.Level,
            () => Teams.UpdateMyScoreAsync(TeamPlay.Level + 5, 0).Forget());
        host.Write("Say something...", "Hello");
        LoseTap("/chat/chat", () => Said("Hello") == 1 && !Screen.Shows("Sending..."), "Send");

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
        Lose("/accounts/UnlinkSocialId", () => Linked() == null && !AurikHelper.IsSocialLoggedIn, () => Disconnect().Forget());
        Lose("/accounts/DeleteId", () => IsOnMap() && Application.IsQuitRequested, DeleteAccount);
        Assert.True(faults is [], string.Join('\n', faults));

        string? Linked() => server.Get<AccountService>().LinkedTo("FACEBOOK", "Ann");

        static async Task Disconnect()
        {
            while (!await AurikHelper.DisconnectSocialLogin())
            {
                await Frame.Delay(1);
            }
        }

        void GetALifeWhileTheLineIsDown()
        {
            server.Faults.DropSockets();
            Assert.True(SpinWait.SpinUntil(() => !server.Chat().IsInRoom(team.Id, MyId), HeadlessHost.PatienceSeconds * 1000));
            Assert.True(server.Chat().GiveLife(server.Member(team, 1), MyId));
        }

        // What has failed is tried again there.
        bool IsOnMap()
        {
            if (Array.Find(["QuitGame", "Quit Game", "Ok", "OK"], way => Screen.Tappable(way) != null) is { } way)
            {
                host.Click(way);
            }
            else if (Scene.currentPopup != null && Scene.IsSettled)
            {
                Scene.CloseAllPopups();
            }

            return Scene.currentPopup == null || Application.IsQuitRequested;
        }

        string HelpsHere() => $"{Teams.MyData.HelpCount}";

        string? HelpsThere() => server.Change(() => server.Roster().Players[MyId].MetaData.GetValueOrDefault("helpCount"));

        int Said(string text) => Teams.Chats.Count(message => message.Message == text);

        void Apply(string name)
        {
            server.Chat().AskToJoin(team, new() { UserId = name, Name = name });
            host.Read("wants to join");
        }

        void LoseTap(string path, Func<bool> isTrue, params string[] taps) => Lose(path, isTrue, () => host.Tap(taps));

        void Lose(string path, Func<bool> isTrue, Action act)
        {
            var read = new HashSet<string>();
            server.Faults.Next(path, Fault.CutAfter);
            server.Faults.Otherwise = _ => isLineDead && !server.Faults.IsPending ? Fault.CutBefore : null;
            act();
            host.UntilReal(() => !server.Faults.IsPending);
            if (isLineDead)
            {
                server.Faults.DropSockets();
            }

            Read(seconds: 4);
            server.Faults.Otherwise = null;
            try
            {
                host.UntilReal(() => Read(seconds: 0.1) && isTrue(), 20, path);
            }
            catch (TimeoutException untrue)
            {
                faults.Add($"{path}: {untrue.Message}");
            }

            faults.AddRange(
                from text in read
                where Denials.Any(text.Contains)
                select $"{path}: '{text}'");
            host.TakeErrors();

            bool Read(double seconds)
            {
                for (var end = Time.Now + seconds; Time.Now < end; Thread.Sleep(1))
                {
                    host.Step(2);
                    read.UnionWith(Screen.Texts);
                }

                return true;
            }
        }

        void SignIn(string name)
        {
            Press("Settings", "Connect", "Sign in");
            host.Type(name);
            Press("TestSignIn");
        }

        void DeleteAccount()
        {
            Press("Settings", "DeleteAccount", "DeleteData", "DeleteSubscription", "Continue");
            host.Type("DELETE");
            Press("DeleteAgree");
        }

        // A form or a card that has had no answer stays open.
        void PressIfThere(string button)
        {
            if (PopupManager.CurrentPopup != null && Screen.Tappable(button) != null)
            {
                host.Tap(button);
            }
        }

        // The account's dialogs lie above the lock.
        void Press(params string[] buttons)
        {
            foreach (var button in buttons)
            {
                host.UntilReal(() => Screen.Tappable(button) != null, 20, button);
                host.Run(0.5);
                host.Click(button);
                host.Run(0.5);
            }
        }
    });
}

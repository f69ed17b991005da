/*
 * Plays the team panel against a test server whose requests can be cut, refused, left unanswered
 * or held back, and checks what the player sees and what it costs them. Tests but the last start
 * their own server, enter a game through Fresh.Run, arm server.Faults and then act, since a fault
 * has to be waiting before its request leaves. Where two Fresh.Run calls share a folder, the
 * second plays a restart: it finds what the first has saved, while the server lives on between
 * them. Waits come in two kinds, because time-outs run in game time and the server's work in real
 * time.
 */
using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.Ui;
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamPanel;

public class FailingServerTests
{
    /// <summary>
    /// Spoil waits for these words to appear and then to go, so that the message of one failure
    /// can't be taken for that of the next.
    /// </summary>
    const string Unstable = "Network is unstable";

    /// <summary>
    /// The whole tour runs once for each fault. A cut shows at once, while silence shows only after
    /// the client's own time-out has run down, so the helpers below wait differently for the two.
    /// </summary>
    [Theory]
    [InlineData(Fault.CutBefore)]
    [InlineData(Fault.Silence)]
    public void EveryOperationSaysSoUnlocksAndCanBeTriedAgain(Fault fault)
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            // The client gets the same TimeOut by which Lose and Spoil measure their waits; with
            // another value here they would give up too early or too late.
            server.Connect(TimeOut, "/accounts", "/teams");
            host.StartForTeams();
            var team = server.AddTeam("Sprouts", members: 2);
            var mate = server.Member(team, 1);
            host.OpenTeams();
            Spoil("/teams/teams/read", "Sprouts");
            host.Tap("Sprouts");
            Spoil("/teams/teams/members/create", "Join");
            host.Tap("Close", "Create tab");
            host.Write("Team name", "Mine");
            Spoil("/teams/teams/create", "Create");
            host.Tap("Search tab");
            host.Write("Search by name", "Sprouts");
            // A search that failed must not pass for one that found nothing, hence the check after
            // it.
            Spoil("/teams/teams/list", "Search");
            Assert.False(Screen.Shows("No Results!"));

            // The founder steps down on the server and the player comes in as Leader, because the
            // buttons for accepting, kicking and editing need that rank. The client learns of it
            // through UpdateMyInfoAsync.
            server.Member(team, 0).Rank = TeamRank.Member;
            server.Change(() => server.Roster().Admit(team, new() { UserId = MyId, Name = "Ann" }, TeamRank.Leader));
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            // These two entries put the Help, Accept and Decline buttons into the chat for the
            // steps below.
            server.Chat().AskForLives(mate);
            server.Chat().AskToJoin(team, new() { Name = "Newcomer" });
            var coins = Coins;
            host.Write("Say something...", "Hello");
            Lose("/chat/chat", "Send");
            Lose("/chat/requestHeart", "Ask for lives");
            Lose("/chat/sendHeart", "Help");
            // Shows that all three lost messages arrived in the end: the line is no longer being
            // sent, the wait for the next request counts down from four hours, and helping has
            // paid one coin.
            host.UntilCalm(() => !Screen.Shows("Sending...") && Screen.Shows("03:59:") && Coins == coins + 1);
            // Sending again after a loss must not write the line twice.
            Assert.Single(server.Chat().LogOf(team.Id), entry => entry.context == "Hello");
            Spoil("/teams/teams/members/updateRank", "Accept");
            Spoil("/teams/teams/members/refuseJoin", "Decline");
            host.Tap("Info");
            Spoil("/teams/teams/members/updateRank", mate.Name, "Make Co-leader", "Yes");
            Spoil("/teams/teams/members/delete", mate.Name, "Kick", "Kick!");
            // Leaving fails like the rest, so the player is still the Leader and can go on to edit
            // the team.
            Spoil("/teams/teams/members/delete", "Leave", "Leave");
            Spoil("/teams/teams/update", "Edit", "Team type right", "Save");

            // The chat makes up for its own losses, and keeps nobody waiting meanwhile.
            void Lose(string path, string button)
            {
                // The fault has to be armed before the tap that sends the request.
                server.Faults.Next(path, fault);
                host.Tap(button);
                Assert.False(ScreenLock.IsLock);
                // The fault stops pending when the server has used it on the request; without this
                // wait, game time could run on before the request has arrived.
                host.UntilReal(() => !server.Faults.IsPending);
                // Silence ends only when the client gives up, so game time must pass TimeOut by a
                // second. After a cut there is nothing to wait for.
                host.Run(fault == Fault.Silence ? TimeOut + 1 : 0);
            }

            // Taps everything but the last button, arms the fault and only then taps the last,
            // which sends the request. With mate.Name, "Make Co-leader", "Yes" the first two
            // merely open the question and "Yes" meets the fault. Afterwards the player must be
            // told, the screen unlocked, and coins, posts and team as they were, so that the next
            // call starts from the same ground.
            void Spoil(string path, params string[] taps)
            {
                // Taken before any tap, as a tuple that compares by value, so that a price held
                // for a while or a post left over shows up as a difference.
                var before = (Coins, HeartPostOffice.PostCount, Teams.HasTeam());
                host.Tap(taps[..^1]);
                server.Faults.Next(path, fault);
                // When the connection is cut, this one tap uses up two faults before the player is
                // told, which the check for pending faults confirms. Under silence a single fault
                // is enough.
                if (path.EndsWith("refuseJoin") && fault != Fault.Silence)
                {
                    server.Faults.Next(path, fault);
                }

                host.Tap(taps[^1]);
                // The condition turns true after 2 * TimeOut at the latest, two seconds inside the
                // limit of the wait. The verdict is thus left to UntilReal, which gives the
                // reading real time and names the path if the words never come.
                var end = Time.Now + 2 * TimeOut;
                host.Until(() => IsTold() || Time.Now > end, 2 * TimeOut + 2);
                host.UntilReal(IsTold, what: $"the player is told that {path} has failed");
                // A fault still pending would mean that the tap never sent the request, and that
                // the message came from something else.
                Assert.False(server.Faults.IsPending);
                Assert.False(ScreenLock.IsLock);

                // Before that, nobody can know whether the server still does it.
                host.Until(() => !QorvTeamServerConnector.Line.IsBusy, 2 * TimeOut);
                // Coins may differ for a while after a failure, as the price of a team is held
                // until it is clear that none was founded. So this waits for the old values
                // instead of checking them once.
                host.UntilCalm(() => Teams.IsSocketConnected && before == (Coins, HeartPostOffice.PostCount, Teams.HasTeam()));
                host.Until(() => !Screen.Shows(Unstable));
                host.TakeErrors();
            }

            // The time-outs pass in game time, but what the game then reads takes real time.
            static bool IsTold()
            {
                // Gives the server's answer a moment of real time at each poll, or game time would
                // race to the end before anything could be read.
                Thread.Sleep(1);
                return Screen.Shows(Unstable);
            }
        });
    }

    /// <summary>
    /// With CutAfter the server founds the team and only the answer is lost. The client must
    /// discover the team by itself, open it, and leave the price paid exactly once.
    /// </summary>
    [Fact]
    public void ATeamWhoseAnswerWasLostIsFoundAndPaidForOnce()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            var coins = Coins;
            host.OpenTeams();
            host.Tap("Create tab");
            host.Write("Team name", "Mine");
            server.Faults.Next("/teams/teams/create", Fault.CutAfter);
            host.Tap("Create");
            host.Read("MyTeam");
            Assert.Equal(coins - Price, Coins);
            host.TakeErrors();
        });
    }

    /// <summary>
    /// Founding succeeds here, but reading the members afterwards is refused, so the first call
    /// ends with the price gone and no team in sight. The second call must bring up that team at no
    /// further cost: both checks expect coins - Price, and only HasTeam goes from false to true.
    /// </summary>
    [Fact]
    public void ATeamThatWasPaidForButNeverSeenIsNotPaidForAgain()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.SignInForTeams();
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            var coins = Coins;
            server.Faults.Next("/teams/teams/members/read", Fault.Refuse);
            host.AwaitReal(Teams.CreateMyTeamAsync("Mine", "", 0, 0, false));
            Assert.Equal((false, coins - Price), (Teams.HasTeam(), Coins));
            host.AwaitReal(Teams.CreateMyTeamAsync("Mine", "", 0, 0, false));
            Assert.Equal((true, coins - Price), (Teams.HasTeam(), Coins));
            host.TakeErrors();
        });
    }

    [Fact]
    public void ATeamThatIsFoundOnlyAfterARestartIsNotFree()
    {
        using var folder = new TempFolder();
        using var server = TestServer.Start();
        // Lives outside both runs, because the second compares its wallet with what the first one
        // had.
        var coins = 0;
        Fresh.Run(host =>
        {
            host.SignIn(server);
            Payout.Pay(ItemId.Coin, 100);
            coins = Coins;
            server.Faults.Next("/teams/teams/create", Fault.CutAfter);
            host.AwaitReal(Teams.CreateMyTeamAsync("Mine", "", 0, 0, false));
            // Asks again while the team already exists on the server. The price may neither be
            // taken a second time nor be given back.
            host.AwaitReal(Teams.CreateMyTeamAsync("Mine", "", 0, 0, false));
            host.TakeErrors();

            // Or the team would cost only what is left by the time it is found.
            Assert.Equal(coins - Price, Coins);
        }, folder.Path);
        Fresh.Run(host =>
        {
            host.SignIn(server);
            // Two updates at once both come upon the team whose price is held, and settling it
            // twice would change the coins.
            host.AwaitReal(Task.WhenAll(Teams.UpdateMyInfoAsync(), Teams.UpdateMyInfoAsync()));
            Assert.Equal((true, coins - Price), (Teams.HasTeam(), Coins));
        }, folder.Path);
    }

    /// <summary>
    /// A held price is returned according to the mark in the wallet, not according to what this run
    /// of the game remembers. The test swaps wallets under a failed founding to tell the two apart.
    /// </summary>
    [Fact]
    public void TheHeldPriceOfATeamGoesBackOnlyToAWalletThatLacksIt()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.SignIn(server);
            AccountMarks.Start();
            Payout.Pay(ItemId.Coin, 100);
            var coins = Coins;
            // Has to be taken before the founding, while the wallet still has its full coins and
            // no held price.
            UserWalletData untouched = new(Wallet.GetHoldings());
            server.Faults.Next("/teams/teams/create", Fault.CutBefore);
            host.AwaitReal(Teams.CreateMyTeamAsync("Mine", "", 0, 0, false));
            host.TakeErrors();
            // CutBefore means that no team was founded, yet the price stays held until an update
            // has asked the server.
            Assert.Equal(coins - Price, Coins);

            // The player chooses the save that their account had before.
            new UserWalletDataConverter().SaveToClient(untouched);
            // The restored wallet never paid, so a refund here would leave coins + Price.
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Assert.Equal(coins, Coins);

            // A device with another version of the game has held another price.
            new UserWalletDataConverter().SaveToClient(untouched.With("mark:HeldTeamPrice", 50));
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            // The refund follows the amount in the mark, 50, and not this version's Price.
            Assert.Equal(coins + 50, Coins);
        });
    }

    /// <summary>
    /// The answer to a founding arrives when another account is already playing. It must neither
    /// charge that account, nor refund it, nor replace its team.
    /// </summary>
    [Fact]
    public void ATeamThatIsFoundedWhileThePlayerChangesTheAccountCostsTheOtherNothing()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.SignIn(server);
            AccountMarks.Start();
            Payout.Pay(ItemId.Coin, 100);
            var coins = Coins;
            UserWalletData others = new(Wallet.GetHoldings());
            var create = server.Faults.HoldAnswer("/teams/teams/create");
            var founding = Teams.CreateMyTeamAsync("Mine", "", 0, 0, false);
            // The account may change only after the request has reached the server, or the
            // founding would not belong to the first account.
            host.UntilReal(() => create.HasArrived);
            var otherId = host.ChangeAccount(server);
            // Gives the second account a wallet with the full coins, so that any charge or refund
            // by the late answer shows as a difference from coins.
            new UserWalletDataConverter().SaveToClient(others);
            var team = server.AddTeam("Sprouts");
            server.Change(() => server.Roster().Admit(team, new() { UserId = otherId, Name = "Ben" }, TeamRank.Leader));
            // Released only now, when the second account has its own wallet and its own team.
            create.Release();
            host.AwaitReal(founding);
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Assert.Equal(("Sprouts", coins), (Teams.TeamData.Name, Coins));
        });
    }

    /// <summary>
    /// The first run ends while the answer is still held back, though the server does found the
    /// team. The second run spends coins before it finds the team, which must not lower what the
    /// team costs.
    /// </summary>
    [Fact]
    public void ClosingTheWindowWhileATeamIsFoundedDoesNotMakeItCheaper()
    {
        using var folder = new TempFolder();
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.SignIn(server);
            // Brings the wallet to exactly 50, whatever it holds: with 20 coins it gains 30.
            Wallet.Gain(ItemId.Coin, 50 - Coins);
            Wallet.Save();
            var create = server.Faults.HoldAnswer("/teams/teams/create");
            // Not awaited, because its answer is never released.
            _ = Teams.CreateMyTeamAsync("Mine", "", 0, 0, false);
            host.UntilReal(() => create.HasArrived);
        }, folder.Path);
        Fresh.Run(host =>
        {
            host.SignIn(server);
            // Spends before the team is found; a price taken only at that point would meet a
            // smaller wallet.
            Wallet.Use(ItemId.Coin, 15, "shop");

            // For the server may still be at work on what the last start has asked.
            host.Until(() => !QorvTeamServerConnector.Line.IsBusy, 61);
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Assert.Equal((true, 0), (Teams.HasTeam(), Coins));
        }, folder.Path);
    }

    /// <summary>
    /// Helping pays one coin, but only once it is certain that the life was sent. Here the server's
    /// answer is cut off and the game closes, so the coin has to come after the restart.
    /// </summary>
    [Fact]
    public void ClosingTheWindowOnALifeThatIsOnItsWayCostsNoCoin()
    {
        using var folder = new TempFolder();
        using var server = TestServer.Start();
        var coins = 0;
        Fresh.Run(host =>
        {
            host.SignIn(server);
            var team = server.AddTeam("Sprouts");
            host.EnterTeam(server, team);
            var request = host.See(server.Chat().AskForLives(server.Member(team, 1)));
            coins = Coins;
            server.Faults.Next("/chat/sendHeart", Fault.CutAfter);
            // Reports success although the answer is lost; the coin is still missing at the end of
            // this run.
            host.Succeed(Teams.SendHeartAsync(request));
            host.UntilReal(() => !server.Faults.IsPending);
            Assert.Equal(coins, Coins);
        }, folder.Path);
        Fresh.Run(host =>
        {
            host.SignIn(server);
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            host.AwaitReal(Teams.ManuallyConnectSocketAsync());
            // The coin is checked after the chat log has come and things have settled, and must
            // have been paid once, not twice.
            host.UntilReal(() => Teams.HasChatLog);
            host.Settle();
            Assert.Equal(coins + 1, Coins);
        }, folder.Path);
    }

    [Fact]
    public void ARequestForLivesWhoseEchoWasLostStartsTheWait()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect(TimeOut, "/accounts", "/teams");
            host.StartForTeams();
            host.OpenChat(server, server.AddTeam("Sprouts"));
            server.Faults.Next("/chat/requestHeart", Fault.CutAfter);
            // Tapping "Wait" is a check in itself: the button has that name only if the wait has
            // begun although the echo was lost.
            host.Tap("Ask for lives", "Wait");
            host.Read("is asking for lives!");
        });
    }

    [Fact]
    public void ASlowServerLeavesNoBoardEmpty()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect(TimeOut, "/accounts", "/teams");
            host.StartForTeams();
            var me = new StoredPlayer { UserId = MyId, Name = "Ann" };
            server.Change(() => server.Roster().Admit(server.AddTeam("Sprouts"), me, TeamRank.Member));
            // The lambda below reads this variable at each request, so a new value moves the
            // silence to another path without arming anything again.
            var silent = "/teams/teams/members/read";
            server.Faults.Otherwise = path => path == silent ? Fault.Silence : null;
            host.OpenTeams();
            host.Run(3);
            // While the members are missing the board says that it is loading, but the player can
            // still tap.
            Assert.Equal((true, false), (Screen.Shows("Loading..."), ScreenLock.IsLock));

            silent = "/chat/chatlog";
            host.Read("MyTeam");
            host.Run(1);
            Assert.True(Screen.Shows("Loading..."));

            silent = "";
            // A request that met silence is not answered later. Game time has to pass its time-out
            // before the log can be asked for again and the chat fills.
            host.Run(TimeOut + 1);
            host.Read("Say hello!");
            Assert.False(Screen.Shows("Loading..."));
            host.TakeErrors();
        });
    }

    [Fact]
    public void NoSpinnerTurnsOverTheWordsThatThereAreNoTeams()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            host.OpenTeams();
            host.Read("No teams yet");
            // Lets the cached list grow too old, as otherwise the tap on the tab would send no
            // request.
            host.Run(Teams.GetTessar().TeamListCachingTimeSpan.TotalSeconds);
            var list = server.Faults.Hold("/teams/teams/list");
            host.Tap("Join tab");
            host.UntilReal(() => list.HasArrived);
            Assert.Equal((true, false), (Screen.Shows("No teams yet"), Screen.Shows("Loading...")));
            // Added while the request is held, so the answer to that same request already contains
            // the team.
            server.AddTeam("Sprouts");
            list.Release();
            host.Read("Sprouts");
            Assert.False(Screen.Shows("No teams yet"));
        });
    }

    [Fact]
    public void TryAgainSaysThatItHasFailedToo()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            const string List = "/teams/teams/list";
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            server.AddTeam("Sprouts");
            // Two refusals wait for the opening. Clear later drops whatever is left of them, so
            // that exactly one meets the first "Try again" and the second tap gets through.
            server.Faults.Next(List, Fault.Refuse);
            server.Faults.Next(List, Fault.Refuse);
            host.OpenTeams();
            host.Read(Unstable);
            server.Faults.Clear();
            server.Faults.Next(List, Fault.Refuse);
            host.Tap("Try again");
            host.UntilReal(() => MessageBoxAnim.isShowing);
            host.Tap("Try again");
            host.Read("Sprouts");
        });
    }

    [Fact]
    public void AServerThatWasStoppedIsMissedAndFoundAgain()
    {
        using var folder = new TempFolder();
        // The later servers start with the same folder and port: the client finds them at the
        // address it knows, and they know the team only from what was stored before Dispose.
        var state = folder.Path;
        using var server = TestServer.Start(new() { StateFolder = state });
        var port = new Uri(server.Origin).Port;
        Fresh.Run(host =>
        {
            server.Connect("/accounts", "/teams");
            host.StartForTeams();
            var team = server.AddTeam("Sprouts");
            server.Roster().Admit(team, new() { UserId = MyId, Name = "Ann" });
            server.Change(() => { });
            server.Dispose();
            host.OpenTeams();
            host.Read(Unstable);

            var again = TestServer.Start(new() { StateFolder = state, Port = port });
            host.Tap("Try again");
            host.Read("Say hello!");
            // This time the server goes while the chat is open, so the panel first says that it is
            // connecting, and fails only when the player asks for something.
            again.Dispose();
            host.Read("Connecting...");
            host.Tap("Info");
            host.Read(Unstable);

            using var third = TestServer.Start(new() { StateFolder = state, Port = port });
            // Nothing is tapped before these words are read, so they can arrive only if the client
            // has connected again by itself.
            third.Chat().Say(third.Member(team, 1), "Back again");
            host.Read("Back again");
            Assert.False(Screen.Shows("Connecting..."));
            host.AwaitReal(Teams.UpdateMyInfoAsync());
            Teams.Clear();
            host.TakeErrors();
        });
    }

    /// <summary>
    /// The player's level is one below the next level. With 23 it is 22, short of the 23 that the
    /// panel asks for, so the lock is explained; with 24 it is 23, and the missing connection is
    /// the reason given.
    /// </summary>
    [Theory]
    [InlineData(23, "Reach <color=yellow>Level 23</color> to unlock", "No connection")]
    [InlineData(24, "No connection", "to unlock")]
    public void WithoutAServerThePanelSaysWhyItIsEmpty(int nextLevel, string shown, string hidden) => Fresh.Run(host =>
    {
        host.StartAt(nextLevel);
        host.OpenTeams();
        Assert.Equal((true, false, null), (Screen.Shows(shown), Screen.Shows(hidden), Screen.Tappable("Join tab")));
        Assert.Equal(nextLevel - 1, TeamSceneHandler.MyLevel);
        // An empty panel must not keep the player from closing it and playing on.
        host.Click("Close");
        host.Click($"Level {nextLevel}");
    });
}

/*
 * Measures how long the screen stays locked, and what the player is told, when servers answer
 * slowly or stop answering. A typical test calls Start for a server, a player and a SlowLine,
 * walks to the last tap with Press, sets the line's Seconds or DieAfter, and only then makes that
 * tap. LongestLock measures the wait; UnheardPlayer supplies the richer account and the checks
 * that client and server agree afterwards. Tests about a restart run the host twice over one
 * folder. The line must be spoilt after the preparing taps, or those would be delayed too.
 */
using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Database.MarqelServer;
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests;

/// <summary>
/// Whatever a tap asks of the servers, the screen takes the next one when nothing has come for the time of a single answer, and
/// after fifteen seconds at the latest.
/// </summary>
public sealed class PlayerWaitTests : IDisposable
{
    /// <summary>
    /// The time-out given to the server connection. One answer of SlowSeconds fits into it, but two
    /// in a row, 24 seconds, do not.
    /// </summary>
    const int TimeOutSec = 15;
    const double SlowSeconds = 12;

    // What the teams have where the configuration names no time-out.
    const int ShortTimeOutSec = TessarConfig.DefaultTimeOutSecond;

    /// <summary>
    /// Paths of taps, split at " &gt; " by the tests. Press types a step that starts with a
    /// quotation mark and clicks the others.
    /// </summary>
    const string SignIn = "Settings > Connect > Sign in > 'Ann' > TestSignIn";
    /// <summary>
    /// Begins with the separator because it is appended to SignIn, and the theory recognises such a
    /// row by this ending.
    /// </summary>
    const string KeepServer = " > KeepServer > Confirm";
    const string Found = "TessarBadge > Create tab > Team name > 'Mine' > Create";
    const string Join = "TessarBadge > Sprouts > Join";
    const string Ask = "TessarBadge > Closed Circle > Join";
    const string Leave = "TessarBadge > Info > Leave > Leave";
    const string Save = "TessarBadge > Info > Edit > Team type right > Save";
    const string Kick = "TessarBadge > Info > Basil > Kick > Kick!";
    const string Promote = "TessarBadge > Info > Basil > Make Co-leader > Yes";

    /// <summary>
    /// Shared with the server, and set to the host's time in Start so that both sides agree on the
    /// hour.
    /// </summary>
    readonly StillClock clock = new();
    readonly Server server;

    public PlayerWaitTests() => server = Server.Start(new() { IsInMemory = true, Clock = clock });

    public enum Line
    {
        /// <summary>
        /// Answers come after SlowSeconds, which is within the time-out.
        /// </summary>
        Slow,
        Dead,

        /// <summary>Dead, too, and the service is still at work on something that was given up.</summary>
        Busy,
    }

    public void Dispose() => server.Dispose();

    /// <param name="line">From the last tap on.</param>
    /// <param name="taps">The last is the one that the player waits for.</param>
    /// <param name="rank">The player's, in the team of Basil.</param>
    /// <param name="lastAnswered">The request after which a good line dies.</param>
    [Theory]
    [InlineData(Line.Slow, SignIn)]
    [InlineData(Line.Slow, Found)]
    [InlineData(Line.Slow, Join)]
    [InlineData(Line.Slow, "TessarBadge > Try again")]
    [InlineData(Line.Slow, Leave, TeamRank.Member)]
    [InlineData(Line.Slow, Save, TeamRank.Leader)]
    [InlineData(Line.Slow, Kick, TeamRank.Leader)]
    [InlineData(Line.Slow, Promote, TeamRank.Leader)]
    [InlineData(Line.Dead, "TessarBadge > Try again")]
    [InlineData(Line.Dead, Found, null, "/teams/teams/create")]
    [InlineData(Line.Dead, SignIn + KeepServer, null, "/cloud/UpdateDeviceId")]
    [InlineData(Line.Busy, "TessarBadge > Sprouts")]
    [InlineData(Line.Busy, "TessarBadge > Info", TeamRank.Member)]
    [InlineData(Line.Busy, Leave, TeamRank.Member)]
    [InlineData(Line.Busy, Save, TeamRank.Leader)]
    [InlineData(Line.Busy, Kick, TeamRank.Leader)]
    [InlineData(Line.Busy, Promote, TeamRank.Leader)]
    public void ATapIsOverWhenItsTimeIsOut(Line line, string taps, TeamRank? rank = null, string? lastAnswered = null) =>
        Fresh.Run(host =>
        {
            var wire = Start(host, rank);
            if (taps.EndsWith(KeepServer))
            {
                // The other save must exist before the sign-in, or there would be no choice
                // between two saves and no KeepServer to tap.
                new UnheardPlayer(host, server).CreateRicherAccount("Ann");
            }

            var steps = taps.Split(" > ");
            // The button "Try again" only appears after a failure, so requests are cut until it
            // can be tapped; the fault is lifted before the line under test begins.
            wire.Fault = steps[^1] == "Try again" ? Fault.CutBefore : null;
            Press(host, steps[..^1]);
            host.Until(() => Screen.Tappable(steps[^1]) != null);
            wire.Fault = null;
            if (line == Line.Busy)
            {
                // 15 + 12 = 27 seconds, so the score request outlasts its own time-out. The wait
                // for a busy line makes sure that it is under way before the tap.
                wire.Seconds = TimeOutSec + SlowSeconds;
                QorvTeamServerConnector.UpdateTeamMemberScoreAsync(AurikHelper.SessionKey, new(Teams.GetTessar(), 1, 1)).Forget();
                host.Until(() => QorvTeamServerConnector.Line.IsBusy);
            }

            // Slow gives 12 seconds. Dead and Busy give no answer at all, unless a last answered
            // request is named: then answers come at once until DieAfter ends them.
            wire.Seconds = line == Line.Slow ? SlowSeconds : lastAnswered == null ? SlowLine.Never : 0;
            wire.DieAfter(lastAnswered ?? "");
            Press(host, steps[^1]);
            // From 11 to 15.5 seconds. The lower bound shows that the tap really had to wait, so a
            // tap that sent nothing cannot pass.
            Assert.InRange(LongestLock(host), SlowSeconds - 1, TimeOutSec + 0.5);
            host.TakeErrors();
        });

    /// <param name="taps">They need several answers.</param>
    /// <param name="form">What closes when the player is told that it is done.</param>
    /// <param name="rank">The player's, in the team of Basil.</param>
    [Theory]
    [InlineData(Found, "Create")]
    [InlineData(Join, "Team Info")]
    [InlineData(Ask, "Team Info")]
    [InlineData(Save, "Edit Team", TeamRank.Leader)]
    public void WhatIsAnsweredBitByBitIsCalledDone(string taps, string form, TeamRank? rank = null) => Fresh.Run(host =>
    {
        // Each answer comes 0.2 seconds before the short time-out, so no single one is late
        // although several together take longer than one time-out.
        var wire = Start(host, rank, ShortTimeOutSec);
        // Only the Ask row taps this team; the others pass it by.
        server.AddTeam("Closed Circle", isPrivate: true);
        wire.Seconds = ShortTimeOutSec - 0.2;
        Press(host, taps.Split(" > "));
        // The assertion runs at each poll, so a warning that shows only for a moment before the
        // form closes fails as well.
        host.Until(
            () =>
            {
                Assert.False(Screen.Shows("Network is unstable"));
                return !ScreenLock.IsLock && !Screen.Shows(form);
            },
            PlayerWait.LongestSeconds);
        Assert.Empty(host.TakeErrors());
    });

    /// <param name="taps">They ask for more than one answer.</param>
    /// <param name="lastAnswered">The request after which a good line dies.</param>
    /// <param name="rank">The player's, in the team of Basil.</param>
    [Theory]
    [InlineData(Found)]
    [InlineData(Found, "/teams/teams/create")]
    [InlineData(Join, "/teams/teams/members/create")]
    [InlineData(Save, null, TeamRank.Leader)]
    [InlineData(Save, "/teams/teams/read", TeamRank.Leader)]
    public void ADeadLineIsToldAfterTheTimeOfOneAnswer(string taps, string? lastAnswered = null, TeamRank? rank = null) =>
        Fresh.Run(host =>
        {
            var wire = Start(host, rank, ShortTimeOutSec);
            var steps = taps.Split(" > ");
            Press(host, steps[..^1]);
            host.Until(() => Screen.Tappable(steps[^1]) != null);
            // Spends the pause that Press would make before its click while the line is still
            // good, so that the click directly follows the change of the line.
            host.Run(0.5);
            wire.Seconds = lastAnswered == null ? SlowLine.Never : 0;
            wire.DieAfter(lastAnswered ?? "");
            host.Click(steps[^1]);
            // The budget is one time-out and half a second. A client that waited for a second
            // answer in turn before giving up would miss it.
            host.Until(() => Screen.Shows("Network is unstable"), ShortTimeOutSec + 0.5);
            Assert.False(ScreenLock.IsLock);
            host.TakeErrors();
        });

    /// <summary>The player waits for the change alone, so the readings that follow are not cut short with it.</summary>
    [Fact]
    public void WhatTheScreensReadOnceATeamIsLeftHasTimeOfItsOwn() => Fresh.Run(host =>
    {
        var wire = Start(host, TeamRank.Member);
        var steps = Leave.Split(" > ");
        Press(host, steps[..^1]);
        host.Until(() => Screen.Tappable(steps[^1]) != null);
        // 10 seconds an answer: one fits into 15, two in a row do not. Readings that shared the
        // time of the leaving would therefore be cut off and leave errors in the log.
        wire.Seconds = TimeOutSec - 5;
        Press(host, steps[^1]);
        host.Run(4 * TimeOutSec);
        Assert.Empty(host.TakeErrors());
    });

    /// <summary>
    /// The wait is also bounded when the game starts and finds a different save in its own account.
    /// The player signs in, everything comes to rest, the stored save is made richer, and Init then
    /// runs on a slow line.
    /// </summary>
    [Fact]
    public void NorDoesAStartWithAnotherSaveInTheAccount() => Fresh.Run(host =>
    {
        var wire = Start(host, null);
        Press(host, SignIn.Split(" > "));
        host.Until(() => Screen.Shows("Your progress is saved online"));
        Press(host, "OK");
        host.Until(() => !ScreenLock.IsLock);
        Scene.CloseAllPopups();
        host.Until(() => CloudRetry.IsPlayerFree);
        // Edited only after the sign-in has settled, so that no upload of the first part writes
        // over the richer save.
        server.Get<CloudService>().Edit(MyId, UnheardPlayer.MakeRicher);
        wire.Seconds = SlowSeconds;
        AurikHelper.Init();
        Assert.InRange(LongestLock(host), SlowSeconds - 1, TimeOutSec + 0.5);
        host.TakeErrors();
    });

    /// <param name="line">From the last tap on.</param>
    /// <param name="taps">The last is the one that the player waits for.</param>
    /// <param name="lastAnswered">The request after which a good line dies.</param>
    [Theory]
    [InlineData(Line.Slow, SignIn)]
    [InlineData(Line.Dead, SignIn, "/accounts/GetSocialId")]
    [InlineData(Line.Dead, SignIn, "/accounts/LinkSocialId")]
    [InlineData(Line.Slow, Found)]
    [InlineData(Line.Dead, Found, "/teams/teams/create")]
    [InlineData(Line.Slow, Join)]
    [InlineData(Line.Dead, Join, "/teams/teams/members/create")]
    [InlineData(Line.Slow, Leave, null, TeamRank.Member)]
    [InlineData(Line.Slow, Save, null, TeamRank.Leader)]
    [InlineData(Line.Dead, Save, "/teams/teams/read", TeamRank.Leader)]
    [InlineData(Line.Slow, Kick, null, TeamRank.Leader)]
    [InlineData(Line.Slow, Promote, null, TeamRank.Leader)]
    public void WhatIsCutShortIsToldTrulyAndAgreesAMinuteLater(
        Line line, string taps, string? lastAnswered = null, TeamRank? rank = null) =>
        Fresh.Run(host =>
        {
            var wire = Start(host, rank);
            var player = new UnheardPlayer(host, server);
            var coins = Coins;
            var steps = taps.Split(" > ");
            Press(host, steps[..^1]);
            host.Until(() => Screen.Tappable(steps[^1]) != null);
            wire.Seconds = line == Line.Slow ? SlowSeconds : 0;
            wire.DieAfter(lastAnswered ?? "");
            // The condition depends on the kind of tap: account and save for a sign-in, the team
            // for the rest. Recover makes the line quick again.
            player.CutShort(
                taps,
                taps == SignIn ? IsSignedIn : IsTeamTrue,
                () => Press(host, steps[^1]),
                recover: () => wire.Seconds = 0);
            player.ExpectNoLie();

            bool IsTeamTrue()
            {
                var there = server.Roster().TeamOf(MyId);
                // Without a team on the server the dictionary is empty, and so is the one below
                // when the client holds no members. Two teamless sides therefore agree.
                var ranks = there == null ? [] : server.Roster().MembersOf(there).ToDictionary(one => one.UserId, one => $"{one.Rank}");
                var known = (Teams.TeamData.Members ?? []).ToDictionary(one => one.Key, one => $"{one.Value.Rank}");
                // The price may be missing only if the server has the founded team: with "Mine"
                // there the balance is coins - Price, otherwise it is unchanged. Equal counts and
                // an empty difference make both member lists the same, ranks included.
                return Screen.Shows("MyTeam") == (there != null)
                    && Coins == (there?.Name == "Mine" ? coins - Price : coins)
                    && Teams.TeamData.IsClosed == (there?.IsPrivate == true)
                    && ranks.Count == known.Count && !ranks.Except(known).Any();
            }

            bool IsSignedIn() => player.IsOnMap()
                && server.Get<AccountService>().LinkedTo("FACEBOOK", "Ann") == MyId
                && MirrowenHelper.IsEverythingSaved;
        });

    /// <summary>Whether the account is still here, the claim, and what came of it: all that is one tap.</summary>
    [Theory]
    [InlineData(Line.Slow)]
    [InlineData(Line.Dead)]
    public void AGiftWhoseClaimIsCutShortComesOnceAllTheSame(Line line) => Fresh.Run(host =>
    {
        var wire = Start(host, null);
        var player = new UnheardPlayer(host, server);
        // Signs in on a good line first, so that only the claim is cut short.
        Press(host, (SignIn + " > OK").Split(" > "));
        host.Until(() => player.IsOnMap() && MirrowenHelper.IsEverythingSaved);
        var coins = Coins;
        server.Get<ItemService>().Give(MyId, "inventory", ItemId.Coin, "Coins", 50);
        CloudStartup.OfferItems().Forget();
        host.Until(() => Screen.Tappable("receive") != null);
        wire.Seconds = line == Line.Slow ? SlowSeconds : SlowLine.Never;
        Press(host, "receive");
        Assert.InRange(LongestLock(host), SlowSeconds - 1, TimeOutSec + 0.5);

        wire.Seconds = 0;
        host.Until(() => player.IsOnMap() && (Coins > coins || Claim()), seconds: 200);
        // Another minute passes after the coins arrive, so that a second payment, if one were
        // under way, would show as coins + 100.
        host.Run(60);
        Assert.Equal(coins + 50, Coins);
        host.TakeErrors();

        // One that was never sent is offered again.
        bool Claim()
        {
            // Returns false even after the click, since a claim alone must not end the wait; only
            // the risen balance does. The button is there only while the gift is offered again.
            if (Screen.Tappable("receive") != null)
            {
                host.Click("receive");
            }

            return false;
        }
    });

    /// <summary>The player has closed the window over a team request, and comes back at once.</summary>
    [Fact]
    public void TheTeamsSayThatTheyCannotBeReachedUntilSomethingIsKnown()
    {
        // Both runs use this folder, so the second starts from what the first had stored when it
        // ended in the middle of a request.
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            var wire = Start(host, TeamRank.Member);
            wire.Seconds = SlowLine.Never;
            Teams.UploadMyTeamMemberMetaDataAsync().Forget();
            host.Run(1);
        }, folder.Path);
        Fresh.Run(host =>
        {
            server.Connect(TimeOutSec, "/accounts", "/cloud", "/teams");
            _ = new SlowLine(server);
            host.Start(new QuibBloomGame());
            host.Until(() => Scene.currentScene != null && Scene.IsSettled && !LoadingScene.IsShown);
            host.OpenTeams();
            host.Run(1);
            // After one second the screen must already admit that there is no connection, instead
            // of seeming to load.
            Assert.Equal((true, false), (Screen.Shows("No connection"), Screen.Shows("Loading...")));
            host.Until(() => Screen.Shows("MyTeam") && !Screen.Shows("No connection"), 65);
            host.TakeErrors();
        }, folder.Path);
    }

    /// <summary>The player has chosen once, and reads that the game goes on with it.</summary>
    [Theory]
    [InlineData(Line.Slow)]
    [InlineData(Line.Dead)]
    public void AChoiceThatIsCutShortIsCarriedOutBehindTheScreen(Line line) => Fresh.Run(host =>
    {
        var wire = Start(host, null);
        var player = new UnheardPlayer(host, server);
        player.CreateRicherAccount("Ann");
        var coins = Coins;
        Press(host, (SignIn + " > KeepServer").Split(" > "));
        host.Until(() => Screen.Tappable("Confirm") != null);
        wire.Seconds = line == Line.Slow ? SlowSeconds : 0;
        // The line answers at once up to this request and then dies, so the choice is left half
        // carried out.
        wire.DieAfter("/cloud/UpdateDeviceId");
        Press(host, "Confirm");
        host.Until(() => Screen.Shows("Not saved online yet"), TimeOutSec + 2);
        // While the message stands, the old balance still holds. The richer save, with 9000 coins
        // more, arrives below without another tap.
        Assert.Equal(coins, Coins);

        wire.Seconds = 0;
        host.Until(() => player.IsOnMap() && Coins == coins + 9000 && MirrowenHelper.IsEverythingSaved, 60);
        host.TakeErrors();
    });

    /// <summary>
    /// Signing out while a choice is still being carried out must drop that choice. The second
    /// sign-in has to bring up the question again, and the test proves this through Press, which
    /// waits for KeepServer to become tappable.
    /// </summary>
    [Fact]
    public void WhoeverSignsOutInsteadIsAskedAnew() => Fresh.Run(host =>
    {
        var wire = Start(host, null);
        var player = new UnheardPlayer(host, server);
        player.CreateRicherAccount("Ann");
        Press(host, (SignIn + " > KeepServer").Split(" > "));
        host.Until(() => Screen.Tappable("Confirm") != null);
        wire.Seconds = SlowSeconds;
        Press(host, "Confirm");
        host.Until(() => Screen.Shows("Not saved online yet"), TimeOutSec + 2);
        AurikHelper.SocialLogout().Forget();
        wire.Seconds = 0;
        host.Until(() => player.IsOnMap() && AurikHelper.IsReady, 60);
        Press(host, (SignIn + " > KeepServer").Split(" > "));
        host.TakeErrors();
    });

    /// <summary>It takes six answers one after the other, and a choice.</summary>
    [Theory]
    [InlineData(7)]
    [InlineData(SlowSeconds)]
    public void ASignInLeadsToTheOtherSaveOnASlowLineToo(double seconds) => Fresh.Run(host =>
    {
        var wire = Start(host, null);
        var player = new UnheardPlayer(host, server);
        player.CreateRicherAccount("Ann");
        var coins = Coins;
        // Six answers take 42 or 72 seconds, far more than the 15 the screen may be held. The
        // player is therefore told first, and the question follows once the sign-in has gone on
        // behind the screen.
        wire.Seconds = seconds;
        Press(host, SignIn.Split(" > "));
        host.Until(() => Screen.Shows("Not saved online yet"), TimeOutSec + 2);
        Press(host, "OK");
        host.Run(1);
        // The question comes up on its own later, so windows that are still open are closed to
        // make room for it.
        Scene.CloseAllPopups();
        host.Until(() => Screen.Tappable("KeepServer") != null, 120);
        Press(host, "KeepServer", "Confirm");
        host.Until(() => player.IsOnMap() && Coins == coins + 9000 && MirrowenHelper.IsEverythingSaved, 200);
        host.TakeErrors();
    });

    /// <summary>
    /// A save that ran out of time may still reach the server. The second tap must then find it
    /// done and close the form, instead of waiting for the whole exchange again.
    /// </summary>
    [Theory]
    [InlineData(7)]
    [InlineData(SlowSeconds)]
    public void WhatHadNoTimeToBeSavedCountsAtTheNextTap(double seconds) => Fresh.Run(host =>
    {
        var wire = Start(host, TeamRank.Leader);
        var steps = Save.Split(" > ");
        Press(host, steps[..^1]);
        wire.Seconds = seconds;
        Press(host, "Save");
        host.Until(() => Screen.Shows("Network is unstable"), TimeOutSec + 2);
        // 21 or 36 seconds, in which the requests of the first tap can come to their end.
        host.Run(3 * seconds);
        Press(host, "Save");
        // One second is shorter than a single answer of 7 or 12, so the form can only close on
        // what is already known.
        host.Run(1);
        Assert.Equal((false, true), (Screen.Shows("Edit Team"), server.Roster().TeamOf(MyId)!.IsPrivate));
        host.TakeErrors();
    });

    /// <summary>The player has closed the window over the founding, and does not open the teams again.</summary>
    [Fact]
    public void ATeamThatWasNotFoundedCostsNothingAfterARestart()
    {
        using var folder = new TempFolder();
        var coins = 0;
        Fresh.Run(host =>
        {
            var wire = Start(host, null);
            coins = Coins;
            var steps = Found.Split(" > ");
            Press(host, steps[..^1]);
            wire.Seconds = SlowLine.Never;
            Press(host, "Create");
            host.Run(1);
            // The price is taken at the tap, before any answer. That is why the next run has
            // something to give back.
            Assert.Equal(coins - Price, Coins);
        }, folder.Path);
        Fresh.Run(host =>
        {
            server.Connect(TimeOutSec, "/accounts", "/cloud", "/teams");
            _ = new SlowLine(server);
            host.Start(new QuibBloomGame());
            var player = new UnheardPlayer(host, server);
            host.Until(() => Scene.currentScene != null && Scene.IsSettled && !LoadingScene.IsShown);
            // The teams are never opened in this run, so the refund has to come from the start of
            // the game itself.
            host.Until(() => player.IsOnMap() && Coins == coins, 90);
        }, folder.Path);
    }

    /// <summary>
    /// Steps through 60 seconds of game time and returns the longest unbroken lock in seconds. An
    /// open system dialog ends a stretch, because the player can act on it. Locks of 300 and 200
    /// steps with a dialog between them count as 300, not 500.
    /// </summary>
    static double LongestLock(HeadlessHost host)
    {
        var longest = 0;
        var steps = 0;
        for (var left = 60 * Time.StepsPerSecond; left > 0; left--)
        {
            host.Step();
            steps = ScreenLock.IsLock && !SystemDialog.IsAnyOpen ? steps + 1 : 0;
            longest = Math.Max(longest, steps);
        }

        return (double)longest / Time.StepsPerSecond;
    }

    /// <param name="host">The run.</param>
    /// <param name="steps">Buttons, and texts in quotation marks.</param>
    static void Press(HeadlessHost host, params string[] steps)
    {
        // Waits until a button can be tapped, then half a second more before the click. The step's
        // name goes along with the wait, to tell which one was not reached. Typed text is not
        // waited for, so its field must have been opened by the step before.
        foreach (var step in steps)
        {
            if (step.StartsWith('\''))
            {
                host.Type(step.Trim('\''));
                continue;
            }

            host.Until(() => Screen.Tappable(step) != null, what: step);
            host.Run(0.5);
            host.Click(step);
        }
    }

    /// <summary>
    /// Connects the server and wraps it in a SlowLine before the game starts, then gives the player
    /// 100 coins to pay for a team. Sprouts exists in each test that comes through here, with Basil
    /// as its second member; the player joins it only if a rank is given.
    /// </summary>
    SlowLine Start(HeadlessHost host, TeamRank? rank, int timeOutSec = TimeOutSec)
    {
        clock.Now = Time.Clock.GetUtcNow();
        server.Connect(timeOutSec, "/accounts", "/cloud", "/teams", "/items");
        var wire = new SlowLine(server);
        host.StartForTeams();
        Payout.Pay(ItemId.Coin, 100);
        var team = server.AddTeam("Sprouts", members: 2);
        server.Member(team, 1).Name = "Basil";
        if (rank is { } own)
        {
            host.EnterTeam(server, team, own);
        }

        return wire;
    }
}

/*
 * Plays sign-in, sync, sign-out and account deletion through the game's own buttons against a
 * local server. Each Fresh.Run is one run of the game, and runs given the same TempFolder act as
 * restarts of one device. Tests prepare the other side by editing the server's accounts and stored
 * objects, or make its calls fail, hang or wait through server.Faults. The helpers at the end do
 * the tapping and waiting: nearly every wait goes through Hurry, which moves the game on and
 * checks what it tells the player. Start must come before the other helpers, since it connects the
 * server and launches the game.
 */
using System.Text;
using StandIn;

namespace Tests;

/// <summary>The whole game by clicks, on two data folders against one stand-in.</summary>
public sealed partial class TwoDevicesTests : IDisposable
{
    /// <summary>
    /// xUnit builds the class anew for each test case, so accounts, faults and recorded calls don't
    /// leak from one case into the next.
    /// </summary>
    readonly Server server = TestServer.Start();
    /// <summary>
    /// Log texts of several runs, two of which go on at the same time, so KeepLog adds to it under
    /// a lock.
    /// </summary>
    readonly List<string> lines = [];

    static Data.Root Root => DataContainer<Data.Root>.Data;

    /// <summary>
    /// Progress and wallet as one text, so that two devices can be compared with a single equality.
    /// </summary>
    static string Standing =>
        $"{Root.ClearLevelCount()} {Root.StarCount()} {string.Join(' ', Wallet.GetHoldings().AsEnumerable())}";

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("KeepServer")]
    [InlineData("KeepDevice")]
    public async Task ProgressFollowsThePlayerUntilTheAccountIsDeleted(string choice)
    {
        using TempFolder first = new(), second = new();
        using ManualResetEventSlim firstIsSignedIn = new(), secondIsSignedIn = new();
        string[] standings = ["", ""];
        // The first device runs on a task of its own because it has to be still playing while the
        // second one signs in. The two events set the order: first signed in, second signed in,
        // then the first looks at what became of it.
        var firstRun = Task.Run(() => Fresh.Run(host =>
        {
            Start(host, nextLevel: 30);
            Payout.Pay(ItemId.Coin, 500);
            SignIn(host, choice: null);
            standings[0] = Standing;
            firstIsSignedIn.Set();

            // Its account is taken over, or only loses the name.
            host.UntilReal(() => secondIsSignedIn.IsSet);
            // Only when the server's save is kept does the second device take over this account,
            // and then the first must quit. With KeepDevice this run simply ends.
            if (choice == "KeepServer")
            {
                Wallet.Save();
                Tap(host, "QuitGame");
                Assert.True(Application.IsQuitRequested);
            }

            KeepLog(host);
        }, first.Path));
        // Also ends when the first run is over without having set the event, as after a failed
        // assertion. Waiting for the event alone would then hang the test.
        SpinWait.SpinUntil(() => firstIsSignedIn.Wait(50) || firstRun.IsCompleted);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            standings[1] = Standing;
            SignIn(host, choice);
            secondIsSignedIn.Set();
            // KeepServer must bring the first device's standing here, KeepDevice must leave the
            // second's own.
            Assert.Equal(standings[choice == "KeepServer" ? 0 : 1], Standing);
            Assert.Equal(Root.ClearLevelCount(), WorldSceneHandler.Instance.CurrentLevelIndex);
            KeepLog(host);
        }, second.Path);
        await firstRun;

        // The displaced device comes back, and takes what was chosen or is asked in its turn.
        Fresh.Run(host =>
        {
            // Settle would close the question that KeepDevice leads to, so it has to wait until
            // the question is answered.
            Start(host, nextLevel: null, waits: false);
            if (choice == "KeepDevice")
            {
                Tap(host, "KeepDevice");
                Tap(host, "Confirm");
            }

            Settle(host);
            // Holds for both choices by different ways: after KeepServer the account carries this
            // device's progress, and after KeepDevice this device has just kept its own.
            Assert.Equal(standings[0], Standing);
            DeleteAccount(host);
            KeepLog(host);
        }, first.Path);
        // Reads the folders once the deletion run is over, so what all the earlier runs left on
        // disk is searched along with their logs.
        ExpectNoSecretIn([.. lines, .. FilesOf(first), .. FilesOf(second)]);

        // A further start on the folder of the deleted account must look like a new player's: no
        // levels, no agreed terms, no login.
        Fresh.Run(host =>
        {
            server.Connect("/accounts");
            host.Start(new QuibBloomGame());
            Assert.True(host.AwaitReal(AurikHelper.WaitReady()));
            Assert.Equal((0, false, false), (Root.ClearLevelCount(), Platform.IsTOSAgreed, AurikHelper.IsSocialLoggedIn));
        }, first.Path);
    }

    /// <summary>The player tries until it works, and keeps the same side whenever the game asks.</summary>
    [Theory]
    [InlineData("KeepServer")]
    [InlineData("KeepDevice")]
    public void WhicheverCallFailsTheChoiceHoldsAndNoSentenceLies(string choice) => Fresh.Run(host =>
    {
        // Differs from the 29 levels that a start at level 30 puts into the account, so the count
        // alone tells which side won. SetClearedUntil stops short of the level it is given: index
        // 44 leaves 44 cleared.
        const int clearedHere = 44;
        Start(host, nextLevel: 30);
        SignIn(host, choice: null);
        // The account's stored objects are kept as a pattern and copied into an account made for
        // each round, so the choice has to be made again each time.
        var elsewhere = server.Get<CloudService>().ObjectsOf(AurikHelper.UserId!);
        SignOut(host);
        string[] paths =
        [
            "/accounts/GetSocialId", "/accounts/Login", "/accounts/LinkSocialId",
            "/cloud/LoadDataIfNotEqual", "/cloud/UpdateDeviceId", "/cloud/ReplaceDataIfNotEqual",
        ];
        // Six paths with three faults each make 18 sign-ins for either choice.
        foreach (var path in paths)
        {
            foreach (var fault in (Fault[])[Fault.CutBefore, Fault.CutAfter, Fault.Refuse])
            {
                // A round that kept the server's save has put the device back to 29 levels, so the
                // device's side is built up again before each sign-in.
                LevelTool.SetClearedUntil(LevelTool.AllLevels[clearedHere]);
                Payout.Pay(ItemId.Coin, 1);
                var coins = Wallet.GetItemCount(ItemId.Coin);
                var name = $"Ann {coins} {fault}";
                var other = server.Get<AccountService>().CreateLinked("FACEBOOK", name);
                server.Get<CloudService>().Edit(
                    other.UserId, objects => elsewhere.ToList().ForEach(held => objects.Add(held.Key, held.Value)));
                // Armed last, when the other account is ready, so that the fault meets the
                // sign-in.
                server.Faults.Next(path, fault);
                PersistInSigningIn(host, name, choice);
                Assert.Equal(choice == "KeepServer" ? 29 : clearedHere, Root.ClearLevelCount());
                Assert.True(choice == "KeepServer" || Wallet.GetItemCount(ItemId.Coin) == coins);
                // Drops a fault that this round's calls didn't use up, which would otherwise
                // strike in the next round.
                server.Faults.Clear();
                host.TakeErrors();
                SignOut(host);
            }
        }
    });

    [Fact]
    public void AWrongNameCanBeTakenBackAndNothingIsCalledSavedBeforeItIs()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            var somebody = server.Get<AccountService>().CreateLinked("FACEBOOK", "Anna").UserId;
            Start(host, nextLevel: 4);
            // Gives Anna's account a save unlike the device's. Without a difference there would be
            // no question to back out of.
            server.Get<CloudService>().Edit(somebody, objects => objects["walletdata"] = "[]");
            server.Get<CloudService>().Edit(
                somebody, objects => objects["gamedata"] = new UserGameDataConverter().LoadFromClient(-1).ToJsonStr());
            EnterWrongName(host);
        }, folder.Path);

        // The window was closed over the question, which takes the name back as well.
        Fresh.Run(host =>
        {
            Start(host, nextLevel: null);
            EnterWrongName(host);
            host.Escape();
            host.UntilReal(() => Hurry(host) && Scene.IsSettled && !ScreenLock.IsLock);
            // Taking the name back must leave the player signed out, and must not pass for a lost
            // connection.
            Assert.False(Screen.Shows("No Connection") || AurikHelper.IsSocialLoggedIn);

            // Cuts the cloud calls but lets the account calls through, so the sign-in succeeds
            // while nothing can be saved.
            server.Faults.Otherwise = path => path.StartsWith("/cloud/") ? Fault.CutBefore : null;
            Tap(host, "Sign in");
            EnterName(host, "Ann");
            host.UntilReal(() => Hurry(host) && Screen.Shows("Connected"));
            Assert.Contains(Screen.Texts, text => text.StartsWith("Not saved online yet"));
            server.Faults.Otherwise = null;
            Tap(host, "OK");
            Settle(host);
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);

            // Coins that land beneath the sentence can make it untrue.
            SocialLogin.ShowResult(true);
            host.UntilReal(() => Hurry(host) && Screen.Shows("Your progress is saved online\nas you play."));
            // Set before the coins are paid, so that the save they cause is the one to fail. The
            // window is still open and has to change its sentence by itself.
            server.Faults.Next("/cloud/UpdateData", Fault.CutBefore);
            Payout.Pay(ItemId.Coin, 3);
            host.UntilReal(() => Hurry(host) && Screen.Texts.Any(text => text.StartsWith("Not saved online yet")));
            host.TakeErrors();
        }, folder.Path);

        // Returns with the question still open, and each caller leaves it in its own way: by
        // ending the run or by Escape.
        void EnterWrongName(HeadlessHost host)
        {
            OpenSignIn(host);
            EnterName(host, "Anna");
            host.UntilReal(() => Hurry(host) && Scene.IsPopupOpen(SelectDataPopupHandler.Name) && Scene.IsSettled);
        }
    }

    [Fact]
    public void PlayGoesOnInTheGapThatAPartialSaveLeaves()
    {
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            SignIn(host, choice: null);
            // Three levels with three stars each make 9. With 99 the total no longer agrees with
            // the levels in the save. Replace changes nothing, and reports nothing, if the text
            // isn't found.
            server.Get<CloudService>().Edit(
                AurikHelper.UserId!,
                objects => objects["gamedata"] = objects["gamedata"].Replace("\"totalStar\":9", "\"totalStar\":99"));
        });
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 45);
            SignIn(host, "KeepServer");
            // The gap: index 3 is open again as in the account, while index 43, the last of the 44
            // cleared on this device, is still clear.
            Assert.Equal(3, LevelTool.GetFirstUnClearedLevel().levelNumber);
            Assert.True(LevelTool.AllLevels[43].record.isClear);

            // The button counts from 1 and the index from 0, so index 3 is tapped as Level 4.
            Tap(host, $"Level {WorldSceneHandler.Instance.CurrentLevelIndex + 1}");
            Tap(host, "Play");
            host.Until(() => PlaySceneHandler.Current != null);
            // A tiny board takes the place of the real one, so that the win is quick, but it
            // counts for the record of index 3.
            host.EnterLevel(LevelTool.AllLevels[3].Rebuild("r r", moves: 9));
            host.PlayLevel();
            Tap(host, "Next");
            host.UntilScene(WorldSceneHandler.SceneName);
            Assert.True(LevelTool.AllLevels[3].record.isClear && !LevelTool.AllLevels[4].record.locked);
        });
    }

    /// <summary>
    /// The level would be won in the save that has just replaced the player's, far beyond its progress, and what a popup offers
    /// may not be for the other player.
    /// </summary>
    [Theory]
    [InlineData(false, "level")]
    [InlineData(true, "level")]
    [InlineData(true, "store")]
    [InlineData(true, "ranks")]
    public void TwoSavesArePutToAPlayerOnTheMapOnly(bool isSyncRetried, string place)
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            SignIn(host, choice: null);
            // Taken while the account stands at 3 levels. Once the device has saved 29, this is
            // put back, so the next start finds two different saves under one account.
            var behind = server.Get<CloudService>().ObjectsOf(AurikHelper.UserId!);
            LevelTool.SetClearedUntil(LevelTool.AllLevels[29]);
            Payout.Pay(ItemId.Coin, 1);
            // The edit must wait for this, or a save still on its way would overwrite it.
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
            server.Get<CloudService>().Edit(AurikHelper.UserId!, objects =>
            {
                objects.Clear();
                behind.ToList().ForEach(held => objects.Add(held.Key, held.Value));
            });
        }, folder.Path);
        Fresh.Run(host =>
        {
            // Either the login is late, or the first sync fails and the answer comes with a retry.
            // Both let the question arrive when the player has long been doing something else.
            if (isSyncRetried)
            {
                server.Faults.Next("/cloud/LoadDataIfNotEqual", Fault.CutBefore);
            }

            var late = server.Faults.Hold(isSyncRetried ? "/cloud/LoadDataIfNotEqual" : "/accounts/Login");
            // Settle would wait for the call that is being held, and would close the very question
            // this test is about.
            Start(host, nextLevel: null, waits: false);
            host.UntilReal(
                () => Hurry(host) && CloseAll() && late.HasArrived && CloudRetry.IsPlayerFree && !LoadingScene.IsShown);
            switch (place)
            {
                case "store":
                    StorePopupHandler.Show();
                    break;
                case "ranks":
                    host.Click("LeaderboardBadge");
                    host.Until(() => Director.AnySocialCanvasActive);
                    break;
                default:
                    host.EnterLevel(LevelTool.AllLevels[29].Rebuild("r r", moves: 9));
                    break;
            }

            late.Release();
            // That something doesn't happen can only be watched for a while, here one real second,
            // with the check repeated after each step.
            for (var end = DateTime.UtcNow.AddSeconds(1); DateTime.UtcNow < end;)
            {
                Hurry(host);
                Assert.Equal((false, false), (MirrowenHelper.IsSyncAwaited, Scene.IsPopupOpen(SelectDataPopupHandler.Name)));
            }

            if (place == "ranks")
            {
                host.Escape();
                host.Until(() => !Director.AnySocialCanvasActive);
            }
            else if (place == "level")
            {
                host.EnterMap();
            }

            // CloseAll() && false closes what is in the way, such as the store, without ending the
            // wait. Only the KeepServer button ends it.
            host.UntilReal(() => Hurry(host) && (Screen.Tappable("KeepServer") != null || CloseAll() && false));
            Tap(host, "KeepServer");
            Tap(host, "Confirm");
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
            Assert.Equal((3, 3), (Root.ClearLevelCount(), WorldSceneHandler.Instance.CurrentLevelIndex));
            host.TakeErrors();
        }, folder.Path);

        // Spares the question itself, and returns true so that it can stand within a chain of
        // conditions.
        static bool CloseAll()
        {
            if (Scene.IsSettled && Scene.currentPopup is { } popup && !Scene.IsPopupOpen(SelectDataPopupHandler.Name))
            {
                Scene.ClosePopup(popup, null);
            }

            return true;
        }
    }

    /// <summary>A gift that is paid into the old progress would go with it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheMapGreetsThePlayerOnceItIsClearWhoseProgressGoesOn(bool isNameMoved)
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 30);
            SignIn(host, choice: null);
            var held = server.Get<CloudService>().ObjectsOf(AurikHelper.UserId!);
            // Either the same account has changed on the server, or the name Ann now belongs to
            // another account. The empty wallet makes the save differ from the device's in both
            // cases.
            var account = isNameMoved
                ? server.Get<AccountService>().CreateLinked("FACEBOOK", "Ann").UserId
                : AurikHelper.UserId!;
            held["walletdata"] = "[]";
            server.Get<CloudService>().Edit(
                account, objects => held.ToList().ForEach(record => objects[record.Key] = record.Value));
            Payout.Pay(ItemId.Fire, 1);
        }, folder.Path);
        Fresh.Run(host =>
        {
            // The last gift was taken yesterday, so today's is due and its popup has a reason to
            // open at this start.
            Days.TookGift(day: 2, daysAgo: 1);
            var late = server.Faults.Hold("/cloud/LoadDataIfNotEqual");
            Start(host, nextLevel: null, waits: false);
            host.UntilReal(() => Hurry(host) && late.HasArrived && Scene.currentScene != null && !LoadingScene.IsShown);
            late.Release();
            host.UntilReal(() => Hurry(host) && Scene.IsPopupOpen(SelectDataPopupHandler.Name));
            // The question must stand alone, with no gift popup open beside it.
            Assert.Single(Scene.OpenPopups);
            Tap(host, "KeepServer");
            Tap(host, "Confirm");
            host.UntilReal(() => Hurry(host) && Scene.IsPopupOpen(DailyPopupHandler.Name));
            // The kept save has an empty wallet. With the gift popup only just open, any coin here
            // would come from the old progress or from a gift paid too early.
            Assert.Equal(0, Wallet.GetItemCount(ItemId.Coin));
        }, folder.Path);
    }

    [Fact]
    public void WhoDeclinesAtAStartIsInvitedToSignInAgain()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 30);
            SignIn(host, choice: null);
            var account = server.Get<AccountService>().CreateLinked("FACEBOOK", "Ann").UserId;
            var held = server.Get<CloudService>().ObjectsOf(AurikHelper.UserId!);
            // Ann is now linked to another account with an empty wallet, so the next start has to
            // ask which save goes on.
            held["walletdata"] = "[]";
            server.Get<CloudService>().Edit(
                account, objects => held.ToList().ForEach(record => objects.Add(record.Key, record.Value)));
        }, folder.Path);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: null, waits: false);
            host.UntilReal(() => Hurry(host) && Scene.IsPopupOpen(SelectDataPopupHandler.Name) && Scene.IsSettled);
            // Escape is the refusal. The game must then get ready without an account and show the
            // badge that invites to a new sign-in.
            host.Escape();
            host.UntilReal(() => Hurry(host) && AurikHelper.IsReady);
            host.Run(3);
            Assert.NotNull(Screen.Tappable("FacebookBadge"));
        }, folder.Path);
    }

    [Fact]
    public void ASignInInTheChallengeLeadsOutOfItWhereTheAccountIsNotThatFar()
    {
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            SignIn(host, choice: null);
        });
        Fresh.Run(host =>
        {
            // The challenge belongs to a season, so the clock must be in winter before the game
            // starts.
            host.Clock.Now = Seasons.Winter;
            Start(host, nextLevel: 60);
            Payout.Pay(ItemId.Coin, 7);
            SeasonChallenge.ShownTutorial = true;
            host.EnterChallenge();
            Assert.True(Screen.Shows("107"));
            host.Run(1);
            World.Find<SeasonChallengeSceneHandler>()!.OnClickLevel(SeasonChallenge.CurrentLevel!);
            // SignIn can't be used, as it goes through the settings. Here the way in is the window
            // that the challenge level opened.
            Tap(host, "Connect");
            Tap(host, "Sign in");
            EnterName(host, "Ann");
            foreach (var name in (string[])["KeepServer", "Confirm", "OK"])
            {
                Tap(host, name);
            }

            // The text seen in the challenge above must be gone, since the account's 3 levels are
            // far fewer than the 59 cleared here.
            Assert.False(Screen.Shows("107"));
            host.UntilScene(WorldSceneHandler.SceneName);
        });
    }

    [Theory]
    [InlineData("Next")]
    [InlineData("Replay")]
    public void ASignInOverAWonLevelLeadsToWhereTheAccountStands(string exit)
    {
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            SignIn(host, choice: null);
        });
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 30);
            host.EnterLevel(LevelTool.AllLevels[29].Rebuild("r r", moves: 9));
            host.PlayLevel();
            host.UntilPopup(ClearPopupHandler.Name);

            // An offer comes over it.
            host.Run(4);
            // Makes sure that the offer did come, so that the sign-in below is made from the win
            // popup after something had covered it.
            Assert.NotEqual(ClearPopupHandler.Name, Scene.currentPopup?.Name);
            Scene.ClosePopup(Scene.currentPopup!, null);
            Tap(host, "Connect");
            Tap(host, "Sign in");
            EnterName(host, "Ann");
            foreach (var name in (string[])["KeepServer", "Confirm", "OK", exit])
            {
                Tap(host, name);
            }

            // Both exits must lead to the map at index 3. The next level or a replay of index 29
            // would lie beyond the account's progress.
            host.UntilScene(WorldSceneHandler.SceneName);
            Assert.Equal((3, 3), (Root.ClearLevelCount(), WorldSceneHandler.Instance.CurrentLevelIndex));
        });
    }

    [Fact]
    public void ADeletionOfWhichNothingWasHeardIsToldOfWhenTheLineIsBackAlsoAfterARestart()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            // With both calls cut the game can't learn whether the account still exists, so the
            // deletion stays open.
            server.Faults.Next("/accounts/DeleteId", Fault.CutBefore);
            server.Faults.Next("/accounts/Login", Fault.CutBefore);
            DeleteAccount(host, lastButton: "Ok");
            Assert.True(AurikHelper.IsDeletionOpen);

            // The line is back while the player is busy, and the window is closed before there was a moment to tell.
            var login = server.Faults.Hold("/accounts/Login");
            Scene.CloseAllPopups();
            host.UntilReal(() => Hurry(host) && login.HasArrived);
            // Opened before the login is let go, so the answer finds the player busy and the news
            // has to be put off.
            HeartPopupHandler.Show();
            login.Release();
            host.UntilReal(() => Hurry(host) && AurikHelper.IsReady);
            host.Run(1);
            Assert.DoesNotContain(Screen.Texts, text => IsNews(text));
            host.TakeErrors();
        }, folder.Path);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: null, waits: false);
            host.UntilReal(() => Hurry(host) && CloudStartup.Work.IsCompleted && Scene.IsSettled && !LoadingScene.IsShown);
            // The news waits for a free screen, so whatever the start has opened is closed first.
            Scene.CloseAllPopups();
            host.UntilReal(() => Hurry(host) && Screen.Texts.Any(IsNews));
            Assert.False(AurikHelper.IsDeletionOpen);
        }, folder.Path);

        static bool IsNews(string text) => text.StartsWith("The deletion could not be completed");
    }

    [Fact]
    public void AnAccountDeletedElsewhereEndsTheGameAndThenTheProgress()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            server.Faults.Next("/accounts/DeleteId", Fault.CutBefore);
            DeleteAccount(host, lastButton: "Ok");
            Assert.False(ScreenLock.IsLock || SystemDialog.IsAnyOpen || Application.IsQuitRequested);
            Assert.Empty(AccountDeletionHelper.CancelablePopups);
            // Deletes the account on the server itself, while this device has only seen its own
            // attempt fail.
            server.Get<AccountService>().Delete(AurikHelper.UserId!);
        }, folder.Path);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: null, waits: false);
            Tap(host, "Quit Game");
            host.Until(() => Application.IsQuitRequested);
        }, folder.Path);
        Fresh.Run(host =>
        {
            // Starts without a server, so the empty progress and the missing user can only come
            // from what the last run left in the folder.
            host.Start(new QuibBloomGame());
            Assert.Equal((0, null), (Root.ClearLevelCount(), AurikHelper.UserId));
        }, folder.Path);
    }

    [Fact]
    public void ASilentServerDoesNotDelayTheFirstSceneAndNoServerInvitesNobody()
    {
        server.Faults.Always = Fault.Silence;
        // Index 0 is the start without a server, index 1 the start with one that doesn't answer.
        var frames = new long[2];
        foreach (var hasServer in (bool[])[false, true])
        {
            Fresh.Run(host =>
            {
                if (hasServer)
                {
                    server.Connect();
                }

                host.StartAt(12);
                frames[hasServer ? 1 : 0] = Time.FrameCount;
                Assert.Equal([hasServer, hasServer], [SocialLogin.IsAvailable, AccountDeletionHelper.IsAvailable]);
                // Without a server there is nothing to wait for and the setup is done. With the
                // silent one it must still be open, although the first scene is there.
                Assert.Equal(!hasServer, AurikHelper.IsInitFinished);
                Assert.False(ScreenLock.IsLock);
            });
        }

        // Exactly equal: not even one frame may be spent on waiting for the server.
        Assert.Equal(frames[0], frames[1]);
    }

    /// <summary>
    /// Latin-1 turns each byte into one character, so binary files can be searched as text too. The
    /// files are read only when the result is enumerated.
    /// </summary>
    static IEnumerable<string> FilesOf(TempFolder folder) => Directory
        .EnumerateFiles(folder.Path, "*", SearchOption.AllDirectories)
        .Select(file => Encoding.Latin1.GetString(File.ReadAllBytes(file)));

    void Tap(HeadlessHost host, string name)
    {
        // Waits for the button rather than expecting it, so callers can list taps one after
        // another. The name is passed on for the wait to report.
        host.UntilReal(() => Hurry(host) && Screen.Tappable(name) != null, what: name);
        host.Run(0.3);
        host.Click(name);
    }

    // No call has a time-out here, so the animations need not run in real time.
    bool Hurry(HeadlessHost host)
    {
        // Returns true so that it can lead a wait's condition: each poll first moves the game on,
        // then checks that it claims nothing the server contradicts, and only then looks at the
        // rest.
        host.Step(10);
        CloudTruth.ExpectNoLie(server);
        return true;
    }

    void Settle(HeadlessHost host)
    {
        host.UntilReal(() => Hurry(host) && AurikHelper.IsInitFinished && CloudStartup.Work.IsCompleted
            && MirrowenHelper.Sending.IsCompleted && !LoadingScene.IsShown);
        // The first pause gives popups time to open, the later ones let the next in line appear.
        // It closes whichever popup is there, a question about two saves included, so answer that
        // before calling this.
        for (host.Run(2); Scene.currentPopup is { } popup; host.Run(1))
        {
            Scene.ClosePopup(popup, null);
        }
    }

    /// <summary>
    /// A null choice means that no question is expected, as with a new account. Otherwise the named
    /// side is tapped and confirmed. Ends on the map, signed in and with sending done.
    /// </summary>
    void SignIn(HeadlessHost host, string? choice)
    {
        OpenSignIn(host);
        EnterName(host, "Ann");
        if (choice != null)
        {
            Tap(host, choice);
            Tap(host, "Confirm");
        }

        host.UntilReal(() => Hurry(host) && Screen.Shows("Connected"));
        Tap(host, "OK");
        host.UntilPopup(SettingPopupHandler.Name);
        Assert.NotNull(Screen.Tappable("Disconnect"));
        Assert.True(Screen.Shows($"ID : {AurikHelper.UserId}"));
        Settle(host);
    }

    void OpenSignIn(HeadlessHost host)
    {
        Tap(host, "Settings");
        Tap(host, "Connect");
        Tap(host, "Sign in");
    }

    void EnterName(HeadlessHost host, string name)
    {
        host.Run(0.5);
        host.Type(name);
        Tap(host, "TestSignIn");
    }

    void PersistInSigningIn(HeadlessHost host, string name, string choice)
    {
        // Ordered from the innermost step to the outermost, because the first tappable one is
        // taken. An open question is thus answered before the sign-in is begun again from the
        // settings.
        string[] ways = ["Confirm", choice, "OK", "TestSignIn", "Sign in", "Connect", "Settings"];
        // Needs something unsaved or an open popup at the start, or it returns without signing in.
        // The limit of 40 taps turns an endless circle into a failure that shows the screen's
        // texts.
        for (var taps = 0; !MirrowenHelper.IsEverythingSaved || Scene.currentPopup != null; taps++)
        {
            Assert.True(taps < 40, string.Join(" | ", Screen.Texts));
            if (Array.Find(ways, way => Screen.Tappable(way) != null) is { } way)
            {
                host.Click(way);
            }
            else if (SystemDialog.IsAnyOpen)
            {
                host.Type(name);
            }
            else if (AurikHelper.IsSocialLoggedIn && Scene.currentPopup != null)
            {
                Scene.ClosePopup(Scene.currentPopup, null);
            }

            // The name dialog may be open while the screen is locked, so either the dialog or an
            // unlocked screen lets the next tap go ahead.
            host.UntilReal(() => Hurry(host) && Scene.IsSettled && (SystemDialog.IsAnyOpen || !ScreenLock.IsLock));
            host.Run(1);
        }
    }

    void SignOut(HeadlessHost host)
    {
        // Disconnect is tapped twice, first in the settings and then to confirm.
        foreach (var name in (string[])["Settings", "Disconnect", "Disconnect", "OK"])
        {
            Tap(host, name);
        }

        Settle(host);
    }

    void DeleteAccount(HeadlessHost host, string lastButton = "QuitGame")
    {
        foreach (var name in (string[])["Settings", "DeleteAccount", "DeleteData"])
        {
            Tap(host, name);
        }

        // Both safeguards are tried before they are met: Continue needs the subscription box, and
        // DeleteAgree needs the whole word, which "DELET" is not.
        Assert.Null(Screen.Tappable("Continue"));
        Tap(host, "DeleteSubscription");
        Tap(host, "Continue");
        host.Run(0.5);
        host.Type("DELET");
        Assert.Null(Screen.Tappable("DeleteAgree"));
        host.Type("E7");
        Tap(host, "DeleteAgree");
        // QuitGame ends a deletion that worked. Tests that cut the call pass Ok, since the game
        // then goes on.
        Tap(host, lastButton);
        host.Step(2);
    }

    /// <summary>
    /// A number starts the game with the levels before it cleared, so 30 means 29. Null starts it
    /// on what the folder holds, as a restart does. Pass waits: false where a call is held or a
    /// popup must stay open, because Settle waits for the one and closes the other.
    /// </summary>
    void Start(HeadlessHost host, int? nextLevel, bool waits = true)
    {
        server.Connect("/accounts", "/cloud", "/items", "/control");
        if (nextLevel is { } number)
        {
            host.StartAt(number);
        }
        else
        {
            host.Start(new QuibBloomGame());
        }

        // The fullest log gives the search for secrets the most to look through.
        Debugger.CurrentLogLevel = LogLevel.Verbose;
        if (waits)
        {
            Settle(host);
        }
    }

    void KeepLog(HeadlessHost host)
    {
        lock (lines)
        {
            lines.AddRange(host.Log.Select(line => line.Text));
        }
    }

    void ExpectNoSecretIn(string[] texts)
    {
        // Proves first that the login was logged at all, since an empty log would pass the search
        // below.
        Assert.Contains(texts, text => text.Contains("Aurik :: Backend :: apiUrl") && text.Contains("/Login"));
        var keys = server.Calls.Select(call => call.Headers.GetValueOrDefault("apiKey")).OfType<string>();
        foreach (var secret in server.Get<AccountService>().All().Select(account => account.Password).Union(keys).Append("test-"))
        {
            // The harmless longer prefix contains one of the texts searched for, so it is taken
            // out before the comparison.
            Assert.DoesNotContain(texts, text => text.Replace("quib-test-", "").Contains(secret));
        }
    }
}

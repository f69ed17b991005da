/*
 * Tests the tests: that a seed replays the same run, that faults planted in the game are reported,
 * and that the bookkeeping behind the monkey accepts what is right and refuses what is not. The
 * first two run whole outings through Outing.Run. The others drive one checker by hand inside
 * Fresh.Run or, for FoundingBook, without a game. SharedAccount sets up a game and a second device
 * on one account, and Dice steers what that device does.
 */
using StandIn;

namespace Tests;

/// <summary>What the monkey finds can be found again, and its checks notice what is wrong.</summary>
public class MonkeyChecksTests
{
    /// <summary>
    /// The two diaries must agree line by line. A draw from an unseeded Random, or real time that
    /// finds its way into a line, would part them.
    /// </summary>
    [Theory]
    [InlineData("newcomer", 5)]
    [InlineData("online", 10)]
    public async Task TheSameSeedGivesTheSameRun(string situation, double minutes)
    {
        // Side by side, so that neither finds the machine as the other does.
        var runs = await Task.WhenAll(Enumerable.Range(0, 2).Select(_ => Task.Factory.StartNew(
            () => Outing.Run(Situation.Named(situation), seed: 1, minutes).Lines, TaskCreationOptions.LongRunning)));
        Assert.Equal(runs[0], runs[1]);
    }

    /// <summary>
    /// Each row plants one fault when the map first stands calm, then looks for a piece of the
    /// verdict in the failure. Rows without a third value play "short-of-coins", while the "online"
    /// ones also run with a server and a second device.
    /// </summary>
    [Theory]
    [InlineData("exception", "Planted.")]
    [InlineData("stray coin", "coins and 2 lives, the log explains")]
    [InlineData("stray life", "coins and 3 lives, the log explains")]
    [InlineData("stray booster", "The wallet got 7 fire, and no screen has said so")]
    [InlineData("false record", "fire, the economy log adds up to")]
    [InlineData("false price", "the log explains", "spender")]
    [InlineData("stray minutes", "has infinite lives for")]
    [InlineData("marker astray", "The marker stands on level 1,")]
    [InlineData("levels out of reach", "be tapped for")]
    [InlineData("dead buttons", "takes taps and does nothing")]
    [InlineData("lock left on", "The screen lock is on")]
    [InlineData("curtain left up", "Dead end: nothing answers a tap")]
    [InlineData("popup that comes back", "Dead end: nothing has led away")]
    [InlineData("popup on the map", "ExitPopup lies on WorldScene")]
    [InlineData("exception", "Planted.", "online")]
    [InlineData("stray coin", "the log explains", "online")]
    [InlineData("lock through many calls", "The screen lock is on", "online")]
    [InlineData("stray post", "a life that nobody has given", "online")]
    public void APlantedFaultIsFoundAndToldWithTheLog(string fault, string verdict, string situation = "short-of-coins")
    {
        // Assert.Throws wants exactly this type, which is the one that Outing.Run wraps a failure
        // in. An outing that ends without noticing the fault fails here.
        var failure = Assert.Throws<InvalidOperationException>(
            () => Outing.Run(Situation.Named(situation), seed: 1, minutes: 3, fault));
        Assert.Contains(verdict, failure.Message);
        // A line that starts with a time such as 01:23.45 and two spaces shows that the diary's
        // tail came along with the verdict.
        Assert.Matches(@"\n\d\d:\d\d\.\d\d  ", failure.Message);
    }

    [Fact]
    public void AVideoThatVanishesWhileTheMachineSleepsTwiceMayPay() => Fresh.Run(host =>
    {
        var network = new PuppetNetwork { Supply = _ => new PuppetNetwork.Ad { Script = "open vanish" } };
        Zintra.Promotion.AdMobMediationHelper.Network = network;
        host.StartAt(12);
        HeartSystem.CurrentCount = 0;
        // The books must match the game as it stands now, with no lives and the coins in the
        // wallet, or the ledger would object to the difference. The next life is due in an hour,
        // far longer than the two naps and the waits take.
        var books = new Books { NextLevel = 12, Coins = Wallet.GetItemCount(ItemId.Coin), NextLife = host.Clock.Now.UtcDateTime.AddHours(1) };
        var diary = new Diary();
        var hand = new Hand(host, diary, new Ledger(books, diary), weather: null, isShunned: _ => false);
        Scene.ShowPopup("HeartPopup");
        hand.Wait(Time.StepsPerSecond);
        hand.Tap(Screen.Tappable("Video")!.WorldBounds.Center);
        for (var nap = 0; nap < 2; nap++)
        {
            hand.Wait(Time.StepsPerSecond);
            hand.Sleep(TimeSpan.FromSeconds(20));
        }

        hand.Wait(5 * Time.StepsPerSecond);
        // Both numbers matter: one life has come, and the diary has put it down to the video
        // exactly once.
        Assert.Equal((1, 1), (HeartSystem.CurrentCount, diary.CountOf("lives: video")));
    });

    [Fact]
    public void ATeamCostsItsPriceOnce()
    {
        var book = new FoundingBook();
        // The coins given are those before the change, so 90 less 35 makes the 55 of the later
        // calls. An unasked price explains nothing, and an asked one explains a single charge.
        Assert.False(book.Explains(-35, coins: 90, founded: null));
        book.Ask(35);
        Assert.True(book.Explains(-35, coins: 90, founded: null));
        Assert.False(book.Explains(-35, coins: 55, founded: null));
        // The same 35 coming back is explained once after the charge, and a second time it is not.
        Assert.True(book.Explains(35, coins: 55, founded: null));
        Assert.False(book.Explains(35, coins: 90, founded: null));

        // The first team was paid for and never read.
        book.Ask(35);
        // From 90 coins two asked charges lead to 55 and then to 20, both while the team read is
        // still "first". The third charge has no Ask before it and is refused.
        Assert.True(book.Explains(-35, coins: 90, "first"));
        book.Ask(35);
        Assert.True(book.Explains(-35, coins: 55, "first"));
        Assert.False(book.Explains(-35, coins: 20, "second"));
        // One team may still be settled without a further charge, which uses up what was paid, so
        // a third is refused.
        Assert.True(book.Settle("second", coins: 20));
        Assert.False(book.Settle("third", coins: 20));
    }

    [Fact]
    public void OnlyWhatTheSecondDeviceHasSavedMustStayUntilTheQuestionShowsIt()
    {
        using var server = Server.Start(new() { IsInMemory = true });
        Fresh.Run(host =>
        {
            SharedAccount account = new(host, server);
            account.SaveHere();
            account.Look();

            // Here the second device wins once more after the question was shown, so overwriting
            // that win is a fault and Look throws. In the second half the question comes after the
            // last win, and the same overwriting passes.
            account.PlayThere();
            account.Look();
            Wallet.Gain(ItemId.Coin, 1);
            account.Ask();
            account.PlayThere();
            account.Other.GiveUp();
            account.SaveHere();
            Assert.Contains("was written over", Assert.ThrowsAny<Exception>(account.Look).Message);

            account.PlayThere();
            Wallet.Gain(ItemId.Coin, 1);
            account.Ask();
            account.Other.GiveUp();
            account.SaveHere();
            account.Look();
        });
    }

    [Fact]
    public void ThePlayerIsAskedWhereBothHaveGoneOnAndOnlyThere()
    {
        using var server = Server.Start(new() { IsInMemory = true });
        Fresh.Run(host =>
        {
            SharedAccount account = new(host, server);
            // Only the account has moved on, so taking its state unasked is right and a question
            // is wrong. The coin gained further down gives this device progress of its own, which
            // turns both answers round.
            account.PlayThere();
            account.TakeUnasked();
            Assert.Contains("only the account has gone on", Assert.ThrowsAny<Exception>(account.Ask).Message);
            Scene.ShowPopup("HeartPopup");
            Assert.Contains("over HeartPopup", Assert.ThrowsAny<Exception>(account.TakeUnasked).Message);
            Scene.CloseAllPopups();

            Wallet.Gain(ItemId.Coin, 1);
            Assert.Contains("The player loses", Assert.ThrowsAny<Exception>(account.TakeUnasked).Message);
            account.Ask();

            // The choice has yet to reach the server when the account goes back to what this device had last saved.
            account.Other.GiveUp();
            Assert.Equal("brings an old save", account.Other.Play(AurikHelper.UserId!, new Dice(2)));
            account.SaveHere();
            account.Look();
        });
    }

    /// <summary>
    /// The three waits pin the limit between 10 and 20 seconds. The button's tap starts the count
    /// afresh, so the second wait passes. The curtain's does not, so the third brings the count to
    /// 20 and must throw.
    /// </summary>
    [Fact]
    public void OnlyAButtonEndsAWait() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var stalls = new StallWatch();
        Pass(10);
        stalls.SeeTap(new TextButton("Claim", ButtonColor.Green, 3));
        Pass(10);
        stalls.SeeTap(new Curtain());
        Assert.Contains("nothing answers a tap", Assert.ThrowsAny<Exception>(() => Pass(10)).Message);

        void Pass(int seconds)
        {
            for (var step = 0; step < seconds * Time.StepsPerSecond; step++)
            {
                host.Step();
                stalls.Check("", 0, hasScrolled: false, lastPlayed: null);
            }
        }
    });

    /// <summary>One that the game has saved in, and to which a second device has signed in.</summary>
    sealed class SharedAccount
    {
        readonly HeadlessHost host;
        readonly CloudService cloud;
        readonly Receipts receipts = new([], computer: 0);

        public SharedAccount(HeadlessHost host, Server server)
        {
            this.host = host;
            host.StartAt(30);
            cloud = server.Get<CloudService>();
            Other = new(server, new(server));
            var account = server.Get<AccountService>().Create();
            // The account must be set before SaveHere, which looks up the records by
            // AurikHelper.UserId, and the save must be there before the second device signs in.
            AurikHelper.Info = new() { userId = account.UserId, password = account.Password };
            SaveHere();
            Assert.Equal("signs in", Other.Play(account.UserId, new Dice(0)));
        }

        public OtherDevice Other { get; }

        /// <summary>
        /// The side of the dice chooses the act: in these tests 0 signs in, 2 brings an old save
        /// and 7 wins. The text that Play returns is checked, so a change in those choices shows up
        /// here.
        /// </summary>
        public void PlayThere() => Assert.Contains("wins", Other.Play(AurikHelper.UserId!, new Dice(7)));

        public void SaveHere()
        {
            // The extra coin makes each save differ from the one before it.
            Wallet.Gain(ItemId.Coin, 1);
            // Writes the records straight into the account, without the game's own request. Single
            // throws if a record's key has no converter or more than one.
            cloud.Edit(AurikHelper.UserId!, objects =>
            {
                foreach (var record in CloudRecords.All())
                {
                    var converter = MirrowenHelper.DataConverters.Single(one => one.Key == record.dataConverterKey);
                    var text = converter.LoadFromClientWithSetAdditionalInfo(record.index).ToJsonStr();

                    // The answer has come, and with it another origin.
                    objects[record.DataKey] = text.Replace(MirrowenHelper.Origin, "answered");
                }
            });
        }

        /// <summary>
        /// One second of game steps with a check after each, so a state that is wrong for only a
        /// moment is caught too. A failed check is thrown out of this method.
        /// </summary>
        public void Look()
        {
            for (var step = 0; step < Time.StepsPerSecond; step++)
            {
                host.Step();
                Other.Check(receipts);
            }
        }

        public void TakeUnasked() => Other.ExpectNoQuestionDue(receipts);

        public void Ask()
        {
            var there = Progress.Of(cloud.ObjectsOf(AurikHelper.UserId!)).Summary.Split(' ');
            var here = Progress.OfThisDevice().Summary.Split(' ');
            SelectDataPopupHandler.Show(
                new() { serverCoin = there[0], serverStar = there[2], deviceCoin = here[0], deviceStar = here[2] });
            // Keep the popup before closing: the check needs the question itself, but also a
            // screen with nothing left open on it.
            var question = Scene.currentPopup!;
            Scene.CloseAllPopups();
            Other.ExpectRealQuestion(question, receipts);
        }
    }

    /// <summary>Falls on the same side, as far as it has so many.</summary>
    sealed class Dice(int side) : Random
    {
        /// <summary>
        /// Dice(7) gives 7 for Next(10) but 2 for Next(3). Only the two bounded forms of Next are
        /// fixed, so code that is to be steered must draw through them.
        /// </summary>
        public override int Next(int maxValue) => Math.Min(side, maxValue - 1);

        /// <summary>
        /// The range must hold at least one number, since Clamp throws when the lower bound lies
        /// above the upper.
        /// </summary>
        public override int Next(int minValue, int maxValue) => Math.Clamp(side, minValue, maxValue - 1);
    }
}

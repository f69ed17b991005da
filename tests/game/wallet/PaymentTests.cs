/*
 * Follows paid coins and minutes through sign-outs, account changes and conflicting saves, and
 * checks that a payment reaches the right save exactly once. The online tests drive an
 * OnlineDevice against a TestServer, where GiveSaveTo sets up further accounts, and pay at a
 * chosen moment. The others build a wallet by hand or from the running game and pass it to the
 * converter or to TwoSaves.Settle. Coins are compared exactly, minutes within two.
 */
using StandIn;

namespace Tests;

/// <summary>Into whose save a payment comes that no save held when the device went over to another account.</summary>
public class PaymentTests
{
    const int Paid = 50;
    const int Bobs = 70;

    /// <param name="isPaidByAnn">She signs out before her save has it. Otherwise it is paid while nobody is signed in.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APaymentWaitsForWhoeverPaid(bool isPaidByAnn)
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server) { Choice = SelectDataPopupHandler.Server };
            device.SignInUnlessSignedIn();
            device.AwaitSaved();
            var anns = OnlineDevice.Coins;
            GiveSaveTo(server, "bob");
            // Cuts off each update of the cloud save, so the payment stays on the device until
            // SignInAs lifts the fault, which it does only after the sign-out.
            server.Faults.Otherwise = path => path == "/cloud/UpdateData" ? Fault.CutBefore : null;
            Pay(isPaidByAnn);
            SignInAs("bob");
            Assert.Equal(isPaidByAnn ? Bobs : Bobs + Paid, OnlineDevice.Coins);
            SignInAs("ann");
            Assert.Equal(isPaidByAnn ? anns + Paid : anns, OnlineDevice.Coins);
            host.TakeErrors();

            void SignInAs(string name)
            {
                device.Await(AurikHelper.SocialLogout());
                // Nobody is signed in between the sign-out and the next sign-in. The check of the
                // name keeps the later return to Ann from paying a second time.
                Pay(!isPaidByAnn && name == "bob");
                server.Faults.Otherwise = null;
                device.Bridge.Id = name;
                device.SignInUnlessSignedIn();
                device.AwaitSaved();
            }
        });
    }

    /// <summary>The save that holds the payment is one that nobody can sign in to any more.</summary>
    /// <param name="isSignedIn">At the payment.</param>
    /// <param name="isDeclined">The player closes the question at the start, and answers it when they sign in again.</param>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void APaymentFollowsTheNameToAnotherAccount(bool isSignedIn, bool isDeclined)
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server) { Choice = SelectDataPopupHandler.Server };
            if (isSignedIn)
            {
                device.SignInUnlessSignedIn();
            }

            Pay(true);
            device.Settle();
            // From here on the name leads to a newly created account with 70 coins, so the payment
            // has to move there: 70 + 50 = 120.
            GiveSaveTo(server, "ann");
            device.Choice = isDeclined ? null : SelectDataPopupHandler.Server;
            device.Restart();
            device.Choice = SelectDataPopupHandler.Server;
            device.SignInUnlessSignedIn();
            device.AwaitSaved();
            Assert.Equal(Bobs + Paid, OnlineDevice.Coins);
        });
    }

    /// <summary>A claim without an answer may have been the other device's, which had not saved what it got.</summary>
    [Fact]
    public void ADeliveryThatTwoDevicesGrantedIsThereOnce()
    {
        // Each call plays a game of its own but gains the same item "a 1", so both wallets hold
        // one and the same delivery. Settling must leave the coins of one wallet, without another
        // 50 on top.
        UserWalletData[] wallets = [Receive(), Receive()];
        var (here, there) = (Side(wallets[0]), Side(wallets[1]));
        var settled = TwoSaves.Settle(new(here, there, [.. PaidSum.In(here.Wallet)], [], DateTime.UnixEpoch));
        Assert.Equal(SavesOutcome.Device, settled.Outcome);
        Assert.Equal(wallets[0].GetItemCount(ItemId.Coin), settled.Device.Wallet.GetItemCount(ItemId.Coin));

        static SaveSide Side(UserWalletData wallet) => new(0, new Dictionary<(int, int), int>(), wallet);

        static UserWalletData Receive()
        {
            // The wallet leaves the run as text, so it does not depend on the static Wallet once
            // the next run starts.
            var json = "";
            Fresh.Run(host =>
            {
                BareGame.StartToFirstScene(host);
                new ItemInfo("a 1", "inventory", ItemId.Coin, "Coins", Paid).Gain();
                json = new UserWalletData(Wallet.GetHoldings()).ToJsonStr();
            });
            return (UserWalletData)new UserWalletDataConverter().LoadFromJsonStr(json);
        }
    }

    /// <summary>An hour was bought here 20 minutes ago.</summary>
    /// <param name="there">What still runs in the account's save.</param>
    [Theory]
    [InlineData(0, false, 40)]
    [InlineData(120, false, 120 + 40)]
    [InlineData(120, true, 120)]
    public void BoughtMinutesRunOnTopOfThoseInTheSaveThatIsKept(int there, bool holdsPayment, int expected) => Fresh.Run(host =>
    {
        host.StartAt(12);
        Payments.Make(() => Payout.Pay(ItemId.InfiniteMinutes, 60));
        HeartSystemTests.Pass(host, 20);
        // Of the hour, 40 minutes are left here. A save with 120 minutes and no trace of the
        // payment gives 160; one that carries the "mark:paid " entries and 60 more minutes given
        // already contains the payment, so 120 remain.
        var end = (int)(host.Clock.Now.ToUnixTimeSeconds() / 60) + there;
        Holding[] save =
        [
            new(ItemId.Coin, 9), new("mark:version", 1), new("mark:InfiniteLivesMinutes", there),
            new("mark:InfiniteLivesEnd", end), new("mark:InfiniteLivesGiven", there + (holdsPayment ? 60 : 0)),
            .. Wallet.GetHoldings().Where(item => holdsPayment && item.id.StartsWith("mark:paid ")),
        ];
        new UserWalletDataConverter().SaveToClient(new UserWalletData(save));
        Assert.Equal(expected, HeartSystem.GetRemainInfiniteTime.TotalMinutes, 2.0);
    });

    /// <summary>The account notes an end that lies a year ahead.</summary>
    [Fact]
    public void MinutesFromAClockThatWasAheadAreNotRunTwice() => Fresh.Run(host =>
    {
        host.StartAt(12);
        TurnClock(365);
        // Paid without Payments.Make, unlike the ten minutes below. The device has run 60 of these
        // 120 when the save comes back, so 60 + 10 = 70 remain; running the save's minutes again
        // would give 130.
        Payout.Pay(ItemId.InfiniteMinutes, 120);
        UserWalletData save = new(Wallet.GetHoldings());
        TurnClock(-365);
        HeartSystemTests.Pass(host, 60);
        Payments.Make(() => Payout.Pay(ItemId.InfiniteMinutes, 10));
        new UserWalletDataConverter().SaveToClient(save);
        Assert.Equal(120 - 60 + 10, HeartSystem.GetRemainInfiniteTime.TotalMinutes, 2.0);

        // The game runs for two seconds on either side of the jump, so it meets both the old and
        // the new time.
        void TurnClock(int days)
        {
            host.Run(2);
            host.Clock.Now = host.Clock.Now.AddDays(days);
            host.Run(2);
        }
    });

    /// <summary>The sums of before and after a sign-out are kept apart.</summary>
    [Fact]
    public void MinutesPaidBeforeAndAfterASignOutRunOnce()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server) { Choice = SelectDataPopupHandler.Server };
            device.SignInUnlessSignedIn();
            device.AwaitSaved();
            // Taken before either payment, so both have to be added when it comes back: 30 + 30 =
            // 60 minutes.
            UserWalletData save = new(Wallet.GetHoldings());
            PayMinutes();
            device.Await(AurikHelper.SocialLogout());
            PayMinutes();
            device.SignInUnlessSignedIn();
            device.AwaitSaved();
            new UserWalletDataConverter().SaveToClient(save);
            Assert.Equal(60, HeartSystem.GetRemainInfiniteTime.TotalMinutes, 2.0);
        });

        static void PayMinutes() => Payments.Make(() => Payout.Pay(ItemId.InfiniteMinutes, 30));
    }

    static void Pay(bool isDue)
    {
        if (isDue)
        {
            Payments.Make(() => Payout.Pay(ItemId.Coin, Paid));
        }
    }

    static void GiveSaveTo(Server server, string name) => server.Get<CloudService>().Edit(
        server.Get<AccountService>().CreateLinked("APPLE", name).UserId,
        objects =>
        {
            // Starts from what the device holds now and replaces the wallet afterwards; in the
            // other order the loop could write the device's wallet over the 70 coins.
            foreach (var (key, data) in MirrowenHelper.SerializeAllClientData())
            {
                objects[key] = data;
            }

            objects[CloudRecords.WalletKey] = new UserWalletData([new(ItemId.Coin, Bobs), new("mark:version", 1)]).ToJsonStr();
        });
}

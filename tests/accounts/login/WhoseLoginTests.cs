/*
 * Checks that the login on the device, the signed-in state it shows and the account that the
 * server has linked to the social name agree, even when a call in between fails or comes late.
 * CreateRicherAccount links the name to an account with 900 coins, which forces the question of
 * which save to keep, and device.Choice answers it. Tests then break, hold or follow a single
 * server call, and compare LinkedTo with AurikHelper.UserId. AwaitArrival makes sure that a held
 * call has reached the server before the test goes on.
 */
using StandIn;

namespace Tests;

/// <summary>Whose login the device holds, what it shows and what the server has linked agree after every failure.</summary>
public sealed class WhoseLoginTests : IDisposable
{
    const string Server = SelectDataPopupHandler.Server;
    const string Device = SelectDataPopupHandler.Device;

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so each case has a server of
    /// its own, which Dispose shuts down. The rows inside one case share it.
    /// </summary>
    readonly Server server = TestServer.Start();

    /// <summary>
    /// Taken from the enum itself, so a new kind of fault is tested without a change here.
    /// </summary>
    public static TheoryData<Fault> Faults => [.. Enum.GetValues<Fault>()];

    public void Dispose() => server.Dispose();

    [Theory]
    [MemberData(nameof(Faults))]
    public void ASignInThatFailsHalfWayLeavesNobodyElsesLogin(Fault fault) => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server);
        (string Path, string Choice)[] rows =
        [
            ("/accounts/Login", Server), ("/cloud/LoadDataIfNotEqual", Server), ("/cloud/UpdateDeviceId", Server),
            ("/accounts/LinkSocialId", Device), ("/cloud/ReplaceDataIfNotEqual", Device),
        ];
        // Each row pairs a call with the choice that leads to it: keeping the server's save
        // updates the device id, keeping the device's links the name and replaces the cloud save.
        foreach (var (path, choice) in rows)
        {
            // The rows share one server, so the path is part of both names to keep a row from
            // meeting the accounts of the one before.
            var (bob, zoe) = ($"bob {path}", $"zoe {path}");
            device.BecomeAnotherDevice();
            var own = AurikHelper.UserId;
            // With 5 coins here and 900 in the other account the saves differ, so the player has
            // to be asked.
            OnlineDevice.Coins = 5;
            var other = CreateRicherAccount(bob);
            device.Choice = choice;
            device.Bridge.Id = bob;
            device.Order(path, fault);
            device.SignInUnlessSignedIn();
            // Without this check a row whose call was never made would pass without testing
            // anything.
            device.ExpectTheFaultWasMet();
            ExpectAgreement();
            device.Restart();
            ExpectAgreement();

            // Nobody has used this name yet. If the failed sign-in had left Bob's login on the
            // device, the name would now be linked to Bob's account.
            device.Bridge.Id = zoe;
            device.SignInUnlessSignedIn();
            Assert.NotEqual(other, LinkedTo(zoe));

            void ExpectAgreement()
            {
                // After a silence only the next login finds out where the name leads.
                device.Await(AurikHelper.Reconnect());
                device.Settle();
                // The path is on both sides so that a failure shows which row it came from. Being
                // shown as signed in has to match the server's link in both directions.
                Assert.Equal((path, LinkedTo(bob) == AurikHelper.UserId), (path, AurikHelper.IsSocialLoggedIn));
                Assert.True(AurikHelper.IsSocialLoggedIn || AurikHelper.UserId == own, $"{path}: the login is another's");
            }
        }
    });

    /// <summary>Another device has given the name to its own account, which this one learns at its next start.</summary>
    [Theory]
    [MemberData(nameof(Faults))]
    public void NothingIsCalledSavedWhereTheNameDoesNotLead(Fault fault) => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server);
        (string Path, string Choice)[] rows =
        [
            ("/accounts/GetSocialId", Device), ("/cloud/LoadDataIfNotEqual", Server), ("/cloud/UpdateDeviceId", Server),
            ("/accounts/LinkSocialId", Device), ("/cloud/ReplaceDataIfNotEqual", Device),
        ];
        foreach (var (path, choice) in rows)
        {
            device.BecomeAnotherDevice();
            device.Bridge.Id = path;
            device.SignInUnlessSignedIn();
            OnlineDevice.Coins = 5;
            device.AwaitSaved();
            // The name now leads to a new account, while the device still holds the login of the
            // old one and believes that it is signed in.
            CreateRicherAccount(path);
            device.Choice = choice;
            device.Order(path, fault);
            device.Restart();
            device.ExpectTheFaultWasMet();
            // Reads as an implication: if everything is called saved, the name must lead to the
            // account in use. A device that does not claim to have saved may be out of step for
            // now.
            Assert.True(!MirrowenHelper.IsEverythingSaved || LinkedTo(path) == AurikHelper.UserId, path);

            // A refusal signs out.
            device.SignInUnlessSignedIn();
            device.AwaitSaved();
            // Whatever the fault was, the choice holds in the end: 900 coins for the server's save
            // or 5 for the device's, in the account that the name opens.
            Assert.Equal(
                (path, choice == Server ? 900 : 5, AurikHelper.UserId), (path, OnlineDevice.Coins, LinkedTo(path)));
        }
    });

    /// <summary>The old device is played on while the new one asks whose progress to keep.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheAccountIsTakenAsItIsByThen(bool isSignedIn) => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server) { Choice = Server };
        if (isSignedIn)
        {
            device.SignInUnlessSignedIn();
        }

        // A signed-in device meets newer progress in its own account at the restart. A device that
        // is not signed in meets Ann's account when it signs in.
        var account = isSignedIn ? AurikHelper.UserId! : CreateRicherAccount("ann");
        SetCoins(900);
        // The hook changes the save from 900 to 950 as the device id is being updated, after the
        // player was shown 900. It removes itself first so that this happens once, and returns
        // null so that the call goes through undisturbed.
        server.Faults.Otherwise = path =>
        {
            if (path == "/cloud/UpdateDeviceId")
            {
                server.Faults.Otherwise = null;
                SetCoins(950);
            }

            return null;
        };
        device.Restart();
        device.SignInUnlessSignedIn();
        device.AwaitSaved();
        // Getting 900 would mean that the save shown in the question was kept, and the 50 coins
        // earned since then would be lost.
        Assert.Equal((account, 950, 950), (AurikHelper.UserId, OnlineDevice.Coins, device.CoinsInCloudOf()));

        void SetCoins(int coins) => server.Get<CloudService>().Edit(
            account, objects => objects["walletdata"] = $$"""[{"id":"quibcoin","count":{{coins}}}]""");
    });

    [Fact]
    public void AWindowThatClosesOverTheChoiceLeavesTheDeviceItsOwn()
    {
        using var folder = new TempFolder();
        var own = "";
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server) { Choice = Server };
            own = AurikHelper.UserId!;
            OnlineDevice.Coins = 5;
            CreateRicherAccount("ann");
            // The server carries out the update and only its answer is held back, so the choice is
            // made but not finished on the device.
            var open = server.Faults.HoldAnswer("/cloud/UpdateDeviceId");
            // This sign-in never ends within the run, so it is not awaited. The run finishes while
            // it is still open, as if the window had been closed.
            AurikHelper.SocialLogin(device.Bridge.Type).Forget();
            AwaitArrival(device, open);
        }, folder.Path);
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            // The next start must find the old login together with the old coins. Ann's login
            // beside the 5 coins, or the reverse, would mix two accounts.
            Assert.Equal((own, false, 5), (AurikHelper.UserId, AurikHelper.IsSocialLoggedIn, OnlineDevice.Coins));
        }, folder.Path);
    }

    [Theory]
    [InlineData("/accounts/GetSocialId", Server, 0)]
    [InlineData("/cloud/LoadDataIfNotEqual", Server, 0)]
    [InlineData("/accounts/LinkSocialId", Device, 1)]
    [InlineData("/cloud/ReplaceDataIfNotEqual", Device, 1)]
    public void WhoSignsOutDuringASlowStartStaysSoAndIsAskedNothingMore(string path, string choice, int asked) => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server) { Choice = choice };
        device.SignInUnlessSignedIn();
        var own = AurikHelper.UserId;
        CreateRicherAccount("ann");
        var slow = server.Faults.Hold(path);
        // The start is not awaited, because it has to be still under way at the held call when the
        // player signs out.
        AurikHelper.Init();
        AwaitArrival(device, slow);
        device.Await(AurikHelper.SocialLogout());
        // A null id makes the bridge cancel a login, so the reconnect below cannot sign the player
        // in again.
        device.Bridge.Id = null;
        slow.Release();
        device.Await(AurikHelper.Reconnect());
        device.Settle();
        // Linking and replacing come after the player's choice, so one question has been asked by
        // then. The two earlier calls come before it, and after signing out it must not be asked
        // at all.
        Assert.Equal((own, false, asked), (AurikHelper.UserId, AurikHelper.IsSocialLoggedIn, device.TimesAsked));
    });

    [Fact]
    public void WhoSignsOutDuringARetriedSyncIsAskedNothing() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server) { Choice = Server };
        device.SignInUnlessSignedIn();
        OnlineDevice.Coins = 5;
        device.AwaitSaved();
        device.PlayElsewhere(coins: 900);
        // The first sync has to fail so that the retry can be held. The player signs out while
        // that retry waits for its answer.
        device.Order("/cloud/LoadDataIfNotEqual", Fault.CutBefore);
        device.Restart();
        var slow = server.Faults.Hold("/cloud/LoadDataIfNotEqual");
        AwaitArrival(device, slow);
        device.Await(AurikHelper.SocialLogout());
        slow.Release();
        // The late answer gets game time and then real time to do harm. Only after both does the
        // absence of a question mean anything.
        host.Run(1);
        device.Settle();
        host.AwaitReal(Frame.Delay(1));
        Assert.Equal((5, 0, false), (OnlineDevice.Coins, device.TimesAsked, Scene.IsPopupOpen(SelectDataPopupHandler.Name)));
        host.TakeErrors();
    });

    [Theory]
    [InlineData("/cloud/LoadDataIfNotEqual", 1)]
    [InlineData("/cloud/ReplaceDataIfNotEqual", 2)]
    public void ALateAnswerOfTheAccountBeforeChangesNothing(string path, int asked) => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server) { Choice = Device };
        device.SignInUnlessSignedIn();
        device.AwaitSaved();
        device.PlayElsewhere(coins: 700);
        device.Order("/cloud/LoadDataIfNotEqual", Fault.CutBefore);
        device.Restart();
        // A held load means that the first account never gets to its question, so only Bob's is
        // asked, which makes 1. A held replace comes after the first question, which makes 2.
        var slow = server.Faults.Hold(path);
        AwaitArrival(device, slow);
        device.Await(AurikHelper.SocialLogout());
        var other = CreateRicherAccount("bob");
        device.Bridge.Id = "bob";
        device.Choice = Server;
        device.SignInUnlessSignedIn();
        // Taken before the old answer is released. If that answer were applied to Bob's account,
        // the stamp would change.
        var stamp = MirrowenHelper.LastUpdatedAt;
        slow.Release();
        device.Await(MirrowenHelper.Sync());
        Assert.Equal(
            (other, 900, asked, stamp),
            (AurikHelper.UserId, OnlineDevice.Coins, device.TimesAsked, MirrowenHelper.LastUpdatedAt));
        host.TakeErrors();
    });

    [Fact]
    public void ItemsThatWaitForTheMapAreThoseOfTheAccountByThen() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server) { Choice = Server };
        var own = AurikHelper.UserId!;
        var items = server.Get<ItemService>();
        items.Give(own, "inventory", ItemId.Fire, "Fire", 2);
        items.Give(CreateRicherAccount("ann"), "inventory", ItemId.Coin, "Coins", 5);
        // The open popup keeps the offer waiting while the account changes.
        FacebookDatasyncPopupHandler.Show();
        // The list has been made up for the first account and is held on its way back, so it is
        // out of date once the player has signed in as Ann.
        var list = server.Faults.HoldAnswer("/items/LoadItems");
        var offer = YorvickHelper.ShowDefaultReceiveItemsPopup();
        AwaitArrival(device, list);
        list.Release();
        device.SignInUnlessSignedIn();
        Scene.ClosePopup(FacebookDatasyncPopupHandler.Name);
        Assert.Equal(DefaultReceiveItemsResult.Success, device.Await(offer));
        // Ann's 900 coins and her gift of 5 make 905. The two fires still wait for the first
        // account, so the old list was not claimed.
        Assert.Equal((905, 1), (OnlineDevice.Coins, items.WaitingFor(own).Length));
    });

    /// <summary>
    /// Waits on a pool thread so that device.Await is free to keep the game running, without which
    /// the call might never be made. SpinUntil has no time limit of its own here.
    /// </summary>
    static void AwaitArrival(OnlineDevice device, HeldCall call) =>
        device.Await(Task.Run(() => SpinWait.SpinUntil(() => call.HasArrived)));

    /// <summary>The name now opens an account with the device's progress and 900 coins.</summary>
    string CreateRicherAccount(string name)
    {
        var account = server.Get<AccountService>().CreateLinked("APPLE", name).UserId;
        server.Get<CloudService>().Edit(account, objects =>
        {
            // Copies the device's progress first and then replaces the wallet, so that the coins
            // are what sets the two saves apart.
            MirrowenHelper.SerializeAllClientData().ToList().ForEach(held => objects.Add(held.Key, held.Value));
            objects["walletdata"] = """[{"id":"quibcoin","count":900}]""";
        });
        return account;
    }

    /// <summary>
    /// Returns the id of the account that the name opens on the server, which may differ from what
    /// the device believes.
    /// </summary>
    string? LinkedTo(string name) => server.Get<AccountService>().LinkedTo("APPLE", name);
}

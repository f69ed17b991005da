/*
 * Starts the game against a test server and checks which account it ends up with, from the first
 * start through lost keys, refusals and silence to a deleted account. Each Fresh.Run is one start
 * of the game, and runs that are given the same folder are starts of the same device. The static
 * LogIn connects only the account service and waits for the login, while tests that need cloud
 * saves or items use OnlineDevice. The number of accounts on the server shows whether a start has
 * wrongly made a new one.
 */
using StandIn;

namespace Tests;

public class StartupLoginTests
{
    [Fact]
    public void TheFirstStartMakesAnAccountAndTheNextLogsInToIt()
    {
        using var server = TestServer.Start();
        using var device = new TempFolder();
        // Both starts share the folder, so the second finds the login that the first one stored.
        for (var start = 0; start < 2; start++)
        {
            Fresh.Run(host => Assert.True(LogIn(host, server)), device.Path);
        }

        var account = Assert.Single(server.Get<AccountService>().All());
        Assert.Equal(["/accounts/CreateId", "/accounts/Login"], server.Calls.Select(call => call.Path));
        // Creating an account sends an empty body. The second start sends the stored id and
        // password, compared here as exact text, so the order of the fields matters too.
        Assert.Equal(
            ["", $$"""{"userId":"{{account.UserId}}","password":"{{account.Password}}"}"""],
            server.Calls.Select(call => call.Text));
        Assert.All(server.Calls, call => Assert.Equal("application/json", call.Headers["Content-Type"]));
    }

    [Fact]
    public void ALockedKeyKeepsTheRecordAndALostOneStartsAnew()
    {
        using var server = TestServer.Start();
        using var device = new TempFolder();
        var key = device.File(LoginKey.FileName);
        // The first start creates the account, its enciphered record and the key file that the
        // rest of the test takes away.
        Fresh.Run(host => LogIn(host, server), device.Path);

        // A folder in its place cannot be read, whoever runs the tests.
        File.Move(key, key + ".away");
        Directory.CreateDirectory(key);
        // A key that exists but cannot be read may be readable later. The login fails for now and
        // must not replace the record with a new account.
        Fresh.Run(host => Assert.False(LogIn(host, server)), device.Path);

        Directory.Delete(key);
        File.Move(key + ".away", key);
        Fresh.Run(host => Assert.True(LogIn(host, server)), device.Path);
        // The start with the locked key made no second account, and the one after it returned to
        // the first.
        Assert.Single(server.Get<AccountService>().All());

        // Without its key the record can no longer be deciphered. A new account is made, and the
        // old record is kept under SetAsideKey instead of being overwritten.
        File.Delete(key);
        Fresh.Run(host => Assert.True(LogIn(host, server) && Preferences.HasKey(LoginRecord.SetAsideKey)), device.Path);
        Assert.Equal(2, server.Get<AccountService>().All().Length);
    }

    [Fact]
    public void ARecordInTheClearIsUsedAndEncipheredAndAForgottenBridgeLoggedOut()
    {
        using var server = TestServer.Start();
        var (userId, password, _, _) = server.Get<AccountService>().Create();
        Fresh.Run(host =>
        {
            Preferences.SetString(LoginRecord.Key, $$"""{"userId":"{{userId}}","password":"{{password}}"}""");
            // The device remembers an Apple login, but no such bridge has been added. The account
            // must still open, only without the social login.
            AurikHelper.LoggedInType = LoginBridge.TYPE.APPLE;
            Assert.True(LogIn(host, server));
            Assert.Equal((userId, false), (AurikHelper.UserId, AurikHelper.IsSocialLoggedIn));
            // Using the clear record also rewrites it, so the password may no longer be readable
            // in Preferences.
            Assert.DoesNotContain(password, Preferences.GetString(LoginRecord.Key));
        });
    }

    [Fact]
    public void AListenerThatThrowsLeavesNobodyWaiting()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var heard = new List<LoginResult>();
            // In a plain multicast call an exception keeps later listeners from being called. This
            // one is added first to show that the second still hears a result and that the wait
            // inside LogIn ends.
            AurikHelper.OnCompleteInit += (_, _) => throw new InvalidOperationException();
            AurikHelper.OnCompleteInit += (result, _) => heard.Add(result);
            Assert.False(LogIn(host, server));
            Assert.Equal([LoginResult.QorvLoginFail], heard);
            Assert.Single(host.TakeErrors());
        });
    }

    [Fact]
    public void NeitherARefusalNorSilenceCostsTheAccount()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            device.SignInUnlessSignedIn();

            // A login has no session that could be over.
            server.Faults.Next("/accounts/Login", Reply.Unauthorized);
            device.Restart();
            Assert.Equal((LoginState.Disconnected, 0), (AurikHelper.CurrentState, device.TimesDisplaced));
            // The refusal left the stored login in place, so the same account opens as soon as the
            // server accepts it.
            Assert.True(device.Await(AurikHelper.Reconnect()));

            // Not learning where the social name leads is no proof that it leads elsewhere, so the
            // device stays signed in.
            server.Faults.Next("/accounts/GetSocialId", Fault.CutBefore);
            device.Restart();
            Assert.True(AurikHelper.IsSocialLoggedIn);

            // Both the server and the network probe fail, so the whole start happens offline and
            // the coins set below exist only on the device.
            server.Faults.Always = Fault.CutBefore;
            DeviceInfo.NetworkProbe = () => false;
            device.Restart();
            OnlineDevice.Coins = 77;
            host.Run(100);
            Assert.Equal(LoginState.Disconnected, AurikHelper.CurrentState);
            // Both obstacles are removed, and the device has to reconnect and upload the 77 coins
            // by itself.
            server.Faults.Clear();
            DeviceInfo.NetworkProbe = () => true;
            device.AwaitSaved();
            Assert.Equal(77, device.CoinsInCloudOf());
        });
    }

    [Fact]
    public void AnAccountThatTheDeviceIsInStepWithIsTakenAndAfterADeletionNoSessionEnds()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            device.SignInUnlessSignedIn();
            var first = AurikHelper.UserId;
            device.BecomeAnotherDevice();
            // The server reports equal saves, so there is nothing to choose between, and the
            // sign-in must still switch to the first account.
            server.Faults.Next(
                "/cloud/LoadDataIfNotEqual", Reply.Json(new { result = "success", isEqual = true, serverData = new { } }));
            device.SignInUnlessSignedIn();
            Assert.Equal((first, true), (AurikHelper.UserId, AurikHelper.IsSocialLoggedIn));

            // The list request is under way when the account is deleted, so its answer arrives for
            // a session that no longer exists. That must not be reported as another device taking
            // over.
            var slow = server.Faults.Hold("/items/LoadItems");
            var items = YorvickHelper.ShowDefaultReceiveItemsPopup();
            Assert.True(device.Await(AurikHelper.DeleteUser()).isOk);
            slow.Release();
            device.Await(items);
            device.Settle();
            Assert.Equal(0, device.TimesDisplaced);
        });
    }

    /// <summary>
    /// Connects the account service before Init, which starts the login, and returns whether the
    /// login succeeded.
    /// </summary>
    static bool LogIn(HeadlessHost host, Server server)
    {
        server.Connect("/accounts");
        AurikHelper.Init();
        return host.AwaitReal(AurikHelper.WaitReady());
    }
}

/*
 * Runs the cloud sync of a simulated device against a test server that spoils one chosen request,
 * in each way that Fault names. A test gives device and cloud different coin counts, orders the
 * fault, then starts or signs in so that the request is sent. ExpectTheFaultWasMet comes after
 * that, since a fault that was never met would prove nothing. A further start without a fault must
 * then bring both sides in step, which ExpectInStep checks. Rows share one device and one server,
 * so each begins with what the last one left.
 */
using StandIn;

namespace Tests;

/// <summary>Every call fails once in every way; the player plays on, and the next start must put it right.</summary>
public sealed class CloudFaultTests : IDisposable
{
    const string Server = SelectDataPopupHandler.Server;
    const string Device = SelectDataPopupHandler.Device;

    readonly StandIn.Server server = TestServer.Start();

    /// <summary>
    /// Taken from the enum itself, so a new kind of fault joins the theories without a change here.
    /// </summary>
    public static TheoryData<Fault> Faults => [.. Enum.GetValues<Fault>()];

    public void Dispose() => server.Dispose();

    [Theory]
    [MemberData(nameof(Faults))]
    public void AtTheStartNothingButTheChoiceDecides(Fault fault) => Fresh.Run(host =>
    {
        var device = InTheSecondEpisode(host);
        (string Path, string Choice)[] rows =
        [
            ("/accounts/Login", Server), ("/accounts/GetSocialId", Server), ("/cloud/LoadDataIfNotEqual", Server),
            ("/cloud/UpdateDeviceId", Server), ("/cloud/ReplaceDataIfNotEqual", Device), ("/cloud/UpdateData", Device),
        ];
        device.SignInUnlessSignedIn();
        foreach (var (path, choice) in rows)
        {
            // With 5 coins here and 900 in the cloud, the final count tells which side won.
            OnlineDevice.Coins = 5;
            device.PlayElsewhere(coins: 900);
            device.Choice = choice;
            device.Order(path, fault);
            device.Restart();
            device.Upload(CloudRecords.Game, CloudRecords.Wallet);
            device.ExpectTheFaultWasMet();
            // Under the Server choice the cloud must still hold 900, although the device tried to
            // upload its 5 after the spoiled start. Under Device, overwriting is what was chosen.
            Assert.True(choice == Device || device.CoinsInCloudOf() == 900, $"Overwritten after {path}");

            device.Restart();
            device.SignInUnlessSignedIn();
            ExpectInStep(device, choice == Server ? 900 : 5, path);
        }
    });

    [Theory]
    [MemberData(nameof(Faults))]
    public void OnASecondDeviceNothingButTheChoiceDecides(Fault fault) => Fresh.Run(host =>
    {
        var device = InTheSecondEpisode(host);
        (string Path, string Choice)[] rows =
        [
            ("/accounts/GetSocialId", Server), ("/accounts/Login", Server), ("/cloud/LoadDataIfNotEqual", Server),
            ("/cloud/UpdateDeviceId", Server), ("/accounts/LinkSocialId", Device), ("/cloud/ReplaceDataIfNotEqual", Device),
        ];
        foreach (var (path, choice) in rows)
        {
            // A social id of its own for each row, so that no row signs in to an account that an
            // earlier one left.
            device.Bridge.Id = path;
            device.BecomeAnotherDevice();
            OnlineDevice.Coins = 900;
            device.SignInUnlessSignedIn();
            // Kept now, because the current user may be another one after the change of device.
            var first = AurikHelper.UserId;

            device.BecomeAnotherDevice();
            OnlineDevice.Coins = 5;
            device.Choice = choice;
            device.Order(path, fault);
            device.SignInUnlessSignedIn();
            device.Upload(CloudRecords.Game, CloudRecords.Wallet);
            device.ExpectTheFaultWasMet();
            // Whatever was chosen, the first account keeps its 900 coins: the second device may
            // move elsewhere but not overwrite it.
            Assert.Equal((path, 900, true), (path, device.CoinsInCloudOf(first), device.Await(AurikHelper.Reconnect())));

            device.Restart();
            device.SignInUnlessSignedIn();
            Assert.Equal(choice == Server, AurikHelper.UserId == first);
            ExpectInStep(device, choice == Server ? 900 : 5, path);
        }
    });

    [Theory]
    [MemberData(nameof(Faults))]
    public void ANewPlayersProgressReachesTheCloudInTheEnd(Fault fault) => Fresh.Run(host =>
    {
        var device = InTheSecondEpisode(host);
        string[] paths =
        [
            "/accounts/CreateId", "/accounts/GetSocialId", "/accounts/LinkSocialId", "/cloud/LoadDataIfNotEqual",
            "/cloud/ReplaceDataIfNotEqual", "/cloud/UpdateData",
        ];
        OnlineDevice.Coins = 5;
        foreach (var path in paths)
        {
            device.Bridge.Id = path;
            // Ordered before the change of device, so that a request sent as early as the making
            // of the new id can meet the fault too.
            device.Order(path, fault);
            device.BecomeAnotherDevice();
            device.SignInUnlessSignedIn();
            device.Upload(CloudRecords.Wallet);
            device.ExpectTheFaultWasMet();

            device.Restart();
            device.SignInUnlessSignedIn();
            ExpectInStep(device, 5, path);
            Assert.Equal(0, device.TimesAsked);
        }
    });

    [Fact]
    public void NoItemIsLostOrDoubled() => Fresh.Run(host =>
    {
        var device = InTheSecondEpisode(host);
        device.SignInUnlessSignedIn();
        foreach (var path in (string[])["/cloud/LoadDataIfNotEqual", "/items/LoadItems", "/items/ReceiveMultipleItems"])
        {
            foreach (var fault in Enum.GetValues<Fault>())
            {
                // Reckoned before the gift. From 100 coins 107 are due; a lost gift would leave
                // 100 and a doubled one 114.
                var due = OnlineDevice.Coins + 7;
                server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Coin, "Coins", 7);
                device.Order(path, fault);
                device.Restart();
                device.ExpectTheFaultWasMet();
                device.Restart();
                device.Restart();
                ExpectInStep(device, due, $"{path} {fault}");
            }
        }
    });

    static void ExpectInStep(OnlineDevice device, int coins, string row)
    {
        // The row's name stands on both sides, so that it appears in the message when the coins
        // differ.
        Assert.Equal((row, coins, coins), (row, OnlineDevice.Coins, device.CoinsInCloudOf()));
        Assert.Equal((row, true, true), (row, device.Cloud.ContainsKey("packageleveldata@1"), MirrowenHelper.IsEverythingSaved));
    }

    OnlineDevice InTheSecondEpisode(HeadlessHost host)
    {
        // Indexes count from zero, so this is progress in the second package. It gives rise to the
        // record packageleveldata@1 that ExpectInStep looks for.
        LevelTool.SetClearedUntil(DataContainer<Data.Root>.Data.packages[1].levels[2]);
        return new OnlineDevice(host, server);
    }
}

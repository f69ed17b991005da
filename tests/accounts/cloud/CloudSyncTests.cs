/*
 * Checks what the game sends to the cloud, when it sends it, and which save wins when device and
 * cloud differ. Most tests sign a simulated device in, change one side or both, restart or upload,
 * and compare the coins or records of the two. PlayElsewhere puts a rival save with 900 coins in
 * the cloud, and Choice is the player's answer when asked which to keep; without one the question
 * stays open. Tests that outlive the game run Fresh.Run several times on one folder, which carries
 * the device's storage over, while the server lives as long as the test.
 */
using System.Security.Cryptography;
using System.Text;
using StandIn;

namespace Tests;

public sealed class CloudSyncTests : IDisposable
{
    readonly Server server = TestServer.Start();

    static Data.Root Root => DataContainer<Data.Root>.Data;

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Names keep their brackets and the @, while values are escaped as UTF-8 in lower-case hex: é
    /// becomes %c3%a9 and a space becomes a plus. The characters -_.*()~ stay as they are. The null
    /// device id adds no field.
    /// </summary>
    [Fact]
    public void AFormEscapesItsValuesButNotItsNames() => Assert.Equal(
        "maps[packageleveldata@3]=%7b%22a%22%3a%5b1%2c2%5d%7d+%c3%a9%0a%7f-_.*()~&maps[b]="
        + "%40%26%3b%3c%3e%3d%3f%27%2f%5c%21%23%25%2b%24%7c%5e%60",
        new UpdateDataParam(null, new()
        {
            ["packageleveldata@3"] = "{\"a\":[1,2]} é\n\u007f-_.*()~",
            ["b"] = "@&;<>=?'/\\!#%+$|^`",
        }).ToUriString());

    [Fact]
    public void TheRequestsAreAsTheServersExpectThem() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server);
        device.SignInUnlessSignedIn();
        device.PlayElsewhere(coins: 900);
        device.Choice = SelectDataPopupHandler.Server;
        device.Await(MirrowenHelper.Sync());
        device.Upload(CloudRecords.Episode(DataObjectBase.SingleIndex));
        server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Fire, "Fire", 1);
        var item = server.Get<ItemService>().WaitingFor(AurikHelper.UserId!)[0]._id;
        device.Await(YorvickHelper.ShowDefaultReceiveItemsPopup());
        device.Settle();
        Assert.True(device.Await(AurikHelper.DisconnectSocialLogin()));
        // Read before the account is deleted, for the check of the headers at the end.
        var key = AurikHelper.SessionKey!;
        Assert.True(device.Await(AurikHelper.DeleteUser()).isOk);

        var id = MirrowenHelper.DeviceId;
        Assert.Matches("^[0-9a-f-]{36}_DEVICEID$", id);
        // Calls whose lastUpdatedAt begins with a 2 carry a real time, which no fixed text can
        // match, so they are left out. Distinct keeps the first of equal calls, so the list shows
        // the order of first appearance and not how often a call was made.
        Assert.Equal(
            [
                "/accounts/CreateId ",
                "/items/LoadItems ",
                """/accounts/GetSocialId {"socialType":"APPLE","socialId":"ann"}""",
                """/accounts/LinkSocialId {"socialType":"APPLE","socialId":"ann","previousId":""}""",
                $$"""/cloud/LoadDataIfNotEqual {"deviceId":"{{id}}","lastUpdatedAt":"NONE","keyCounts":3}""",
                "/cloud/ReplaceDataIfNotEqual deviceId lastUpdatedAt clientData[gamedata] clientData[packageleveldata] "
                + "clientData[walletdata] clientData[packageleveldata@0]",
                $$"""/cloud/UpdateDeviceId {"deviceId":"{{id}}"}""",
                "/cloud/UpdateData deviceId maps[packageleveldata] maps[packageleveldata@0]",
                "/cloud/UpdateData deviceId maps[gamedata]",
                $$"""/items/ReceiveMultipleItems {"itemIds":["{{item}}"]}""",
                "/cloud/UpdateData deviceId maps[gamedata] maps[walletdata]",
                """/accounts/UnlinkSocialId {"socialType":"APPLE","socialId":"ann"}""",
                "/accounts/DeleteId ",
            ],
            server.Calls.Where(call => !call.Text.Contains("\"lastUpdatedAt\":\"2")).Select(Describe).Distinct());
        // The first call, CreateId, is skipped: it is made before there is a key to send.
        Assert.All(server.Calls.Skip(1), call => Assert.Contains(new("apiKey", key), call.Headers.ToList()));
    });

    [Fact]
    public void WithoutAChoiceUploadsStayHeldEvenAcrossARestart()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            device.SignInUnlessSignedIn();
            device.PlayElsewhere(coins: 900);
            device.Restart();
            device.Upload(CloudRecords.Wallet);
            // Asked once and not answered, so the upload of the wallet is held back and the 900
            // stay.
            Assert.Equal((1, 900), (device.TimesAsked, device.CoinsInCloudOf()));
        }, folder.Path);

        // The device has claimed the account, and this time does not even hear that it differs.
        server.Faults.Next("/cloud/LoadDataIfNotEqual", Fault.CutBefore);
        // The same folder, so only what the device has stored can still hold the upload back. The
        // question does not come this time, as the answer that would lead to it is lost.
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            device.Upload(CloudRecords.Wallet);
            Assert.Equal((0, 900), (device.TimesAsked, device.CoinsInCloudOf()));
        }, folder.Path);
    }

    [Fact]
    public void ProgressMadeOfflineIsSentAfterTheNextSync()
    {
        using var folder = new TempFolder();
        Fresh.Run(host => new OnlineDevice(host, server).SignInUnlessSignedIn(), folder.Path);
        // Lasts for the whole second run, so nothing done there reaches the server until Clear.
        server.Faults.Always = Fault.CutBefore;
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            LevelTool.SetClearedUntil(Root.packages[2].levels[1]);
            device.Upload(CloudRecords.Episode(2));
        }, folder.Path);
        server.Faults.Clear();
        // Only a start, without any upload asked for. The record looked for is that of episode 1,
        // though the offline upload named episode 2: the sync has to find by itself what the cloud
        // lacks.
        Fresh.Run(host => Assert.Contains("packageleveldata@1", new OnlineDevice(host, server).Cloud.Keys), folder.Path);
    }

    [Fact]
    public void UploadsLeaveOneAtATimeAndARefusalIsReported() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server);
        device.SignInUnlessSignedIn();
        var slow = server.Faults.Hold("/cloud/UpdateData");
        // Counted before the loop, so that any upload beyond the held one shows.
        var before = server.Calls.Count;
        foreach (var coins in (int[])[1, 2, 3])
        {
            OnlineDevice.Coins = coins;
            MirrowenHelper.UploadClientData(CloudRecords.Wallet);
            // True at once from the second round on. The short delay after it is what gives a
            // second request the time to leave, if one wrongly would.
            host.UntilReal(() => slow.HasArrived);
            host.AwaitReal(Frame.Delay(0.05));
        }

        Assert.Equal(before + 1, server.Calls.Count);
        slow.Release();
        device.Settle();
        // The uploads that waited must end with the newest value, so 3 and not 1 or 2.
        Assert.Equal(3, device.CoinsInCloudOf());

        List<UploadFailReason> reasons = [];
        MirrowenHelper.OnFailUploadData += reasons.Add;
        // Play elsewhere takes the session over, so the next upload is refused as SessionExpired
        // and the 900 stay.
        device.PlayElsewhere(coins: 900);
        device.Upload(CloudRecords.Wallet);
        Assert.Equal((1, 900), (device.TimesDisplaced, device.CoinsInCloudOf()));

        device.Choice = SelectDataPopupHandler.Device;
        device.Restart();
        // Ordered after the restart, or an upload made during the start could use up the refusal
        // meant for the one below.
        server.Faults.Next("/cloud/UpdateData", Reply.Json(StandIn.Outcome.Failure("Error occured in update server data ")));
        device.Upload(CloudRecords.Wallet);
        Assert.False(MirrowenHelper.IsEverythingSaved);
        Assert.Equal([UploadFailReason.SessionExpired, UploadFailReason.ServerUpdateFail], reasons);
    });

    [Fact]
    public void AStalePlainEpisodeLosesAndHalfASetCanRecover() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server);
        device.SignInUnlessSignedIn();
        LevelTool.SetClearedUntil(Root.packages[0].levels[5]);
        device.Upload(CloudRecords.Episode(0));
        var cloud = device.Cloud;
        // No converter has this key, and its index is no number. Reading has to pass over it
        // without failing.
        cloud["kind-of-a-later-version@gold"] = "{}";
        // Longest keys first, so the plain packageleveldata comes after packageleveldata@0. If the
        // last one written won, the plain record would replace the newer progress.
        MirrowenHelper.SaveToClient(
            MirrowenHelper.DeserializeWithDataObjects(cloud.OrderByDescending(entry => entry.Key.Length).ToDictionary()));
        // SetClearedUntil stops short of the level it is given, so levels[5] means that levels 0
        // to 4 are cleared.
        Assert.Equal(5, Root.ClearLevelCount());

        // Leaves a set without its gamedata. The next start and upload must fill the gap rather
        // than refuse the rest.
        server.Get<CloudService>().Edit(AurikHelper.UserId!, objects => objects.Remove("gamedata"));
        device.Restart();
        device.Upload(CloudRecords.Game);
        Assert.Contains("gamedata", device.Cloud.Keys);
    });

    /// <summary>In the question which save to keep for good, two minutes must not look like nine hours.</summary>
    [Theory]
    [InlineData("2027-03-11 23:58:00", "2027-03-12 12:58:00")]
    [InlineData("", "2027-03-11 18:58:00")]
    public void TheLastSyncIsToldInThePlayersOwnTime(string utc, string told) => Fresh.Run(_ =>
    {
        // Records of earlier versions name no time but that of their device, here one in New York.
        Time.Clock = new FarEastClock();
        var record = $$"""{"lastSyncTime":"2027-03-11 18:58:00","lastSyncUtc":"{{utc}}"}""";
        // The first row turns 23:58 UTC on the 11th into 12:58 on the 12th, as this clock is 13
        // hours ahead. In the second row the device's own 18:58 is told as it was written.
        Assert.Equal(told, ((UserGameData)new UserGameDataConverter().LoadFromJsonStr(record)).GetLastSyncText());
    });

    [Fact]
    public void AsManyStarsInFewerLevelsAreNotTheSameProgress() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server);
        var levels = Root.packages[0].levels;
        levels[0].record = new() { isClear = true, starCount = 2 };
        levels[1].record = new() { isClear = true, starCount = 1 };
        device.SignInUnlessSignedIn();

        // Still three stars in all: 2 + 1 before, 3 + 0 now. A comparison of the sums alone would
        // take the two saves for the same.
        levels[0].record.starCount = 3;
        levels[1].record = new();
        device.BecomeAnotherDevice();
        device.SignInUnlessSignedIn();
        // The question came once, and without an answer the sign-in is not completed.
        Assert.Equal((1, false), (device.TimesAsked, AurikHelper.IsSocialLoggedIn));
    });

    [Fact]
    public void AFaultWhileWritingLeavesTheServersDataToBeTakenLater() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server) { Choice = SelectDataPopupHandler.Server };
        var faulty = new FaultyConverter();
        device.SignInUnlessSignedIn();
        // Added after the first sign-in, so that the first sync goes through and only the one that
        // takes the 900 fails.
        MirrowenHelper.AddDataConverter(faulty);
        device.PlayElsewhere(coins: 900);
        device.Restart();
        device.Upload(CloudRecords.Wallet);
        // Taking the errors also empties the list. The upload before it must not have replaced the
        // server's 900 with the device's own coins, or the later start would have nothing to
        // fetch.
        Assert.Single(host.TakeErrors());

        faulty.IsBroken = false;
        device.Restart();
        Assert.Equal(900, OnlineDevice.Coins);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhateverIsSavedIsSentEvenAfterARestart(bool areMarksDamaged)
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            device.SignInUnlessSignedIn();
            Payout.Pay(ItemId.Coin, 7);
            device.Settle();
            Assert.Equal(OnlineDevice.Coins, device.CoinsInCloudOf());
            // Index -1 marks a record that exists once, while the records of episodes carry the
            // episode's index.
            Assert.Contains("\"Key\":\"gamedata\",\"ConverterKey\":\"gamedata\",\"Index\":-1", device.Cloud["gamedata"]);
            Assert.Contains("\"ConverterKey\":\"packageleveldata\",\"Index\":0", device.Cloud["packageleveldata@0"]);

            // The game ends before it can be sent.
            Payout.Pay(ItemId.Coin, 7);
            if (areMarksDamaged)
            {
                // The index x is no number, so the list of unsent records cannot be read.
                Preferences.SetString("MIRROWEN_UNSENT", "packageleveldata@x");
            }
        }, folder.Path);
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server);
            // With its marks whole, the device knows that the difference is its own unsent work
            // and sends it unasked. With damaged marks it cannot tell, and has to ask.
            Assert.Equal(areMarksDamaged, device.TimesAsked == 1);
            device.Choice = SelectDataPopupHandler.Device;
            device.Restart();
            // 100 coins at the start and two payments of 7 make 114; the second payment must
            // neither vanish nor count twice.
            Assert.Equal((114, 114), (OnlineDevice.Coins, device.CoinsInCloudOf()));
        }, folder.Path);
    }

    [Fact]
    public void ImpossibleNumbersFromTheCloudAreClampedAndMended() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server) { Choice = SelectDataPopupHandler.Server };
        device.SignInUnlessSignedIn();
        device.PlayElsewhere(coins: 900);
        // Two such counts already add up to more than an int can hold, so each has to be clamped
        // before the sum is taken.
        server.Get<CloudService>().Edit(AurikHelper.UserId!, objects =>
            objects["packageleveldata@0"] = objects["packageleveldata@0"].Replace("\"starCount\":0", "\"starCount\":2000000000"));
        device.Restart();
        // Three stars is the most a level can have, and each level of the first package ends with
        // exactly that.
        Assert.Equal((3 * Root.packages[0].levels.Length, 900), (Root.StarCount(), OnlineDevice.Coins));
        device.AwaitSaved();
        Assert.DoesNotContain("2000000000", device.Cloud["packageleveldata@0"]);
    });

    [Fact]
    public void AFailedFirstSyncIsMadeUpForOnTheMap() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server);
        device.Order("/cloud/LoadDataIfNotEqual", Fault.CutBefore);
        device.SignInUnlessSignedIn();
        Assert.Empty(device.Cloud);
        // No restart in between: the sync that failed has to be repeated while the game runs.
        device.AwaitSaved();
        Assert.Equal(["gamedata", "packageleveldata", "packageleveldata@0", "walletdata"], device.Cloud.Keys.Order());
    });

    [Fact]
    public void ALockThatEndsDuringTheQuestionDoesNotComeBack() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server) { Choice = SelectDataPopupHandler.Server };
        device.SignInUnlessSignedIn();
        device.PlayElsewhere(coins: 900);

        // As flying coins do when a slow login ends under them.
        ScreenLock.Lock();
        // Not awaited yet, because the sync cannot end before its question is answered, and the
        // lock has to go while that is open. A sync that put back the lock it found at the start
        // would leave the screen locked for good.
        var sync = MirrowenHelper.SyncWithInitLoginResult(LoginResult.Success, device.Bridge.Type);
        host.UntilReal(() => Scene.IsPopupOpen(SelectDataPopupHandler.Name));
        ScreenLock.Unlock();
        Assert.Equal((SyncResult.Success, false), (device.Await(sync), ScreenLock.IsLock));
    });

    /// <summary>It had no answer, and the game was brought up to date before the next start.</summary>
    [Fact]
    public void TheLastUploadOfAnEarlierVersionIsNoOtherSave() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server);
        device.SignInUnlessSignedIn();
        device.AwaitSaved();
        // Lost before the server sees it, so the cloud keeps 100 coins while the device has 107.
        server.Faults.Next("/cloud/UpdateData", Fault.CutBefore);
        OnlineDevice.Coins += 7;
        device.Settle();
        device.ExpectTheFaultWasMet();
        device.PlayElsewhere(coins: 900);
        // Taken after the play elsewhere, so the checksum fits what the cloud holds now. The order
        // of user, gamedata and walletdata matters, as the hash is made over the joined text.
        string[] sent = [AurikHelper.UserId!, device.Cloud["gamedata"], device.Cloud["walletdata"]];
        var checksum = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', sent))));
        // The checksum, then the names of the records it covers. As it matches the cloud, the
        // device takes that save for its own unanswered upload: it asks nothing and sends its 107
        // over the 900.
        Preferences.SetString("MIRROWEN_UNANSWERED", $"{checksum} gamedata walletdata");
        device.Restart();
        device.AwaitSaved();
        Assert.Equal((0, 107), (device.TimesAsked, device.CoinsInCloudOf()));
    });

    /// <summary>
    /// Turns a call into a line that can be compared. Of a gzipped form only the field names are
    /// kept, because the values differ from run to run; JSON is kept whole. Splitting at &amp; and
    /// = is sound, as both are escaped inside values.
    /// </summary>
    static string Describe(Call call)
    {
        var isForm = call.Headers.GetValueOrDefault("Content-Encoding") == "gzip";
        Assert.Equal(isForm ? "application/x-www-form-urlencoded" : "application/json", call.Headers["Content-Type"]);
        var names = call.Text.Split('&').Select(field => field.Split('=')[0]);
        return $"{call.Path} {(isForm ? string.Join(' ', names) : call.Text)}";
    }

    /// <summary>
    /// Breaks the taking of the server's data at the step that clears the old data, until IsBroken
    /// is set to false. Its other members do nothing that could disturb the sync.
    /// </summary>
    sealed class FaultyConverter : DataConverterBase
    {
        public bool IsBroken { get; set; } = true;

        public override string Key => "faulty";

        public override bool IsReadyToSync => true;

        public override DataObjectBase LoadFromClient(int index) => new UserWalletData([]);

        public override DataObjectBase LoadFromJsonStr(string jsonStr) => new UserWalletData([]);

        public override void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, DataObjectBase> serverDataObjects)
        {
            if (IsBroken)
            {
                throw new IOException();
            }
        }

        public override void SaveToClient(DataObjectBase data)
        {
        }
    }
}

/*
 * Breaks the connection at chosen moments and checks that neither computer's winnings or payments
 * vanish unasked. server.Faults cuts calls before or after the server has carried them out,
 * PlayElsewhere and a second folder stand for the other computer, and a further Fresh.Run on the
 * same folder is the next start of the same one. Coins begin at 100 in most of these tests, so the
 * final sum tells which save was kept and what was added to it. The later tests drive an
 * OnlineDevice instead, which also counts how often the player was asked.
 */
using StandIn;

namespace Tests;

// What was won or paid on either computer is there afterwards, or was put to the player.
public sealed partial class TwoDevicesTests
{
    /// <summary>The player goes on from level to level, and never comes to the bare map.</summary>
    [Theory]
    [InlineData("/accounts/Login")]
    [InlineData("/accounts/GetSocialId")]
    [InlineData("/cloud/LoadDataIfNotEqual")]
    public void ALongSessionIsSavedThoughItsStartHadNoLine(string path)
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            SignIn(host, choice: null);
        }, folder.Path);
        Fresh.Run(host =>
        {
            // Only the call under test fails, and it does so every time until the fault is lifted.
            server.Faults.Otherwise = asked => asked == path ? Fault.CutBefore : null;
            Start(host, nextLevel: null, waits: false);
            host.UntilReal(() => Hurry(host) && Scene.currentScene != null && !LoadingScene.IsShown);
            // The list counts from zero, so index 3 is level 4, the next one to play.
            host.EnterLevel(LevelTool.AllLevels[3]);
            // The line comes back only inside the level, so whatever failed at the start has to be
            // made up for without a visit to the map.
            server.Faults.Otherwise = null;
            Payout.Pay(ItemId.Coin, 7);
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
            // The player is still in the level, so the save did not depend on leaving it.
            Assert.NotNull(PlaySceneHandler.Current);
            host.TakeErrors();
        }, folder.Path);
    }

    /// <summary>"Next" leads over the map into another level. Until the two saves have met, nothing of all that is saved online.</summary>
    /// <param name="isReplay">The marker does not walk then.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoGoesOnFromLevelToLevelIsAskedOnTheWay(bool isReplay)
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            SignIn(host, choice: null);
            // The account goes on after this device's sign-in, so its next start meets a save it
            // does not know.
            PlayElsewhere(WonElsewhere);
        }, folder.Path);
        Fresh.Run(host =>
        {
            server.Faults.Otherwise = asked => asked == "/accounts/Login" ? Fault.CutBefore : null;
            Start(host, nextLevel: null, waits: false);
            host.UntilReal(() => Hurry(host) && Scene.currentScene != null && !LoadingScene.IsShown);
            // Index 1 is level 2, which lies before the next level 4 and is thus a replay.
            host.EnterLevel(LevelTool.AllLevels[isReplay ? 1 : 3].Rebuild("r r", moves: 9));
            server.Faults.Otherwise = null;
            // Before the level is played, the game must know that the saves differ and still owe
            // both the question and the upload.
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsQuestionOwed && MirrowenHelper.IsSyncOwed, seconds: 30);
            host.PlayLevel();
            Tap(host, "Next");
            // Ends on whichever comes first. If "Play" can be tapped before the question, the
            // player has got past it, and the next line fails at once instead of after a long
            // wait.
            host.UntilReal(() => Hurry(host) && (Screen.Tappable("KeepServer") ?? Screen.Tappable("Play")) != null);
            Assert.NotNull(Screen.Tappable("KeepServer"));
            host.TakeErrors();
        }, folder.Path);
    }

    /// <summary>The question stands here while the player is at the other computer.</summary>
    [Theory]
    [InlineData("KeepDevice")]
    [InlineData("KeepServer")]
    public void WhatWasWonElsewhereDuringTheQuestionIsShownBeforeItGoes(string choice)
    {
        using var folder = new TempFolder();
        PlayOnBoth(folder);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: null, waits: false);
            host.UntilReal(() => Hurry(host) && Screen.Tappable(choice) != null);
            // The question on screen was made for 107 coins; the account now holds 100 + 7 + 900 =
            // 1007.
            PlayElsewhere(900);
            Tap(host, choice);
            Tap(host, "Confirm");
            // Being saved ends the wait too, so that a first answer carried out without showing
            // the new sum fails in the next line.
            host.UntilReal(() => Hurry(host) && (Screen.Shows("1,007") || MirrowenHelper.IsEverythingSaved));
            Assert.True(Screen.Shows("1,007"));
            // The first answer was for a save that has changed since, so the choice has to be made
            // again.
            Tap(host, choice);
            Tap(host, "Confirm");
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
            Assert.Equal(choice == "KeepServer" ? 1007 : 100, Coins);
        }, folder.Path);
    }

    /// <summary>It comes to both sides, so the answer still holds.</summary>
    [Theory]
    [InlineData("KeepDevice", 0)]
    [InlineData("KeepServer", WonElsewhere)]
    public void AGiftInTheSecondOfTheAnswerMakesNoOtherQuestion(string choice, int won)
    {
        using var folder = new TempFolder();
        PlayOnBoth(folder);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: null, waits: false);
            Tap(host, choice);
            Tap(host, "Confirm");
            // Paid right after the confirmation, before the host has moved on. The 50 coins belong
            // to either save: 150 with the device's, 157 with the server's.
            Payments.Make(() => Payout.Pay(ItemId.Coin, 50));
            // A question that returns ends the wait as well, and is then reported as the failure.
            host.UntilReal(() => Hurry(host) && (MirrowenHelper.IsEverythingSaved || Screen.Tappable(choice) != null));
            Assert.Null(Screen.Tappable(choice));
            Assert.Equal(150 + won, Coins);
        }, folder.Path);
    }

    /// <summary>The player has kept the server's save, which then could not be had, and has played on.</summary>
    [Fact]
    public void AChoiceThatHadNoLineIsAskedForAnewAfterPlay()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 30);
            SignIn(host, choice: null);
            // A second, linked account gets a copy of this player's records with an empty wallet.
            // Keeping the server's save would therefore leave 0 coins, which the wait further down
            // can recognise.
            var account = server.Get<AccountService>().CreateLinked("FACEBOOK", "Ann").UserId;
            var held = server.Get<CloudService>().ObjectsOf(AurikHelper.UserId!);
            held["walletdata"] = "[]";
            server.Get<CloudService>().Edit(
                account, objects => held.ToList().ForEach(record => objects.Add(record.Key, record.Value)));
        }, folder.Path);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: null, waits: false);
            Tap(host, "KeepServer");
            // The line dies between the choice and its confirmation, so the chosen save cannot be
            // fetched.
            server.Faults.Otherwise = _ => Fault.CutBefore;
            Tap(host, "Confirm");
            host.UntilReal(() => Hurry(host) && AurikHelper.CurrentState == LoginState.Disconnected);
            // The play after the failed choice: 100 + 900 = 1000 coins that the old answer did not
            // take into account.
            Payout.Pay(ItemId.Coin, 900);
            server.Faults.Otherwise = null;
            // Coins at 0 would mean that the old choice was carried out after all, without asking
            // again.
            host.UntilReal(() => Hurry(host) && (CloseOffers() || Coins == 0));
            Assert.True(Screen.Shows("1,000"));
            Tap(host, "KeepDevice");
            Tap(host, "Confirm");
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
            Assert.Equal(1000, Coins);
            host.TakeErrors();
        }, folder.Path);

        // They keep the player from the bare map.
        static bool CloseOffers()
        {
            var isAsked = Scene.IsPopupOpen(SelectDataPopupHandler.Name);
            // Any other popup is closed once the scene has settled. The question itself is left
            // open, since the test has to answer it.
            if (!isAsked && Scene.IsSettled && Scene.currentPopup is { } popup)
            {
                Scene.ClosePopup(popup, null);
            }

            return isAsked && Scene.IsSettled;
        }
    }

    /// <summary>This computer never hears that the account has its last upload, and takes what it finds there for that.</summary>
    [Fact]
    public void APurchaseThatAnotherComputerBringsAlongIsNotTakenForAnOlderSave()
    {
        using TempFolder first = new(), second = new();
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 30);
            SignIn(host, choice: null);
            // The server takes this upload, but the answer is lost, so the first computer goes on
            // without knowing that the account has it.
            server.Faults.Next("/cloud/UpdateData", Fault.CutAfter);
            MirrowenHelper.UploadClientData(CloudRecords.Game);
            // The fault must have been used up and the sending be over before the window closes,
            // or the upload might not have reached the server.
            host.UntilReal(() => !server.Faults.IsPending && MirrowenHelper.Sending.IsCompleted);
            host.TakeErrors();
        }, first.Path);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: 4);
            // Bought before signing in, so the purchase is at first only in the second computer's
            // save. Keeping the server's save must still bring it along: 100 + 150.
            Buy(host, "bundle1");
            SignIn(host, "KeepServer");
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
            Assert.Equal(100 + 150, Coins);
        }, second.Path);
        Fresh.Run(host =>
        {
            Start(host, nextLevel: null, waits: false);
            Settle(host);
            host.UntilReal(() => Hurry(host) && MirrowenHelper.IsEverythingSaved);
            // The first computer takes over the purchase once: 250 coins and one ItemId.Fire.
            Assert.Equal((100 + 150, 1), (Coins, Wallet.GetItemCount(ItemId.Fire)));
        }, first.Path);
    }

    /// <summary>The paying computer never comes back.</summary>
    /// <param name="there">The coins of its save, 50 of which were paid for.</param>
    [Theory]
    [InlineData(950)]
    [InlineData(5)]
    public void WhatWasPaidElsewhereComesAlongWithTheDevicesSave(int there) => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server) { Choice = SelectDataPopupHandler.Device };
        device.SignInUnlessSignedIn();
        OnlineDevice.Coins = 5;
        device.AwaitSaved();
        // The extra holding records that 50 of the coins over there were paid for. With 5 coins in
        // all, fewer are left than were paid, and still the full 50 come along.
        device.PlayElsewhere(there, new Holding("mark:paid B quibcoin", 50));
        // The first restart asks and adds the 50 to the device's 5. The second must neither ask
        // nor add again, so 55 stands both here and in the cloud.
        foreach (var _ in (int[])[1, 2])
        {
            device.Restart();
            device.AwaitSaved();
            Assert.Equal((1, 5 + 50, 5 + 50), (device.TimesAsked, OnlineDevice.Coins, device.CoinsInCloudOf()));
        }
    });

    [Fact]
    public void NobodyHasToChooseBetweenTheDeviceAndItsOwnOlderSave() => Fresh.Run(host =>
    {
        var device = new OnlineDevice(host, server);
        device.SignInUnlessSignedIn();
        device.AwaitSaved();
        // The first upload arrives without the device hearing of it, and the next two are cut
        // before they arrive. The account is left with a save that this device made itself but
        // cannot tell was received.
        foreach (var fault in (Fault[])[Fault.CutAfter, Fault.CutBefore, Fault.CutBefore])
        {
            server.Faults.Next("/cloud/UpdateData", fault);
            OnlineDevice.Coins += 7;
            device.Settle();
            device.ExpectTheFaultWasMet();
        }

        device.Restart();
        device.AwaitSaved();
        // Three times 7 were won, so 121 coins reach the cloud, and no question was asked on the
        // way.
        Assert.Equal((0, 100 + 21), (device.TimesAsked, device.CoinsInCloudOf()));
    });

    // The window closes here before the server hears of what was won.
    void PlayOnBoth(TempFolder folder) => Fresh.Run(host =>
    {
        Start(host, nextLevel: 12);
        SignIn(host, choice: null);
        // Changed on the server after the sign-in, and by the next line here as well. Neither save
        // contains the other, so the next start has to ask.
        PlayElsewhere(WonElsewhere);
        Payout.Pay(ItemId.Fire, 1);
    }, folder.Path);
}

/*
 * Exercises the settings popup: its switches, the ad consent, account deletion, logout and the
 * copied id. The tests set the culture, the network probe or the login bridge first, then enter
 * the map and open the settings. SpyPopup takes the place of the result popup and records what it
 * is given, while ScriptedBridge lets a test decide when the login service answers. The closing
 * checks look for released locks and for a popup that agrees with the account's state.
 */
using System.Globalization;
using static Tests.OverlayStage;

namespace Tests;

public class SettingPopupTests
{
    [Fact]
    public void SwitchesActAtOnceAndOutliveARestart()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Enter(host);
            host.Click("Settings");
            host.Click("Music");
            List<string> played = [];
            // Subscribed after the Music click, so the list holds only what the two Effects clicks
            // cause: silence when switching off and one click sound when switching on.
            Audio.Played += clip => played.Add(clip.Name);
            host.Click("Effects");
            Assert.Empty(played);
            host.Click("Effects");
            Assert.Equal(["common_button"], played);

            // Something has to be pending first, or the empty list after the Notice click would
            // prove nothing.
            Alarm.Register("reminder", "Quib Bloom", "Come back!", intervalHours: 1);
            Assert.NotEmpty(DesktopNotifications.Instance.Pending);
            host.Click("Notice");
            Assert.Empty(DesktopNotifications.Instance.Pending);
        }, folder.Path);

        Fresh.Run(host =>
        {
            Enter(host);
            host.Click("Menu");
            host.Step();
            var icons = World.Root.GetAll<SettingSwitch>().Select(setting => setting.Icon.Image);
            // Effects were switched twice and are on again, the other two once and are off. They
            // were changed in the settings but are read in the menu, so both have to use the same
            // saved values.
            Assert.Equal(["icon_bgm_off", "icon_sfx_on", "icon_noti_off"], icons);
        }, folder.Path);
    }

    [Theory]
    [InlineData("de-DE", true)]
    [InlineData("en-US", false)]
    public void TheAdConsentCanBeChangedWhereItWasAskedFor(string culture, bool isOffered) => Fresh.Run(host =>
    {
        // The culture has to be in place before the game starts, since the question for consent
        // comes up there.
        CultureInfo.CurrentCulture = new(culture);
        host.StartAt(3);
        // Clears away what opened at the start, so that the popup closed at the end is the only
        // one left.
        Scene.CloseAllPopups();
        Open(host, SettingPopupHandler.Name);
        // This test sets no user id, so there is nothing to copy and the button must be missing.
        Assert.Null(Screen.Tappable("CopyId"));
        Assert.Equal(isOffered, Screen.Tappable("Ad consent") != null);
        if (isOffered)
        {
            host.Click("Ad consent");
            host.Click("AdsAgree");
            host.Click("Save");
            Assert.True(Platform.IsTargetingAdsAgreed);
        }

        ClosePopup(host);
        Assert.Null(Scene.currentPopup);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ADeletionThatComesToNothingGivesTheBackKeyBack(bool isOnline) => Fresh.Run(host =>
    {
        HiddenButtons.Show();
        DeviceInfo.NetworkProbe = () => isOnline;
        var results = SpyPopup.StandIn("FacebookResultPopup");
        Enter(host);
        host.Click("Settings");
        host.Click("DeleteAccount");
        // Offline the attempt ends in a result popup that is given false; online a further popup
        // appears, which the player closes. Either way leads back to the settings.
        if (!isOnline)
        {
            host.AnswerPopup("FacebookResultPopup", null);
        }
        else
        {
            host.Run(0.5);
            host.Click("Close");
        }

        host.UntilPopup(SettingPopupHandler.Name);
        // Closes the settings only if the aborted deletion has given up its hold on the back key.
        host.Escape();
        host.Run(0.5);
        Assert.Equal(isOnline ? [] : [false], results);
        Assert.Equal((null, false), (Scene.currentPopup, Preferences.HasKey("ACCOUNT_DELETED")));
    });

    [Theory]
    [InlineData(true, "Connect")]
    [InlineData(false, "Disconnect")]
    public void ALogoutReportsAndUnlocksWhetherOrNotTheNetworkAnswers(bool answers, string button) => Fresh.Run(host =>
    {
        HiddenButtons.Show();
        DeviceInfo.NetworkProbe = () => true;
        // While Ready is false the bridge withholds its answer, so the logout hangs and the screen
        // has to stay locked until the case decides.
        var bridge = new ScriptedBridge { Ready = false };
        AurikHelper.AddLoginBridge(bridge);
        AurikHelper.LoggedInType = bridge.Type;
        var results = SpyPopup.StandIn("FacebookResultPopup");
        Enter(host);
        host.Click("Settings");
        host.Click("Disconnect");
        host.AnswerPopup("WaitPopup", true);
        host.Run(0.5);
        Assert.True(ScreenLock.IsLock);
        bridge.Ready = answers;

        host.AnswerPopup("FacebookResultPopup", null);
        host.UntilPopup(SettingPopupHandler.Name);
        // With an answer the logout succeeds and offers "Connect"; without one it must give up by
        // itself, report false and keep "Disconnect".
        Assert.Equal([answers], results);
        Assert.NotNull(Screen.Tappable(button));
    });

    [Fact]
    public void TheOpenSettingsFollowTheAccount() => Fresh.Run(host =>
    {
        HiddenButtons.Show();
        DeviceInfo.NetworkProbe = () => true;
        var bridge = new ScriptedBridge { Ready = false };
        AurikHelper.AddLoginBridge(bridge);
        AurikHelper.LoggedInType = bridge.Type;
        SpyPopup.StandIn("FacebookResultPopup");
        CloudStartup.Subscribe();
        Enter(host);
        host.Click("Settings");
        host.Click("Disconnect");
        host.AnswerPopup("WaitPopup", true);
        host.AnswerPopup("FacebookResultPopup", null);
        host.UntilPopup(SettingPopupHandler.Name);

        // The answer to the logout comes only after its failure was reported, and so does that of the first login.
        AurikHelper.Info = new() { userId = "u-42" };
        bridge.Ready = true;
        // The popup has stayed open since the failure, so the button and the id must change in
        // place when the late answer arrives.
        host.Until(() => Screen.Tappable("Connect") != null);
        Assert.True(Screen.Shows("ID : u-42"));
        var frame = World.Find<SettingPopupHandler>()!.Object.GetAll<Panel>().Single().Frame.WorldBounds;
        // The frame's bottom edge has to lie beyond that of the delete button, also with the id
        // now on display.
        Assert.True(frame.Bottom < Screen.Tappable("DeleteAccount")!.WorldBounds.Bottom);
    });

    [Fact]
    public void TheIdIsCopiedEachTimeButItsToastIsNotRestarted() => Fresh.Run(host =>
    {
        AurikHelper.Info = new() { userId = "u-42" };
        Enter(host);
        host.Click("Settings");
        host.Click("CopyId");
        host.Run(1.5);
        // Emptied so that the "u-42" at the end can come only from the second click.
        Application.Clipboard = "";
        host.Click("CopyId");
        Assert.True(Screen.Shows("ID : u-42") && Screen.Shows("ID copied"));
        host.Run(1.2);
        // The toast was still visible 1.5 s after the first click. Restarted by the second, it
        // would be only 1.2 s old here and still showing, so its absence proves that it kept its
        // first schedule.
        Assert.Equal(("u-42", false), (Application.Clipboard, MessageBoxAnim.isShowing));
    });
}

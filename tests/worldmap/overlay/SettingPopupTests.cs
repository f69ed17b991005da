/*
 * Covers the settings popup and the switches it shares with the menu: that they act at once and
 * are kept, that ad consent can be changed where it applies, and that an account action without a
 * network leaves the screen usable. The restart is played by two runs on one folder.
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
            // Listening starts after the Music tap, so the list holds just what the Effects switch
            // causes.
            Audio.Played += clip => played.Add(clip.Name);
            host.Click("Effects");
            Assert.Empty(played);
            // Switching effects off is silent, while switching them on sounds at once, so the new
            // setting must apply before the button's own click is played.
            host.Click("Effects");
            Assert.Equal(["common_button"], played);

            // Something has to be pending first, or the empty list after the Notice tap would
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
            var icons = World.Root.GetAll<SettingSwitch>().Select(setting => setting.Icon.Image);
            // Music and Notice were tapped once and are off; Effects was tapped twice and is on
            // again.
            Assert.Equal(["icon_bgm_off", "icon_sfx_on", "icon_noti_off"], icons);
        }, folder.Path);
    }

    [Theory]
    [InlineData("de-DE", true)]
    [InlineData("en-US", false)]
    public void TheAdConsentCanBeChangedWhereItWasAskedFor(string culture, bool isOffered) => Fresh.Run(host =>
    {
        // Set before the start, since the region decides whether consent is asked for at all.
        CultureInfo.CurrentCulture = new(culture);
        host.StartAt(3);
        Scene.CloseAllPopups();
        Open(host, SettingPopupHandler.Name);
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

    [Fact]
    public void WithoutANetworkNoAccountFlowKeepsTheScreen() => Fresh.Run(host =>
    {
        // Offline from the outset, so deleting the account ends in a message box.
        DeviceInfo.NetworkProbe = () => false;
        Enter(host);
        host.Click("Settings");
        host.Click("DeleteAccount");
        Assert.True(MessageBoxAnim.isShowing);
        host.Escape();
        host.Run(0.5);

        // Neither a popup nor the screen lock may remain, otherwise the player could not go on.
        Assert.Equal((null, false), (Scene.currentPopup, ScreenLock.IsLock));
    });
}

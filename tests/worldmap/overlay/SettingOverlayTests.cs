/*
 * Exercises the overlay that lies over the map: its buttons and badges, the menu that fans out,
 * and the coin and post counters. Most tests bring it up with Enter; the first starts the real map
 * instead. Enter, Overlay, Pass, SetCoins, TextsOf and ClosePopup are used unqualified through the
 * static import of OverlayStage. The overlay can be closed and shown again within a test, which is
 * how leaving and coming back to the map is played.
 */
using static Tests.OverlayStage;

namespace Tests;

public class SettingOverlayTests
{
    [Fact]
    public void EveryButtonOnTheRealMapOpensItsPopupAndLeadsBack() => Fresh.Run(host =>
    {
        host.StartAt(34);
        // Marked as seen so that these offers do not come up by themselves and spoil the check for
        // exactly one open popup.
        BeginnerBundle.Instance.HadSeenPopup = MetaReward.Instance.HadSeenPopup = true;
        (string Button, string Popup)[] roads =
        [
            ("Coins", "StorePopup"), ("Lives", "HeartPopup"), ("HeartPost", "HeartPostPopup"), ("Settings", "SettingPopup"),
            ("BeginnerBadge", "BundlePopup"), ("MetaRewardBadge", "MetaRewardPopup"), ("WeekendBadge", "WeekendBundlePopup"),
        ];
        foreach (var (button, popup) in roads)
        {
            if (button == "WeekendBadge")
            {
                // Set before the clock moves into the days when the weekend offer runs. The row
                // comes last because the time change stays in force.
                WeekendBundle.Instance.HadSeenPopup = true;
                Pass(host, TimeSpan.FromDays(3));
            }

            Scene.CloseAllPopups();
            // Brings the badges up to date with the flags and the clock before the tap looks for
            // one.
            Overlay.ArrangeBadges();
            host.Click(button);
            host.Run(1.1);
            Assert.Equal([popup], Scene.OpenPopups);
            ClosePopup(host);
            Assert.Empty(Scene.OpenPopups);
        }
    });

    [Theory]
    [InlineData(null, "FacebookBadge")]
    [InlineData("Menu", "Connect")]
    [InlineData("Settings", "Connect Support DeleteAccount")]
    public void AButtonShowsOnlyOnceItsServiceIsThere(string? opener, string names) => Fresh.Run(host =>
    {
        var buttons = names.Split(' ').ToList();
        Enter(host);
        Assert.Empty(Offered());
        HiddenButtons.Show();
        Assert.Equal(buttons, Offered());

        List<string> Offered()
        {
            Scene.CloseAllPopups();
            // Closing and showing the overlay again makes it decide anew which buttons to offer; a
            // menu left open by the last call goes too.
            Scene.CloseOverlay(SettingOverlayHandler.Name);
            Scene.ShowOverlay(SettingOverlayHandler.Name);
            if (opener != null)
            {
                host.Click(opener);
            }

            host.Run(0.5);
            // FindAll keeps the order of the names, so the result can be compared with the whole
            // list.
            return buttons.FindAll(button => Screen.Tappable(button) != null);
        }
    });

    [Theory]
    [InlineData(true, "FacebookDatasyncPopup")]
    [InlineData(false, "FacebookResultPopup")]
    public void ConnectWorksAgainAfterItsPopup(bool isOnline, string popup) => Fresh.Run(host =>
    {
        HiddenButtons.Show();
        DeviceInfo.NetworkProbe = () => isOnline;
        var opened = SpyPopup.StandIn(popup);
        Enter(host);
        host.Click("Menu");
        for (var presses = 1; presses <= 2; presses++)
        {
            host.Click("Connect");
            // A second press while the first is still being handled; it must not open another
            // popup, so the count stays equal to the number of rounds.
            Overlay.OnClickFacebookLogIn();
            host.AnswerPopup(popup, null);
            Assert.Equal(presses, opened.Count);
        }
    });

    [Theory]
    [InlineData(30, 0, true)]
    [InlineData(31, 0, false)]
    [InlineData(30, 1, false)]
    public void APoorPlayerWhoLeavesTheStoreIsOfferedVideos(int coins, int videosToday, bool isOffered) => Fresh.Run(host =>
    {
        LevelTool.SetClearedUntil(LevelTool.AllLevels[33]);
        Enter(host);
        SetCoins(coins);
        MetaReward.Instance.ProgressToday = videosToday;

        Assert.Equal(isOffered, VisitStore(host));
        // The offer comes back after 15 minutes: a visit at 14 gets nothing, and one more minute
        // makes it due again. The rows with 31 coins or a video already watched stay without it
        // throughout.
        Pass(host, TimeSpan.FromMinutes(14));
        Assert.False(VisitStore(host));
        Pass(host, TimeSpan.FromMinutes(1));
        Assert.Equal(isOffered, VisitStore(host));
    });

    [Fact]
    public void TheMenuFansOutAlikeAfterTheMapWasLeftWithItOpen() => Fresh.Run(host =>
    {
        Enter(host);
        // The first round leaves the menu open when the overlay closes; the second has to start
        // folded and fan out to the same places.
        for (var visit = 0; visit < 2; visit++)
        {
            Assert.Null(Screen.Tappable("Music"));
            host.Click("Menu");
            host.Run(0.3);
            var origin = Screen.Tappable("Menu")!.WorldPosition.X;
            string[] items = ["Music", "Effects", "Notice"];
            // Measured from the Menu button, so the window's size does not matter. The query is
            // lazy and has to be compared before the overlay is closed below.
            var places = items.Select(item => Math.Round(Screen.Tappable(item)!.WorldPosition.X - origin, 2));
            Assert.Equal([1.7, 3.4, 5.1], places);
            Scene.CloseOverlay(SettingOverlayHandler.Name);
            Scene.ShowOverlay(SettingOverlayHandler.Name);
        }
    });

    [Fact]
    public void ATapBesideTheMenuFoldsItInWithoutLiftingTheMapsCurtain() => Fresh.Run(host =>
    {
        Enter(host);
        host.Click("Menu");
        host.Run(0.3);
        host.Click(Vector2.Zero);
        // Touch is switched off while the menu is still folding in. The end of that movement must
        // not switch it back on.
        Overlay.EnableTouch = false;
        host.Run(0.3);

        Assert.False(Overlay.isOpened);
        Assert.Null(Screen.Tappable("Settings"));
        Overlay.EnableTouch = true;
        Assert.NotNull(Screen.Tappable("Settings"));
    });

    [Fact]
    public void CoinsAndPostAreFollowed() => Fresh.Run(host =>
    {
        Enter(host);
        SetCoins(12345);
        HeartPostOffice.Add(7);
        var post = Screen.Tappable("HeartPost")!;
        // Formatted with the current culture, as the separator differs: 12,345 in en-US, 12.345 in
        // de-DE.
        Assert.Equal([$"{12345:N0}"], TextsOf(World.Find<CoinInfo>()!));
        Assert.Equal(["7"], TextsOf(post));

        HeartPostOffice.PostCount = 0;
        // An empty post shows no number at all rather than a 0.
        Assert.Empty(TextsOf(post));
    });

    /// <summary>
    /// Opens and leaves the store and tells whether the offer of videos followed. The answer is
    /// read before the popups are closed, so the next visit starts from a clean screen.
    /// </summary>
    static bool VisitStore(HeadlessHost host)
    {
        host.Click("Coins");
        ClosePopup(host);
        var isOffered = Scene.IsPopupOpen("MetaRewardPopup");
        Scene.CloseAllPopups();
        return isOffered;
    }
}

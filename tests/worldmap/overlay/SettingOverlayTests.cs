using static Tests.OverlayStage;

namespace Tests;

public class SettingOverlayTests
{
    [Fact]
    public void EveryButtonOnTheRealMapOpensItsPopupAndLeadsBack() => Fresh.Run(host =>
    {
        host.StartAt(34);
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
                WeekendBundle.Instance.HadSeenPopup = true;
                Pass(host, TimeSpan.FromDays(3));
            }

            Scene.CloseAllPopups();
            Overlay.ArrangeBadges();
            host.Click(button);
            host.Run(1.1);
            Assert.Equal([popup], Scene.OpenPopups);
            ClosePopup(host);
            Assert.Empty(Scene.OpenPopups);
        }
    });

    [Theory]
    [InlineData("Teams", "TessarBadge")]
    [InlineData("Leaderboards", "LeaderboardBadge")]
    [InlineData("Saving online", "FacebookBadge")]
    [InlineData("Saving online", "Menu", "Connect")]
    [InlineData("Saving online", "Settings", "Connect")]
    [InlineData("Support", "Settings", "Support")]
    [InlineData("Deleting the account", "Settings", "DeleteAccount")]
    [InlineData("Game services", "Settings", "Game services", "Sign in")]
    public void WhatIsNotThereSaysSoEachTimeAndBlocksNothing(string feature, params string[] buttons) => Fresh.Run(host =>
    {
        Enter(host);
        Array.ForEach(buttons[..^1], button => host.Click(button));
        for (var press = 0; press < 2; press++)
        {
            host.Click(buttons[^1]);
            Assert.True(Screen.Shows($"{feature}</color>\nNot available"));
            host.Until(() => !MessageBoxAnim.isShowing, seconds: 3);
        }

        var popups = Scene.OpenPopups.Count();
        host.Escape();
        host.Run(0.5);
        Assert.Equal(Math.Max(popups - 1, 0), Scene.OpenPopups.Count());
        Assert.Equal((1, 1, false), (Overlay.Object.Zoom, Scene.currentScene!.Zoom, ScreenLock.IsLock));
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
        Pass(host, TimeSpan.FromMinutes(14));
        Assert.False(VisitStore(host));
        Pass(host, TimeSpan.FromMinutes(1));
        Assert.Equal(isOffered, VisitStore(host));
    });

    [Fact]
    public void TheMenuFansOutAlikeAfterTheMapWasLeftWithItOpen() => Fresh.Run(host =>
    {
        Enter(host);
        for (var visit = 0; visit < 2; visit++)
        {
            Assert.Null(Screen.Tappable("Music"));
            host.Click("Menu");
            host.Run(0.3);
            var origin = Screen.Tappable("Menu")!.WorldPosition.X;
            string[] items = ["Music", "Effects", "Notice", "Connect"];
            var places = items.Select(item => Math.Round(Screen.Tappable(item)!.WorldPosition.X - origin, 2));
            Assert.Equal([1.7, 3.4, 5.1, 6.8], places);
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
        Assert.Equal([$"{12345:N0}"], TextsOf(World.Find<CoinInfo>()!));
        Assert.Equal(["7"], TextsOf(post));

        HeartPostOffice.PostCount = 0;
        Assert.Empty(TextsOf(post));
    });

    static bool VisitStore(HeadlessHost host)
    {
        host.Click("Coins");
        ClosePopup(host);
        var isOffered = Scene.IsPopupOpen("MetaRewardPopup");
        Scene.CloseAllPopups();
        return isOffered;
    }
}

/*
 * Covers the promotion of other games: the scrolling line-up, the place under a won level, the
 * daily list with its images, and the parsing of addresses. A local server supplies the list, the
 * images and the click postbacks, so the tests wait in real time for Manager.Loading and for the
 * calls that reach the server. Tests of stored files pass one TempFolder to several fresh runs,
 * which is how a later start finds what an earlier one kept.
 */
using StandIn;

namespace Tests;

public class CrossPromotionTests
{
    const string ListPath = "/ads/api/v1/data";

    static CrossPromotionManagerV2 Manager => CrossPromotionManagerV2.Instance!;

    [Fact]
    public void AnIconCountsWhenWhollySeenAndATapButNoDragOpensItsPage()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        var service = server.Get<AdService>();
        // Indexes 0 to 7 give game 0, and 8 to 11 give games 1, 2, 0 and 1. Of these twelve
        // entries the line-up takes ten.
        var games = Enumerable.Range(0, 12).Select(i => MadeUpGames.All[Math.Max(0, i - 7) % 3]);
        service.List = new { banner = games.Select(game => service.EntryOf(game)) };
        Fresh.Run(host =>
        {
            server.Connect("/ads", "/ads/postback");
            host.StartAt(5);
            host.AwaitReal(Manager.Loading);
            List<string> opened = [];
            DesktopShell.Starting += (_, arguments) => opened.Add(arguments[^1]);
            Assert.Equal((10, 0), (Manager.LineupCount, Manager.MainCount));

            Manager.Show("Map", CP_Mode.LINEUP);
            host.Run(1);
            var icons = Manager.Object.Find("Content")!.Children.OfType<CP_BtnLineup>().ToList();
            // Only icons wholly in view count as seen; the rest of the row waits until it is
            // scrolled in.
            Assert.Equal(4, icons.Count(icon => icon.CurCP.IsImpressed));
            Assert.False(AdManager.Instance.BannerInst!.IsVisible);

            // The drag starts and ends on icons, so a press or release there must not be taken for
            // a tap. It also brings icon 5 into view, which then counts.
            host.Drag(icons[3].WorldPosition, icons[0].WorldPosition);
            host.Run(3);
            Assert.Empty(opened);
            Assert.True(icons[5].CurCP.IsImpressed);

            // The drag has moved the row, so the target is chosen by its present bounds. The
            // second click on it must open no second page.
            var seen = icons.Last(icon => CP_FrameLineup.IsFullyVisibleFrom(icon.WorldBounds));
            host.Click(seen.WorldPosition);
            host.Click(seen.WorldPosition);
            host.Run(1);
            Assert.EndsWith("?id=" + seen.CurCP.App_id, Assert.Single(opened));
            host.UntilReal(() => server.Get<PostbackService>().CountOf("click", seen.CurCP.App_id) == 1);

            Manager.Hide();
            Assert.True(AdManager.Instance.BannerInst.IsVisible);
            // After hiding, the third icon is leftmost, so the next showing does not begin with
            // the same game.
            Assert.Equal(icons[2], icons.MinBy(icon => icon.X));
            Manager.Show("Map", CP_Mode.LINEUP);
            // Stopping the adverts also closes an open line-up and keeps a later Show from opening
            // it.
            AdManager.Instance.Stop();
            host.Step(2);
            Assert.Equal(CP_State.HIDE, Manager.state);
            Manager.Show("Map", CP_Mode.LINEUP);
            Assert.Equal(CP_State.HIDE, Manager.state);
        }, folder.Path);
    }

    [Fact]
    public void UnderAWonLevelLieEitherTheOtherGamesOrTheInvitation()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect();
            host.StartAt(12);
            host.AwaitReal(Manager.Loading);
            host.UntilReal(() => SocialLogin.IsInviting && Scene.IsSettled && Scene.currentPopup == null);
            foreach (var number in (int[])[9, 10])
            {
                ClearPopupHandler.Show(new(LevelTool.AllLevels[number], new ScoreInfo { star = 1 }, false));
                host.Run(4);
                // Comparing for equality demands exactly one of the two: the invitation is there
                // when the mode is MAIN and absent otherwise.
                Assert.Equal(Manager.mode == CP_Mode.MAIN, Screen.Shows("Keep your\nprogress safe"));
                host.AnswerPopup("ClearPopup", null);
                host.Until(() => Scene.IsSettled);
            }
        });
    }

    [Fact]
    public void TheListIsFetchedOnceADayAndNoErrorPageIsKept()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        var service = server.Get<AdService>();
        // The image address leads nowhere on the server. The list itself is kept, but the error
        // reply must not be stored as an image.
        service.List = new { video = new[] { new { asset_url = server.Origin + "/ads/gone.png", store_url = "com.a" } } };
        Start(day: 0, isReady: false, listCalls: 1);
        Assert.Equal(["cpinfo.json"], Directory.GetFiles(folder.File("CrossPromotion")).Select(Path.GetFileName));

        service.List = null;
        // On the same day the stored list is used, so the change made to the service goes
        // unnoticed and the number of list calls stays at 1.
        Start(day: 0, isReady: false, listCalls: 1);
        // One garbled image leaves the manager unready. The next start on that day fetches only
        // what is missing, so the other image is requested once in all.
        server.Faults.Next("/ads/assets/teatower.png", Fault.Garbage);
        Start(day: 1, isReady: false, listCalls: 2);
        Start(day: 1, isReady: true, listCalls: 2);
        Assert.Single(server.CallsTo("/ads/assets/puddlehop.png"));

        void Start(int day, bool isReady, int listCalls)
        {
            var seen = Load(server, folder.Path, day);
            Assert.Equal((isReady, listCalls), (seen, server.CallsTo(ListPath).Count()));
        }
    }

    /// <summary>
    /// The query is dropped from the name. The list's own file name is refused in whatever case or
    /// with a trailing dot, since some file systems would treat it as the same file. %2F and %5C
    /// decode to separators, which could lead out of the folder.
    /// </summary>
    [Theory]
    [InlineData("https://h/a/icon_1.png?v=2", "icon_1.png")]
    [InlineData("https://h/CPinfo.json", null)]
    [InlineData("https://h/cpinfo.json.", null)]
    [InlineData("https://h/..%2Fpreferences.db", null)]
    [InlineData("https://h/a%5C..%5Cb", null)]
    [InlineData("https://h/folder/", null)]
    [InlineData("file:///etc/passwd", null)]
    public void OnlyAPlainNameBecomesAFile(string url, string? name) =>
        Assert.Equal(name, new CrossPromotionInfo { asset_url = url }.FileName);

    /// <summary>
    /// The id must be the first query parameter, start with "com." and hold no path characters;
    /// otherwise the result is null.
    /// </summary>
    [Theory]
    [InlineData("https://store.com.example/?id=com.a.b_2&ref=x", "com.a.b_2")]
    [InlineData("market://details?id=com.a.b", "com.a.b")]
    [InlineData("https://h/?ref=x&id=com.a", null)]
    [InlineData("https://h/?id=com.a/../b", null)]
    [InlineData("https://h/?id=org.a", null)]
    public void OnlyAPlainIdIsTakenFromAStoreAddress(string url, string? id) => Assert.Equal(id, CrossPromotion.AppIdIn(url));

    /// <summary>
    /// Makes one start on the given day with only the promotion loaded. The clock is moved first,
    /// so that the manager sees that day when it decides whether to fetch, and the result is read
    /// before the run ends.
    /// </summary>
    static bool Load(Server server, string folder, int day)
    {
        var isReady = false;
        Fresh.Run(host =>
        {
            server.Connect("/ads");
            host.Clock.Advance(TimeSpan.FromDays(day));
            CrossPromotionManagerV2.OnRuntimeMethodLoad();
            host.Step(2);
            host.AwaitReal(Manager.Loading);
            isReady = Manager.IsInitialized;
        }, folder);
        return isReady;
    }
}

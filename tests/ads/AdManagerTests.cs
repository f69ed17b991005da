/*
 * Drives the advert manager through whole shows and checks the answer, the screen lock, the sound
 * and the impression count. Tests of the manager alone put a PuppetNetwork behind it, script the
 * newest advert, call Show and let the host's clock run until the list of answers is filled. Tests
 * that need popups, levels or the shop start the game with host.StartAt instead. The manager is a
 * shared Instance, so each test body runs inside Fresh.Run. A script has to be set before Show,
 * which plays it at once.
 */
using Zintra.Promotion;
using static QuibBloom.AdManager;
using static Tests.Ads;

namespace Tests;

public class AdManagerTests
{
    [Fact]
    public void EveryWayToEndAnswersOnceUnlocksAndLoadsTheNext() => Fresh.Run(host =>
    {
        (string Script, string Interstitial, string Video)[] ways =
        [
            ("open earn close", "CLICKED", "COMPLETE_SHOW"),
            ("open close", "CLOSED", "USER_CANCELED"),
            ("open earn close close fail", "CLICKED", "COMPLETE_SHOW"),
            ("fail", "SHOW_FAILED", "SHOW_FAILED"),
            ("open earn vanish", "CLICKED", "COMPLETE_SHOW"),
            ("", "SHOW_FAILED", "SHOW_FAILED"),
            ("open stay", "CLOSED", "COMPLETE_SHOW"),
            ("open earn stay", "CLICKED", "COMPLETE_SHOW"),
            ("stay", "SHOW_FAILED", "SHOW_FAILED"),
            ("refuse", "NOT_LOADED", "SHOW_FAILED"),
            ("throw", "SHOW_FAILED", "SHOW_FAILED"),
        ];
        var (ads, network) = Run(host);
        foreach (var (script, interstitial, video) in ways)
        {
            foreach (var (type, expected) in new[] { (AdType.INTERSTITIAL, interstitial), (AdType.VIDEO, video) })
            {
                // Newest is read again for each show because an advert serves once. This relies on
                // the previous round having loaded a successor, which is how the test proves that
                // the next one is loaded.
                var ad = (PuppetNetwork.Ad)network.Newest[type]!;
                ad.Script = script;
                // "refuse" is never played, as CanShow turns the advert down first. "throw" does
                // reach the puppet, which knows no such step and throws out of Show; that is the
                // single error expected below.
                ad.CanShow = script != "refuse";
                var answers = Show(type);
                Assert.True(ScreenLock.IsLock || script == "throw");
                // After "stay" the advert claims to be on screen and raises nothing more, so only
                // a time limit can end the show. It must have struck within 91 seconds; the other
                // scripts settle within 8.
                host.Run(script.EndsWith("stay") ? 91 : 8);
                Assert.Equal($"{script}: {expected}", $"{script}: {string.Join(' ', answers)}");
                Assert.False(ScreenLock.IsLock || Audio.IsPaused, script);
                Assert.Equal(script == "throw" ? 1 : 0, host.TakeErrors().Count);
            }

            // Six minutes exceed the 300 second interval set by Ads.Start, so the next
            // interstitial is not refused for coming too early.
            host.Clock.Advance(TimeSpan.FromMinutes(6));
        }

        // Failed and refused shows count as well: 11 scripts with 2 types each make 22.
        Assert.Equal(2 * ways.Length, ads.ImpressionCount);
    });

    [Fact]
    public void AnInterstitialNeedsItsZoneItsIntervalAndNoSkip() => Fresh.Run(host =>
    {
        var (ads, network) = Run(host);
        Assert.False(ads.IsPossibleToShowInterstitial(Zone, isEnter: false) || ads.IsPossibleToShowInterstitial("Other", true));
        ads.SkipInterstitialOnce();
        // Tuple items are evaluated from left to right: the first question uses up the single
        // skip, the second finds the interstitial due.
        Assert.Equal((false, true), (IsDue(), IsDue()));
        ads.SkipInterstitial(120);
        // The later call replaces the longer skip instead of adding to it: still barred after 19
        // seconds, free after 21. Were the 120 kept, the second question would fail.
        ads.SkipInterstitial(20);
        Assert.Equal((false, true), (IsDueAfter(19), IsDueAfter(2)));

        ((PuppetNetwork.Ad)network.Newest[AdType.VIDEO]!).Script = "open earn close";
        var answers = Show(AdType.VIDEO);
        host.Until(() => answers.Count > 0);
        // A finished video restarts the interval for interstitials too: 299 seconds later none is
        // due, at 301 one is.
        Assert.Equal((false, true), (IsDueAfter(299), IsDueAfter(2)));

        Wallet.Load([new(ItemId.AdFree, 1)]);
        Assert.Null(InterstitialBreak.Show(Zone, isEnter: true));
        ads.Stop();
        answers = Show(AdType.INTERSTITIAL);
        // Even a refusal is not answered inside the call. The callback arrives in a later step, so
        // callers may rely on Show returning first.
        Assert.Empty(answers);
        host.Step(2);
        Assert.Equal(["NOT_POSSIBLE_TO_SHOW"], answers);
        // Neither the ad-free item nor Stop takes away videos, which the player asks for.
        Assert.True(ads.IsPossibleToShowVideo());

        bool IsDue() => ads.IsPossibleToShowInterstitial(Zone, isEnter: true);

        bool IsDueAfter(int seconds)
        {
            host.Clock.Advance(TimeSpan.FromSeconds(seconds));
            return IsDue();
        }
    });

    [Fact]
    public void WhileOneAdvertIsUnderWayASecondIsNotPossible() => Fresh.Run(host =>
    {
        var (ads, network) = Run(host);
        foreach (var first in (AdType[])[AdType.INTERSTITIAL, AdType.VIDEO])
        {
            ((PuppetNetwork.Ad)network.Newest[first]!).Script = "open earn close";
            var answers = Show(first);
            // The puppet has already raised all its events, but the host has not stepped since, so
            // the first show still counts as under way.
            Assert.Null(InterstitialBreak.Show(Zone, isEnter: true));
            List<string>[] others = [Show(AdType.INTERSTITIAL), Show(AdType.VIDEO)];
            host.Run(8);
            Assert.All(others, other => Assert.Equal(["NOT_POSSIBLE_TO_SHOW"], other));
            Assert.NotEqual("NOT_POSSIBLE_TO_SHOW", Assert.Single(answers));
            Assert.False(ScreenLock.IsLock);
            host.Clock.Advance(TimeSpan.FromMinutes(6));
        }

        // Only the two first shows are counted. Unlike a failed show, a request turned down as not
        // possible leaves the count alone.
        Assert.Equal(2, ads.ImpressionCount);
    });

    [Fact]
    public void AVideoCountsWhenLeftLateOrWhenItsCloseIsLostInTheBackground() => Fresh.Run(host =>
    {
        ApplicationEventHelper.Initialize();
        var (_, network) = Run(host);
        // No reward is raised in these two runs, so time alone decides: closing at 29 seconds
        // cancels, at 30 it counts as watched.
        Assert.Equal(["USER_CANCELED"], Watch(ad => Leave(ad, 29)));
        Assert.Equal(["COMPLETE_SHOW"], Watch(ad => Leave(ad, 30)));
        // The advert leaves the screen while the app is paused and no close is raised. Coming back
        // settles it as watched, although far less than 30 seconds have passed, and the late close
        // must not add a second answer.
        Assert.Equal(["COMPLETE_SHOW"], Watch(ad =>
        {
            host.SetPaused(true);
            ad.Do("vanish");
            host.SetPaused(false);
            host.Run(2.1);
            ad.Do("close");
        }));

        // With an empty script the advert never opens, so a trip to the background must not pass
        // for a watched video.
        Assert.Equal(["SHOW_FAILED"], Watch(script: "", play: _ =>
        {
            host.SetPaused(true);
            host.SetPaused(false);
        }));

        // Restoring a desktop's window ends nothing: the video is still there.
        Assert.Equal(["USER_CANCELED"], Watch(ad =>
        {
            host.SetPaused(true);
            host.SetPaused(false);
            host.Run(10);
            Assert.True(ScreenLock.IsLock);
            ad.Do("close");
        }));

        void Leave(PuppetNetwork.Ad ad, int seconds)
        {
            host.Run(seconds);
            ad.Do("close");
        }

        // Plays one video: show it, let the given steps act on it, then allow 6 seconds for the
        // answer and for the next load, which the following call picks up from Newest.
        List<string> Watch(Action<PuppetNetwork.Ad> play, string script = "open")
        {
            var ad = (PuppetNetwork.Ad)network.Newest[AdType.VIDEO]!;
            ad.Script = script;
            var answers = Show(AdType.VIDEO);
            play(ad);
            host.Run(6);
            Assert.False(ScreenLock.IsLock);
            return answers;
        }
    });

    [Fact]
    public void AFailedLoadIsTriedAgainAfterHalfAMinute() => Fresh.Run(host =>
    {
        var network = new PuppetNetwork { Supply = _ => null };
        var ads = Ads.Start(network);
        host.Run(29);
        // The new supply does not cause a load by itself. At 29 seconds there is still the one
        // failed attempt; by 31 the second has been made and a video is ready.
        network.Supply = _ => new PuppetNetwork.Ad();
        Assert.Equal((1, false), (network.Loads.Count, ads.IsPossibleToShowVideo()));
        host.Run(2);
        Assert.Equal((2, true), (network.Loads.Count, ads.IsPossibleToShowVideo()));
    });

    [Fact]
    public void WithLittleMemoryAnAdvertLoadsOnDemandAndALateOneWaitsForTheNextShow() => Fresh.Run(host =>
    {
        // Has to be set before Run, which would otherwise load adverts in advance; the empty list
        // of loads confirms that it did not.
        AdAllowedStatus = AdAllowedType.RESTRICTED;
        var (ads, network) = Run(host);
        Assert.Empty(network.Loads);
        network.Supply = _ => new PuppetNetwork.Ad { Script = "open earn close" };
        // A load of 2 seconds is waited for and shown. One of 4 seconds times out, but arrives
        // during the 6 second run and is kept, so the third show needs no load: loads stay at 2
        // while impressions rise to 2.
        foreach (var (loadSeconds, expected, loads, impressions) in
            new[] { (2, "COMPLETE_SHOW", 1, 1), (4, "LOAD_TIMEOUT", 2, 1), (4, "COMPLETE_SHOW", 2, 2) })
        {
            network.LoadSeconds = loadSeconds;
            var answers = Show(AdType.VIDEO);
            host.Run(6);
            Assert.Equal((expected, loads, impressions), (Assert.Single(answers), network.Loads.Count, ads.ImpressionCount));
            Assert.False(ScreenLock.IsLock);
        }
    });

    [Fact]
    public void ABannerAtTheTopTakesItsRoomThere() => Fresh.Run(host =>
    {
        new LocalAdNetwork().CreateBanner("", new(320, 50), isAtBottom: false);
        // Pixel rows count from the top, so the footer starts at row 0, the window begins where
        // the footer ends, and the window still reaches the last row.
        Assert.Equal(0, View.ToPixels(new(0, View.Footer.Top)).Y, 0.01f);
        Assert.Equal(View.Window.Top, View.Footer.Bottom);
        Assert.Equal(View.PixelHeight, View.ToPixels(new(0, View.Window.Bottom)).Y, 0.01f);
    });

    [Fact]
    public void AClearedLevelBringsAShortBreakAndAPurchaseEndsBreaksAndBanner() => Fresh.Run(host =>
    {
        host.StartAt(5);
        // A skip of 0 seconds replaces any skip in force, so that only the interval decides below.
        Instance.SkipInterstitial(0);
        Assert.True(Instance.BannerInst!.IsVisible);
        Assert.True(View.Footer.Height > 0.5f && View.Footer.Top <= View.Bottom);

        // Ten minutes are too short for a break; with twenty more the 1800 seconds of the shipped
        // zone are over. The 300 of Ads.Start do not apply here.
        host.Clock.Advance(TimeSpan.FromMinutes(10));
        ShowClear();
        host.Run(5);
        Assert.Null(World.Find<InterstitialCard>());
        host.AnswerPopup("ClearPopup", null);
        host.Clock.Advance(TimeSpan.FromMinutes(20));
        ShowClear();
        host.Until(() => World.Find<InterstitialCard>() != null);
        // Escape comes 0.2 seconds before the card may be left and must not close it.
        host.Run(InterstitialCard.Seconds - 0.2);
        host.Escape();
        host.Step(2);
        Assert.NotNull(World.Find<InterstitialCard>());
        host.Click("Go on");
        host.Click("Next");
        Assert.Equal(1, Instance.ImpressionCount);

        Checkout.Request(BrimwellContext.Instance.GetShopItemByID(ItemId.AdFree)!, "shop", _ => { });
        host.Click("Buy");
        // An hour is far beyond the interval, so the unchanged count of 1 is owed to the purchase
        // and not to the clock.
        host.Clock.Advance(TimeSpan.FromHours(1));
        ShowClear();
        host.Run(10);
        Assert.Equal((1, false, null), (Instance.ImpressionCount, View.HasFooter, World.Root.Find("TipBanner")));

        void ShowClear()
        {
            // A popup still open or a scene in motion would get in the way of the new one, so wait
            // for both to end.
            host.Until(() => Scene.IsSettled && Scene.currentPopup == null);
            var score = new ScoreInfo { score = 9000, star = 2 };
            ClearPopupHandler.Show(new(LevelTool.AllLevels[3], score, false));
        }
    });

    [Fact]
    public void WhoeverComesBackAfterHoursIsSparedTheAdvertsOfTheFirstMinutes() => Fresh.Run(host =>
    {
        host.StartAt(36);
        Instance.SkipInterstitial(0);
        host.Clock.Advance(TimeSpan.FromMinutes(31));
        host.Move(default);
        // Ten minutes away leave the interstitial due. Three hours away make IsTimeToShow return
        // null again, and the wait after the loop shows that this grace is over within 121
        // seconds.
        foreach (var (minutes, isSpared) in new[] { (10, false), (180, true) })
        {
            host.SetFocused(false);
            host.Clock.Advance(TimeSpan.FromMinutes(minutes));
            host.SetFocused(true);
            Assert.Equal(isSpared, Instance.IsTimeToShow("YTIME", isEnter: true) == null);
        }

        host.Run(121);
        Assert.NotNull(Instance.IsTimeToShow("YTIME", isEnter: true));
    });

    [Fact]
    public void AnOfferWaitsUntilTheAdvertOverItsLevelHasGone() => Fresh.Run(host =>
    {
        host.StartAt(150);
        Instance.SkipInterstitial(0);
        DailySpin.ShownUnlockPopup = true;
        host.Clock.Advance(TimeSpan.FromHours(1));
        host.Until(() => Scene.IsSettled && Scene.currentPopup == null);
        // The offer belongs to the end of a pack, so the level has to be the last of its pack and
        // already cleared.
        var last = LevelTool.AllLevels.Last(level => level.record.isClear && LevelTool.IsLastLevelInPack(level));
        ClearPopupHandler.Show(new(last, new ScoreInfo { score = 9000, star = 3 }, IsFirstClear: true, HasStartedSale: true));
        host.Until(() => World.Find<InterstitialCard>() != null);
        host.Run(InterstitialCard.Seconds + 1);
        // The card's time is up but it has not been dismissed, so the offer must still hold back.
        // Only the click on "Go on" lets it open.
        Assert.Equal("ClearPopup", Scene.currentPopup!.Name);
        host.Click("Go on");
        host.Until(() => Scene.currentPopup!.Name == "EpisodeClearBundlePopup");
    });
}

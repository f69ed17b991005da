/*
 * Drives the consent screens as a player would and checks what is stored, what is locked and how
 * often the game is called back. Begin sets the language, opens the flow and returns a counter of
 * the callbacks, which most tests read at the end. The world's screen needs one tick, Korea's
 * needs two and offers a third for ads. The later tests cover the links, the texts, a screen that
 * cannot be built, the ad form and the explanation of tracking.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using QorvPlatform.Ump;

namespace Tests;

public class ConsentFlowTests
{
    /// <summary>
    /// Thai has no text of its own, so its row expects the English title.
    /// </summary>
    [Theory]
    [InlineData("en-US", "Welcome!")]
    [InlineData("de-DE", "Willkommen!")]
    [InlineData("zh-CN", "欢迎！")]
    [InlineData("th-TH", "Welcome!")]
    public void TheWorldsScreenSpeaksTheLanguageOrEnglishAndAsksNothingAboutAds(string culture, string title) => Fresh.Run(host =>
    {
        var calls = Begin(host, culture);
        Assert.True(Screen.Shows(title) && Screen.Shows("Zintra"));

        host.Click("TermsAgree");
        host.Click("TermsAgree");
        // Called directly, past the button: two clicks have left the box unticked, and the handler
        // itself has to refuse.
        World.Find<ConsentWorld>()!.OnClickStartPlayingButton();
        Assert.False(Platform.IsTOSAgreed);

        host.Click("TermsAgree");
        // Leaving the screen by Escape must not count as agreement, even with the box ticked.
        host.Escape();
        host.Run(0.1);
        Assert.False(Platform.IsTOSAgreed);
        host.Click("StartPlaying");
        Assert.Equal((true, false, 1), (Platform.IsTOSAgreed, Platform.IsShownTargetingAdsAgreed, calls()));
        Assert.False(ScreenLock.IsLock || SystemDialog.IsAnyOpen);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void KoreaNeedsTwoTicksAndKeepsTheThird(bool wantsAds) => Fresh.Run(host =>
    {
        var calls = Begin(host, "ko-KR");
        // The row's second child is what takes the tick, so the click goes there and not to the
        // row.
        void Tick(string row) => host.Click(World.Find(row)!.Children[1]);

        Tick("KRTerms");
        if (wantsAds)
        {
            Tick("AdsOptional");
        }

        // One required tick is still missing, and the optional one for ads must not make up for
        // it.
        Assert.Null(Screen.Tappable("StartPlaying"));
        Tick("KRPrivacy");
        host.Click("StartPlaying");

        Assert.Equal((1, true), (calls(), Platform.IsTOSAgreed));
        Assert.Equal(wantsAds ? "yes" : "no", Preferences.GetString("Targeting_Ads_Agreed"));
    });

    [Theory]
    [InlineData("en-US", "terms privacy")]
    [InlineData("ko-KR", "ko/terms ko/privacy partners")]
    public void LinksOpenTheirPagesAndTickNothing(string culture, string pages) => Fresh.Run(host =>
    {
        Begin(host, culture);
        List<string> opened = [];
        // Keeps the path of the page without its leading slash, so the host does not matter.
        DesktopShell.Starting += (_, arguments) => opened.Add(new Uri(arguments[^1]).AbsolutePath[1..]);
        foreach (var label in World.Root.GetAll<Label>().ToList())
        {
            var area = label.WorldBounds;
            // A grid of 39 by 19 points inside the label, edges left out. The height is subtracted
            // because y grows upwards. Rows run from top to bottom, so links are found in reading
            // order.
            var points = from y in Enumerable.Range(1, 19)
                         from x in Enumerable.Range(1, 39)
                         select new Vector2(area.Left + area.Width * x / 40, area.Top - area.Height * y / 20);
            // One point for each different link. ToList finds them all before the first click.
            points.Where(point => label.LinkAt(point) != null).DistinctBy(label.LinkAt).ToList().ForEach(host.Click);
        }

        Assert.Equal(pages.Split(), opened);
        Assert.DoesNotContain(World.Root.GetAll<ConsentToggle>(), toggle => toggle.IsOn);
    });

    [Fact]
    public void EveryTextExistsInEveryLanguageWithTheSameLinks() => Fresh.Run(host =>
    {
        var rows = SimpleJsonConverter.Deserialize<List<LocalizationStringInfo>>(Resources.LoadText("ZNConsentLocalization")!)!;
        // Sorted, because a translation may put its links and the placeholder in another order.
        static string Marks(string text) =>
            string.Concat(Regex.Matches(text, @"<link=\w+>|\{0\}").Select(mark => mark.Value).Order());

        foreach (var row in rows)
        {
            // An empty text is not counted, so a language without a translation makes the row fall
            // short.
            Assert.Equal(rows[0].values!.Count, row.values!.Count(text => text.Length > 0));
            Assert.Single(row.values!.Select(Marks).Distinct());
            // A line break needs no glyph; any other character must be in the font chosen for it.
            Assert.DoesNotContain(string.Concat(row.values!), letter => letter != '\n' && !Fonts.For(letter, null).Has(letter));
        }
    });

    [Fact]
    public void ABrokenScreenLeavesNoLockAndNoConsent() => Fresh.Run(host =>
    {
        // The screen throws while it is built. The callback still has to come once, or the game
        // would wait for ever.
        Templates.Register("ConsentWorld", () => throw new IOException());
        var calls = Begin(host, "en-US");

        Assert.Equal((1, false, false), (calls(), ScreenLock.IsLock, Platform.IsTOSAgreed));
        Assert.Single(host.TakeErrors());
    });

    [Theory]
    [InlineData("Agreed", "yes", false)]
    [InlineData("Rejected", "no", true)]
    [InlineData("Obtained", "", false)]
    [InlineData("the form throws", "", false)]
    public void TheAdFormAlwaysCallsBackAndUnlocks(string status, string stored, bool rejected) => Fresh.Run(host =>
    {
        var calls = 0;
        host.Await(ZNConsentBehaviour.AskAboutAds("Settings", ShowForm, () => calls++));

        Assert.Equal((stored, rejected), (Preferences.GetString("Targeting_Ads_Agreed"), ZNConsentBehaviour.IsGdprRejected));
        Assert.Equal((1, false), (calls, ScreenLock.IsLock));
        // Only the row "the form throws" has a space in it. It is no name of a status, so
        // Enum.Parse throws inside ShowForm, and that has to be reported once.
        Assert.Equal(status.Contains(' ') ? 1 : 0, host.TakeErrors().Count);

        async Task<UmpResult> ShowForm()
        {
            // Lets a frame pass first, so that the lock is checked while the form is really being
            // waited for.
            await Frame.Next();
            Assert.True(ScreenLock.IsLock);
            return new(Enum.Parse<UmpStatusType>(status), "");
        }
    });

    [Fact]
    public void TheAdSwitchCountsAtOnceAndTrackingIsExplainedAfterAnUpdate() => Fresh.Run(host =>
    {
        Platform.IsTOSAgreed = true;
        var calls = Begin(host, "en-US");
        var consent = ZNConsentBehaviour.Instance;
        consent.ShowWindow(ZNConsentBehaviour.WindowType.TargetingAds);
        host.Click("AdsAgree");
        // Read before the window is closed: the switch stores its state at once.
        Assert.True(Platform.IsTargetingAdsAgreed);
        host.Escape();
        host.Until(() => !SystemDialog.IsAnyOpen, seconds: 0.1);

        List<bool> answers = [];
        Platform.ATTAgree += answers.Add;
        consent.ShowATT();
        // An older install version makes this run look like an update. The first ShowATT answered
        // at once; this one answers only after Continue.
        Preferences.SetString("InstallVersion", "0.1");
        consent.ShowATT();
        Assert.Single(answers);
        host.Click("Continue");

        Assert.Equal((2, 4), (answers.Count, calls()));
    });

    /// <summary>
    /// Returns a function rather than a number, because callbacks go on arriving after Begin has
    /// returned.
    /// </summary>
    static Func<int> Begin(HeadlessHost host, string culture)
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new(culture);
        Application.CompanyName = "Zintra";
        var calls = 0;
        ZNConsentHelper.Begin(() => calls++);
        host.Run(0.5);
        return () => calls;
    }
}

/*
 * Checks the parts on which the team panel is built, without any server: the popup loader, the
 * word filter, the badge pictures and the timers. Popups, blockers and the screen lock are shared
 * static state, so the loader test ends by making sure that they are empty again. The other tests
 * are independent of each other and mostly compare tables of inputs with expected results.
 */
using QorvPlatform.Tessar.Ui;

namespace Tests.TeamPanel;

public class TeamKitTests
{
    /// <summary>
    /// Builds a new parameter at each use, so two popups never share one.
    /// </summary>
    static CommonTwoButtonPopup.Param Question => new("Title", "Text", "Green", "Red");

    [Fact]
    public void TheLoaderNeverHangsAndLeavesNothingBehind() => Fresh.Run(host =>
    {
        // Reads the exception without awaiting, so the tasks must already have failed when
        // ShowAsync returns.
        Assert.Contains("req.asset == null", PopupUtility.ShowAsync("Missing").Exception!.Message);
        Assert.Contains("not have component", PopupUtility.ShowAsync(TeamListItem.Name).Exception!.Message);
        PopupUtility.Close();

        var answer = PopupUtility.ShowAsync(CommonTwoButtonPopup.Name, Question);
        // Neither closing nor showing another popup may disturb one that is still opening. The
        // second request gets null at once instead of waiting for ever, and so does a second copy
        // of a popup that is already open.
        PopupUtility.Close("while it opens");
        Assert.Null(host.Await(PopupUtility.ShowAsync(InputNamePopup.Name)));
        host.Await(PopupUtility.WaitStable);
        Assert.Null(host.Await(PopupUtility.ShowAsync(CommonTwoButtonPopup.Name, Question)));
        // A click beside the buttons must not answer the question.
        host.Click(new Vector2(0, -8));
        Assert.False(answer.IsCompleted);

        var name = PopupUtility.ShowAsync(InputNamePopup.Name, true);
        host.Await(PopupUtility.WaitStable);
        // Each open popup has its own blocker, a thousand apart in order, so the upper one also
        // covers the buttons of the lower.
        Assert.Equal([999, 1999], UIBlocker.Instances.Values.Select(blocker => blocker.Object.Order).Order());
        Assert.Equal((null, null), (Screen.Tappable("Close"), Screen.Tappable("Red")));
        host.Type("Ann\n");
        host.Click("Red");
        // The answers come from the top down: the name closes the upper popup, and only then can
        // "Red" be reached.
        Assert.Equal(("Ann", true), (host.Await(name), host.Await(answer)));
        Assert.Equal((0, 0, false), (PopupUtility.popupInstances.Count, UIBlocker.Instances.Count, ScreenLock.IsLock));
        // The popups are closed now, but were not yet for the whole span that the second call asks
        // about.
        Assert.Equal((true, false), (PopupUtility.IsAllPopupClosed(), PopupUtility.IsAllPopupClosedWithin(1)));
    });

    [Fact]
    public void TheFilterObjectsToWordsAndNotToPartsOfThem() => Fresh.Run(_ =>
    {
        string[] fit =
        [
            "", "grass button classic", "Level 455!", "HAPPY NEW YEAR EVERYONE", "ok.so what?!", "a blue tit", "hmm.......",
            "\ud83d \uFFFE", "THE LEGENDARY HEROES", "assassin cockpit titan hello",
        ];
        string[] unfit =
        [
            "ass", "You IDIOT.", "ｓｈｉｔ", "go  to, hell", "blue tit, you tit", "see foo.com", "http://x", "FUCKYOU", "gotohell",
            "what!!!!!!!!!!!!!!!!", "WHY IS NOBODY HELPING ME WITH THIS LEVEL YOU ARE NO TEAM",
        ];
        // Filters both lists and expects precisely the unfit ones in their order, so a harmless
        // text that is caught fails the test just like a bad one that slips through.
        Assert.Equal(unfit, fit.Concat(unfit).Where(text => WordFilter.Objects(text)));
        Assert.False(WordFilter.Objects("see foo.com", TextChecks.BadWords));
        Assert.Equal((false, true), (BadWordFilter.IsContainBadWord("Nice grass!"), BadWordFilter.IsContainBadWord("an Idiot")));
    });

    [Fact]
    public void NoTwoBadgesLookAlikeEvenWithoutColour() => Fresh.Run(host =>
    {
        // Fixes the width at 110, on which the pixel range in Unlike depends.
        host.Resize(110, 196);
        World.Add(new Box(new(40), Palette.Cream));
        var badge = World.Add(new Sprite { Size = new(3) });
        // ToList draws each badge once and in turn. They share one sprite, so a lazy sequence
        // would draw them again for each comparison.
        var greys = Enumerable.Range(0, SelectBadgePopup.TotalBadgeCount).Select(index =>
        {
            badge.Art = TeamBadges.Get(index);
            using var picture = host.Picture();
            return Array.ConvertAll(picture.Pixels, pixel => (pixel.Red + pixel.Green + pixel.Blue) / 3);
        }).ToList();
        // Compares each badge with those before it, so each pair counts once: the second badge
        // meets one other, the third meets two. The smallest difference found is the result.
        var fewest = greys.Skip(1).Select((one, before) => greys.Take(before + 1).Min(other => Unlike(one, other))).Min();
        Assert.InRange(fewest, 15, 900);
        // An index outside the range falls back to the first badge.
        Assert.All([-1, 95, int.MaxValue], index => Assert.Same(TeamBadges.Get(0), TeamBadges.Get(index)));

        // Counts pixels whose grey differs by more than 40. In rows of 110, the pixels 9000 to
        // 12599 lie in rows 81 to 114, around the middle of the 196, where the badge is drawn.
        static int Unlike(int[] one, int[] other) => Enumerable.Range(9000, 3600).Count(i => Math.Abs(one[i] - other[i]) > 40);
    });

    /// <summary>
    /// Whole days read "3 Days", but one minute more gives "3d " with its trailing blank, as the
    /// hours are zero and left out. Heart drops the hours below one hour.
    /// </summary>
    [Theory]
    [InlineData(TimerFormat.Default, "1.02:03:04", "1D 02:03:04")]
    [InlineData(TimerFormat.Event, "1.02:00:00", "1D 02h")]
    [InlineData(TimerFormat.Bundle, "23:59:00", "23:59:00")]
    [InlineData(TimerFormat.Heart, "00:59:59", "59:59")]
    [InlineData(TimerFormat.Heart, "02:00:00", "02:00:00")]
    [InlineData(TimerFormat.Reward, "3.00:00:00", "3 Days")]
    [InlineData(TimerFormat.Reward, "3.00:01:00", "3d ")]
    [InlineData(TimerFormat.Reward, "05:03:00", "5h 03m")]
    [InlineData(TimerFormat.Reward, "00:00:09", "00:00:09")]
    public void TheRestOfATimerIsWritten(TimerFormat format, string span, string text) =>
        Assert.Equal(text, LocalTimerManager.ToString(TimeSpan.Parse(span), format));

    [Fact]
    public void ATimerIsStoredAsTwoDatesAndAnythingElseIsNone() => Fresh.Run(host =>
    {
        var store = new TimerDatasource();
        // The start is left at its default, yet the stored text must hold a real one, 12:00, four
        // hours before the end.
        store.SaveTimer(6, default, new DateTime(2027, 3, 10, 16, 0, 0));
        Assert.Equal(
            """{"startTimeString":"2027/03/10 12:00:00","destTimeString":"2027/03/10 16:00:00"}""",
            Preferences.GetString("TIMER_KEY_6"));
        foreach (var damaged in new[] { "{}", "null", "[1", """{"startTimeString":"x","destTimeString":"2027-03-10"}""" })
        {
            Preferences.SetString("TIMER_KEY_7", damaged);
            // Since the first read must be false, the second always runs too: damaged text must
            // not turn into a timer on a repeated read.
            Assert.False(store.GetTimer(7, out _, out _) || store.GetTimer(7, out _, out _));
        }

        // Eight reads of damaged text, two for each of the four, may leave just one error.
        Assert.Single(host.TakeErrors());
    });
}

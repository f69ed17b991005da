/*
 * Checks the milestones that ActionEventManager reports as values grow: thresholds, first-day
 * events, play time, daily values and the boundary set by remote configuration. Start registers
 * the milestones and returns a spy, and the tests then change values or let game time pass. Values
 * are stored in Preferences, so some tests go on in a second host on the same folder, or begin
 * with a damaged value.
 */
namespace Tests;

public class MilestoneTests
{
    [Fact]
    public void EveryThresholdPassedIsReportedOnceAndTheFirstDaysEventsOnlyOnTheFirstDay() => Fresh.Run(host =>
    {
        var events = Start();
        ActionEventManager.SetValue("AEO_LEVEL", 9);
        // The jump from 9 to 31 passes 10, 20 and 30 and reports each of them once.
        ActionEventManager.AddValue("AEO_LEVEL", 22);
        // Lower than the 31 already reached, so it changes nothing, and the next step leads to 32.
        ActionEventManager.SetValue("AEO_LEVEL", 30);
        ActionEventManager.AddValue("AEO_LEVEL", 1);
        Assert.Equal(
            [
                "AEO_LEVEL:9", "AEO_LEVEL_CV30:1", "AEO_LEVEL:31", "AEO_LEVEL_10:1", "AEO_LEVEL_20:1", "AEO_LEVEL_30:1",
                "AEO_LEVEL:32",
            ],
            events.Take());

        // Past the first day, so the purchase below brings no event ending in CV30.
        host.Clock.Now += TimeSpan.FromHours(25);
        var coins = (PriceEventBase)ActionEventManager.GetActionEvent("AEO_GETC")!;
        // Prices are counted in hundredths and cut, not rounded: 4.999 gives 499, and only the
        // next 0.01 reaches 500.
        coins.AddPrice(4.999f);
        coins.AddPrice(0.01f);
        ((PriceEventBase)ActionEventManager.GetActionEvent("AEO_PURCHASE")!).AddPrice(0.99f);
        Assert.Equal(["AEO_GETC:499", "AEO_GETC:500", "AEO_GETC_500:1", "AEO_PURCHASE:99", "AEO_PURCHASE_99:1"], events.Take());

        ActionEventManager.AddValue("AEO_NONE", 1);
        Assert.Equal(["not contains ActionEvent Key : AEO_NONE"], host.TakeErrors());
    });

    [Fact]
    public void PlayTimeLeavesOutTheTimeMinimisedOrAsleepAndSurvivesClosingTheWindow()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            var events = Start();
            Play(host, minutes: 2);
            Assert.Equal(["AEO_SKAN_1:1", "AEO_SKAN_2:1"], events.Take());
            host.SetPaused(true);
            host.Clock.Advance(TimeSpan.FromHours(1));
            host.SetPaused(false);
            // Time that jumps without a pause is a sleeping device. Neither this nor the minimised
            // hour counts, so the total after the next seven minutes is 9, still short of the 10
            // that is reported first.
            host.Clock.Advance(TimeSpan.FromHours(8));
            Play(host, minutes: 7);
            Assert.Empty(events.Of("AEO_PTIME"));
        }, folder.Path);
        Fresh.Run(host =>
        {
            // Out of the first day, so the minute played here brings the total to 10 without
            // further AEO_SKAN events.
            host.Clock.Now += TimeSpan.FromHours(25);
            var events = Start();
            Play(host, minutes: 1);
            Assert.Equal(["AEO_PTIME:10", "AEO_PTIME_10:1"], events.Take());
        }, folder.Path);
    }

    [Theory]
    [InlineData(int.MinValue, "AEO_SKAN_1:1 AEO_SKAN_2:1")]
    [InlineData(int.MaxValue, "")]
    public void ADamagedValueNeitherHangsTheStartNorSilencesAMilestone(int stored, string expected) => Fresh.Run(host =>
    {
        // The lowest integer counts as nothing reached, so the first minutes are reported as
        // usual. The highest leaves nothing to report, and must not overflow when 1 is added.
        Preferences.SetInt("AEO_SKAN_Value", stored);
        Preferences.SetInt("AEO_LEVEL_Value", stored);
        var events = Start();
        Play(host, minutes: 2);
        Assert.Equal(expected, string.Join(' ', events.Take()));
        ActionEventManager.AddValue("AEO_LEVEL", 1);
        Assert.Equal(stored < 0 ? ["AEO_LEVEL:1"] : [], events.Take());
    });

    /// <summary>
    /// The two rows pair up: 13 minutes give 12, 1538 give 62 and 1539 give 63. The 59 extra
    /// seconds show that an unfinished minute does not count.
    /// </summary>
    [Fact]
    public void TheConversionValueGrowsByTheMinuteAndThenByTenths() => Assert.Equal(
        [0, 10, 11, 12, 17, 21, 28, 36, 43, 50, 62, 62, 63],
        new[] { 0, 10, 11, 13, 20, 30, 60, 120, 240, 480, 1440, 1538, 1539 }
            .Select(minutes => FirstDayPlayTimeEvent.ConversionValueOf(minutes * 60 + 59)));

    [Fact]
    public void ADailyMilestoneStartsAgainAfterMidnightAndMayReportOnlyItsHighestThreshold() => Fresh.Run(host =>
    {
        var daily = new Daily();
        ActionEventManager.SetActionEvent(daily);
        var events = Start();
        daily.SetValue(5);
        // The value 5 passes both 2 and 4, but only DAY_4 is reported.
        Assert.Equal(["DAY:5", "DAY_4:1"], events.Take());
        host.Clock.Now += TimeSpan.FromHours(11);
        // Some seconds of play give the check for a new day its chance to run.
        host.Run(11);
        Assert.Equal(5, daily.Value);
        // Thirteen hours after the start midnight has passed, and the value falls back to zero.
        host.Clock.Now += TimeSpan.FromHours(2);
        host.Run(11);
        Assert.Equal(0, daily.Value);
        daily.SetValue(1);
        host.Run(11);
        Assert.Equal(1, daily.Value);

        // With the clock years ahead for a moment, and then right again.
        host.Clock.Now += TimeSpan.FromDays(2000);
        host.Run(11);
        host.Clock.Now -= TimeSpan.FromDays(2000);
        daily.SetValue(2);
        host.Run(11);
        host.Clock.Now += TimeSpan.FromHours(25);
        host.Run(11);
        Assert.Equal(0, daily.Value);
    });

    [Theory]
    [InlineData(FetchStatus.Success, """[{"key":"odd"},{"key":"AEO_LEVEL_CV30","cv30BoundaryValue":3}]""", 3, 1)]
    [InlineData(FetchStatus.Success, "<html>", 10, 1)]
    [InlineData(FetchStatus.Failure, "", 5, 0)]
    [InlineData(FetchStatus.Pending, "", 10, 0)]
    public void TheBoundaryIsTheFetchedOneOrElseTheStoredOne(FetchStatus status, string text, int boundary, int errors)
    {
        var outcome = (int)status;
        Fresh.Run(host =>
        {
            // Stored before Start, as the boundary to fall back on: 5 applies when the fetch
            // fails. An unreadable fetched text leads to 10 instead.
            Preferences.SetString("ActionEventConfigDataSet", """[{"key":"AEO_LEVEL_CV30","cv30BoundaryValue":5}]""");
            var remote = Spy.On(out IRemoteConfig config);
            remote.Answers["SetDefaultsAsync"] = remote.Answers["ActivateAsync"] = Task.CompletedTask;
            remote.Answers["FetchAsync"] = outcome == 0 ? Task.CompletedTask : Task.FromException(new IOException());
            remote.Answers["get_LastFetch"] = new FetchInfo((FetchStatus)outcome);
            remote.Answers["GetString"] = text;
            new Phone().Firebase.Answers["get_RemoteConfig"] = config;
            var events = Start();
            host.Await(Platform.InitAsync());
            host.Run(1);

            // One below the boundary must stay silent, and the boundary itself must report, which
            // fixes the value from both sides.
            ActionEventManager.SetValue("AEO_LEVEL", boundary - 1);
            Assert.Empty(events.Of("AEO_LEVEL_CV30"));
            ActionEventManager.SetValue("AEO_LEVEL", boundary);
            Assert.Single(events.Of("AEO_LEVEL_CV30"));
            Assert.Equal(errors, host.TakeErrors().Count);
            // A successful fetch replaces the stored text even when it cannot be read, and any
            // other outcome leaves it as it was.
            Assert.Equal(outcome == 0, Preferences.GetString("ActionEventConfigDataSet") == text);
        });
    }

    static EventSpy Start()
    {
        Boot.LoadPhases();
        AnalyticsStartup.AddMilestones();
        ActionEventManager.BeforeSceneLoad();
        // The spy is made last, so nothing logged during the setup is among its events.
        return new EventSpy();
    }

    static void Play(HeadlessHost host, int minutes)
    {
        // The extra 1.1 seconds make sure the last full minute is really passed and noticed.
        host.Run(60 * minutes + 1.1);
    }

    sealed class Daily() : LifetimeEventBase("DAY", [2, 4, 6])
    {
        public override ActionEventType Type => ActionEventType.DAILY;
        public override bool UseInterpolation => false;
        public override bool UseFitToAllowedPostfix => true;
    }
}

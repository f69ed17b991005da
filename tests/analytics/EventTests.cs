/*
 * Checks the way of an event from AnalyticsHelper to the senders: which ones get it, how names and
 * values are written, and what holds it back. EventSpy stands in as a sender for a type or mask
 * and records what arrives. Consent, other threads, and quitting on iOS each delay or drop events
 * in their own way, and each has a test. Two of these involve ending the host inside the test,
 * because the quit is part of what is checked.
 */
using QorvPlatform.AnalyticsFirebase;
using static QorvPlatform.AnalyticsBase.ANALYTICS_TYPE;

namespace Tests;

public class EventTests
{
    [Fact]
    public void AnEventReachesTheSendersOfItsMaskOnceEachWithNamesThatAreSafe() => Fresh.Run(host =>
    {
        // A culture with its own signs for numbers, under which -1.5 must still be written with a
        // plain minus and point.
        Boot.UseCulture("fa-IR");
        var own = new EventSpy(VARROW);
        var firebase = new EventSpy(FIREBASE);
        var attribution = new EventSpy(APPSFLYER);
        // The spy already holds the place for Firebase, so another sender of that type is refused.
        Assert.False(AnalyticsHelper.AddSender(new AnalyticsFirebaseSender()));

        AnalyticsHelper.LogEvent("plain", "x", -1.5f, null);
        AnalyticsHelper.LogEvent("zero", 0);
        // A null between values keeps its place as an empty field, giving "0,,0".
        AnalyticsHelper.LogEvent("zeros", 0, null, "0");
        // Characters that names may not hold become underscores, and the event is still sent, with
        // one error to report it.
        AnalyticsHelper.LogEvent("my-odd name", APPSFLYER, new EventParameters().Add("my-key", null).Add("n", 2).SetValues(7));
        Assert.Contains("eventName_must_contain_only", Assert.Single(host.TakeErrors()));
        // Both keys would become a_b, so the whole event is refused and reaches no sender.
        Assert.False(AnalyticsHelper.LogEvent("clash", ALL, new EventParameters().Add("a b", "").Add("a_b", "")));
        Assert.StartsWith("LogEvent::", Assert.Single(host.TakeErrors()).Split('|')[^1]);

        Assert.Equal(["my_key", "n", "v1"], attribution.Events[0].Fields.Keys);
        Assert.Equal(["my_odd_name:,2,7"], attribution.Take());
        Assert.Equal(["plain:x,-1.5,", "zero:0", "zeros:0,,0"], own.Take());
        Assert.Equal(["plain:x,-1.5,", "zero:0", "zeros:0,,0"], firebase.Take());
    });

    [Fact]
    public void ASenderThatThrowsLosesOnlyItsOwnCopy() => Fresh.Run(host =>
    {
        var broken = Spy.On(out IAnalyticsSender sender);
        broken.Answers["get_AnalyticsType"] = FIREBASE;
        // Throws while the values are turned into parameters, before anything is sent by this
        // sender.
        broken.Answers["MakeParamsFromValues"] = new InvalidAnalyticsSenderException("broken");
        AnalyticsHelper.AddSender(sender);
        var events = new EventSpy();

        // Still true, because the other sender got its copy.
        Assert.True(AnalyticsHelper.LogEvent("kept", 1));

        Assert.Equal(["kept:1"], events.Take());
        Assert.Contains("failed._broken", Assert.Single(host.TakeErrors()));
    });

    [Fact]
    public void InTheConsentRegionNothingIsLoggedBeforeTheTermsAreAccepted() => Fresh.Run(host =>
    {
        // A German culture places the player in the region where consent is needed.
        Boot.UseCulture("de-DE");
        var events = new EventSpy();
        AnalyticsHelper.BindEvents();
        AnalyticsHelper.SetUserProperty("early", "1");
        Assert.False(AnalyticsHelper.LogEvent("early"));

        Platform.IsTOSAgreed = true;
        Platform.IsTargetingAdsAgreed = false;

        Assert.Equal(["TOS_Agreed:1", "Targeting_Ads_Agreed:0"], events.Take());
        string[] keys = ["early", "agreed_tos", "agreed_ad_targeting"];
        // What was set before the consent is dropped and not made up for: "early" stays empty,
        // while both agreements are recorded.
        Assert.Equal(["", "True", "False"], keys.Select(key => AnalyticsHelper.GetUserProperty(key, ALL)));
    });

    [Fact]
    public void EventsOfOtherThreadsWaitForAResumeOrTheQuitAndASessionsTimeCountsOnce() => Fresh.Run(host =>
    {
        var events = new EventSpy();
        host.StartPlatform();
        host.Run(10);
        LogElsewhere("first");
        // "first" was logged on another thread and waits for the resume, so the session closed by
        // this pause comes before it.
        host.SetPaused(true);
        Assert.Equal(10, Profile.AccumSessionTime, 0.1);
        host.SetPaused(false);
        host.Run(5);
        LogElsewhere("second");
        host.Dispose();

        Assert.Equal(["session", "first", "second", "session"], events.Events.Select(e => e.Name));
        Assert.Equal(15, Profile.AccumSessionTime, 0.1);
        Assert.Equal((2, 2), (Profile.AccumSessionCount, Profile.DailySessionCount));
        // The last session lasted 5 seconds, and the total is 15. Counting the first 10 again
        // would give 25.
        Assert.Equal([5, 15], events.Events[^1].Fields.Values.Take(2).Select(value => Math.Round(double.Parse(value))));

        static void LogElsewhere(string name)
        {
            var thread = new Thread(() => AnalyticsHelper.LogEvent(name));
            thread.Start();
            // Waits for the thread, so that the event is surely logged before the test goes on.
            thread.Join();
        }
    });

    [Fact]
    public void OneStageIsOpenAtATimeAndOnlyTheFirstLevelsFormTheFunnel() => Fresh.Run(host =>
    {
        var events = new EventSpy();
        // No stage is open yet, so there is nothing to end.
        Assert.False(AnalyticsHelper.EndStageEvent(1, 3, 0));
        Assert.True(AnalyticsHelper.StartStageEvent("a", 5) && AnalyticsHelper.EndStageEvent(1, 3, 0, 5));
        Assert.True(AnalyticsHelper.StartStageEvent("b", 6));
        // A refused start logs nothing itself, yet the end that follows goes out under the name
        // "c".
        Assert.False(AnalyticsHelper.StartStageEvent("c", 2));
        Assert.True(AnalyticsHelper.EndStageEvent(0, 0, 0, 2));
        // 130 characters are cut into pieces of at most 64, which gives 64, 64 and 2.
        AnalyticsHelper.LogAccountDeleteFailed(new string('x', 130));

        var piece = new string('x', 64);
        Assert.Equal(
            [
                "enter_level5:1", "level_start:a", "cleared_level5:1", "level_end:a", "level_start:b", "level_end:c",
                $"account_deletion:fail,{piece},{piece},xx",
            ],
            events.Take());
    });

    [Fact]
    public void OnIosWhatIsLoggedWhileQuittingIsKeptForTheNextRunAndSentOnce()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            ApplicationUtil.Runtime = ApplicationUtil.RuntimeSystem.IOS;
            var events = new EventSpy();
            AnalyticsHelper.BindEvents();
            // Logged from within the quit, with one event for a single sender type and one for the
            // default mask.
            Application.Quitting += () => AnalyticsHelper.LogEvent("late", APPSFLYER, new EventParameters().Add("a", 1.5));
            Application.Quitting += () => AnalyticsHelper.LogEvent("later", "x", 2);
            host.Dispose();
            Assert.Empty(events.Take());
        }, folder.Path);
        Fresh.Run(host =>
        {
            var all = new EventSpy();
            var own = new EventSpy(VARROW);
            BackupHandler.AfterSceneLoad();
            // The second call must find nothing left, or both events would arrive twice.
            BackupHandler.AfterSceneLoad();
            Assert.Equal(["late:1.5", "later:x,2"], all.Take());
            // The mask is kept along with the event: "late" was meant for APPSFLYER and does not
            // reach this sender.
            Assert.Equal(["later:x,2"], own.Take());

            // A damaged backup costs one error and is then deleted, so it cannot trouble the next
            // start.
            Preferences.SetString(BackupHandler.BACKUP_LOGS_OBJECT_KEY, "[{");
            BackupHandler.AfterSceneLoad();
            Assert.Contains("LoadBackupLogs_Failed", Assert.Single(host.TakeErrors()));
            Assert.False(Preferences.HasKey(BackupHandler.BACKUP_LOGS_OBJECT_KEY));
        }, folder.Path);
    }

    /// <summary>
    /// A field already in the address is overwritten where it stands, as a=0 becomes a=1 after c=3.
    /// Values come escaped and are not escaped again. A query with a part that has no value is
    /// replaced as a whole, which also drops c=3.
    /// </summary>
    [Theory]
    [InlineData("https://host.invalid", "https://host.invalid/?a=1&b=x%20%26y")]
    [InlineData("https://host.invalid/?c=3&a=0", "https://host.invalid/?c=3&a=1&b=x%20%26y")]
    [InlineData("https://host.invalid/log/?c=3&broken", "https://host.invalid/log/?a=1&b=x%20%26y")]
    public void FieldsAreMergedIntoAQueryAsTheyStand(string address, string expected) =>
        Assert.Equal(expected, AnalyticsUtils.AddDict2Uri(address, [new("a", "1"), new("b", "x%20%26y")]));
}

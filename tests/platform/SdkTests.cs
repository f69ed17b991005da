/*
 * Checks the platform's wrappers around Firebase, Facebook and the support SDK, on a desktop and
 * on a phone made of spies. A phone test first creates a Phone, then loads the phases through
 * Boot, then calls Settle, which starts the platform and waits for the Firebase check to end. That
 * order matters, because the spies and their answers have to be in place before the start calls
 * them. The assertions then read the recorded calls back from the spies.
 */
namespace Tests;

public class SdkTests
{
    [Fact]
    public void OnADesktopEverySdkSettlesQuietly() => Fresh.Run(host =>
    {
        var ran = false;
        FirebaseInitializer.InvokeWithInitSafety(() => ran = true);
        host.StartPlatform();
        FacebookInitializer.Initialize();
        Help.ShowHelp();
        host.Step(6);

        Assert.True(FirebaseInitializer.FinishedCheckFirebase);
        Assert.False(Preferences.HasKey("QorvPlatform_FacebookLduFlagEnabled"));
        // Finishing and succeeding are separate flags. On a desktop the check ends without
        // success, so the queued action has to stay unrun.
        Assert.False(FirebaseInitializer.CheckAndFixedFirebase || ran);
        Assert.Empty(host.Complaints());
    });

    [Fact]
    public void QueuedWorkRunsAfterTheCheckWithUserPropertiesFirst() => Fresh.Run(host =>
    {
        var firebase = new Phone().Firebase;
        Boot.LoadPhases();
        Debugger.Verbose("early line");
        Debugger.Assert(false, "early");
        // The failed assertion is logged as an error; taking it here marks it as expected.
        host.TakeErrors();
        FirebaseInitializer.SetUserPropertyWithInitSafety("key", "value");
        Settle(host);

        Assert.Contains(firebase.To("LogToCrashReport"), line => line.EndsWith("early line"));
        Assert.StartsWith("[ASSERT]_early", firebase.Last<Exception>("ReportNonFatal").Message);
        var order = firebase.Calls.Select(call => call.Name).Where(name => name.Contains("User"));
        // The property was queued before the start, yet it goes out after the analytics user id
        // and before the crash user id.
        Assert.Equal(["SetAnalyticsUserId", "SetUserProperty", "SetCrashUserId"], order);
    });

    [Theory]
    [InlineData("CheckAndFixDependenciesAsync")]
    [InlineData("CreateDefaultApp")]
    public void AStartThatFailsStillFinishes(string failing) => Fresh.Run(host =>
    {
        var firebase = new Phone().Firebase;
        firebase.Answers[failing] = new InvalidOperationException();
        Boot.LoadPhases();
        Settle(host);
        Assert.False(FirebaseInitializer.CheckAndFixedFirebase);
        Assert.Empty(firebase.To("LogToCrashReport"));
    });

    [Fact]
    public void TheQueueIsBounded() => Fresh.Run(host =>
    {
        _ = new Phone();
        Boot.LoadPhases();
        var ran = 0;
        for (var i = 0; i < 10_000; i++)
        {
            FirebaseInitializer.InvokeWithInitSafety(() => ran++);
        }

        Settle(host);
        Assert.InRange(ran, 1, FirebaseInitializer.MaxQueued);
    });

    /// <summary>
    /// The send date decides about the daily token: today's date holds it back, while yesterday's
    /// or an unreadable one lets it through. The token from the event is sent in each case.
    /// </summary>
    [Theory]
    [InlineData("2027-03-10 00:00:00", "new-token")]
    [InlineData("2027-03-09 00:00:00", "daily-token new-token")]
    [InlineData("garbage", "daily-token new-token")]
    public void TokensReachSupportDailyAndWhenNewButNeverTheLog(string lastSent, string expected) => Fresh.Run(host =>
    {
        var phone = new Phone();
        Preferences.SetString(FirebaseInitializer.DEVICE_TOKEN_SENDDATE, lastSent);
        Boot.LoadPhases();
        Settle(host);
        // The first argument of the recorded event accessor is the platform's own handler, so
        // calling it plays a token arriving from Firebase.
        phone.Firebase.Last<EventHandler<string>>("add_TokenReceived")(null, "new-token");

        Assert.Equal(expected, string.Join(' ', phone.Support.To("registerDeviceToken")));
        Assert.Equal("2027-03-10 00:00:00", Preferences.GetString(FirebaseInitializer.DEVICE_TOKEN_SENDDATE));
        Assert.DoesNotContain(phone.Firebase.To("LogToCrashReport"), line => line.Contains("-token"));
    });

    [Fact]
    public void AnalyticsWaitsForConsentInTheConsentRegion() => Fresh.Run(host =>
    {
        var phone = new Phone();
        phone.System.Answers["get_Country"] = "FR";
        Boot.LoadPhases();
        Settle(host);
        Platform.IsTOSAgreed = true;
        Assert.Equal(["False", "True"], phone.Firebase.To("SetAnalyticsCollectionEnabled"));
    });

    [Fact]
    public void SupportGetsTheFirstValueOfEachFieldAlsoFromBeforeItsStart() => Fresh.Run(host =>
    {
        var support = new Phone().Support;
        Boot.LoadPhases();
        Help.SetCustomMetaData("account", "first");
        Settle(host);
        Help.SetCustomMetaData("account", "second");
        Help.ShowHelp();

        var fields = support.Last<IReadOnlyDictionary<string, string>>("updateMetaData");
        // The value set before the start wins over the later one, and the help page opens only
        // after the fields were handed over.
        Assert.Equal(("first", Profile.VID, "showFAQs"), (fields["account"], fields["vid"], support.Calls[^1].Name));
    });

    /// <summary>
    /// 163 is 64 + 64 + 35. 128 fills two parts exactly and still yields a third, empty one.
    /// </summary>
    [Theory]
    [InlineData(163, new[] { 64, 64, 35 })]
    [InlineData(128, new[] { 64, 64, 0 })]
    public void ATokenIsCutIntoEventValues(int length, int[] parts) =>
        Assert.Equal(parts, FirebaseInitializer.SplitStrByPartLen(new string('x', length), 64).Select(part => part.Length));

    static void Settle(HeadlessHost host)
    {
        host.Await(Platform.InitAsync());
        // The check may end later than the platform's own start, so it gets its own wait of up to
        // one second.
        host.Until(() => FirebaseInitializer.FinishedCheckFirebase, seconds: 1);
    }
}

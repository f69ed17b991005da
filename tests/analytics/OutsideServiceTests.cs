using QorvPlatform.AnalyticsFirebase;
using StandIn;

namespace Tests;

public class OutsideServiceTests
{
    [Fact]
    public void FirebaseGetsWhatWaitedForItWithNumbersAsNumbersAndTheDebugLogNeverSeesThePushToken() => Fresh.Run(host =>
    {
        var phone = new Phone();
        List<string> lines = [];
        Debugger.OnSendAllowedLog += (_, line) => lines.Add(line);
        AnalyticsHelper.AddSender(new AnalyticsFirebaseSender());
        // The text of 150 characters is expected back as 97 characters plus "___", which makes
        // exactly 100, and the cut costs one error at the call. 1.5 stays a number, while
        // SetValues(3) arrives as the string "3" under v1.
        var parameters = new EventParameters().Add("text", new string('x', 150)).Add("number", 1.5).SetValues(3);
        // Logged before the platform starts, so it has to be held back and still come out first,
        // ahead of devicetoken.
        AnalyticsHelper.LogEvent("early", ANALYTICS_TYPE.FIREBASE, parameters);
        Assert.Contains("up_to_100_characters", Assert.Single(host.TakeErrors()));
        FirebaseEvent.LogEvent("fb_lv1");

        host.StartPlatform();
        host.Run(1.2);
        // The calls are read after Dispose, because closing the Firebase app must come last, apart
        // from crash report lines.
        host.Dispose();

        var logged = phone.Firebase.Calls.Where(call => call.Name == "LogEvent").Select(call => call.Arguments).ToList();
        Assert.Equal(["early", "devicetoken", "fb_lv1", "session"], logged.Select(arguments => arguments[0]));
        Assert.Equal([new("text", new string('x', 97) + "___"), new("number", 1.5), new("v1", "3")],
            (FirebaseParameter[])logged[0][1]!);
        Assert.Equal("DisposeDefaultApp", phone.Firebase.Calls.Last(call => call.Name != "LogToCrashReport").Name);
        // Proves that the log did mention the token event, so that the next check for the missing
        // token value means something.
        Assert.Contains(lines, line => line.Contains("eventName: devicetoken"));
        Assert.DoesNotContain(lines, line => line.Contains("daily-token"));
    });

    /// <summary>
    /// 7 * 24 + 1 = 169 hours is seven full days and counts as the return on day 7. 8 * 24 = 192
    /// hours is already day 8, which reports nothing.
    /// </summary>
    [Theory]
    [InlineData(7 * 24 + 1, "af_d7")]
    [InlineData(8 * 24, null)]
    public void AttributionStartsWithTheGameHearsOfReturnsAndFollowsTheConsent(int hours, string? returned) => Fresh.Run(host =>
    {
        var sdk = Attribution();
        var events = new EventSpy();
        Profile.InstallTime = WallClock.Now.AddHours(-hours);
        Platform.IsTOSAgreed = true;
        BareGame.Start(host);
        AnalyticsHelper.LogEvent("early", ANALYTICS_TYPE.APPSFLYER);
        BareGame.WaitForFirstScene(host);
        AnalyticsHelper.LogEvent("later", ANALYTICS_TYPE.APPSFLYER, "x");
        // Withdrawing the consent must call Stop with True and giving it back Stop with False,
        // without a second Init or Start.
        Platform.IsTargetingAdsAgreed = false;
        Platform.IsTargetingAdsAgreed = true;

        var sent = sdk.Calls.Where(call => call.Name == "SendEvent").Select(call => call.Arguments).ToList();
        // OfType drops a null, so the same line expects three events on day 7 and two on day 8.
        Assert.Equal(new[] { "early", returned, "later" }.OfType<string>(), sent.Select(arguments => arguments[0]));
        Assert.Equal(returned == null ? [] : ["1"], events.Of("d7"));
        var fields = (IReadOnlyDictionary<string, string>)sent[^1][1]!;
        Assert.Equal(("x", Profile.VID, "device-1"), (fields["v1"], fields["vid"], fields["af_id"]));
        Assert.Equal(
            ["SetIsDebug", "Init", "StartAdRevenue", "Start", "Stop", "Stop"],
            sdk.Calls.Select(call => call.Name).Where(name => name is not ("SendEvent" or "get_DeviceId")));
        Assert.Equal(["True", "False"], sdk.To("Stop"));

        World.Find<AppsFlyerObjectScript>()!
            .onConversionDataSuccess("""{"campaign":"spring","af_siteid":7,"af_keywords":null}""");
        Assert.Equal(("spring", "7", "", ""), (Profile.Campaign, Profile.AFSiteID, Profile.MediaSource, Profile.AFKeywords));
    });

    [Fact]
    public void WithoutTheTermsInTheConsentRegionAttributionStaysOffForTheRun() => Fresh.Run(host =>
    {
        // The French culture puts the run in the consent region, and the terms are not yet agreed
        // when the manager initializes. Agreeing a second later must not wake the SDK in this run.
        Boot.UseCulture("fr-FR");
        var sdk = Attribution();
        new AppsFlyerManager().Initialize();
        host.Run(1);
        Platform.IsTOSAgreed = true;
        host.Run(1);
        Assert.Empty(sdk.Calls);
    });

    [Fact]
    public void APostbackNamesAStoreNumberWithIdAndCannotBeSteeredByWhatWasDownloaded()
    {
        using var server = new LoopbackServer(call => call.Reply(""));
        var origin = server.Origin;
        var vid = "";
        Fresh.Run(host =>
        {
            vid = Profile.VID;
            // No host key is set yet, so this click must lead to no request.
            AppsFlyerCustomSender.SendCPClickEvent(Promotion("no.address"));
            Configuration.Set(AppsFlyerCustomSender.ImpressionHostKey, $"{origin}/seen");
            Configuration.Set(AppsFlyerCustomSender.ClickHostKey, $"{origin}/click");
            var incomplete = Promotion("incomplete");
            // A promotion that lacks one of its fields is not sent either, which leaves three
            // requests from the five calls.
            incomplete.Remove("af_ad");
            AppsFlyerCustomSender.SendCPImpressionEvent(incomplete);
            // An id of digits gets the prefix "id" and the parameter advertising_id, a package
            // name stays as it is and gets idfa. In the last one the slash and question mark are
            // escaped, so the id stays a single path segment.
            AppsFlyerCustomSender.SendCPImpressionEvent(Promotion("12345"));
            AppsFlyerCustomSender.SendCPImpressionEvent(Promotion("com.zintra.match3"));
            AppsFlyerCustomSender.SendCPClickEvent(Promotion("../x?y"));
        });

        server.WaitForCall(2);
        const string rest = "&af_siteid=s&af_ad=a+%26b&af_cost_value=1&c=c&pid=zintra&af_cost_model=CPI&af_cost_currency=USD";
        // The targets are sorted, so the order in which the requests arrive doesn't matter.
        Assert.Equal(
            [
                $"/click/..%2Fx%3Fy?{rest}",
                $"/seen/com.zintra.match3?&idfa={vid}{rest}",
                $"/seen/id12345?&advertising_id={vid}{rest}",
            ],
            server.Calls.Select(call => call.Target).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void TheStandInCountsPostbacks()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/ads/postback");
            AppsFlyerCustomSender.SendCPImpressionEvent(Promotion("1"));
            AppsFlyerCustomSender.SendCPClickEvent(Promotion("a.b"));
            var counts = server.Get<PostbackService>();
            host.UntilReal(() => counts.CountOf("impression", "id1") == 1 && counts.CountOf("click", "a.b") == 1);
        });
    }

    /// <summary>
    /// Call it before attribution is initialized, so that the spy sees the first call too. The
    /// device id it answers comes back as af_id in the events.
    /// </summary>
    static Spy Attribution()
    {
        var spy = Spy.On(out IAppsFlyerSdk sdk);
        spy.Answers["get_DeviceId"] = "device-1";
        AppsFlyerManager.Sdk = sdk;
        return spy;
    }

    /// <summary>
    /// The space and ampersand in af_ad test the escaping, and the pid is there to be overruled:
    /// the requests carry zintra instead.
    /// </summary>
    static Dictionary<string, string> Promotion(string appId) => new()
    {
        ["appid"] = appId,
        ["af_siteid"] = "s",
        ["af_ad"] = "a &b",
        ["af_cost_value"] = "1",
        ["c"] = "c",
        ["pid"] = "somebody",
    };
}

/*
 * Follows the platform from its first start through pause and return to quitting. Bodies prepare
 * the culture and stored preferences, start with host.StartPlatform or Platform.InitAsync, then
 * check preferences, static state and the number of complaints. Where a second start matters,
 * Fresh.Run is called twice with the same TempFolder, so stored values carry over. Subscribe hooks
 * a callback into each of five start-up points, and LeaveAndReturn plays one pause cycle.
 */
namespace Tests;

public class PlatformStartupTests
{
    [Fact]
    public void TheStepsRunInOrderAndAwaitEachSubscriber() => Fresh.Run(host =>
    {
        Boot.UseCulture("en-US");
        List<string> order = [];
        List<float> progress = [];
        Boot.LoadPhases();
        Platform.OnCompleteInitialize += async _ =>
        {
            // Waiting a frame before recording shows that subscribers are awaited in turn: were
            // they started together, "last" would come before "slow".
            await Frame.Delay(1);
            order.Add("slow");
        };
        Platform.OnCompleteInitialize += _ =>
        {
            // Records that the platform does not yet count as initialized while completion
            // subscribers are still running.
            order.Add($"last {Platform.IsInitialized}");
            return Task.CompletedTask;
        };
        Profile.OnCompleteSetUserLv += () => order.Add("profile");
        Module.AddModuleContext(new TestModule(() => order.Add("module")));
        Platform.InitBAAS += () => order.Add("backend");
        Platform.OnChangeConsentAgree += (_, _) => order.Add("consent");
        host.Await(Platform.InitAsync(new ProgressRelay(progress.Add)));

        // Follows the start-up steps, not the order of subscription: profile was subscribed before
        // module and backend, yet runs after both.
        Assert.Equal(["consent", "backend", "module", "profile", "slow", "last False"], order);
        Assert.True(Platform.IsInitialized);
        // Sorting changes nothing only if progress never goes back. The first report is one sixth
        // and the last five sixths; completion itself is not reported as 1.
        Assert.Equal(progress.Order(), progress);
        Assert.Equal((1 / 6f, 5 / 6f), (progress[0], progress[^1]));
        Assert.Empty(host.Complaints());
    });

    [Theory]
    [InlineData("module")]
    [InlineData("consent")]
    [InlineData("backend")]
    [InlineData("profile")]
    [InlineData("completion")]
    public void APackageThatThrowsCostsOneLineAndNothingElse(string broken) => Fresh.Run(host =>
    {
        Boot.UseCulture("en-US");
        Boot.LoadPhases();
        var ran = 0;
        Subscribe(name =>
        {
            if (name == broken)
            {
                throw new InvalidOperationException("out of order");
            }
        });
        // Each of these comes after the throwing subscriber at the same point. A count of five
        // shows that one exception stops neither its own event nor the later steps.
        Subscribe(_ => ran++);
        host.Await(Platform.InitAsync());

        Assert.Contains("out of order", Assert.Single(host.Complaints()));
        Assert.Equal(5, ran);
        Assert.True(Platform.IsInitialized);
        Assert.True(Preferences.HasKey("CurrentVersion"));
    });

    [Theory]
    [InlineData("installed", true)]
    [InlineData("lastPlayed", true)]
    [InlineData("installed", false)]
    public void AnUnreadableStoredDateCostsOneLineAndBecomesNow(string key, bool migrated) => Fresh.Run(host =>
    {
        Preferences.SetString("installed", "2024-01-01 00:00:00");
        Preferences.SetString("lastPlayed", "2024-01-01 00:00:00");
        // Both dates were made readable first, so the single complaint can only concern this key.
        Preferences.SetString(key, "garbage");
        PlatformContext.IsCompletedMigration = migrated;
        host.StartPlatform();

        Assert.Contains(key, Assert.Single(host.Complaints()));
        Assert.Equal("2027-03-10 12:00:00", Preferences.GetString(key));
        Assert.True(Platform.IsInitialized);
    });

    /// <summary>
    /// The first three cultures use non-Gregorian calendars by default, so reading the year 2024 by
    /// their rules would give another date. The next two rows are in the culture's own format. In
    /// the last, 2567 is the Buddhist year, 543 ahead of 2024.
    /// </summary>
    [Theory]
    [InlineData("th-TH", "2024-03-07 18:05:09")]
    [InlineData("ar-SA", "2024-03-07 18:05:09")]
    [InlineData("fa-IR", "2024-03-07 18:05:09")]
    [InlineData("tr-TR", "7.03.2024 18:05:09")]
    [InlineData("de-DE", "07.03.2024 18:05:09")]
    [InlineData("th-TH", "7/3/2567 18:05:09")]
    public void MigrationKeepsTheInstallDate(string culture, string stored) => Fresh.Run(host =>
    {
        Boot.UseCulture(culture);
        Preferences.SetString("installed", stored);
        Preferences.SetString("lastPlayed", stored);
        host.StartPlatform();

        Assert.Equal(new DateTime(2024, 3, 7, 18, 5, 9), PlatformContext.Instance.installed);
        // The date is also written back in one fixed form, whatever format it was found in.
        Assert.Equal("2024-03-07 18:05:09", Preferences.GetString("installed"));
    });

    [Theory]
    [InlineData("th-TH")]
    [InlineData("ar-SA")]
    [InlineData("de-DE")]
    [InlineData("tr-TR")]
    public void WhatTheFirstRunStoresReadsBackTheSameInAnotherCulture(string culture)
    {
        using var folder = new TempFolder();
        // Declared outside the runs so that the second can compare its ids with those of the
        // first.
        var vid = "";
        var uuid = "";
        Fresh.Run(host =>
        {
            Boot.UseCulture(culture);
            host.StartPlatform();
            Assert.True(PlatformContext.Instance.isFirstRun && PlatformContext.IsCompletedMigration);
            Assert.Equal("2027-03-10%2012%3A00%3A00%20GMT", Profile.InstallTimeStr);
            vid = Profile.VID;
            uuid = Profile.UUID;
            // A new install counts from zero, so the second run expects exactly 2.
            Profile.DailySessionCount += 2;
            Platform.LTV = 1.5f;
            Platform.IsTargetingAdsAgreed = true;
            Alarm.Register("lives", "Full", "Play", 2.5);
        }, folder.Path);

        Fresh.Run(host =>
        {
            Boot.UseCulture("en-US");
            // An hour has passed, so a date made up anew would read 13:00 instead of the stored
            // noon.
            host.Clock.Advance(TimeSpan.FromHours(1));
            host.StartPlatform();
            var noon = new DateTime(2027, 3, 10, 12, 0, 0);
            var context = PlatformContext.Instance;
            Assert.Equal((false, noon, noon), (context.isFirstRun, context.installed, context.lastPlayed));
            Assert.Equal(noon, Profile.InstallTime, TimeSpan.FromSeconds(1));
            Assert.Equal((vid, uuid, 2, 1.5f), (Profile.VID, Profile.UUID, Profile.DailySessionCount, Platform.LTV));
            Assert.Equal("03/10/2027 12:00:00", Platform.GetTargetingAdsAgreedTime());
            // Two and a half hours from noon is 14:30, still ahead at 13:00, so the reminder is
            // restored as pending.
            Assert.Equal(noon.AddHours(2.5), Assert.Single(DesktopNotifications.Instance.Pending).Time);
            Assert.Empty(host.Complaints());
        }, folder.Path);
    }

    [Fact]
    public void OnlyAReturnThatNoRecoverPointExplainsIsAnnounced() => Fresh.Run(host =>
    {
        host.StartPlatform();
        var returns = 0;
        Platform.OnEnterFromApplicationPause += () => returns++;
        NativeInterface.OpenURL("https://example.com");
        host.Run(5);
        LeaveAndReturn(host);
        // Opening the link set a recover point that explains this return, so it is not announced.
        Assert.Equal((0, 0f), (returns, Profile.ElapseTime));
        // The host ran five seconds before leaving, so the time of play is saved again at the
        // pause.
        Assert.Equal("2027-03-10 12:00:05", Preferences.GetString("lastPlayed"));

        LeaveAndReturn(host);
        // This box belongs to the game and sets no recover point. The return before it and the one
        // after it are both announced, which makes two.
        NativeInterface.ShowAlert("Answered", "in the game's own box", "OK", null);
        LeaveAndReturn(host);
        Assert.Equal((2, 60f), (returns, Profile.FPS));
    });

    [Fact]
    public void ABrowserThatOnlyTookTheFocusDoesNotSwallowTheNextReturn() => Fresh.Run(host =>
    {
        host.StartPlatform();
        var returns = 0;
        Platform.OnEnterFromApplicationPause += () => returns++;
        NativeInterface.OpenURL("https://example.com");
        host.SetFocused(false);
        // Regaining the focus uses up the link's recover point without being announced, so the
        // later pause and return counts as one.
        host.SetFocused(true);

        LeaveAndReturn(host);

        Assert.Equal(1, returns);
    });

    /// <summary>
    /// The focus is lost but the game is never paused. One minute away passes unannounced and ten
    /// do not, so the limit lies between.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(10, 1)]
    public void AWindowLeftOpenIsReturnedToAfterAWhile(int minutes, int expected) => Fresh.Run(host =>
    {
        host.StartPlatform();
        var returns = 0;
        Platform.OnEnterFromApplicationPause += () => returns++;
        host.SetFocused(false);
        host.Clock.Advance(TimeSpan.FromMinutes(minutes));
        host.SetFocused(true);

        Assert.Equal(expected, returns);
    });

    [Fact]
    public void ListenersHearInOrderOnceEachEvenAfterOneThrows() => Fresh.Run(host =>
    {
        List<int> heard = [];
        // Added first and twice, yet heard last and once: listeners are sorted by callbackOrder
        // and repeats are ignored. The throwing listener, with order 5, sits between the two that
        // are heard.
        var late = new Listener(32, heard.Add);
        ApplicationEventHelper.Initialize();
        ApplicationEventHelper.AddListener(late);
        ApplicationEventHelper.AddListener(late);
        ApplicationEventHelper.AddListener(new Listener(5, _ => throw new InvalidOperationException()));
        ApplicationEventHelper.AddListener(new Listener(0, heard.Add));
        // Disposing the host is what sends the quit event; its errors can still be read
        // afterwards.
        host.Dispose();

        Assert.Equal([0, 32], heard);
        Assert.Single(host.TakeErrors());
    });

    static void LeaveAndReturn(HeadlessHost host)
    {
        host.SetPaused(true);
        host.SetPaused(false);
    }

    /// <summary>
    /// The names passed to the callback must match the rows of
    /// APackageThatThrowsCostsOneLineAndNothingElse, or the chosen point would never throw.
    /// </summary>
    static void Subscribe(Action<string> called)
    {
        Module.AddModuleContext(new TestModule(() => called("module")));
        Platform.OnChangeConsentAgree += (_, _) => called("consent");
        Platform.InitBAAS += () => called("backend");
        Profile.OnCompleteSetUserLv += () => called("profile");
        Platform.OnCompleteInitialize += async _ =>
        {
            // The callback runs a frame later, so a failure arrives through the returned task and
            // not from the call itself.
            await Frame.Next();
            called("completion");
        };
    }

    sealed class TestModule(Action initialize) : IModuleContext
    {
        public void Initialize() => initialize();
    }

    sealed class Listener(int order, Action<int> onQuit) : IApplicationEventListener
    {
        public int callbackOrder => order;

        public void OnApplicationFocus(bool focused) { }

        public void OnApplicationPause(bool paused) { }

        /// <summary>
        /// Reports its own order number, so the list shows both who was told and in which sequence.
        /// </summary>
        public void OnApplicationQuit() => onQuit(order);
    }
}

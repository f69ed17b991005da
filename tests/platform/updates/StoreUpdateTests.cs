/*
 * Checks the search for a store update, from the server's list of suggested versions to the prompt
 * that the player sees. Serve prepares everything a check reads: the game's version, a loopback
 * server with the suggestions, and a spy in place of the store's update plugin. A test then awaits
 * StoreUpdateChecker.InitializeAsync and looks at the chosen suggestion, the logged errors or the
 * calls that the spy recorded. Serve therefore has to run before the check, and a test's own
 * settings after Serve.
 */
using QorvModule.StoreUpdateBase;
using QorvModule.StoreUpdateGoogleStore;
using QorvModule.StoreUpdateQorvServer;

namespace Tests;

public class StoreUpdateTests
{
    const string Must = """[{"versionCode":1000005,"priority":5}]""";

    // The game is 1.0.0, code 1000000, and the store has 1000005.
    [Theory]
    [InlineData("1000001:2 1000004:4 1000006:5", false, 1000004)]
    [InlineData("1000001:2 1000004:4 1000006:5", true, 1000006)]
    [InlineData("1000002:3 1000003:3 1000001:3", false, 1000003)]
    [InlineData("1000002:9 1000003:5", false, 1000002)]
    [InlineData("1000000:5 999999:5", false, null)]
    public void TheMostUrgentSuggestionThatTheStoreHasIsChosen(string offers, bool isDeveloper, int? chosen) => Fresh.Run(host =>
    {
        // Players are not offered 1000006, as the store only has 1000005, so priority 4 wins for
        // them; a developer gets it all the same. On equal priority the higher code wins. A
        // priority of 9 is not capped at 5, or 1000003 would win that tie.
        Profile.SetUserLv(Profile.DEFAULT_USER_LV | (isDeveloper ? Profile.ENABLE_CHEAT : 0));
        // An offer such as 1000001:2 becomes a row with versionCode 1000001 and priority 2.
        var rows = offers.Split(' ').Select(offer => $$"""{"versionCode":{{offer.Replace(":", ",\"priority\":")}}}""");
        using var server = Serve($"[{string.Join(',', rows)}]");
        List<int?> heard = [];
        StoreUpdateChecker.AddCallback(suggestion => heard.Add(suggestion?.versionCode));
        host.AwaitReal(StoreUpdateChecker.InitializeAsync());
        // A callback added after the check is told the result at once, so both are heard, with
        // null when nothing newer than the game is offered.
        StoreUpdateChecker.AddCallback(suggestion => heard.Add(suggestion?.versionCode));

        Assert.Equal([chosen, chosen], heard);
        Assert.Equal("/api/storeupdate/quibbloom", server.Calls.Single().Target);
        Assert.Equal((chosen != null, false), (StoreUpdateChecker.IsNeedUpdateOnce(), StoreUpdateChecker.IsNeedUpdateOnce()));
    });

    /// <summary>
    /// Broken rows do not spoil the list around them, and a blank body means no suggestions without
    /// an error. An object instead of a list, text that is not JSON and a status of 500 are logged,
    /// the last even though its body is valid.
    /// </summary>
    [Theory]
    [InlineData("""[null,{"version":"soon","versionCode":1000002,"priority":5},{"versionCode":1000001}]""", 200, true, false)]
    [InlineData(" ", 200, false, false)]
    [InlineData("""{"error":1}""", 200, false, true)]
    [InlineData("<html>", 200, false, true)]
    [InlineData(Must, 500, false, true)]
    public void ABadReplyStillEndsTheCheck(string body, int status, bool isNeeded, bool isLogged) => Fresh.Run(host =>
    {
        using var server = Serve(body, status);
        host.AwaitReal(StoreUpdateChecker.InitializeAsync());
        Assert.Equal((false, isNeeded), (StoreUpdateChecker.IsProgressing, StoreUpdateChecker.IsNeedUpdate()));
        Assert.Equal(isLogged, host.TakeErrors().Count > 0);
    });

    [Fact]
    public void TheTimeOutStartsWithTheNetworkAndEndsASilentServerAndASilentStore() => Fresh.Run(host =>
    {
        using var server = Serve(null, store: new TaskCompletionSource<AppUpdateResult>().Task);
        // This replaces the 60 seconds from Serve. A negative time-out is not used as it stands:
        // the check ends about 3 seconds after the network is back.
        Configuration.Set(StoreUpdateChecker.TimeoutConfigKey, -1f);
        DeviceInfo.NetworkProbe = () => false;
        var check = StoreUpdateChecker.InitializeAsync();
        // Ten seconds offline are longer than the time-out, so the check would be over already if
        // they counted.
        host.Run(10);
        DeviceInfo.NetworkProbe = () => true;
        host.Run(2.9);
        Assert.False(check.IsCompleted);

        host.Await(check, seconds: 0.3);
        Assert.False(StoreUpdateChecker.IsProgressing || StoreUpdateChecker.IsNeedUpdate());
        Assert.NotEmpty(host.TakeErrors());
    });

    [Fact]
    public void AMustIsRememberedOpensTheImmediateFlowAndIsAskedForOnce() => Fresh.Run(host =>
    {
        using var server = Serve(Must);
        var plugin = (Spy)AppUpdateHelper.Plugin!();
        host.AwaitReal(StoreUpdateChecker.InitializeAsync());
        // The second check takes the urgent suggestion from memory, so the server is asked once,
        // while the store is asked for its version both times.
        host.AwaitReal(StoreUpdateChecker.InitializeAsync());
        Assert.Equal((1, 2), (server.Calls.Length, plugin.To("GetAppUpdateInfo").Count));
        Assert.Equal("1.0.0", Preferences.GetString("storeupdate_lastversion"));

        // The refusal is thrown inside the plugin, and both prompts must still complete and log
        // it.
        plugin.Answers["StartUpdate"] = new InvalidOperationException("refused");
        var prompt = new GoogleSystemUpdatePopupHandler();
        host.Await(prompt.Show());
        Assert.Equal(3, host.TakeErrors().Count);
        host.Await(prompt.ShowManually(UpdatePriority.StronglyRecommended));
        Assert.Single(host.TakeErrors());
        // Priority 5 leads to the immediate flow and StronglyRecommended to the flexible one. Two
        // options in all mean that a refused start is not tried again.
        Assert.Equal(
            [AppUpdateType.Immediate, AppUpdateType.Flexible],
            plugin.Calls.SelectMany(call => call.Arguments).OfType<AppUpdateOptions>().Select(options => options.AppUpdateType));
    });

    [Fact]
    public void TheMapOffersTheUpdateOnceACheckHasFoundOne() => Fresh.Run(host =>
    {
        host.StartAt(3);
        using var server = Serve(Must);
        // The check is over before the map is entered, so the map finds its result waiting.
        host.AwaitReal(StoreUpdateChecker.InitializeAsync());
        host.EnterMap();
        host.Until(() => Scene.IsPopupOpen(StoreUpdatePopupHandler.Name));
    });

    /// <summary>
    /// With a null body the server leaves requests unanswered. Without a store task the store
    /// answers at once with version 1000005.
    /// </summary>
    static LoopbackServer Serve(string? body, int status = 200, Task<AppUpdateResult>? store = null)
    {
        Application.Identifier = "com.zintra.quibbloom";
        Application.Version = "1.0.0";
        var server = new LoopbackServer(body == null ? null : call => call.Reply(body, status));
        Configuration.Set(Servers.StoreUpdateHostKey, server.Origin);
        Configuration.Set(StoreUpdateChecker.TimeoutConfigKey, 60f);
        // The spy and the manager are one object seen through two types, which is why a test can
        // cast what Plugin returns back to Spy.
        Spy.On(out IAppUpdateManager manager).Answers["GetAppUpdateInfo"] =
            store ?? Task.FromResult(new AppUpdateResult(new(1000005)));
        AppUpdateHelper.Plugin = () => manager;
        StoreUpdateChecker.StoreVersionGetter ??= new GooglePlayStoreVersionGetter();
        StoreUpdateChecker.VersionSuggestionsGetter ??= new QorvServerVersionSuggestionsGetter();
        return server;
    }
}

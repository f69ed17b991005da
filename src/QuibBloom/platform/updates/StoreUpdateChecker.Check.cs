/*
 * Runs the update check and stores its outcome for the questions that the other half of this class
 * answers. InitializeAsync needs both getters set beforehand; it hands them to Check, which asks
 * for the local version, the store's version and the server's suggestions at the same time.
 * IsWithinReach filters the suggestions, Complete publishes the winner, and Report then logs it.
 * IsProgressing and VersionSuggestion are the shared state: while the first is true, IsNeedUpdate
 * answers no.
 */
namespace QorvModule.StoreUpdateBase;

public static partial class StoreUpdateChecker
{
    public const float DefaultTimeoutSeconds = 3;
    public const string TimeoutConfigKey = "StoreupdateTimeoutSeconds";

    const string LastVersionKey = "storeupdate_lastversion";
    const string After = "StoreUpdateChecker.Initialize After: ";

    /// <summary>Waits for a network, then chooses the most urgent suggestion that the store can already deliver.</summary>
    public static async Task InitializeAsync()
    {
        // Matters when the check runs again: the earlier answer is withheld until this run ends.
        IsProgressing = true;
        if (StoreVersionGetter is not { } store || VersionSuggestionsGetter is not { } server)
        {
            // Both getters are passed because either may have led here; the helper warns only
            // about a null one.
            WarnIfMissing(StoreVersionGetter, nameof(StoreVersionGetter));
            WarnIfMissing(VersionSuggestionsGetter, nameof(VersionSuggestionsGetter));
            IsProgressing = false;
            return;
        }

        try
        {
            await Check(store, server);
        }
        catch (OperationCanceledException error)
        {
            Debugger.Verbose($"StoreUpdateChecker Exception: {error.Message}");
        }
        catch (Exception error)
        {
            Debugger.Error($"StoreUpdateChecker Exception: {error}");
        }

        // A check that broke is over too: nobody may be left waiting for it.
        if (IsProgressing)
        {
            Complete(null);
        }
    }

    static void WarnIfMissing(object? getter, string name)
    {
        if (getter == null)
        {
            Debugger.Warning($"{name} is null! Please check!");
        }
    }

    static async Task Check(IStoreVersionGetter store, IVersionSuggestionsGetter server)
    {
        // This wait has no limit of its own. The time-out below starts only once there is a
        // network and the configuration has answered.
        if (!DeviceInfo.IsNetworkReachable)
        {
            await Frame.Until(() => DeviceInfo.IsNetworkReachable);
        }

        // Zero or a negative setting selects the default, so -1 gives 3 seconds.
        var seconds = await Configuration.GetAsync(TimeoutConfigKey, -1f);
        var timeout = new CancellationTokenSource();
        // Not awaited, so the countdown runs beside the three requests instead of delaying them.
        CancelLater(timeout, seconds > 0 ? seconds : DefaultTimeoutSeconds).Forget();
        var token = timeout.Token;
        var asked = (Local: LocalVersionGetter.Get(token), Store: store.Get(token), Server: server.Get(token));
        // Waits for all three, so reading Result below cannot block. If one fails or is cancelled,
        // this throws and nothing is chosen.
        await Task.WhenAll(asked.Local, asked.Store, asked.Server);
        var localVersion = asked.Local.Result;
        var storeVersion = asked.Store.Result;
        var suggestions = asked.Server.Result;

        Debugger.Verbose($"{After}localVersion: {localVersion}");
        Debugger.Verbose($"{After}storeVersion: {storeVersion}");
        Debugger.Verbose($"{After}request: {string.Join(" | ", suggestions)}");
        if (Profile.IsEnableCheat)
        {
            Debugger.Verbose("StoreUpdateChecker IsCheat!! Store version ignored.");
        }

        // Priority decides first and the version only breaks ties: priority 4 for version 1.2
        // beats priority 3 for 1.3. With nothing in reach the result is null.
        var chosen = suggestions
            .Where(suggestion => IsWithinReach(suggestion, localVersion, storeVersion))
            .OrderByDescending(suggestion => suggestion.UpdatePriority)
            .ThenByDescending(suggestion => suggestion.TargetVersion)
            .FirstOrDefault();
        Debugger.Verbose($"{After}VersionSuggestion: {chosen}");
        Complete(chosen);
        Report(chosen ?? new(), localVersion, storeVersion);
    }

    static async Task CancelLater(CancellationTokenSource source, float seconds)
    {
        await Frame.Delay(seconds);
        source.Cancel();
    }

    /// <summary>
    /// The target must be newer than the running version and no newer than the store's. With local
    /// 1.0 and store 1.1, target 1.1 passes while 1.0 and 1.2 fail; cheat mode lifts only the upper
    /// limit.
    /// </summary>
    static bool IsWithinReach(VersionSuggestion suggestion, QorvVersion local, QorvVersion store)
    {
        try
        {
            return local < suggestion.TargetVersion && (Profile.IsEnableCheat || suggestion.TargetVersion <= store);
        }
        catch (Exception error) when (error is FormatException or OverflowException or InvalidOperationException)
        {
            Debugger.Warning($"StoreUpdateChecker skips {suggestion}: {error.Message}");
            return false;
        }
    }

    /// <summary>
    /// The suggestion is set before IsProgressing falls, because waiters read it as soon as the
    /// flag changes. Listeners come last and so see the finished state.
    /// </summary>
    static void Complete(VersionSuggestion? chosen)
    {
        VersionSuggestion = chosen;
        IsProgressing = false;
        EngineLog.Guard(OnCheckCompleted, chosen);
    }

    /// <summary>
    /// Must follow Complete, since IsNeedUpdate is false while the check is in progress. When
    /// nothing was chosen, the caller passes an empty suggestion, whose priority 0 stores no
    /// version below.
    /// </summary>
    static void Report(VersionSuggestion chosen, QorvVersion local, QorvVersion store)
    {
        AnalyticsHelper.LogEvent(
            "storeupdate_custom",
            $"isNeeded : {IsNeedUpdate()}",
            $"isTimeOut : {IsProgressing}",
            $"localVer : {local}",
            $"storeVer : {store}",
            $"suggestVer : {chosen.TargetVersion}",
            $"suggestPriority : {chosen.UpdatePriority}",
            $"suggestMsg : {chosen.message}");

        // Compares the version noted at an earlier mandatory suggestion with the running one:
        // noted 1.2, now 1.3, logs true. This must precede the write below, or the version would
        // be compared with itself.
        if (Preferences.HasKey(LastVersionKey))
        {
            var didUpdate = Preferences.GetString(LastVersionKey) != Application.Version;
            AnalyticsHelper.LogEvent("storeupdate_didupdated", didUpdate, Application.Version);
            Preferences.DeleteKey(LastVersionKey);
        }

        if (chosen.UpdatePriority == UpdatePriority.MustImmediately)
        {
            Preferences.SetString(LastVersionKey, Application.Version);
        }

        Preferences.Save();
    }
}

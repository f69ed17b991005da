/*
 * Brings the milestone settings from Firebase's remote configuration to the listeners of
 * OnFetchComplete. Init starts Fetch through FirebaseInitializer, and the status of the last fetch
 * chooses between the fetched text, which is also stored, and the text stored before. Both ways
 * fill configs before they raise the event, so a handler can read Configs. A pending fetch, or a
 * missing remote configuration, raises nothing.
 */
using System.Text.Json;

namespace QorvPlatform.AnalyticsFirebase;

/// <summary>Fetches the milestone settings once a run, and keeps the last answer for runs in which that fails.</summary>
public sealed class FirebaseActionEventConfigHelper : ActionEventConfigHelper
{
    public const string CONFIG_DATASET_KEY = "ActionEventConfigDataSet";

    ActionEventConfig[] configs = [];

    public override event Action<ActionEventConfigHelper>? OnFetchComplete;

    public override ActionEventConfig[] Configs => configs;

    public override void Init()
    {
        Debugger.Verbose("FirebaseActionEventConfigHelper Init!");
        FirebaseInitializer.InvokeWithInitSafety(() =>
        {
            if (FirebaseInitializer.Sdk.RemoteConfig is { } remote)
            {
                Fetch(remote).Forget();
            }
        });
    }

    static ActionEventConfig[] Parse(string text)
    {
        try
        {
            // A JSON null counts as an empty list, and OfType drops null entries, so a list of one
            // null and one object gives one config.
            return [.. (SimpleJsonConverter.Deserialize<ActionEventConfig?[]>(text) ?? []).OfType<ActionEventConfig>()];
        }
        catch (JsonException error)
        {
            EngineLog.Error($"fail deserialize config : {error.Message}");
            return [];
        }
    }

    async Task Fetch(IRemoteConfig remote)
    {
        await remote.SetDefaultsAsync(new Dictionary<string, string> { [CONFIG_DATASET_KEY] = "[]" });
        Debugger.Verbose("Fetching data...");
        // WhenAny returns the finished task without throwing its error, so a failed or cancelled
        // fetch still gets to the switch below, where the stored settings can step in.
        var fetch = await Task.WhenAny(remote.FetchAsync(cacheExpiration: TimeSpan.Zero));
        Debugger.Verbose(
            fetch.IsCanceled ? "Fetch canceled."
            : fetch.IsFaulted ? "Fetch encountered an error."
            : "Fetch completed successfully!");
        switch (remote.LastFetch)
        {
            case { Status: FetchStatus.Success }:
                // Firebase serves fetched values only once they are activated, so this must come
                // before GetString.
                await remote.ActivateAsync();
                UseFetched(remote.GetString(CONFIG_DATASET_KEY));
                break;
            case { Status: FetchStatus.Failure } failed:
                UseStored(failed);
                break;
            default:
                Debugger.Verbose("Latest Fetch call still pending.");
                break;
        }
    }

    void UseFetched(string text)
    {
        Debugger.Verbose($"Remote data loaded : {text}");
        configs = Parse(text);
        Preferences.SetString(CONFIG_DATASET_KEY, text);
        OnFetchComplete?.Invoke(this);
    }

    void UseStored(FetchInfo failed)
    {
        // The null default tells that nothing was ever stored; configs then stays empty, and the
        // event below is raised all the same.
        if (Preferences.GetString(CONFIG_DATASET_KEY, null) is { } text)
        {
            Debugger.Verbose($"Stored data loaded : {text}");
            configs = Parse(text);
        }

        OnFetchComplete?.Invoke(this);
        if (failed.Reason == FetchFailureReason.Throttled)
        {
            Debugger.Verbose($"Fetch throttled until {failed.ThrottledUntil}");
        }
        else if (failed.Reason == FetchFailureReason.Error)
        {
            Debugger.Verbose("Fetch failed for unknown reason");
        }
    }
}

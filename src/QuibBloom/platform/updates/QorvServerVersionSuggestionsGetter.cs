/*
 * Gets version suggestions from the live or the test server, as Configuration says, and keeps them
 * in cache. Get builds the address, sends the request and hands a reply that is not blank to
 * Parse. Cancellation of the request, a failed transfer and bad JSON are logged, not thrown, and
 * leave the caller with an empty list.
 */
using System.Text.Json;
using QorvModule.StoreUpdateBase;

namespace QorvModule.StoreUpdateQorvServer;

/// <summary>Fetches the suggestions of our update server, once a run. Without a good reply there are none.</summary>
public sealed class QorvServerVersionSuggestionsGetter : IVersionSuggestionsGetter
{
    public const string UseTestServerKey = "UseStoreUpdateTestServer";

    const string ApiPath = "/api/storeupdate/";

    List<VersionSuggestion> cache = [];

    public static string? ApiUrl => Servers.Url(Servers.StoreUpdateHostKey, ApiPath);

    public static string? TestServerUrl => Servers.Url(Servers.StoreUpdateTestHostKey, ApiPath);

    public async Task<List<VersionSuggestion>> Get(CancellationToken cancellationToken)
    {
        // Only a list with entries ends the asking, so after a failure or an empty reply the next
        // call tries again.
        if (cache.Count > 0 || (await Configuration.GetAsync(UseTestServerKey, false) ? TestServerUrl : ApiUrl) is not { } server)
        {
            // Callers get the cached list itself, so changing it changes what later calls return.
            return cache;
        }

        var url = server + Servers.AppName;
        Debugger.Verbose($"QorvServer url : {url}");
        var transfer = new HttpTransfer(HttpMethod.Get, url);
        try
        {
            await transfer.SendAsync(cancel: cancellationToken);
        }
        catch (OperationCanceledException error)
        {
            Debugger.Error(error.Message);
            return cache;
        }

        if (transfer.Error.IsFailure)
        {
            Debugger.Error(transfer.Error.text!);
        }
        else if (!string.IsNullOrWhiteSpace(transfer.Text))
        {
            cache = Parse(transfer.Text);
        }

        return cache;
    }

    static List<VersionSuggestion> Parse(string json)
    {
        try
        {
            // A JSON null gives an empty list, and OfType drops null entries inside the array.
            return [.. (SimpleJsonConverter.Deserialize<VersionSuggestion?[]>(json) ?? []).OfType<VersionSuggestion>()];
        }
        catch (JsonException error)
        {
            Debugger.Error($"json 파싱에 실패했습니다 : {json}");
            Debugger.Error(error.ToString());
            return [];
        }
    }
}

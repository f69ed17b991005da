/*
 * Posts typed requests to the service as JSON and turns the answers into typed replies. Each
 * public call names its path and goes through Call, which adds the session key, and then
 * CallRestApi, which sends and parses. No address, an expired session, a missing answer and
 * unreadable JSON all end as null, so callers need one null check and then IsFailure for a
 * refusal.
 */
using System.Runtime.CompilerServices;

namespace QorvPlatform.Strevik;

/// <summary>The leaderboard service's calls. Each gives its reply, even a refusal, or null when there is no usable one.</summary>
public static class Backend
{
    const string Tag = "Strevik :: Backend :: ";

    /// <summary>
    /// Shared by the calls, so a header set for one is set on the client that the others use.
    /// </summary>
    static readonly RestClient client;
    static readonly string? apiRootUrl;

    // Read once, at the first use: a session belongs to one environment.
    static Backend()
    {
        // The paths listed are those that only fetch; the updates are left out.
        client = new(StrevikConfig.TimeOutSec) { Questions = ["/players/list", "/players/friends", "/teams/list"] };
        apiRootUrl = StrevikConfig.Url;
    }

    /// <inheritdoc cref="ServiceLine"/>
    internal static ServiceLine Line => client.Line;

    public static Task<PlayersListResponse?> PlayersList(string? apiKey, PlayersListRequest request) =>
        Call<PlayersListResponse>("/players/list", apiKey, request);

    public static Task<PlayersUpdateResponse?> PlayersUpdate(string? apiKey, PlayersUpdateRequest request) =>
        Call<PlayersUpdateResponse>("/players/update", apiKey, request);

    public static Task<PlayersFriendsResponse?> PlayersFriends(string? apiKey, PlayersFriendsRequest request) =>
        Call<PlayersFriendsResponse>("/players/friends", apiKey, request);

    public static Task<TeamsListResponse?> TeamsList(string? apiKey, TeamsListRequest request) =>
        Call<TeamsListResponse>("/teams/list", apiKey, request);

    public static Task<PlayersUpdateMetaDataResponse?> PlayersUpdateMetaData(
        string? apiKey, PlayersUpdateMetaDataRequest request) =>
        Call<PlayersUpdateMetaDataResponse>("/players/updateMetaData", apiKey, request);

    public static Task<TeamsUpdateResponse?> TeamsUpdate(string? apiKey, TeamsUpdateRequest request) =>
        Call<TeamsUpdateResponse>("/teams/update", apiKey, request);

    /// <summary>
    /// An empty name is asserted and skipped. An empty value is asserted too, but still handed to
    /// the client.
    /// </summary>
    public static void SetHeader(string? name, string? value)
    {
        Debugger.Assert(!string.IsNullOrEmpty(name), $"{Tag}SetHeader : name is null or empty");
        Debugger.Assert(!string.IsNullOrEmpty(value), $"{Tag}SetHeader : value is null or empty");
        if (!string.IsNullOrEmpty(name))
        {
            client.SetHeader(name, value);
        }
    }

    /// <summary>
    /// The compiler fills in operation with the calling method's name, such as PlayersList; it
    /// serves only the log.
    /// </summary>
    static async Task<T?> Call<T>(string path, string? apiKey, object request, [CallerMemberName] string operation = "")
        where T : class
    {
        if (string.IsNullOrWhiteSpace(apiRootUrl))
        {
            return null;
        }

        var json = JsonConverter.Serialize(request);
        // Joined without a separator: the paths bring their own leading slash, so the configured
        // root has to end without one.
        var url = apiRootUrl + path;
        Debugger.Verbose($"{Tag}{operation} / request : {json} / url : {url}");
        // Set at each call, so that a key changed by a new login counts from the next request on.
        SetHeader(RestClient.KeyHeader, apiKey);
        return await CallRestApi<T>(url, json);
    }

    static async Task<T?> CallRestApi<T>(string apiUrl, string paramJsonStr) where T : class
    {
        Debugger.Assert(apiUrl != "", $"{Tag}CallRestApi : apiUrl is null or empty");
        Debugger.Assert(paramJsonStr != "", $"{Tag}CallRestApi : paramJsonStr is null or empty");
        var reply = await client.Post(apiUrl, paramJsonStr);
        Debugger.Verbose($"{Tag}error text : {reply.ErrorText}");
        Debugger.Verbose($"{Tag}resultStr : {reply.Body}");
        // Gives the same null as a missing answer; the caller cannot tell the two apart from the
        // result.
        if (reply.IsSessionExpired)
        {
            return null;
        }

        if (reply.Answer is not { } body)
        {
            Debugger.Verbose($"{Tag}error.text or resultStr problem");
            return null;
        }

        try
        {
            // The await has to stay inside the try: if the task were returned as it is, a parsing
            // error would pass the catch and reach the caller.
            return await Frame.InBackground(() => JsonConverter.Deserialize<T>(body));
        }
        catch (Exception unreadable)
        {
            Debugger.Assert(false, $"{apiUrl}::fail deserialize : {unreadable.Message}");
            return null;
        }
    }
}

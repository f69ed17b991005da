/*
 * Sends the item delivery's requests as JSON through one shared client and turns the replies into
 * typed results. Send sets the session key and posts to the root URL plus a path, and Post logs
 * and parses what comes back. Claim and Read are the two halves of ReceiveMultipleItems, split so
 * that a caller can look at the raw reply, and its late answer, before parsing.
 */
namespace QorvPlatform.Yorvick;

/// <summary>The item delivery's calls. Each gives its reply, or null when there is no usable one.</summary>
public static class Backend
{
    const string Name = "Yorvick";

    static readonly RestClient client;
    static readonly string? apiRootUrl;

    // Read once, at the first use: a session belongs to one environment.
    static Backend()
    {
        apiRootUrl = YorvickConfig.Url;
        // Line is already set here, since static initializers run before the body of the static
        // constructor, even those written below it.
        client = new(YorvickConfig.TimeOutSec) { Line = Line, Questions = ["/LoadItems"] };
    }

    /// <inheritdoc cref="ServiceLine"/>
    internal static ServiceLine Line { get; } = new(Name);

    public static Task<LoadItemsResult?> LoadItems(string? apiKey) => Post<LoadItemsResult>(apiKey, "/LoadItems", null);

    public static Task<ReceiveItemsResult?> ReceiveItems(string? apiKey, ReceiveItemsParam param) =>
        Post<ReceiveItemsResult>(apiKey, "/ReceiveItems", param);

    public static async Task<ReceiveMultipleItemsResult?> ReceiveMultipleItems(
        string? apiKey, ReceiveMultipleItemsParam param) => Read(await Claim(apiKey, param));

    /// <summary>The same for whoever also needs a late answer.</summary>
    internal static Task<RestReply> Claim(string? apiKey, ReceiveMultipleItemsParam param) =>
        Send(apiKey, "/ReceiveMultipleItems", param);

    internal static ReceiveMultipleItemsResult? Read(RestReply claim) => claim.Log(Name).Read<ReceiveMultipleItemsResult>(Name);

    public static void SetHeader(string name, string value) => client.SetHeader(name, value);

    /// <summary>
    /// Takes a full URL and finished JSON; the root URL is not prepended and no key is set.
    /// </summary>
    public static async Task<T?> CallRestApi<T>(string apiUrl, string paramJsonStr) where T : class =>
        (await client.Post(apiUrl, paramJsonStr)).Log(Name).Read<T>(Name);

    static async Task<T?> Post<T>(string? apiKey, string path, object? param) where T : class =>
        (await Send(apiKey, path, param)).Log(Name).Read<T>(Name);

    static Task<RestReply> Send(string? apiKey, string path, object? param)
    {
        var json = param == null ? "" : SimpleJsonConverter.Serialize(param);
        // The range drops the leading slash, so "/LoadItems" is logged as "LoadItems".
        Debugger.Verbose($"Yorvick :: Backend :: {path[1..]}{(param == null ? "" : $" param : {json}")}");
        // Set before each post because the client is shared while the key comes with the call.
        SetHeader(RestClient.KeyHeader, apiKey ?? "");
        return client.Post(apiRootUrl + path, json);
    }
}

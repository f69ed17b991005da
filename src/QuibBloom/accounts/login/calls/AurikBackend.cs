/*
 * Posts JSON to the account service and reads the replies into typed responses. Login and CreateId
 * go straight to CallRestApi, while calls for an existing account go through CallWithKey, which
 * first puts the caller's key in a header. They meet in the private CallRestApi, which logs,
 * posts, passes on late answers and deserialises. One RestClient and the addresses read at the
 * first use serve them all.
 */
namespace QorvPlatform.Aurik;

/// <summary>The account service's calls. Each gives its reply, or null when there is no usable one.</summary>
public static class Backend
{
    const string CreationPath = "/CreateId";
    const string LoginPath = "/Login";

    static readonly RestClient client;
    static readonly string? loginApiRootUrl;
    static readonly string? socialApiRootUrl;

    // Read once, at the first use: a session belongs to one environment.
    static Backend()
    {
        client = new(AurikConfig.TimeOutSec) { Line = Line, Questions = [LoginPath, "/GetSocialId"] };
        loginApiRootUrl = AurikConfig.LoginUrl;
        socialApiRootUrl = AurikConfig.SocialUrl;
    }

    /// <inheritdoc cref="ServiceLine"/>
    internal static ServiceLine Line { get; } = new("Aurik");

    /// <param name="late">Hears of an answer that comes when the time for it is out.</param>
    public static Task<CreateIdResponse?> CreateId(Action<CreateIdResponse>? late = null) =>
        CallRestApi(loginApiRootUrl + CreationPath, "", late);

    public static Task<LoginResponse?> Login(LoginParam param) =>
        CallRestApi<LoginResponse>(loginApiRootUrl + LoginPath, SimpleJsonConverter.Serialize(param));

    /// <summary>
    /// No parameter goes along, so only the key tells which account is meant.
    /// </summary>
    public static Task<DeleteIdResponse?> DeleteId(string? apiKey) =>
        CallWithKey<DeleteIdResponse>(apiKey, loginApiRootUrl + "/DeleteId", null);

    public static Task<GetSocialIdResponse?> GetSocialId(string? apiKey, GetSocialIdParam param) =>
        CallWithKey<GetSocialIdResponse>(apiKey, socialApiRootUrl + "/GetSocialId", param);

    public static Task<LinkSocialIdResponse?> LinkSocialId(string? apiKey, LinkSocialIdParam param) =>
        CallWithKey<LinkSocialIdResponse>(apiKey, socialApiRootUrl + "/LinkSocialId", param);

    public static Task<UnlinkSocialIdResponse?> UnlinkSocialId(string? apiKey, UnlinkSocialIdParam param) =>
        CallWithKey<UnlinkSocialIdResponse>(apiKey, socialApiRootUrl + "/UnlinkSocialId", param);

    /// <summary>
    /// Acts on the one shared client, so the header is not tied to a single call.
    /// </summary>
    public static void SetHeader(string name, string value) => client.SetHeader(name, value);

    /// <summary>
    /// Nobody hears of a late answer to a call made this way.
    /// </summary>
    public static Task<T?> CallRestApi<T>(string apiUrl, string paramJsonStr) where T : class =>
        CallRestApi<T>(apiUrl, paramJsonStr, null);

    static async Task<T?> CallRestApi<T>(string apiUrl, string paramJsonStr, Action<T>? late) where T : class
    {
        Debugger.Verbose($"Aurik :: Backend :: apiUrl : {apiUrl}");
        // The kind of call is told from the end of its address: one ending in /Login is a login
        // and opens a session, one ending in /CreateId only opens a session, and /LinkSocialId is
        // neither.
        var isLogin = apiUrl.EndsWith(LoginPath, StringComparison.Ordinal);
        var opensSession = isLogin || apiUrl.EndsWith(CreationPath, StringComparison.Ordinal);
        // A login's body holds the password, so it is kept out of the log.
        if (!isLogin)
        {
            Debugger.Verbose($"Aurik :: Backend :: param : {paramJsonStr}");
        }

        var reply = await client.Post(apiUrl, paramJsonStr, opensSession);
        // Not awaited, so the caller gets its result without waiting for an answer that may come
        // late.
        reply.PassOnLate("Aurik", late).Forget();
        return reply.Read<T>("Aurik", " ::fail deserialize : ");
    }

    static Task<T?> CallWithKey<T>(string? apiKey, string apiUrl, object? param) where T : class
    {
        // The header must be set before the post below. A null key becomes an empty value, and a
        // null parameter an empty body.
        SetHeader(RestClient.KeyHeader, apiKey ?? "");
        return CallRestApi<T>(apiUrl, param == null ? "" : SimpleJsonConverter.Serialize(param));
    }
}

/*
 * The completed login runs SetUp, which builds one timed cache for players and one for teams and
 * hooks each to a local and a global collection that a successful reply refills. The getters go
 * through Freshen, which refetches an old or reserved list before the collection is handed out.
 * Friends bypass the caches. Reservations and forced updates may come at any time, so they wait in
 * WhenReady until SetUp has set IsReady.
 */
namespace QorvPlatform.Strevik;

/// <summary>
/// The one way to the leaderboard service. It starts by itself when the login ends, and keeps the ranked lists for an hour.
/// A collection is refilled in place, so whoever shows its rows copies them first.
/// </summary>
public static partial class StrevikHelper
{
    /// <summary>
    /// WhenReady waits this long, then drops its action without notice.
    /// </summary>
    const float ReadySeconds = 5;

    /// <summary>
    /// A list fetched at 10:00 is reused at 10:59 and fetched again by a read at 11:01.
    /// </summary>
    static readonly TimeSpan CacheSpan = TimeSpan.FromHours(1);

    /// <summary>
    /// Null until SetUp, which assigns the caches and collections before IsReady turns true. That
    /// is why code behind an IsReady check may use them without a null check.
    /// </summary>
    static TimerCache<PlayersListResponse>? playersListCache;
    static TimerCache<TeamsListResponse>? teamsListCache;
    static StrevikPlayerItemDataCollection? localPlayerItemDatas;
    static StrevikPlayerItemDataCollection? globalPlayerItemDatas;
    static StrevikTeamItemDataCollection? localTeamItemDatas;
    static StrevikTeamItemDataCollection? globalTeamItemDatas;
    static StrevikFriendItemDataCollection? friendItemDatas;

    /// <summary>Both lists have been asked for once, with or without success. Until then their getters give null.</summary>
    public static bool IsReady { get; private set; }

    public static IExternalFunctionsDelegate? ExFunctions { get; private set; }

    /// <summary>
    /// Only null falls back to the native locale; an empty country from the delegate is passed on.
    /// </summary>
    public static string Country => ExFunctions?.MyCountry ?? NativeInterface.GetCurrentLocaleID();

    public static bool IsWillUpdatePlayersCache => playersListCache?.IsWillUpdate ?? true;

    public static bool IsWillUpdateTeamsCache => teamsListCache?.IsWillUpdate ?? true;

    /// <summary>Load phase: after the assemblies.</summary>
    public static void SetAurikCallback()
    {
        AurikHelper.OnCompleteInit += OnCompleteInitAurik;
        AurikHelper.OnCompleteSocialLogin += OnCompleteAurikSocialLogin;
    }

    public static void SetExternalFunctionsDelegate(IExternalFunctionsDelegate? functionsDelegate) =>
        ExFunctions = functionsDelegate;

    /// <summary>
    /// Checks once a frame. With a timeout of 0 it does not wait and just gives the present state.
    /// </summary>
    public static async Task<bool> WaitReady(float timeoutSec)
    {
        for (var end = Time.Now + timeoutSec; !IsReady && Time.Now < end;)
        {
            await Frame.Next();
        }

        return IsReady;
    }

    /// <summary>
    /// Null only before IsReady. When the refetch fails, the rows of the last good reply are given,
    /// or a collection without data if there was none.
    /// </summary>
    public static async Task<StrevikPlayerItemDataCollection?> GetLocalPlayerItemDataCollection() =>
        await Freshen(playersListCache) ? localPlayerItemDatas : null;

    public static async Task<StrevikPlayerItemDataCollection?> GetGlobalPlayerItemDataCollection() =>
        await Freshen(playersListCache) ? globalPlayerItemDatas : null;

    public static async Task<StrevikTeamItemDataCollection?> GetLocalTeamItemDataCollection() =>
        await Freshen(teamsListCache) ? localTeamItemDatas : null;

    public static async Task<StrevikTeamItemDataCollection?> GetGlobalTeamItemDataCollection() =>
        await Freshen(teamsListCache) ? globalTeamItemDatas : null;

    /// <summary>Fetched at every call; a failure leaves the collection without data.</summary>
    public static async Task<StrevikFriendItemDataCollection?> GetFriendItemDataCollection()
    {
        var reply = await RequestPlayersFriends();
        (friendItemDatas ??= new(null)).Update(reply?.friends);
        return friendItemDatas;
    }

    /// <summary>Both lists are fetched again at their next read.</summary>
    public static void ReserveUpdateAllCaches() => WhenReady(() =>
    {
        playersListCache!.ReserveUpdate();
        teamsListCache!.ReserveUpdate();
    }).Forget();

    /// <inheritdoc cref="ReserveUpdateAllCaches"/>
    public static void UpdateCacheIfNeed() => ReserveUpdateAllCaches();

    /// <summary>
    /// Starts the fetches now instead of at the next read, except where one is already running.
    /// </summary>
    public static void UpdateAllCaches() => WhenReady(() =>
    {
        playersListCache!.Update();
        teamsListCache!.Update();
    }).Forget();

    static async Task WhenReady(Action action)
    {
        // Once IsReady is set this does not suspend, so a reservation is in place before the
        // caller's next statement.
        if (await WaitReady(ReadySeconds))
        {
            action();
        }
    }

    static async Task<bool> Freshen<T>(TimerCache<T>? cache) where T : class
    {
        if (!IsReady)
        {
            return false;
        }

        await cache!.UpdateCacheIfNeed();
        // True even if the fetch failed: it says that the collections exist, not that they are
        // new.
        return true;
    }

    static void OnCompleteInitAurik(LoginResult result, LoginBridge.TYPE bridgeType) => SetUp().Forget();

    static void OnCompleteAurikSocialLogin(LoginResult result, LoginBridge.TYPE bridgeType)
    {
        if (result.IsSuccess())
        {
            ReserveUpdateAllCaches();
        }
    }

    static async Task SetUp()
    {
        isFirstUploadInternal = IsFirstUpload;
        playersListCache = new(CacheSpan, RequestPlayersList);
        localPlayerItemDatas = new(null);
        globalPlayerItemDatas = new(null);
        // Hooked up before the first fetch below, or its reply would fill no collection.
        playersListCache.OnUpdateCache += reply =>
        {
            localPlayerItemDatas.Update(reply.local);
            globalPlayerItemDatas.Update(reply.global);
        };
        teamsListCache = new(CacheSpan, RequestTeamsList);
        localTeamItemDatas = new(null);
        globalTeamItemDatas = new(null);
        teamsListCache.OnUpdateCache += reply =>
        {
            localTeamItemDatas.Update(reply.local);
            globalTeamItemDatas.Update(reply.global);
        };

        // After a second login others may read them meanwhile.
        await playersListCache.GetDataAsync();
        await teamsListCache.GetDataAsync();
        IsReady = true;
    }
}

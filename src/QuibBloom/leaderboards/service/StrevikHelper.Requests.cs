namespace QorvPlatform.Strevik;

// The three fetches and the upload of the player's own entry. Each waits for the account by itself.
public static partial class StrevikHelper
{
    const string FirstUploadKey = "STREVIK_FIRST_UPLOAD";

    static bool isFirstUploadInternal;
    static PlayersUpdateRequest? latestEntry;

    /// <summary>The service has taken this entry; the lists show it from their next read on.</summary>
    public static event Action<PlayersUpdateRequest>? OnUploaded;

    /// <summary>As of the last list of teams; 0 before.</summary>
    public static int TeamCapacity { get; private set; }

    /// <summary>No upload has ever succeeded.</summary>
    public static bool IsFirstUpload
    {
        get => PreferenceUtil.GetBool(FirstUploadKey, true);
        set => PreferenceUtil.SetAndSave(FirstUploadKey, value ? 1 : 0);
    }

    /// <summary>Somebody who has played before is not on the boards yet.</summary>
    public static bool IsNeedMigration => IsFirstUpload && !PlatformContext.Instance.isFirstRun;

    public static Task<PlayersListResponse?> RequestPlayersList() => Request(key => Backend.PlayersList(key, new(Country)));

    public static Task<PlayersFriendsResponse?> RequestPlayersFriends() => Request(key => Backend.PlayersFriends(key, new([])));

    public static async Task<TeamsListResponse?> RequestTeamsList()
    {
        var reply = await Request(key => Backend.TeamsList(key, new(Country)));
        TeamCapacity = reply?.capacity ?? TeamCapacity;
        return reply;
    }

    public static void UploadPlayerData(string? name, int score1, int score2, Dictionary<string, object?>? metaData) =>
        Upload(name, score1, score2, metaData).Forget();

    static async Task<T?> Request<T>(Func<string?, Task<T?>> call) where T : Response =>
        await AurikHelper.WaitReady() && await call(AurikHelper.SessionKey) is { } reply && !reply.IsFailure() ? reply : null;

    static async Task Upload(string? name, int score1, int score2, Dictionary<string, object?>? metaData)
    {
        if (!await AurikHelper.WaitReady())
        {
            return;
        }

        Debugger.Assert(!string.IsNullOrEmpty(name), "Strevik :: StrevikHelper :: UploadPlayerData : name is NullOrEmpty");
        var entry = new PlayersUpdateRequest(AurikHelper.UserId, name, score1, score2, Country, metaData);
        latestEntry = entry;
        var reply = await Backend.PlayersUpdate(AurikHelper.SessionKey, entry);
        if (reply == null && Backend.Line.IsBusy)
        {
            // The server may still take an older entry, and nothing newer was sent meanwhile.
            await Backend.Line.Ended;
            reply = latestEntry == entry && entry.userId == AurikHelper.UserId
                ? await Backend.PlayersUpdate(AurikHelper.SessionKey, entry)
                : null;
        }

        if (reply == null || reply.IsFailure())
        {
            var why = reply == null ? "response is null" : $"result is failure / reason : {reply.reason}";
            Debugger.Verbose($"StrevikHelper :: fail UploadPlayerData : {why}");
            return;
        }

        Debugger.Verbose("StrevikHelper :: success UploadPlayerData");
        if (isFirstUploadInternal)
        {
            isFirstUploadInternal = false;
            IsFirstUpload = false;
        }

        UpdateCacheIfNeed();
        OnUploaded?.Invoke(entry);
    }
}

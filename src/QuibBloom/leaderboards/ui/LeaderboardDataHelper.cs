namespace QorvPlatform.Strevik.Template;

/// <summary>Which of the service's lists belongs to which tab.</summary>
public static class LeaderboardDataHelper
{
    static Action<string>? upload;
    static string? uploadedName;

    /// <summary>The account whose scores these are. At a first start it is still to be made.</summary>
    static string? scorerId;

    /// <summary>The player's own row in the list that arrived last.</summary>
    public static StrevikItemData? MyLeaderboardItemData { get; set; }

    public static bool HasRank => MyLeaderboardItemData != null;

    public static int TeamCapacity => StrevikHelper.TeamCapacity;

    /// <summary>The collection's own list, not a copy; null when there is none to be had.</summary>
    public static async Task<IReadOnlyList<StrevikItemData>?> GetLeaderboardData(Group groupType, SubGroup subGroupType) =>
        (groupType, subGroupType) switch
        {
            (Group.Players, SubGroup.Global) => RowsOf(await StrevikHelper.GetGlobalPlayerItemDataCollection()),
            (Group.Players, SubGroup.Local) => RowsOf(await StrevikHelper.GetLocalPlayerItemDataCollection()),
            (Group.Team, SubGroup.Global) => RowsOf(await StrevikHelper.GetGlobalTeamItemDataCollection()),
            (Group.Team, SubGroup.Local) => RowsOf(await StrevikHelper.GetLocalTeamItemDataCollection()),
            (Group.Players or Group.Team, _) => null,
            _ => RowsOf(await StrevikHelper.GetFriendItemDataCollection()),
        };

    /// <summary>Reading the group's list would ask the service.</summary>
    public static bool IsWillUpdate(Group groupType)
    {
        if (!Enum.IsDefined(groupType))
        {
            Debugger.Error($"not supported GroupType : {groupType}");
        }

        return groupType switch
        {
            Group.Players => StrevikHelper.IsWillUpdatePlayersCache,
            Group.Team => StrevikHelper.IsWillUpdateTeamsCache,
            _ => true,
        };
    }

    /// <summary>Under the player's name as soon as that is known, and again when it changes.</summary>
    public static void UploadPlayerData(int score1, int score2, Dictionary<string, object?>? metaData)
    {
        if (upload == null)
        {
            ExternalFunctionsDelegate.OnMyEntryChanged += RenameMyEntry;
        }

        scorerId = AurikHelper.UserId;
        upload = name => StrevikHelper.UploadPlayerData(name, score1, score2, metaData);
        Upload().Forget();
    }

    static async Task Upload()
    {
        var latest = upload!;
        if (await ExternalFunctionsDelegate.FindMyName() is { } name
            && latest == upload
            && (scorerId ??= AurikHelper.UserId) == AurikHelper.UserId)
        {
            uploadedName = name;
            upload(name);
        }
    }

    // The first upload may still be waiting for the very name that has just come.
    static void RenameMyEntry()
    {
        if (uploadedName != null && uploadedName != StrevikHelper.ExFunctions?.MyName)
        {
            Upload().Forget();
        }
    }

    static IReadOnlyList<StrevikItemData>? RowsOf<T>(StrevikItemDataCollection<T>? collection) where T : StrevikItemData, new()
    {
        MyLeaderboardItemData = collection?.MyItemData;
        return collection?.Datas;
    }
}

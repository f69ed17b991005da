namespace QuibBloom;

/// <summary>The cloud record of everything that belongs to no episode.</summary>
public sealed class UserGameData : DataObjectBase
{
    /// <summary>The keys of the achievements that the platform has confirmed.</summary>
    public string[]? achievements;

    public int totalStar;

    /// <summary>In the time of the device that has sent it, as every version shows it.</summary>
    public string lastSyncTime = "";

    /// <summary>The same moment for devices elsewhere. Records of earlier versions lack it.</summary>
    public string lastSyncUtc = "";

    /// <summary>Tells whose request was the last to be carried out. Records of earlier versions lack it.</summary>
    public string? lastSyncOrigin;

    public bool isAdfree;
    public Data.UserData.Record? userdata;
    public Data.TutorialData.Record? tutorialdata;

    /// <summary>In the player's own time, wherever it was sent from.</summary>
    public string GetLastSyncText() => lastSyncUtc.ToExactDateTimeOrDefault() is var sent && sent != default
        ? TimeZoneInfo.ConvertTimeFromUtc(sent, Time.Clock.LocalTimeZone).ToExactString()
        : lastSyncTime;

    public override string? GetOrigin() => lastSyncOrigin;

    public override string ToJsonStr() => SimpleJsonConverter.Serialize(this);

    public override bool HoldsTheSameAs(DataObjectBase other)
    {
        var here = (UserGameData)MemberwiseClone();
        here.lastSyncTime = (other as UserGameData)?.lastSyncTime ?? "";
        here.lastSyncUtc = (other as UserGameData)?.lastSyncUtc ?? "";
        here.lastSyncOrigin = (other as UserGameData)?.lastSyncOrigin;
        return here.ToJsonStr() == other.ToJsonStr();
    }
}

/// <summary>Moves <see cref="UserGameData"/> in and out of the game's records.</summary>
public sealed class UserGameDataConverter : DataConverterBase
{
    public override string Key => CloudRecords.GameKey;

    public override bool IsReadyToSync => DataContainer<Data.Root>.IsLoaded;

    static Data.Root Root => DataContainer<Data.Root>.Data;

    public override DataObjectBase LoadFromClient(int index) => new UserGameData
    {
        achievements = [.. Root.achievements.Where(row => row.record.isRegist).Select(row => row.achievementkey)],
        totalStar = Root.StarCount(),
        lastSyncTime = Time.Clock.GetLocalNow().DateTime.ToExactString(),
        lastSyncUtc = Time.Clock.GetUtcNow().UtcDateTime.ToExactString(),
        lastSyncOrigin = MirrowenHelper.Origin,
        isAdfree = Wallet.GetItemCount(ItemId.AdFree) > 0,
        userdata = CloudRecords.Copy(Root.userdata.record),
        tutorialdata = CloudRecords.Copy(Root.tutorialdata.record),
    };

    public override void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, DataObjectBase> serverDataObjects)
    {
    }

    // The stars and the ad-free flag are summaries: they come back with the episodes and the wallet.
    public override void SaveToClient(DataObjectBase data)
    {
        var game = (UserGameData)data;
        foreach (var row in Root.achievements)
        {
            row.record.isRegist = game.achievements?.Contains(row.achievementkey) ?? row.record.isRegist;
            row.SaveContext(ignoreOnSave: true);
        }

        Root.userdata.record = CloudRecords.Copy(game.userdata ?? Root.userdata.record);
        Root.userdata.SaveContext(ignoreOnSave: true);
        Root.tutorialdata.record = CloudRecords.Copy(game.tutorialdata ?? Root.tutorialdata.record);
        Root.tutorialdata.SaveContext();
    }

    public override DataObjectBase LoadFromJsonStr(string jsonStr) => CloudRecords.Parse<UserGameData>(jsonStr);
}

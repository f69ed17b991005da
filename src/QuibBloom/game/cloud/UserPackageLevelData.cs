namespace QuibBloom;

/// <summary>The cloud record of one episode and its levels.</summary>
public sealed class UserPackageLevelData : DataObjectBase
{
    public int index;
    public Data.Package.Record? package;
    public Data.Level.Record?[]? levels;

    public override string ToJsonStr() => SimpleJsonConverter.Serialize(this);
}

/// <summary>Moves <see cref="UserPackageLevelData"/> in and out of the game's records.</summary>
public sealed class UserPackageLevelDataConverter : DataConverterBase
{
    public override string Key => CloudRecords.EpisodeKey;

    public override bool IsReadyToSync => DataContainer<Data.Root>.IsLoaded;

    public override int? TwinOfSingle => 0;

    static Data.Package[] Episodes => DataContainer<Data.Root>.Data.packages;

    public override DataObjectBase LoadFromClient(int index)
    {
        var episode = Episodes[Math.Max(index, 0)];
        return new UserPackageLevelData
        {
            index = episode.index,
            package = CloudRecords.Copy(episode.record),
            levels = [.. episode.levels.Select(level => CloudRecords.Copy(level.record))],
        };
    }

    /// <summary>What another player has cleared on this device must not pass for progress of the account.</summary>
    public override void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, DataObjectBase> serverDataObjects)
    {
        if (IsWhole(serverDataObjects))
        {
            LevelTool.InitClearState();
        }
    }

    // Another device may run a version with more episodes or levels; what this one lacks is passed over.
    public override void SaveToClient(DataObjectBase data)
    {
        var progress = (UserPackageLevelData)data;
        if (Episodes.ElementAtOrDefault(progress.index) is not { } episode)
        {
            Debugger.LogWarning($"UserPackageLevelDataConverter :: there is no episode {progress.index}");
            return;
        }

        foreach (var (level, record) in episode.levels.Zip(progress.levels ?? []))
        {
            level.record = CloudRecords.Copy(record ?? level.record);
            level.SaveContext(ignoreOnSave: true);
        }

        episode.record = CloudRecords.Copy(progress.package ?? episode.record);
        episode.SaveContext();
    }

    // An upload of an older version may hold few of the episodes. Its sum of stars tells that, and its gaps say nothing.
    static bool IsWhole(IReadOnlyDictionary<string, DataObjectBase> set) =>
        set.GetValueOrDefault(CloudRecords.GameKey) is UserGameData game
        && game.totalStar == set.Values.OfType<UserPackageLevelData>()
            .GroupBy(episode => episode.index)
            .Sum(twins => StarsOf(twins.MaxBy(episode => episode.Index)!));

    static int StarsOf(UserPackageLevelData episode) =>
        (episode.levels ?? []).Sum(level => Math.Clamp(level?.starCount ?? 0, 0, LevelTool.MaxStars));

    public override DataObjectBase LoadFromJsonStr(string jsonStr) => CloudRecords.Parse<UserPackageLevelData>(jsonStr);
}

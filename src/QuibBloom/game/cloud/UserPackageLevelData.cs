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

    public override void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, DataObjectBase> serverDataObjects)
    {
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
            level.record = record ?? level.record;
            level.SaveContext(ignoreOnSave: true);
        }

        episode.record = progress.package ?? episode.record;
        episode.SaveContext();
    }

    public override DataObjectBase LoadFromJsonStr(string jsonStr) => CloudRecords.Parse<UserPackageLevelData>(jsonStr);
}

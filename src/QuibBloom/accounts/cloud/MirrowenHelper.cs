namespace QuibBloom;

/// <summary>Not available yet: the cloud save. It keeps what the game plugs in, refuses to sync and drops uploads.</summary>
public static class MirrowenHelper
{
    static readonly OrderedDictionary<string, DataConverterBase> dataConverters = [];

    public static IReadOnlyList<DataConverterBase> DataConverters => dataConverters.Values;

    public static IDataConflictResolver? DataConflictResolver { get; private set; }

    public static void AddDataConverter(DataConverterBase dataConverter) => dataConverters.Add(dataConverter.Key, dataConverter);

    public static void SetDataConflictResolver(IDataConflictResolver resolver) => DataConflictResolver = resolver;

    public static Task<SyncResult> SyncWithInitLoginResult(LoginResult result, LoginBridge.TYPE type) =>
        Task.FromResult(SyncResult.NotAllowed);

    /// <returns>Whether the record was accepted for sending.</returns>
    public static bool UploadClientData(UploadClientDataParam param) => UploadClientDatas(param);

    /// <returns>Whether the records were accepted for sending.</returns>
    public static bool UploadClientDatas(params IReadOnlyList<UploadClientDataParam> items) => false;
}

/// <summary>How a sync with the cloud ended.</summary>
public enum SyncResult
{
    Success,
    Fail,
    NotAllowed,
}

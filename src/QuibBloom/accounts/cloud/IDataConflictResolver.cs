namespace QorvPlatform.Mirrowen;

/// <summary>Chooses between the device's progress and the account's when both have changed.</summary>
public interface IDataConflictResolver
{
    bool IsReadyToResolve { get; }

    Task<ResolveDataConflictResult> Execute(
        string clientLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> clientData,
        string serverLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> serverData);
}

/// <summary>Which side of a conflict is kept.</summary>
public enum ResolveDataConflictResult
{
    None,
    SelectClient,
    SelectServer,
    Error,
}

namespace QorvPlatform.Mirrowen;

/// <summary>Chooses between the device's progress and the account's when both have changed.</summary>
public interface IDataConflictResolver
{
    bool IsReadyToResolve { get; }

    /// <summary>The two differ so that only the player can say which to keep.</summary>
    bool HasQuestion(
        IReadOnlyDictionary<string, DataObjectBase> clientData, IReadOnlyDictionary<string, DataObjectBase> serverData);

    /// <summary>Ends at once when there is nothing to ask, or when the player has answered for these two sides already.</summary>
    Task<ResolveDataConflictResult> Execute(
        string clientLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> clientData,
        string serverLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> serverData);

    /// <summary>
    /// The device's data is about to replace the account's. It takes on what is the player's whichever side is kept, from the account
    /// as it was just read.
    /// </summary>
    /// <param name="isOwnOlderSave">The account's data is what this device has sent, and no other has written since.</param>
    void KeepClient(
        IReadOnlyDictionary<string, DataObjectBase> clientData,
        IReadOnlyDictionary<string, DataObjectBase> serverData,
        bool isOwnOlderSave);
}

/// <summary>Which side of a conflict is kept.</summary>
public enum ResolveDataConflictResult
{
    None,
    SelectClient,
    SelectServer,
    Error,
}

namespace QorvPlatform.Mirrowen;

/// <summary>Chooses between the device's progress and the account's when both have changed.</summary>
public interface IDataConflictResolver
{
    bool IsReadyToResolve { get; }

    /// <summary>
    /// All that the player has won and spent here, as a word that nothing else changes. By it two saves can tell which of them has gone
    /// on since they last held the same.
    /// </summary>
    string GetProgress();

    /// <summary>
    /// The account's data may replace the device's, by the player's choice or because it alone has gone on, and the player may have
    /// something open that belongs to the old progress.
    /// </summary>
    bool NeedsBareMap(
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

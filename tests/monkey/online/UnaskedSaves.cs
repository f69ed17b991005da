/*
 * Wraps the game's resolver and hands each call and its result on unchanged. Execute alone also
 * looks at the answer, and runs the callback before its caller gets it.
 */
namespace Tests;

/// <summary>Tells when the account's save is about to replace the device's though no question is open. The game decides as ever.</summary>
sealed class UnaskedSaves(IDataConflictResolver game, Action seeSave) : IDataConflictResolver
{
    public bool IsReadyToResolve => game.IsReadyToResolve;

    public string GetProgress() => game.GetProgress();

    public bool NeedsBareMap(
        IReadOnlyDictionary<string, DataObjectBase> clientData, IReadOnlyDictionary<string, DataObjectBase> serverData) =>
        game.NeedsBareMap(clientData, serverData);

    public Task<ResolveDataConflictResult> Execute(
        string clientLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> clientData,
        string serverLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> serverData)
    {
        var answer = game.Execute(clientLastUpdatedAt, clientData, serverLastUpdatedAt, serverData);
        // A question still open leaves the task pending here, so a choice made later goes by
        // without the callback. Completion is tested first because reading Result would block on a
        // pending task and throw on a failed one.
        if (answer is { IsCompletedSuccessfully: true, Result: ResolveDataConflictResult.SelectServer })
        {
            seeSave();
        }

        return answer;
    }

    public void KeepClient(
        IReadOnlyDictionary<string, DataObjectBase> clientData,
        IReadOnlyDictionary<string, DataObjectBase> serverData,
        bool isOwnOlderSave) => game.KeepClient(clientData, serverData, isOwnOlderSave);
}

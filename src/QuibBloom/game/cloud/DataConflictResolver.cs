namespace QuibBloom;

/// <summary>Lets the player choose between the device's progress and the cloud's, when they really differ.</summary>
public sealed class DataConflictResolver : IDataConflictResolver
{
    public bool IsReadyToResolve => Scene.currentScene != null;

    public async Task<ResolveDataConflictResult> Execute(
        string clientLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> clientData,
        string serverLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> serverData)
    {
        if (Side.Of(clientData) is not { } device || Side.Of(serverData) is not { } server)
        {
            return ResolveDataConflictResult.Error;
        }

        if (device.Game.totalStar == server.Game.totalStar && device.Wallet.HoldsTheSameAs(server.Wallet))
        {
            return ResolveDataConflictResult.SelectClient;
        }

        var choice = await Ask(new SelectDataPopupHandler.Param
        {
            serverCoin = server.Coins,
            serverStar = server.Stars,
            lastSyncTime = server.Game.lastSyncTime,
            deviceCoin = device.Coins,
            deviceStar = device.Stars,
        });
        return choice switch
        {
            SelectDataPopupHandler.Server => ResolveDataConflictResult.SelectServer,
            SelectDataPopupHandler.Device => ResolveDataConflictResult.SelectClient,
            _ => ResolveDataConflictResult.None,
        };
    }

    static async Task<object?> Ask(SelectDataPopupHandler.Param param)
    {
        // The login that found the conflict holds the lock, under which the popup could not be answered.
        var wasLocked = ScreenLock.IsLock;
        ScreenLock.Unlock();
        var closed = new TaskCompletionSource<object?>();
        Scene.ShowPopup(SelectDataPopupHandler.Name, param, closed.SetResult);
        var choice = await closed.Task;
        if (wasLocked)
        {
            ScreenLock.Lock(enableCurtain: true);
        }

        return choice;
    }

    sealed record Side(UserGameData Game, UserWalletData Wallet)
    {
        public string Coins => ProgressCounts.Format(Wallet.GetItemCount(ItemId.Coin));

        public string Stars => ProgressCounts.Format(Game.totalStar);

        public static Side? Of(IReadOnlyDictionary<string, DataObjectBase> set) =>
            set.GetValueOrDefault(CloudRecords.GameKey) is UserGameData game
            && set.GetValueOrDefault(CloudRecords.WalletKey) is UserWalletData wallet
                ? new Side(game, wallet)
                : null;
    }
}

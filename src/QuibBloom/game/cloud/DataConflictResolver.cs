using System.Globalization;

namespace QuibBloom;

/// <summary>Lets the player choose between the device's progress and the cloud's, when they really differ.</summary>
public sealed class DataConflictResolver : IDataConflictResolver
{
    const string Popup = "SelectDataPopup";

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
            "server" => ResolveDataConflictResult.SelectServer,
            "device" => ResolveDataConflictResult.SelectClient,
            _ => ResolveDataConflictResult.None,
        };
    }

    static async Task<object?> Ask(SelectDataPopupHandler.Param param)
    {
        if (!Templates.Has(Popup))
        {
            return null;
        }

        // The login that found the conflict holds the lock, under which the popup could not be answered.
        var wasLocked = ScreenLock.IsLock;
        ScreenLock.Unlock();
        var closed = new TaskCompletionSource<object?>();
        Scene.ShowPopup(Popup, param, closed.SetResult);
        var choice = await closed.Task;
        if (wasLocked)
        {
            ScreenLock.Lock(enableCurtain: true);
        }

        return choice;
    }

    sealed record Side(UserGameData Game, UserWalletData Wallet)
    {
        public string Coins => Wallet.GetItemCount(ItemId.Coin).ToString(CultureInfo.InvariantCulture);

        public string Stars => Game.totalStar.ToString(CultureInfo.InvariantCulture);

        public static Side? Of(IReadOnlyDictionary<string, DataObjectBase> set) =>
            set.GetValueOrDefault(CloudRecords.GameKey) is UserGameData game
            && set.GetValueOrDefault(CloudRecords.WalletKey) is UserWalletData wallet
                ? new Side(game, wallet)
                : null;
    }
}

namespace QuibBloom;

/// <summary>Lets the player choose between the device's progress and the cloud's, when they really differ.</summary>
public sealed class DataConflictResolver : IDataConflictResolver
{
    /// <summary>
    /// The answer may replace all progress, so the question must not come over a level, nor over anything that was opened for
    /// the old progress: it waits for the bare map. What the player waits for may ask at once: a start-up before anything is
    /// played, and a sign-in, which leads to the map.
    /// </summary>
    public bool IsReadyToResolve => Scene.currentScene != null
        && (MirrowenHelper.IsSyncAwaited
            || Scene.IsPopupOpen(FacebookDatasyncPopupHandler.Name)
            || (Scene.currentScene.Name == WorldSceneHandler.SceneName && Scene.IsSettled && Scene.currentPopup == null));

    public async Task<ResolveDataConflictResult> Execute(
        string clientLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> clientData,
        string serverLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> serverData)
    {
        if (Side.Of(clientData) is not { } device || Side.Of(serverData)?.WithPayments() is not { } server)
        {
            return ResolveDataConflictResult.Error;
        }

        // Equal stars prove little: one level with three is less progress than three levels with one.
        if (device.Game.totalStar == server.Game.totalStar
            && device.Wallet.CountsTheSameAs(server.Wallet)
            && !serverData.Values.OfType<UserPackageLevelData>().Any(ClearsMoreThanTheDevice))
        {
            AccountMarks.Join(server.Wallet);
            return ResolveDataConflictResult.SelectClient;
        }

        var choice = await Ask(new SelectDataPopupHandler.Param
        {
            serverCoin = server.Coins,
            serverStar = server.Stars,
            serverBooster = server.Boosters,
            lastSyncTime = server.Game.GetLastSyncText(),
            deviceCoin = device.Coins,
            deviceStar = device.Stars,
            deviceBooster = device.Boosters,
        });
        switch (choice)
        {
            case SelectDataPopupHandler.Server:
                return ResolveDataConflictResult.SelectServer;
            case SelectDataPopupHandler.Device:
                AccountMarks.KeepBought(server.Wallet);
                return ResolveDataConflictResult.SelectClient;
            default:
                return ResolveDataConflictResult.None;
        }
    }

    static bool ClearsMoreThanTheDevice(UserPackageLevelData episode) =>
        (DataContainer<Data.Root>.Data.packages.ElementAtOrDefault(episode.index)?.levels ?? [])
        .Zip(episode.levels ?? [], (here, there) => there is { isClear: true } && !here.record.isClear)
        .Contains(true);

    static async Task<string?> Ask(SelectDataPopupHandler.Param param)
    {
        // The login that found the conflict holds the lock, under which the popup could not be answered.
        using var lifted = ScreenLock.Lift();
        var closed = new TaskCompletionSource<string?>();
        SelectDataPopupHandler.Show(param, closed.SetResult);
        return await closed.Task;
    }

    sealed record Side(UserGameData Game, UserWalletData Wallet)
    {
        public string Coins => ProgressCounts.Format(Wallet.GetItemCount(ItemId.Coin));

        public string Stars => ProgressCounts.Format(Game.totalStar);

        public string Boosters => ProgressCounts.Format(Wallet.BoosterCount);

        /// <summary>As the player will have it.</summary>
        public Side WithPayments() => this with { Wallet = Payments.AddTo(Wallet) };

        public static Side? Of(IReadOnlyDictionary<string, DataObjectBase> set) =>
            set.GetValueOrDefault(CloudRecords.GameKey) is UserGameData game
            && set.GetValueOrDefault(CloudRecords.WalletKey) is UserWalletData wallet
                ? new Side(game, wallet)
                : null;
    }
}

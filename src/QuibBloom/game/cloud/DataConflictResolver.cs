namespace QuibBloom;

/// <summary>Lets the player choose between the device's progress and the cloud's, when both have gone on.</summary>
public sealed class DataConflictResolver : IDataConflictResolver
{
    Choice? choice;

    /// <summary>After a sign-in the player may choose anew, but not while it only goes on behind the screen.</summary>
    public DataConflictResolver()
    {
        AurikHelper.OnCompleteSocialLogin += (result, _) =>
            choice = !result.IsSuccess() && AurikHelper.IsSocialLoggedIn ? choice : null;
        AurikHelper.OnCompleteSocialLogout += () => choice = null;
    }

    /// <summary>
    /// All progress may be replaced, so this must not come over a level, nor over anything that was opened for the old progress: it
    /// waits for the bare map. What the player waits for may go on at once: a start-up before anything is played, and a sign-in,
    /// which leads to the map.
    /// </summary>
    public bool IsReadyToResolve => Scene.currentScene != null
        && ((MirrowenHelper.IsSyncAwaited && !SystemDialog.IsAnyOpen)
            || Scene.IsPopupOpen(FacebookDatasyncPopupHandler.Name)
            || CloudRetry.IsPlayerFree);

    public string GetProgress() =>
        TwoSaves.ProgressIn(SideHere(DataContainer<Data.Root>.Data.StarCount(), new(Wallet.GetHoldings())));

    public bool NeedsBareMap(
        IReadOnlyDictionary<string, DataObjectBase> clientData, IReadOnlyDictionary<string, DataObjectBase> serverData) =>
        Meet(clientData, serverData) is { } met && TwoSaves.Settle(met).Outcome switch
        {
            SavesOutcome.Device => false,

            // Under the title the player has seen nothing yet, and the map then shows at once what was won elsewhere.
            SavesOutcome.Account => Scene.currentScene != null,
            _ => true,
        };

    public async Task<ResolveDataConflictResult> Execute(
        string clientLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> clientData,
        string serverLastUpdatedAt,
        IReadOnlyDictionary<string, DataObjectBase> serverData)
    {
        if (Meet(clientData, serverData) is not { } met)
        {
            return ResolveDataConflictResult.Error;
        }

        var saves = TwoSaves.Settle(met);
        if (saves.Outcome != SavesOutcome.Question)
        {
            return saves.Outcome == SavesOutcome.Account
                ? ResolveDataConflictResult.SelectServer
                : ResolveDataConflictResult.SelectClient;
        }

        if (choice?.IsAbout(saves, clientLastUpdatedAt) != true)
        {
            var result = await Ask(saves, ((UserGameData)serverData[CloudRecords.GameKey]).GetLastSyncText());
            choice = result == ResolveDataConflictResult.None ? null : new(result, saves, clientLastUpdatedAt);
        }

        return choice?.Result ?? ResolveDataConflictResult.None;
    }

    public void KeepClient(
        IReadOnlyDictionary<string, DataObjectBase> clientData,
        IReadOnlyDictionary<string, DataObjectBase> serverData,
        bool isOwnOlderSave)
    {
        if (Meet(clientData, serverData) is { } met)
        {
            var settled = TwoSaves.Settle(met with { IsOwnOlderSave = isOwnOlderSave });
            if (!settled.Device.Wallet.HoldsTheSameAs(met.Device.Wallet))
            {
                UserWalletDataConverter.Write(settled.Device.Wallet, settled.OpenClaims);
            }
        }
    }

    static SavesMet? Meet(
        IReadOnlyDictionary<string, DataObjectBase> clientData, IReadOnlyDictionary<string, DataObjectBase> serverData)
    {
        // An episode may come twice, and then its plain key holds what is never the newer.
        var episodes = serverData.Values.OfType<UserPackageLevelData>()
            .GroupBy(episode => episode.index)
            .Select(twins => twins.MaxBy(episode => episode.Index)!)
            .Select(episode => (episode.index, (IEnumerable<Data.Level.Record?>)(episode.levels ?? [])));
        return clientData.GetValueOrDefault(CloudRecords.GameKey) is UserGameData gameHere
            && clientData.GetValueOrDefault(CloudRecords.WalletKey) is UserWalletData wallet
            && serverData.GetValueOrDefault(CloudRecords.GameKey) is UserGameData game
            && serverData.GetValueOrDefault(CloudRecords.WalletKey) is UserWalletData accountWallet
                ? Payments.Meet(SideHere(gameHere.totalStar, wallet), SideOf(game.totalStar, episodes, accountWallet))
                : null;
    }

    static SaveSide SideHere(int stars, UserWalletData wallet)
    {
        var episodes = DataContainer<Data.Root>.Data.packages
            .Select(episode => (episode.index, (IEnumerable<Data.Level.Record?>)episode.levels.Select(level => level.record)));
        return SideOf(stars, episodes, wallet);
    }

    static SaveSide SideOf(
        int stars, IEnumerable<(int Index, IEnumerable<Data.Level.Record?> Levels)> episodes, UserWalletData wallet)
    {
        var cleared = from episode in episodes
                      from level in episode.Levels.Index()
                      where level.Item is { isClear: true }
                      select ((episode.Index, level.Index), level.Item!);
        Dictionary<(int, int), int> levels = [];
        var score = 0L;
        foreach (var (place, record) in cleared)
        {
            levels.Add(place, Math.Clamp(record.starCount, 0, LevelTool.MaxStars));
            score += Math.Max(record.bestScore, 0);
        }

        return new(stars, levels, wallet) { Score = score };
    }

    static async Task<ResolveDataConflictResult> Ask(SavesSettled saves, string lastSyncTime)
    {
        // The login that found the conflict holds the lock, under which the popup could not be answered.
        using var lifted = ScreenLock.Lift();
        var closed = new TaskCompletionSource<string?>();
        var param = new SelectDataPopupHandler.Param
        {
            serverCoin = CoinsOf(saves.Account),
            serverStar = ProgressCounts.Format(saves.Account.Stars),
            serverBooster = ProgressCounts.Format(saves.Account.Wallet.BoosterCount),
            lastSyncTime = lastSyncTime,
            deviceCoin = CoinsOf(saves.Device),
            deviceStar = ProgressCounts.Format(saves.Device.Stars),
            deviceBooster = ProgressCounts.Format(saves.Device.Wallet.BoosterCount),
        };
        SelectDataPopupHandler.Show(param, closed.SetResult);
        return await closed.Task switch
        {
            SelectDataPopupHandler.Server => ResolveDataConflictResult.SelectServer,
            SelectDataPopupHandler.Device => ResolveDataConflictResult.SelectClient,
            _ => ResolveDataConflictResult.None,
        };
    }

    static string CoinsOf(SaveSide side) => ProgressCounts.Format(side.Wallet.GetItemCount(ItemId.Coin));

    /// <summary>
    /// The player's latest. It stands until it is carried out, since a lost answer must not put the same question again, but only as
    /// long as both sides are what the player has seen.
    /// </summary>
    /// <param name="LastUpdatedAt">The stamp that the device had, and loses when the choice has been carried out.</param>
    sealed record Choice(ResolveDataConflictResult Result, SavesSettled Seen, string LastUpdatedAt)
    {
        public bool IsAbout(SavesSettled saves, string lastUpdatedAt) => LastUpdatedAt == lastUpdatedAt
            && Seen.Device.HasWonTheSameAs(saves.Device) && Seen.Account.HasWonTheSameAs(saves.Account);
    }
}

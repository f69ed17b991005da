using StandIn;

namespace Tests;

/// <summary>
/// Whatever uses the player's account besides the computer at which the player sits: the other computer, and a third device that
/// takes the account over whatever the game is at, and plays on there. What they leave in the account must stay until this computer
/// has met it: by a choice of the player, or because the two do not differ.
/// </summary>
sealed class OtherDevice(Server server, Deliveries deliveries)
{
    // Plain, so that every start of the game shares them. Each computer knows its own part of the story.
    readonly Dictionary<string, Dictionary<string, string>> oldest = [];
    readonly Dictionary<(int Computer, string UserId), Dictionary<string, string>> seen = [];
    readonly Dictionary<(int Computer, string UserId), Dictionary<string, string>> found = [];
    readonly Dictionary<(int Computer, string UserId), Dictionary<string, string>> left = [];
    readonly HashSet<(int Computer, string UserId)> sameHere = [];
    readonly Dictionary<int, string> origins = [];
    readonly int[] computer = [0];
    (string UserId, Progress Save) shown;
    int coinsBefore;
    string? originAtStart;
    bool wasOpen;

    /// <summary>The first device has yet to learn of it.</summary>
    public bool IsUnmet => AurikHelper.UserId is { } userId && left.ContainsKey(Here(userId));

    /// <summary>What this computer finds in the account and takes for its own without a question.</summary>
    public Dictionary<string, string>? FindSame(Receipts receipts)
    {
        NoticeEqualSaves(receipts);
        return AurikHelper.UserId is { } userId && sameHere.Contains(Here(userId)) ? left.GetValueOrDefault(Here(userId)) : null;
    }

    /// <summary>What the first device has saved there, as far as it can know.</summary>
    public Dictionary<string, string>? KnownObjects => found.GetValueOrDefault(Here(AurikHelper.UserId ?? ""));

    /// <summary>The player sits down at that computer, between two starts of the game.</summary>
    public void GoTo(int next)
    {
        var saves = server.Get<AccountService>().All().Select(account => account.UserId)
            .ToDictionary(userId => userId, server.Get<CloudService>().ObjectsOf);
        foreach (var (userId, save) in saves)
        {
            seen[Here(userId)] = save;
        }

        computer[0] = next;
        foreach (var (userId, save) in saves)
        {
            if (seen.GetValueOrDefault(Here(userId)) is { Count: > 0 } before && !before.ToHashSet().SetEquals(save))
            {
                Leave(userId, before, save);
            }
        }
    }

    /// <returns>What it did; null without a save in the account.</returns>
    public string? Play(string userId, Random chance)
    {
        var cloud = server.Get<CloudService>();
        var before = cloud.ObjectsOf(userId);
        if (!before.ContainsKey(CloudRecords.WalletKey))
        {
            return null;
        }

        oldest.TryAdd(userId, before);
        string? deed = null;
        cloud.Edit(userId, objects => deed = chance.Next(8) switch
        {
            < 2 => null,
            2 => Replace(objects, oldest[userId]),
            _ => PlayOn(objects, deliveries.TakeAll(userId), chance),
        });
        if (deed == null)
        {
            // It has saved nothing, so what lies there is still whose it was.
            return "signs in";
        }

        Leave(userId, before, cloud.ObjectsOf(userId));
        return deed;
    }

    /// <summary>
    /// The player gives up what the question showed of this. What was saved here after it came up must stay. Until the choice reaches
    /// the server, this computer goes on from what it had found.
    /// </summary>
    public void GiveUp()
    {
        if (left.TryGetValue(Here(shown.UserId), out var save) && Progress.Of(save).Equals(shown.Save))
        {
            left.Remove(Here(shown.UserId));
            sameHere.Remove(Here(shown.UserId));
        }
    }

    /// <summary>Two saves are only put to the player as they are, when they differ and this computer's is not merely the older.</summary>
    /// <returns>The account's records, with all that is due to it here.</returns>
    public Dictionary<string, string> ExpectRealQuestion(SceneObject popup, Receipts receipts)
    {
        var userId = AurikHelper.CurrentState == LoginState.DuplicateLogin ? AurikHelper.ServerInfo!.userId : AurikHelper.UserId!;
        var objects = server.Get<CloudService>().ObjectsOf(userId);
        shown = (userId, Progress.Of(objects));
        receipts.SeeQuestion();

        // What was paid here while the account was signed in comes with its name, even if none of its saves tells of it.
        var due = receipts.AddTo(objects);
        var there = Progress.Of(due);
        var here = Progress.OfThisDevice(Receipts.WithPaidElsewhere(due));
        Assert.False(there.Equals(here), $"The player has to choose between two equal saves: {here}.");

        // It cannot know that the account has had its latest, if the answer to that was lost.
        var isBehind = found.TryGetValue(Here(userId), out var saved) && !IsOwn(saved) && CloudTruth.IsStillAt(saved)
            && there.HasLevelsOf(here) && AurikHelper.CurrentState != LoginState.DuplicateLogin;
        Assert.False(isBehind, $"The player has to choose, and only the account has gone on: {there}. Here it is {here}.");
        var counts = popup.GetAll<ProgressCounts>().Select(side => $"{side.Coins.Text} coins, {side.Stars.Text} stars");
        Assert.Equal($"{there.Summary} | {here.Summary}", string.Join(" | ", counts));
        return due;
    }

    /// <summary>
    /// The account's save is about to replace this computer's, and nobody was asked. So nothing may have been won or spent here since the
    /// account last held the same, and nothing may be open that belongs to the old progress. The title and a sign-in lead to the map.
    /// </summary>
    /// <returns>The account's records, with all that is due to it here.</returns>
    public Dictionary<string, string> ExpectNoQuestionDue(Receipts receipts)
    {
        const string complaint = "The account's save comes without a question";
        var isMapNext = Scene.currentScene == null || Sight.Front is FacebookDatasyncPopupHandler.Name;
        Assert.True(isMapNext || Sight.Front is Sight.Map, $"{complaint} over {Sight.Front}.");
        var userId = AurikHelper.UserId!;
        var objects = server.Get<CloudService>().ObjectsOf(userId);
        receipts.SeeQuestion();
        var saved = receipts.AddTo(found.GetValueOrDefault(Here(userId), objects));
        var (here, then) = (Progress.OfThisDevice(Receipts.WithPaidElsewhere(saved)), Progress.Of(saved));
        Assert.True(here.Equals(then), $"{complaint}. The player loses {here}, and the account only had {then}.");

        // A level that was won again may show nowhere else.
        var (pigHere, pigThen) = (PiggyBank.SavedCoinCount, CountIn(saved, "mark:PiggyBankCoinCount"));
        Assert.True(pigHere == pigThen, $"{complaint}. The player's pig had {pigThen} coins and has got {pigHere}.");
        Assert.True(Progress.Of(objects).HasLevelsOf(here), $"{complaint} and lacks levels of {here}.");
        return receipts.AddTo(objects);
    }

    /// <summary>After every step.</summary>
    public void Check(Receipts receipts)
    {
        var isOpen = MirrowenHelper.Gate == UploadGate.Open;
        var isMet = isOpen && !wasOpen;
        wasOpen = isOpen;
        NoticeEqualSaves(receipts);
        coinsBefore = Wallet.GetItemCount(ItemId.Coin);
        origins[computer[0]] = MirrowenHelper.Origin;
        var userId = AurikHelper.UserId ?? "";
        if (IsUnmet && !sameHere.Contains(Here(userId)) && (isMet || Time.FrameCount % Time.StepsPerSecond == 0))
        {
            var lost = Progress.Of(left[Here(userId)]).MissingFrom(Progress.Of(server.Get<CloudService>().ObjectsOf(userId)));
            Assert.True(lost == "", $"What the other device has saved was written over without a question: {lost}");
        }

        if (isMet)
        {
            Forget(userId);
        }
    }

    /// <summary>
    /// Two equal saves are brought together without a question, and the player may go on before the server hears of it. An old save
    /// that comes back may be the latest that this computer has sent, from which it has played on. So may one to which only payments
    /// have come.
    /// </summary>
    public void NoticeEqualSaves(Receipts receipts)
    {
        // By the time that anyone looks, the title has brought the saves together.
        originAtStart ??= origins.GetValueOrDefault(computer[0], "");
        var coinsHere = Wallet.GetItemCount(ItemId.Coin);
        var mayBeEqual = coinsHere != coinsBefore || Time.FrameCount % 10 == 0;
        if (mayBeEqual && IsUnmet && AurikHelper.UserId is { } userId && !sameHere.Contains(Here(userId))
            && (IsOwn(left[Here(userId)]) || Receipts.AreWonAlike(found[Here(userId)], left[Here(userId)])
                || (receipts.AddTo(left[Here(userId)]) is var there
                    && CountIn(there, ItemId.Coin) == coinsHere && Progress.Of(there).Equals(Progress.OfThisDevice()))))
        {
            sameHere.Add(Here(userId));
        }
    }

    bool IsOwn(Dictionary<string, string> objects) =>
        CloudRecords.Parse<UserGameData>(objects[CloudRecords.GameKey]).lastSyncOrigin is { Length: > 0 } origin
        && (origin == MirrowenHelper.Origin || origin == originAtStart);

    static int CountIn(Dictionary<string, string> objects, string itemId) =>
        Array.Find(CloudRecords.Parse<Holding[]>(objects[CloudRecords.WalletKey]), held => held.id == itemId)?.count ?? 0;

    static string Replace(Dictionary<string, string> objects, Dictionary<string, string> older)
    {
        objects.Clear();
        older.ToList().ForEach(held => objects.Add(held.Key, held.Value));
        return "brings an old save";
    }

    static string PlayOn(Dictionary<string, string> objects, ItemService.Item[] items, Random chance)
    {
        var delivered = items.Sum(item => item.itemCount);
        var wins = chance.Next(4);
        var stars = Enumerable.Range(0, wins).Sum(_ => Win(objects, chance.Next(1, LevelTool.MaxStars + 1)));
        var game = CloudRecords.Parse<UserGameData>(objects[CloudRecords.GameKey]);
        game.totalStar += stars;

        // Each upload brings its own time.
        game.lastSyncTime = game.lastSyncUtc = game.lastSyncOrigin = "";
        objects[CloudRecords.GameKey] = game.ToJsonStr();

        var holdings = CloudRecords.Parse<Holding[]>(objects[CloudRecords.WalletKey]);
        var wallet = holdings.ToDictionary(held => held.id, held => held.count);
        var coins = delivered + chance.Next(-60, 60);
        wallet[ItemId.Coin] = Math.Max(wallet.GetValueOrDefault(ItemId.Coin) + coins, 0);
        foreach (var item in items)
        {
            // So does the game note whose an item became, and that the wallet holds it.
            wallet[$"mark:claimed {item._id}"] = 1;
            wallet[$"mark:paid delivery:{item._id} {item.itemId}"] = item.itemCount;
            wallet[$"{Receipts.Prefix}{item._id} {item.itemId}"] = item.itemCount;
        }

        var changed = wallet.Select(held => new Holding(held.Key, held.Value));
        objects[CloudRecords.WalletKey] = new UserWalletData([.. changed]).ToJsonStr();
        return $"wins {wins} levels with {stars} stars and has {coins:+0;-0} coins";
    }

    // An episode's last level would open the next, which has a price in stars.
    static int Win(Dictionary<string, string> objects, int stars)
    {
        foreach (var episode in Progress.EpisodesIn(objects).OrderBy(episode => episode.index))
        {
            var next = Array.FindIndex(episode.levels!, level => !level!.isClear);
            if (next < 0)
            {
                continue;
            }

            if (next == episode.levels!.Length - 1)
            {
                return 0;
            }

            episode.levels[next] = new() { locked = false, isClear = true, starCount = stars, bestScore = 1000 };
            episode.levels[next + 1]!.locked = false;
            objects[CloudRecords.Episode(episode.index).DataKey] = episode.ToJsonStr();
            return stars;
        }

        return 0;
    }

    (int Computer, string UserId) Here(string userId) => (computer[0], userId);

    void Leave(string userId, Dictionary<string, string> before, Dictionary<string, string> after)
    {
        found.TryAdd(Here(userId), before);
        left[Here(userId)] = after;
        sameHere.Remove(Here(userId));
    }

    void Forget(string userId)
    {
        left.Remove(Here(userId));
        found.Remove(Here(userId));
        sameHere.Remove(Here(userId));
    }
}

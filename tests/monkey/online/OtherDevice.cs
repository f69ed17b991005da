using StandIn;

namespace Tests;

/// <summary>
/// The player's second device. It takes the account over whatever the first one is at, and plays on there. What it leaves in
/// the account must stay until the first device has met it: by a choice of the player, or because the two do not differ.
/// </summary>
sealed class OtherDevice(Server server)
{
    // Plain, so that every start of the game shares them.
    readonly Dictionary<string, Dictionary<string, string>> oldest = [];
    readonly Dictionary<string, Dictionary<string, string>> found = [];
    readonly Dictionary<string, Dictionary<string, string>> left = [];
    readonly HashSet<string> sameHere = [];
    readonly int[] coinsTaken = [0, 0];
    bool wasOpen;

    /// <summary>Of the deliveries, which are for whichever device claims them first.</summary>
    public int CoinsTaken => coinsTaken[0];

    /// <summary>The first device has yet to learn of it.</summary>
    public bool IsUnmet => AurikHelper.UserId is { } userId && left.ContainsKey(userId);

    /// <summary>What the first device has saved there, as far as it can know.</summary>
    public Dictionary<string, string>? KnownObjects => found.GetValueOrDefault(AurikHelper.UserId ?? "");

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
        found.TryAdd(userId, before);
        var deed = "";
        cloud.Edit(userId, objects => deed = chance.Next(8) switch
        {
            < 2 => "signs in",
            2 => Replace(objects, oldest[userId]),
            _ => PlayOn(objects, TakeDeliveries(userId), chance),
        });
        left[userId] = cloud.ObjectsOf(userId);
        sameHere.Remove(userId);
        return deed;
    }

    /// <summary>The player has decided for the first device, which may have sent a claim for the same deliveries.</summary>
    /// <returns>The coins of those that are given up here.</returns>
    public int GiveUp()
    {
        Forget(AurikHelper.UserId);
        var coins = CoinsTaken - coinsTaken[1];
        coinsTaken[1] = CoinsTaken;
        return coins;
    }

    /// <summary>Two saves are only put to the player when they differ, and as they are.</summary>
    public void ExpectRealQuestion(SceneObject popup)
    {
        var userId = AurikHelper.CurrentState == LoginState.DuplicateLogin ? AurikHelper.ServerInfo!.userId : AurikHelper.UserId!;
        var there = WithPayments(server.Get<CloudService>().ObjectsOf(userId));
        var here = Progress.OfThisDevice();
        Assert.False(there.Equals(here), $"The player has to choose between two equal saves: {here}.");
        var shown = popup.GetAll<ProgressCounts>().Select(counts => $"{counts.Coins.Text} coins, {counts.Stars.Text} stars");
        Assert.Equal([there.Summary, here.Summary], shown);
    }

    /// <summary>After every step.</summary>
    public void Check()
    {
        var isOpen = MirrowenHelper.Gate == UploadGate.Open;
        var isMet = isOpen && !wasOpen;
        wasOpen = isOpen;
        NoticeEqualSaves();
        if (!IsUnmet || !(isMet || Time.FrameCount % Time.StepsPerSecond == 0))
        {
            return;
        }

        var userId = AurikHelper.UserId!;
        var now = Progress.Of(server.Get<CloudService>().ObjectsOf(userId));
        var lost = sameHere.Contains(userId) ? "" : Progress.Of(left[userId]).MissingFrom(now);
        Assert.True(lost == "", $"What the other device has saved was written over without a question: {lost}");
        if (isMet)
        {
            Forget(userId);
        }
    }

    // Two equal saves are brought together without a question, and the player may go on before the server hears of it.
    void NoticeEqualSaves()
    {
        if (IsUnmet && AurikHelper.UserId is { } userId && !sameHere.Contains(userId)
            && WalletIn(left[userId]).GetItemCount(ItemId.Coin) == Wallet.GetItemCount(ItemId.Coin)
            && WithPayments(left[userId]).Equals(Progress.OfThisDevice()))
        {
            sameHere.Add(userId);
        }
    }

    // What was paid on the first device is no progress, and comes along whichever save the player keeps.
    static UserWalletData WalletIn(Dictionary<string, string> objects) =>
        Payments.AddTo(new(CloudRecords.Parse<Holding[]>(objects[CloudRecords.WalletKey])));

    static Progress WithPayments(Dictionary<string, string> objects) =>
        Progress.Of(new(objects) { [CloudRecords.WalletKey] = WalletIn(objects).ToJsonStr() });

    static string Replace(Dictionary<string, string> objects, Dictionary<string, string> older)
    {
        objects.Clear();
        older.ToList().ForEach(held => objects.Add(held.Key, held.Value));
        return "brings an old save";
    }

    static string PlayOn(Dictionary<string, string> objects, ItemService.Item[] delivered, Random chance)
    {
        var wins = chance.Next(4);
        var stars = Enumerable.Range(0, wins).Sum(_ => Win(objects, chance.Next(1, LevelTool.MaxStars + 1)));
        var game = CloudRecords.Parse<UserGameData>(objects[CloudRecords.GameKey]);
        game.totalStar += stars;

        // Each upload brings its own time.
        game.lastSyncTime = game.lastSyncUtc = "";
        objects[CloudRecords.GameKey] = game.ToJsonStr();

        var holdings = CloudRecords.Parse<Holding[]>(objects[CloudRecords.WalletKey]);
        var wallet = holdings.ToDictionary(held => held.id, held => held.count);
        var coins = delivered.Sum(item => item.itemCount) + chance.Next(-60, 60);
        Array.ForEach(delivered, item => wallet[$"mark:claimed {item._id}"] = 1);
        wallet[ItemId.Coin] = Math.Max(wallet.GetValueOrDefault(ItemId.Coin) + coins, 0);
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

    ItemService.Item[] TakeDeliveries(string userId)
    {
        var items = server.Get<ItemService>().TakeAll(userId);
        coinsTaken[0] += items.Sum(item => item.itemCount);
        return items;
    }

    void Forget(string? userId)
    {
        left.Remove(userId ?? "");
        found.Remove(userId ?? "");
        sameHere.Remove(userId ?? "");
    }
}

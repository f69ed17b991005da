namespace Tests;

/// <summary>What a player would miss of a save: the levels cleared with their stars, and the wallet.</summary>
sealed record Progress(string[] Levels, string[] Holdings)
{
    /// <summary>As the game shows it.</summary>
    public string Summary => $"{ProgressCounts.Format(Coins)} coins, {ProgressCounts.Format(Stars)} stars";

    public int Coins => Holdings.Where(held => held.StartsWith(ItemId.Coin)).Sum(held => int.Parse(held.Split(' ')[1]));

    int Stars => Levels.Sum(level => int.Parse(level.Split(' ')[1]));

    /// <param name="wallet">Null for the device's own.</param>
    public static Progress OfThisDevice(Holding[]? wallet = null) => new(
        [.. from level in LevelTool.AllLevels where level.record.isClear select Describe(level, level.record)],
        Describe(wallet ?? Wallet.GetHoldings()));

    /// <param name="objects">An account's records.</param>
    public static Progress Of(Dictionary<string, string> objects) => new(
        [
            .. from episode in EpisodesIn(objects).OrderBy(episode => episode.index)
               from level in DataContainer<Data.Root>.Data.packages[episode.index].levels.Zip(episode.levels!)
               where level.Second!.isClear
               select Describe(level.First, level.Second),
        ],
        Describe(CloudRecords.Parse<Holding[]>(objects[CloudRecords.WalletKey])));

    /// <summary>The first one also travels without a number, and that copy may be older.</summary>
    public static IEnumerable<UserPackageLevelData> EpisodesIn(Dictionary<string, string> objects) =>
        from held in objects
        where held.Key.StartsWith($"{CloudRecords.EpisodeKey}@")
        select CloudRecords.Parse<UserPackageLevelData>(held.Value);

    /// <summary>Nothing, or what the later state lacks.</summary>
    public string MissingFrom(Progress later) =>
        string.Join(", ", Levels.Except(later.Levels).Concat(Holdings.Except(later.Holdings)));

    /// <summary>With as many stars, or more.</summary>
    public bool HasLevelsOf(Progress other) => other.Levels.Except(Levels)
        .All(level => Levels.Any(own => own[..^1] == level[..^1] && own[^1] > level[^1]));

    public bool Equals(Progress? other) =>
        other != null && Levels.SequenceEqual(other.Levels) && Holdings.SequenceEqual(other.Holdings);

    public override int GetHashCode() => HashCode.Combine(Stars, Coins);

    public override string ToString() => $"{Levels.Length} levels, {Stars} stars, {string.Join(", ", Holdings)}";

    static string Describe(Data.Level level, Data.Level.Record record) => $"{level.levelNumber + 1}: {record.starCount}";

    static string[] Describe(Holding[] holdings) =>
    [
        .. from held in holdings
           where held.count > 0 && !Catalogue.IsNote(held.id)
           let text = $"{held.id} {held.count}"
           orderby text
           select text,
    ];
}

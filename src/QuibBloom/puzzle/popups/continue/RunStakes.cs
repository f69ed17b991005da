namespace QuibBloom;

/// <summary>What a run has put at stake and gathered, all of which giving up throws away.</summary>
/// <param name="HasLife">
/// A life went with the first shot, and a win brings it back. None does while infinite lives run, nor to somebody whose lives
/// have filled since.
/// </param>
/// <param name="WonLevels">Those of the season challenge that would be lost with this one.</param>
public sealed record RunStakes(bool HasLife, int WonLevels)
{
    /// <summary>Null while no daily quest runs, or when the level does not count for it.</summary>
    public DailyQuest? Quest { get; init; }

    public int QuestStored { get; init; }

    public int QuestGot { get; init; }

    /// <summary>Null while no season pass runs, or when the level does not count for it.</summary>
    public SeasonPassInfo? Season { get; init; }

    public int SeasonGot { get; init; }

    /// <summary>Paid for moves.</summary>
    public int SpentCoins { get; init; }

    /// <summary>The ids of those that came out of the wallet.</summary>
    public string[] SpentBoosters { get; init; } = [];

    public bool CompletesQuest => Quest != null && QuestStored + QuestGot >= Quest.missionCount;

    /// <summary>Null when there is nothing to warn of.</summary>
    public string? QuestLoss => CompletesQuest
        ? $"{Quest!.missionCount:D}/{Quest.missionCount:D}"
        : Quest != null && QuestGot > 0 ? $"{QuestGot:D}" : null;

    /// <summary>Null when there is nothing to warn of, or when a whole quest outweighs it.</summary>
    public string? SeasonLoss => !CompletesQuest && Season != null && SeasonGot > 0 ? $"{SeasonGot:D}" : null;

    /// <summary>The life and the levels in words; null when neither is at stake.</summary>
    public string? Loss => (HasLife, WonLevels) switch
    {
        (true, 0) => "a life",
        (true, 1) => "a life and the level won here",
        (true, _) => $"a life and all {WonLevels} levels won here",
        (_, 0) => null,
        (_, 1) => "the level won here",
        _ => $"all {WonLevels} levels won here",
    };

    /// <summary>What the player has paid for this run; null for nothing.</summary>
    public string? Spending => (SpentCoins, SpentBoosters.Length) switch
    {
        (0, 0) => null,
        (_, 0) => $"{The(SpentCoins, "coin")} you spent",
        (0, _) => $"{The(SpentBoosters.Length, "booster")} you used",
        _ => $"{The(SpentCoins, "coin")} and {The(SpentBoosters.Length, "booster")} you spent",
    };

    public string ExitWarning => (Loss, Spending) switch
    {
        (null, var spending) => $"If you leave now, you lose {spending ?? "your progress"}.",
        (_, null) => $"If you leave now, you lose {Loss}.",
        _ => $"If you leave now, you lose {Loss}, and {Spending}.",
    };

    public string Warning => this switch
    {
        { WonLevels: > 0 } => $"If you give up now, you lose\n{Loss}!",
        { CompletesQuest: true } => "Win, and today's quest is done.\nDon't lose it now!",
        { HasLife: false } => "You will lose your progress\nin this level!",
        { QuestLoss: null, SeasonLoss: null } => "You will lose a life\nif you give up now!",
        _ => "You will lose a life and\neverything you collected!",
    };

    public static RunStakes Of(PuzzleCtrl? play)
    {
        var hasLife = play is { HasStakedLife: true } && HeartSystem.CurrentCount < HeartSystem.MaxCount;
        var stakes = new RunStakes(hasLife, SeasonChallenge.LevelsAtStake)
        {
            SpentCoins = play?.SpentCoins ?? 0,
            SpentBoosters = [.. play?.SpentBoosters.Select(booster => booster.Id) ?? []],
        };
        return play?.Level is not { } level || LevelTool.IsEventLevel(level) ? stakes : stakes with
        {
            Quest = DailyQuestEvent.IsGoing() ? DailyQuestEvent.TodayQuest : null,
            QuestStored = DailyQuestEvent.MissionCount,
            QuestGot = play.GotMissionCount,
            Season = SeasonPass.IsGoing() ? SeasonPass.Current : null,
            SeasonGot = SeasonPass.IsChristmas ? PuzzleCtrl.GotChristmasHatCount : play.GotPopBubbleCount,
        };
    }

    static string The(int count, string one) => $"the {(count == 1 ? one : count.Of(one))}";
}

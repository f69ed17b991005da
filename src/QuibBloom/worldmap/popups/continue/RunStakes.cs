namespace QuibBloom;

/// <summary>What a run has gathered for the events, all of which giving up throws away.</summary>
/// <param name="Quest">Null while no daily quest runs.</param>
/// <param name="Season">Null while no season pass runs.</param>
public sealed record RunStakes(
    bool IsEventLevel, DailyQuest? Quest, int QuestStored, int QuestGot, SeasonPassInfo? Season, int Popped, int Hats)
{
    public bool CompletesQuest => !IsEventLevel && Quest != null && QuestStored + QuestGot >= Quest.missionCount;

    /// <summary>Null when there is nothing to warn of.</summary>
    public string? QuestLoss => CompletesQuest
        ? $"{Quest!.missionCount:D}/{Quest.missionCount:D}"
        : !IsEventLevel && Quest != null && QuestGot > 0 ? $"{QuestGot:D}" : null;

    /// <summary>Null when there is nothing to warn of, or when a whole quest outweighs it.</summary>
    public string? SeasonLoss => !IsEventLevel && !CompletesQuest && Season != null && Popped > 0
        ? $"{(Season.type == SeasonPass.Type.Christmas ? Hats : Popped):D}"
        : null;
}

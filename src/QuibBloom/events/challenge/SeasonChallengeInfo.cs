using System.Text.Json.Serialization;

namespace QuibBloom;

/// <summary>Every challenge, past and to come.</summary>
public sealed class SeasonChallengeInfoList : SingletonScriptableBase<SeasonChallengeInfoList>
{
    public SeasonChallengeInfo[] infos = [];

    [JsonIgnore]
    public IReadOnlyList<SeasonChallengeInfo> Infos => infos;

    /// <summary>The first playable challenge whose window holds that time.</summary>
    public SeasonChallengeInfo? Pick(DateTime now)
    {
        var running = Array.FindAll(infos, info => info.Check($"The challenge '{info.name}'") && info.Holds(now));
        if (running is [var first, var second, ..])
        {
            Debugger.Error($"The challenges '{first.name}' and '{second.name}' overlap; the first runs.");
        }

        return running.FirstOrDefault();
    }
}

/// <summary>One challenge. Its name is also that of its event pack, and what its progress is kept under.</summary>
public sealed class SeasonChallengeInfo : SeasonDates
{
    public const string RandomItem = "random";

    public string name = "";
    public RewardInfo[] rewards = [];

    /// <summary>The level, counted from 1, whose clear opens it.</summary>
    public int unlockLevel = 60;

    /// <summary>The texts of the daily reminders.</summary>
    public string[] logMessages = [];

    /// <summary>Draws the random boosters anew at every reading: read it once, then show and pay that list.</summary>
    [JsonIgnore]
    public (string itemId, int count)[] Rewards => Resolve(DrawBooster);

    protected override string? FindFault() =>
        logMessages.Length == 0 || logMessages.Contains("") ? "a reminder has no text"
        : unlockLevel < 1 ? $"it has an unlockLevel of {unlockLevel}"
        : SeasonRewards.FindFault(Resolve(() => ItemId.Rainbow)) is { } fault ? $"it has {fault}"
        : null;

    static string DrawBooster() => Chance.Range(0, 10) switch
    {
        < 4 => ItemId.Rainbow,
        < 8 => ItemId.Fire,
        _ => ItemId.Lightning,
    };

    (string itemId, int count)[] Resolve(Func<string> draw) =>
        Array.ConvertAll(rewards, reward => (reward.itemId == RandomItem ? draw() : reward.itemId, reward.count));

    public sealed class RewardInfo
    {
        public string itemId = "";
        public int count;
    }
}

namespace QuibBloom;

/// <summary>One season: its dates, its look, its steps and how many bubbles of a level wear its mark.</summary>
public sealed class SeasonPassInfo : SeasonDates
{
    public SeasonPass.Type type;

    /// <summary>Unlocks the premium track.</summary>
    public string shopItemId = "";

    public SeasonPassStep[] steps = [];
    public string notiLastDay = "";
    public string notiEveryDay = "";
    public string popupOutBg = "";
    public string popupTitle = "";
    public string progressIcon = "";
    public string tutorialMessage = "";
    public string badgeBg = "";
    public string badgeIcon = "";
    public string badgeTimeBg = "";
    public bool isMissionBubble;
    public string missionBubbleIcon = "";
    public float missionBubblePercent;
    public int minMissionBubbleCount;
    public int maxMissionBubbleCount;

    /// <summary>Null, with a line in the log, when the table is missing or cannot be played.</summary>
    public static SeasonPassInfo? Load(SeasonPass.Type type)
    {
        var name = $"{type}SeasonPassInfo";
        return SettingsAsset.Load<SeasonPassInfo>(name) is { } season && season.Check(name) ? season : null;
    }

    public int HatsAmong(int bubbles) =>
        ((int)(missionBubblePercent * bubbles)).Clamp(minMissionBubbleCount, maxMissionBubbleCount);

    protected override string? FindFault() =>
        steps.Length is 0 or > SeasonPass.MostSteps ? $"it has {steps.Length} steps, not 1 to {SeasonPass.MostSteps}"
        : notiEveryDay.Length == 0 || notiLastDay.Length == 0 ? "a reminder has no text"
        : Catalogue.FindFault(shopItemId) is { } unsold ? $"{unsold} as '{shopItemId}'"
        : missionBubblePercent < 0 || minMissionBubbleCount < 0 || maxMissionBubbleCount < minMissionBubbleCount
            ? $"{minMissionBubbleCount} to {maxMissionBubbleCount} bubbles wear its mark"
        : steps.Select((step, index) => step.FindFault() is { } fault ? $"step {index + 1} has {fault}" : null)
            .FirstOrDefault(fault => fault != null);
}

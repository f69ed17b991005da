namespace QuibBloom;

/// <summary>One season: its look, its steps and how many bubbles of a level wear its mark.</summary>
public sealed class SeasonPassInfo
{
    public SeasonPass.Type type;
    public string shopItemId = "";
    public string badgeBg = "";
    public string badgeIcon = "";
    public string badgeTimeBg = "";
    public string progressIcon = "";
    public float missionBubblePercent;
    public int minMissionBubbleCount;
    public int maxMissionBubbleCount;
    public SeasonPassStep[] steps = [];
}

/// <summary>Not available yet: one step of a season pass. It makes no progress.</summary>
public sealed class SeasonPassStep
{
    public int maxMissionCount;

    public int Index { get; init; }

    public int MissionCount { get; set; }
}

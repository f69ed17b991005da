namespace QuibBloom;

/// <summary>One weekday's quest.</summary>
public sealed class DailyQuest
{
    public DailyQuestEvent.Mission mission;
    public int missionCount;
    public string progressSpriteName = "";
    public string badgeSpriteName = "";
}

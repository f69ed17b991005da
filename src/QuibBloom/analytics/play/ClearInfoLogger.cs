namespace QuibBloom;

/// <summary>Not available yet: the record of one play. Nothing is saved or sent.</summary>
public sealed class ClearInfoLogger
{
    public void SendNarrowness(int winInfo, float narrowness)
    {
    }

    public void PauseProcessWith(int currentStar, int leftMove, ClearMissionInfo[]? currentMissionInfos, int endScore)
    {
    }
}

/// <summary>How much of one mission is left.</summary>
public sealed record ClearMissionInfo(string Name, int Count);

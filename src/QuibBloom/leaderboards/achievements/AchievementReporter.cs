namespace QuibBloom;

/// <summary>Not available yet: tells the device's game service what the player has achieved. Nothing is reported.</summary>
public static class AchievementReporter
{
    public static void FirstPlay()
    {
    }

    public static void ClearPackage()
    {
    }

    public static void Star3Count()
    {
    }

    public static void UseItemCount()
    {
    }

    public static void BubblePopCount()
    {
    }

    public static void SyncSocial()
    {
    }

    public static void SyncLeader()
    {
    }
}
